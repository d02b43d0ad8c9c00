/*
 * Scrolls a content node behind a masked window, by finger, swing, tween or bar. A drag fixes
 * `grip` at its start, and later finger places are turned into wanted positions from it. While the
 * finger pulls, Update gathers `speed`; after the release, Swing spends it. All these ways end in
 * Place, which moves the content and then calls Scrolled. Positions count right and down while the
 * nodes' y grows upwards, so signs differ between the axes.
 */
#include "Engine/UI/ScrollRect.h"

#include <algorithm>
#include <cmath>

#include "Engine/Scene/Graphic.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"

namespace Engine {
FOUND_BY_NAME(ScrollRect)
FOUND_BY_NAME(Scrollbar)

namespace {

/// How fast a swing dies down, and how stiff the edges are; both per second.
constexpr float Friction = 2, Stiffness = 18;

/// Faster than this, in units a second, no one can aim at what is in the list.
constexpr float Rush = 150;

/// How far an edge fades beyond which there is more to see.
constexpr float Fading = 26;

/// A pull beyond the edge moves less and less.
float Resist(float over, float window) {
    // With a window of 200, a pull of 100 gives 100 / (1 + 1) = 50; however long the pull, it
    // stays under half the window.
    return over / (1 + 2 * std::abs(over) / std::max(1.f, window));
}

/// Draws `over` back to 0 without swinging to the other side.
void SpringBack(float& over, float& speed, float seconds) {
    // Solved for the whole time step at once, so a long frame stays stable. From 10 units at rest,
    // 0.1 seconds give (10 + 18) * 0.165, about 4.6.
    float pull = speed + Stiffness * over, fade = std::exp(-Stiffness * seconds);
    over = (over + pull * seconds) * fade;
    speed = (speed - Stiffness * pull * seconds) * fade;
    if (std::abs(over) < 0.5f && std::abs(speed) < 20) over = speed = 0;
}

}  // namespace

void ScrollRect::Ready() {
    // SoftenEdges uses the mask unchecked, so it has to exist before the first Update.
    GetNode().GetOrAdd<RectMask>();
    MakeTouchable(GetNode());
}

void ScrollRect::Disabled() {
    dragging = false;
    speed = {};
}

// ---- where it is

Vec2 ScrollRect::Position() const {
    if (!content) return {};
    Rect window = GetNode().LocalRect(), inner = content->LocalRect();
    Vec2 at = content->LocalPosition().XY(), scale = content->LocalScale();
    return {window.x - at.x - inner.x * scale.x, at.y + inner.Top() * scale.y - window.Top()};
}

Vec2 ScrollRect::Range() const {
    if (!content) return {};
    Vec2 over = Scale(content->Size(), content->LocalScale()) - GetNode().Size();
    return {horizontal ? std::max(0.f, over.x) : 0, vertical ? std::max(0.f, over.y) : 0};
}

void ScrollRect::Place(Vec2 position) {
    Vec2 step = position - Position();
    // Swing ends here in frames at rest too; without this, Scrolled would be told though nothing
    // moved.
    if (!content || (step.x == 0 && step.y == 0)) return;
    Vec3 at = content->LocalPosition();
    content->SetLocalPosition({at.x - (horizontal ? step.x : 0), at.y + (vertical ? step.y : 0), at.z});
    Scrolled();
}

void ScrollRect::SetPosition(Vec2 wanted) {
    StopMoving();
    Vec2 range = Range();
    Place({std::clamp(wanted.x, 0.f, range.x), std::clamp(wanted.y, 0.f, range.y)});
}

void ScrollRect::ScrollTo(Vec2 wanted, float seconds) {
    StopMoving();
    Vec2 range = Range();
    // The tween writes through Place, since SetPosition would stop the very tween that calls it.
    // The goal is clamped once, by the range at the start.
    motion =
        Tween::Property(*this, &ScrollRect::Position, &ScrollRect::Place,
                        {std::clamp(wanted.x, 0.f, range.x), std::clamp(wanted.y, 0.f, range.y)}, seconds);
}

void ScrollRect::StopMoving() {
    motion.Kill();
    speed = {};
}

void ScrollRect::Shift(Vec2 by) {
    // All three move alike, so the finger still holds the same point and FeelPull does not take
    // the jump for speed.
    grip += by;
    last += by;
    Place(Position() + by);
}

// ---- the finger

void ScrollRect::OnTouched(PointerEvent& event) {
    // Has to come before StopMoving, which clears the speed.
    if (Length(speed) > Rush) event.stopsList = true;
    StopMoving();
}

void ScrollRect::OnBeginDrag(PointerEvent& event) {
    passedTo = nullptr;
    // A tie counts as vertical. When no list above takes the drag, `passedTo` stays empty and this
    // one handles it after all.
    bool sideways = std::abs(event.delta.x) > std::abs(event.delta.y);
    if (sideways ? !horizontal : !vertical)
        passedTo = EventSystem::Send(GetNode().Parent(), &DragHandler::OnBeginDrag, event);
    if (passedTo) return;
    StopMoving();
    dragging = true;
    // The grip is where the finger came down: in a long frame it has gone far before this is told.
    const Camera* camera = Camera::Main();
    Vec2 finger = GetNode().FromWorld(camera ? camera->ToWorld(event.start).XY() : event.world).XY();
    last = Position();
    // The finger is measured in the window, which does not move with the content. At y 100 with
    // the finger at 30 the grip is 70; the finger at 50 then wants 120.
    grip = {last.x + finger.x, last.y - finger.y};
}

void ScrollRect::OnDrag(PointerEvent& event) {
    if (passedTo) return EventSystem::Tell(*passedTo, &DragHandler::OnDrag, event);
    if (!dragging) return;
    Vec2 finger = GetNode().FromWorld(event.world).XY(), window = GetNode().Size(), range = Range();
    Vec2 wanted{grip.x - finger.x, grip.y + finger.y};
    auto inRange = [&](float at, float end, float size) {
        float inside = std::clamp(at, 0.f, end);
        return elastic ? inside + Resist(at - inside, size) : inside;
    };
    Place({inRange(wanted.x, range.x, window.x), inRange(wanted.y, range.y, window.y)});
}

// If Update has already felt this frame's movement, the position equals `last`; feeling it again
// would count as standing still and slow the swing.
void ScrollRect::OnEndDrag(PointerEvent& event) {
    if (passedTo) return EventSystem::Tell(*std::exchange(passedTo, nullptr), &DragHandler::OnEndDrag, event);
    // The last of the way may have come in this very frame.
    if (dragging && Position() != last) FeelPull();
    dragging = false;
}

void ScrollRect::FeelPull() {
    float seconds = GetScene().Time().delta;
    if (seconds <= 0) return;
    Vec2 now = Position();
    // The weight follows the frame's length, so smoothing is alike at different frame rates: 0.05
    // seconds take over about 63% of the new speed. A finger that rests before letting go loses
    // its swing.
    speed = inertia ? Lerp(speed, (now - last) / seconds, 1 - std::exp(-20 * seconds)) : Vec2();
    last = now;
}

// ---- on its own

void ScrollRect::SoftenEdges() {
    Vec2 before = Position(), after = Range() - before;
    auto fade = [](bool scrolls, float hidden) { return scrolls ? std::clamp(hidden, 0.f, Fading) : 0; };
    GetNode().Get<RectMask>()->SetSoftness({fade(horizontal, before.x), fade(vertical, after.y),
                                            fade(horizontal, after.x), fade(vertical, before.y)});
}

void ScrollRect::Update() {
    SoftenEdges();
    float seconds = GetScene().Time().delta;
    // While a tween plays it alone sets the pace; a swing would work against it.
    if (seconds <= 0 || !content || motion.IsPlaying()) return;
    dragging ? FeelPull() : Swing(seconds);
}

void ScrollRect::Swing(float seconds) {
    Vec2 at = Position(), range = Range();
    for (Axis axis : {Axis::X, Axis::Y}) {
        if (!(axis == Axis::X ? horizontal : vertical)) continue;
        float &place = Along(at, axis), &pace = Along(speed, axis);
        float edge = std::clamp(place, 0.f, Along(range, axis)), over = place - edge;
        if (over != 0 && elastic) {
            SpringBack(over, pace, seconds);
            place = edge + over;
        } else if (over != 0) {
            place = edge;
            pace = 0;
        } else if (pace != 0) {
            // A swing of 600 runs on for about 600 / Friction = 300 units. Once it has crossed an
            // edge, the next frame takes a branch above.
            place += pace * seconds;
            pace *= std::exp(-Friction * seconds);
            if (std::abs(pace) < 10) pace = 0;
        }
    }
    Place(at);
}

// ---- scrollbar

void Scrollbar::Ready() {
    MakeTouchable(GetNode());
}

void Scrollbar::LateUpdate() {
    if (!list || !handle || !list->Content()) return;
    Axis axis = list->IsVertical() ? Axis::Y : Axis::X;
    float window = Along(list->GetNode().Size(), axis), range = Along(list->Range(), axis);
    // With a window of 200, a range of 600 and position 150, the handle spans 150 / 800 = 0.1875
    // to 0.4375.
    float all = window + range,
          from = std::clamp(Along(list->Position(), axis), 0.f, range) / std::max(1.f, all);
    float to = from + window / std::max(1.f, all);
    handle->SetActive(range > 0);
    RectPlace place = handle->Place();
    // Anchors count from the bottom but positions from the top, so the vertical ends are mirrored
    // and swapped.
    Along(place.anchorMin, axis) = axis == Axis::X ? from : 1 - to;
    Along(place.anchorMax, axis) = axis == Axis::X ? to : 1 - from;
    Along(place.sizeDelta, axis) = Along(place.anchored, axis) = 0;
    handle->SetPlace(place);
}

void Scrollbar::OnDrag(PointerEvent& event) {
    if (!list) return;
    Axis axis = list->IsVertical() ? Axis::Y : Axis::X;
    Rect track = GetNode().LocalRect();
    Vec2 finger = GetNode().FromWorld(event.world).XY() - track.Min();
    float length = std::max(1.f, Along(track.Size(), axis));
    float share = axis == Axis::X ? finger.x / length : 1 - finger.y / length;
    float window = Along(list->GetNode().Size(), axis), range = Along(list->Range(), axis);
    Vec2 wanted = list->Position();
    // Puts the window's middle under the finger: half of 800, less 100, is 300. SetPosition clamps
    // what falls beyond the ends.
    Along(wanted, axis) = share * (window + range) - window / 2;
    list->SetPosition(wanted);
}

}  // namespace Engine
