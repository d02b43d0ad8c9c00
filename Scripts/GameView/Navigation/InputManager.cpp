/*
 * Turns the first touch of each frame into press and drag events. A press stores its starting
 * point, later positions are measured from it, and the release ends the drag and clears the state.
 */
#include "Scripts/GameView/Navigation/InputManager.h"

#include "Engine/Run/Input.h"

namespace Game {

void InputManager::Update() {
    auto& touches = GetScene().Get<Engine::Input>().Touches();
    if (touches.empty()) return;
    Vec2 at{touches.front().position.x, touches.front().position.y};
    switch (touches.front().phase) {
        case Engine::TouchPhase::Began:
            return PressDown(at);
        case Engine::TouchPhase::Moved:
        case Engine::TouchPhase::Stationary:
            return Press(at);
        case Engine::TouchPhase::Ended:
            Press(at);  // the last of its way may have come with the release
            return PressUp();
        case Engine::TouchPhase::Cancelled:
            return;
    }
}

void InputManager::PressDown(Vec2 at) {
    IsMouseDown = true;
    MouseDownPosition = at;
    // Raised as the finger goes down, not when it lifts.
    onClick.Raise();
    onPress.Raise(true);
}

void InputManager::Press(Vec2 at) {
    if (!IsMouseDown) return;
    DragDelta = at - MouseDownPosition;
    if (!_HasSendDragStartEvent) {
        // Up to one pixel counts as a still finger. Once past it the drag goes on, even back to a
        // way of zero, and its first step raises both start and update.
        if (Engine::Length(DragDelta) <= DRAG_EVENT_THRESHOLD) return;
        _HasSendDragStartEvent = true;
        onDragStart.Raise();
    }
    onDragUpdate.Raise(DragDelta);
}

void InputManager::PressUp() {
    // The state is reset only after these events, so listeners still find the starting point. A
    // press without a drag skips onDragComplete.
    if (_HasSendDragStartEvent) onDragComplete.Raise();
    if (IsMouseDown) onPress.Raise(false);
    IsMouseDown = _HasSendDragStartEvent = false;
    MouseDownPosition = {};
}

}  // namespace Game
