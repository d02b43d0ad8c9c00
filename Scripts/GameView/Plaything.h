#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/Room/TouchSelection.h"
#include "Scripts/Game.h"

namespace Game {

/// A thing in a room that answers a tap with a move, for nothing but the fun of it.
class Plaything : public Component {
    void Created() override;

    Ref<Engine::ClipPlayer> move;

    DESCRIBE(Plaything, Component, move)
};

}  // namespace Game
