#pragma once
#include "Engine/UI/Pointer.h"
#include "Scripts/Game.h"

namespace Game {

/// Clicks as soon as the finger is down, for games in which a moment counts. It stands beside a UIButton,
/// which gives way under the finger.
class QuickButton : public Component, public Engine::PressHandler {
public:
    Event<> onClick;

    void OnPointerDown(Engine::PointerEvent&) override { onClick.Raise(); }
    void OnPointerUp(Engine::PointerEvent&) override {}

    DESCRIBE(QuickButton, Component)
};

}  // namespace Game
