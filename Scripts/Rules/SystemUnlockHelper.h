#pragma once
#include <map>

#include "Scripts/Rules/ConditionHelper.h"

namespace Game {

/// The features that the player has to earn, as rows of SystemUnlockCfgs.
struct SysID {
    static constexpr const char* ID_Studio = "ViewStudioCondition";
    static constexpr const char* ID_Live_Doubler = "ButtonCondition_1001";
    static constexpr const char* ID_Character = "ButtonCondition_1002";
    static constexpr const char* ID_Solo = "ButtonCondition_1003";
    static constexpr const char* ID_GoOut = "ButtonCondition_1004";
    static constexpr const char* ID_Friend = "ButtonCondition_1005";
    static constexpr const char* ID_Platform = "ButtonCondition_1006";
    static constexpr const char* ID_Studio_TimeMachine = "ButtonCondition_1007";
    static constexpr const char* ID_Studio_Robot = "ButtonCondition_1008";
    static constexpr const char* ID_Interact = "ButtonCondition_1009";
};

/// Whether a feature is open. Once open, it stays open.
class SystemUnlockHelper {
public:
    /// Looks at the condition too, and opens the feature for good when that holds. What no row knows is open.
    static bool IsUnlock(const std::string& systemUnlockId);
    /// Only whether it was opened.
    static bool CheckIsUnlock(const std::string& systemUnlockId);
    /// None when no row knows the feature.
    static std::optional<DefaultConditioin> GetUnlockCond(const std::string& systemUnlockId);
    /// Tells the player what is missing, if something is.
    static void ShowUnlockMsg(const std::string& systemUnlockId);

    /// Calls the action whenever the feature may just have become open. Does nothing for one that is open.
    /// The action may take itself out.
    static void AddListenerByCondition(const std::string& systemUnlockId, const Delegate<>& action);
    /// Takes out one that was added: the same method of the same object.
    static void RemoveListener(const std::string& systemUnlockId, const Delegate<>& action);
    static void Clear();

private:
    static void Listen(EConditionType kind, bool isOn);

    /// Of features that are still closed, by the kind of their condition.
    static std::map<EConditionType, Event<>> systemUnlockActionD;
};

}  // namespace Game
