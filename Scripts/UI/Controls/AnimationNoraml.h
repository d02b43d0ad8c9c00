#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Game.h"

namespace Game {

/// Hands a clip's begin and end on to whoever waits for them, once for each time they were set.
class AnimationNoraml : public Component {
public:
    Delegate<> OnStartAction, OnEndAction;

    void AnimStart();
    void AnimEnd();

    DESCRIBE(AnimationNoraml, Component)
    OFFERED_METHODS(AnimationNoraml, AnimStart, AnimEnd)
};

}  // namespace Game
