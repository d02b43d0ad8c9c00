#pragma once
#include "Engine/Draw/Screen.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// Tells who listens how the finger presses and drags, in screen pixels. Only the first touch counts.
class InputManager : public MonoSingleton<InputManager> {
public:
    Event<> onDragStart, onClick, onDragComplete;
    Event<bool> onPress;
    /// The way from where the finger went down.
    Event<const Vec2&> onDragUpdate;

    bool IsMouseDown = false;
    Vec2 MouseDownPosition, DragDelta;

private:
    void Update() override;
    void PressDown(Vec2 at);
    void Press(Vec2 at);
    void PressUp();

    static constexpr float DRAG_EVENT_THRESHOLD = 1;
    bool _HasSendDragStartEvent = false;
};

}  // namespace Game
