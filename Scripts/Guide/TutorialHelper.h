#pragma once
#include <string>
#include <utility>
#include <vector>

#include "Scripts/Rules/Observers/ActionCondition.h"

namespace Game {

/// Leads the player to where something is done: looks into the right room, opens the screen, scrolls to the
/// right place and points at what to tap.
///
/// A way waits until its screen is ready, and ends when the player closes that.
class TutorialHelper {
public:
    using Way = Routine (*)(ActionCondition);

    /// What a mission's button can lead to.
    static const std::vector<std::pair<EActionConditionType, Way>> canJumpL;
    static bool CheckCanJump(EActionConditionType jumpType) { return Find(jumpType) != nullptr; }
    /// The first steps run inside the call.
    static void Jump(const ActionCondition& action);

    static void LiveGame(const std::string& gameID);
    static void BuyGame(const std::string& GameID);

    /// Points at something, unless a guide is running.
    static void ShowWeekHand(const Ref<Node>& target);
    /// The hand of the guides taps three times at a place of the world.
    static inline std::function<void(Vec3 place)> ShowHandTip = [](Vec3) {};

private:
    static Way Find(EActionConditionType jumpType);
};

}  // namespace Game
