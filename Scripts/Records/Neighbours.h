#pragma once
#include "Scripts/Tables/AwardOrPunishment.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {
struct FansCfgsItem;
}

/// What records ask of the rooms beside them. They answer when they start; until then the answer
/// is the neutral one given here, so that all data works without a window, a phone or a network.
namespace Game::Neighbours {

/// The account that is logged in, "" for none, and whether a provider vouches for it.
inline Neighbour<std::string()> AccountId{"AccountId", "UserInfo"};
inline Neighbour<bool()> IsAccountLogin{"IsAccountLogin", "UserInfo"};

/// A second store for save files, by file name.
inline Neighbour<std::string(const std::string& fileName)> ReadMirror{"ReadMirror", "MMKV"};
inline Neighbour<void(const std::string& fileName, const std::string& text)> WriteMirror{"WriteMirror",
                                                                                         "MMKV"};

// ---- the rules

/// The condition in the player's words, with icons.
inline Neighbour<std::string(const ICondition&)> ConditionText{"ConditionText", "ConditionHelper"};
/// Lets an effect of something new show in what depends on it.
inline Neighbour<void(const IAffect&)> TriggerAffect{"TriggerAffect", "AffectHelper"};

/// Someone of the staff has begun a shift. Whoever watches the shifts also says that it runs.
inline Neighbour<void(const std::string& staffId)> AddAStaffToTrainList{"AddAStaffToTrainList",
                                                                        "StudioTrainObServer"};
/// What one gift of a kind is worth in the live that runs.
inline Neighbour<int64_t(const std::string& giftId)> GetNowGiftsBuffPrice{"GetNowGiftsBuffPrice",
                                                                          "LiveHelper"};
/// Whether a live rushes on just now, to its end or with a friend's help.
inline Neighbour<bool()> IsLiveSpedUp{"IsLiveSpedUp", "LiveHelper"};
/// A game's download or upgrade has begun.
inline Neighbour<void(const std::string& gameId)> AddAGameToDownLoadList{"AddAGameToDownLoadList",
                                                                         "LiveGameDeliverObServer"};
/// Something changed that may make games, or pieces for the live room, appear in the store. The player is not
/// told of what everyone starts with.
inline Neighbour<void()> CheckGameIsFirstUnlock{"CheckGameIsFirstUnlock", "Rules"};
inline Neighbour<void(bool isAddDefault)> CheckEquipIsFirstUnlock{"CheckEquipIsFirstUnlock", "Rules"};

/// Gives what a daily mission promises, and tells what that was.
inline Neighbour<std::vector<AwardOrPunishmentInfo>(const std::string& missionId)> GiveMissionAwards{
    "GiveMissionAwards", "AwardOrPunishmentHelper"};
/// Random events may come again.
inline Neighbour<void()> CheckRandomEvents{"CheckRandomEvents", "NoPersonRandomEventObServer"};

inline void TriggerAffects(const ListOf<IAffect>& affects) {
    for (auto* affect : affects) TriggerAffect(*affect);
}

// ---- the screens

/// Shows a text, or that of a language key, floating for a moment.
inline Neighbour<void(const std::string& message)> ShowMessage{"ShowMessage", "UIMgr"};
/// Plays a dialogue of the story and calls back when it is over.
inline Neighbour<void(const std::string& chatId, Delegate<> onClose)> OpenDialog{
    "OpenDialog", "StackPop_Dialog", [](const std::string&, Delegate<> onClose) { onClose(); }};
/// Introduces a fan who has just come.
inline Neighbour<void(const FansCfgsItem&)> OpenFansUnlock{"OpenFansUnlock", "Friends"};
/// Takes the bubbles of gifts that are gone off the screen.
inline Neighbour<void()> CheckGiftShouldNotShow{"CheckGiftShouldNotShow", "Live"};
/// Whether the services may show an ad while the game starts. The start decides.
inline bool IsShowSplashAd = false;
/// Lights or clears a badge; the tag says for which thing.
inline Neighbour<void(const std::string& key, bool state, const std::string& tag)> MarkReddot{"MarkReddot",
                                                                                              "ReddotMgr"};
/// Clears all badges of a key.
inline Neighbour<void(const std::string& key)> ClearReddot{"ClearReddot", "ReddotMgr"};

// ---- analytics

/// The player has come to a step of the career that all players have in common.
inline Neighbour<void(int32_t level)> OnLevel{"OnLevel", "MStatistics"};
/// A step of a new player's first minutes has begun, or is done; and one of those that may follow. Each
/// counts once.
inline Neighbour<void(int32_t step)> OnMission_Fresh_Start{"OnMission_Fresh_Start", "MStatistics"};
inline Neighbour<void(int32_t step)> OnMission_Fresh_Complete{"OnMission_Fresh_Complete", "MStatistics"};
inline Neighbour<void(int32_t step)> OnMission_Additional_Start{"OnMission_Additional_Start", "MStatistics"};
inline Neighbour<void(int32_t step)> OnMission_Additional_Complete{"OnMission_Additional_Complete",
                                                                   "MStatistics"};
/// A mission of the tutorial has begun, or is done.
inline Neighbour<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Start{
    "OnMission_SideQuest_Start", "MStatistics"};
inline Neighbour<void(const std::string& missionId, int64_t order)> OnMission_SideQuest_Complete{
    "OnMission_SideQuest_Complete", "MStatistics"};

}  // namespace Game::Neighbours
