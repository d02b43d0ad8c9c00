#pragma once
#include "Engine/UI/Pointer.h"
#include "Scripts/Game.h"

namespace Game {

/// Tells of a finger the moment it comes down on its control, where a click would come too late.
class TouchDown : public Component, public Engine::PressHandler {
public:
    Event<> onTouched;

private:
    void OnPointerDown(Engine::PointerEvent&) override { onTouched.Raise(); }
    void OnPointerUp(Engine::PointerEvent&) override {}

    DESCRIBE(TouchDown, Component)
};

}  // namespace Game
