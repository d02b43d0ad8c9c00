#pragma once
#include "Scripts/Rules/ConditionHelper.h"

namespace Game {

/// Some of what friends ask for can be worked on at once: a better vehicle, in the garage.
struct ConditionWay {
    /// What it asks for, with an arrow behind it when the player can go there now.
    static std::string Text(const ICondition& condition);
    /// Goes there. A condition without a way does nothing; a way that is still closed says so.
    static void Go(const ICondition& condition, Delegate<> onComeBack);
};

}  // namespace Game
