#pragma once
#include "Scripts/Data/RuleFields.h"
#include "Scripts/Framework/Neighbours.h"

namespace Game {
struct FansCfgsItem;
}

/// What tables and records ask of the rooms beside them. They answer when they start; until then the answer
/// is the neutral one given here, so that all data works without a window, a phone or a network.
namespace Game::Neighbours {

/// The account that is logged in, "" for none, and whether a provider vouches for it.
inline std::function<std::string()> AccountId = [] { return std::string(); };
inline std::function<bool()> IsAccountLogin = [] { return false; };

/// A second store for save files, by file name.
inline std::function<std::string(const std::string& fileName)> ReadMirror = [](const std::string&) {
    return std::string();
};
inline std::function<void(const std::string& fileName, const std::string& text)> WriteMirror =
    [](const std::string&, const std::string&) {};

/// Whether the packed tables are newer than downloaded ones.
inline std::function<bool()> IsLocalNew = [] { return true; };

// ---- the rules

inline std::function<bool(const ICondition&)> IsMeetCondition = [](const ICondition&) { return true; };
/// The same for a condition whose kind and values stand in a row; an empty kind asks for nothing.
inline bool IsMeet(const std::string& type, const std::vector<std::string>& values) {
    return type.empty() || IsMeetCondition(DefaultConditioin(type, values));
}
/// The condition in the player's words, with icons.
inline std::function<std::string(const ICondition&)> ConditionText = [](const ICondition&) {
    return std::string();
};
/// Lets an effect of something new show in what depends on it.
inline std::function<void(const IAffect&)> TriggerAffect = [](const IAffect&) {};

/// Someone of the staff has begun a shift. Whoever watches the shifts also says that it runs.
inline std::function<void(const std::string& staffId)> AddAStaffToTrainList = [](const std::string&) {};

/// The first condition of a list that does not hold, or null.
inline const ICondition* FirstUnmet(const ListOf<ICondition>& conditions) {
    for (auto* condition : conditions)
        if (!IsMeetCondition(*condition)) return condition;
    return nullptr;
}
inline void TriggerAffects(const ListOf<IAffect>& affects) {
    for (auto* affect : affects) TriggerAffect(*affect);
}

// ---- the screens

/// Shows a text, or that of a language key, floating for a moment.
inline std::function<void(const std::string& message)> ShowMessage = [](const std::string&) {};
/// Plays a dialogue of the story and calls back when it is over.
inline std::function<void(const std::string& chatId, Delegate<> onClose)> OpenDialog =
    [](const std::string&, Delegate<> onClose) { onClose(); };
/// Introduces a fan who has just come.
inline std::function<void(const FansCfgsItem&)> OpenFansUnlock = [](const FansCfgsItem&) {};
/// Lights or clears a badge; the tag says for which thing.
inline std::function<void(const std::string& key, bool state, const std::string& tag)> MarkReddot =
    [](const std::string&, bool, const std::string&) {};
/// Clears all badges of a key.
inline std::function<void(const std::string& key)> ClearReddot = [](const std::string&) {};

// ---- analytics

/// The player has come to a step of the career that all players have in common.
inline std::function<void(int32_t level)> OnLevel = [](int32_t) {};
/// A mission of the tutorial has begun, or is done.
inline std::function<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Start =
    [](const std::string&, int64_t) {};
inline std::function<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Complete =
    [](const std::string&, int64_t) {};

}  // namespace Game::Neighbours
