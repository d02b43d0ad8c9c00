#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Draw/Screen.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    ScreenPoint position, delta;
};

/// Keys that the game asks for; everything typed goes to the text field in use.
enum class Key : uint8_t {
    Escape,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    Period,
    Comma,
    Slash,
    A,
    C,
    M,
    V,
    X,
    Shift,
    Control,
    Count
};

/// What the player's one finger, or the left mouse button, and the keys did since the last frame. Tests and
/// the window feed it with the same calls.
class Input : public System {
public:
    static constexpr Phase FramePhase = Phase::Touches;

    void Press(ScreenPoint at);
    void Move(ScreenPoint to);
    void Release(ScreenPoint at);
    void Cancel();
    void KeyDown(Key key);
    void KeyUp(Key key);
    void Type(std::string_view text);
    /// What an input method is still putting together, shown at the caret until it is typed.
    void Compose(std::string_view text);

    /// The touches of this frame; one that ended is still listed in its last.
    const std::vector<Touch>& Touches() const { return touches; }
    /// These tell of every press, also over controls.
    bool Pressed() const { return pressed; }
    bool Held() const { return held; }
    bool Released() const { return released; }
    /// Where the finger is, or was last.
    ScreenPoint Position() const { return position; }

    bool WentDown(Key key) const { return now.down[size_t(key)]; }
    bool WentUp(Key key) const { return now.up[size_t(key)]; }
    bool IsDown(Key key) const { return heldKeys[size_t(key)]; }
    /// As text fields hear a key: while it is held, it types again and again.
    bool Typed(Key key) const { return now.typing[size_t(key)]; }
    /// What was typed in this frame.
    const std::string& Typed() const { return now.typed; }
    const std::string& Composed() const { return composed; }
    /// Where the text field in use writes, in pixels. While there is one, the phone shows its keyboard.
    std::optional<Rect> typingArea;

    /// How many presses and releases have come that no frame has told yet.
    size_t Waiting() const;

    void Step(Scene&) override;

private:
    struct Happening {
        TouchPhase phase;
        ScreenPoint at;
    };
    // A press and its release never fall into one frame, however fast they came.
    std::vector<Happening> waiting;
    std::vector<Touch> touches;
    bool pressed = false, held = false, released = false;
    ScreenPoint position{1, 1};

    struct Keys {
        bool down[size_t(Key::Count)] = {}, typing[size_t(Key::Count)] = {}, up[size_t(Key::Count)] = {};
        std::string typed;
    } coming, now;
    bool heldKeys[size_t(Key::Count)] = {};
    std::string composed;
};

}  // namespace Engine
