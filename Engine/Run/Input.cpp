/*
 * Gathers touches and keys as they come and hands them out frame by frame. Touches queue up in
 * waiting, of which Step takes at most one press or release; keys and text collect in coming,
 * which Step moves to now as a whole.
 */
#include "Engine/Run/Input.h"

#include <algorithm>
#include <utility>

namespace Engine {

void Input::Press(ScreenPoint at) {
    waiting.push_back({TouchPhase::Began, at});
}
void Input::Release(ScreenPoint at) {
    waiting.push_back({TouchPhase::Ended, at});
}
void Input::Cancel() {
    waiting.push_back({TouchPhase::Cancelled, position});
}

void Input::Move(ScreenPoint to) {
    // Only neighbouring moves merge, so a move never slips past a press: move, move, press, move
    // leaves three entries.
    if (!waiting.empty() && waiting.back().phase == TouchPhase::Moved)
        waiting.back().at = to;
    else
        waiting.push_back({TouchPhase::Moved, to});
}

void Input::KeyDown(Key key) {
    // Repeats of a held key count as typing only, not as going down again.
    if (!std::exchange(heldKeys[size_t(key)], true)) coming.down[size_t(key)] = true;
    coming.typing[size_t(key)] = true;
}
void Input::KeyUp(Key key) {
    coming.up[size_t(key)] = true;
    heldKeys[size_t(key)] = false;
}
void Input::Type(std::string_view text) {
    coming.typed += text;
    composed.clear();
}
void Input::Compose(std::string_view text) {
    composed = text;
}

size_t Input::Waiting() const {
    return size_t(std::ranges::count_if(
        waiting, [](const Happening& each) { return each.phase != TouchPhase::Moved; }));
}

void Input::Step(Scene&) {
    now = std::exchange(coming, {});

    pressed = released = false;
    touches.clear();
    ScreenPoint before = position;
    TouchPhase phase = TouchPhase::Stationary;
    size_t taken = 0;
    while (taken < waiting.size()) {
        auto [what, at] = waiting[taken++];
        // A press or a release ends what this frame can tell, a move before it belongs to it.
        bool edge = what != TouchPhase::Moved;
        position = at;
        if (what == TouchPhase::Began && !held) pressed = held = true;
        // A cancelled touch also counts as released; only its phase tells the difference.
        if (edge && what != TouchPhase::Began && held) {
            released = true;
            held = false;
        }
        phase = what;
        if (edge) break;
    }
    // From a queue of press, move, release, the first step takes the press, the second the move
    // and the release.
    waiting.erase(waiting.begin(), waiting.begin() + ptrdiff_t(taken));
    if (held || released)
        touches.push_back(
            {0, pressed ? TouchPhase::Began : phase, position, pressed ? ScreenPoint() : position - before});
}

}  // namespace Engine
