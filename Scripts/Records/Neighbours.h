#pragma once
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Tables/AwardOrPunishment.h"
#include "Scripts/Tables/RuleFields.h"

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
/// What one gift of a kind is worth in the live that runs.
inline std::function<int64_t(const std::string& giftId)> GetNowGiftsBuffPrice = [](const std::string&) {
    return int64_t(0);
};
/// Whether a live rushes on just now, to its end or with a friend's help.
inline std::function<bool()> IsLiveSpedUp = [] { return false; };
/// A game's download or upgrade has begun.
inline std::function<void(const std::string& gameId)> AddAGameToDownLoadList = [](const std::string&) {};
/// Something changed that may make games, or pieces for the live room, appear in the store. The player is not
/// told of what everyone starts with.
inline std::function<void()> CheckGameIsFirstUnlock = [] {};
inline std::function<void(bool isAddDefault)> CheckEquipIsFirstUnlock = [](bool) {};

/// Gives what a daily mission promises, and tells what that was.
inline std::function<std::vector<AwardOrPunishmentInfo>(const std::string& missionId)> GiveMissionAwards =
    [](const std::string&) { return std::vector<AwardOrPunishmentInfo>(); };
/// Random events may come again.
inline std::function<void()> CheckRandomEvents = [] {};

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
/// Takes the bubbles of gifts that are gone off the screen.
inline std::function<void()> CheckGiftShouldNotShow = [] {};
/// Covers the screen, and calls back when all is covered; and shows it again.
inline std::function<void(Delegate<> onFadeIn)> PlayTransition = [](Delegate<> onFadeIn) { onFadeIn(); };
inline std::function<void()> HideTransition = [] {};
/// Whether the services may show an ad while the game starts. The start decides.
inline bool IsShowSplashAd = false;
/// Lights or clears a badge; the tag says for which thing.
inline std::function<void(const std::string& key, bool state, const std::string& tag)> MarkReddot =
    [](const std::string&, bool, const std::string&) {};
/// Clears all badges of a key.
inline std::function<void(const std::string& key)> ClearReddot = [](const std::string&) {};

// ---- analytics

/// The player has come to a step of the career that all players have in common.
inline std::function<void(int32_t level)> OnLevel = [](int32_t) {};
/// A step of a new player's first minutes has begun, or is done; and one of those that may follow. Each
/// counts once.
inline std::function<void(int32_t step)> OnMission_Fresh_Start = [](int32_t) {};
inline std::function<void(int32_t step)> OnMission_Fresh_Complete = [](int32_t) {};
inline std::function<void(int32_t step)> OnMission_Additional_Start = [](int32_t) {};
inline std::function<void(int32_t step)> OnMission_Additional_Complete = [](int32_t) {};
/// A mission of the tutorial has begun, or is done.
inline std::function<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Start =
    [](const std::string&, int64_t) {};
inline std::function<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Complete =
    [](const std::string&, int64_t) {};

}  // namespace Game::Neighbours
