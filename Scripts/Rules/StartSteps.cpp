/*
 * Connects the rules to the rest of the game. The records call functions in Neighbours, and the
 * steps here fill those with calls to the helpers, observers and badges. Further steps start and
 * clear the managers, each under a name given to StartRoad. Since the functions are set before
 * some of their targets exist, many of them check for the target when they are called.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/RedDotUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"
#include "Scripts/Rules/Observers/DailyMissionObserver.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Rules/Observers/StudioTrainObServer.h"
#include "Scripts/Rules/RedDotListener.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Rules/TopNotificationMgr.h"

namespace Game {
namespace {

/// Before the game has started there are no observers.
void LetObserversAnswer() {
    // The lambdas outlive this function. What they capture by reference is the singleton itself,
    // not a local object, and its observers are looked up anew at each call.
    auto& observers = GameObserverMgr::Instance();
    Neighbours::AddAStaffToTrainList = [&](const std::string& staffId) {
        if (observers.studioStaff) observers.studioStaff->AddAStaffToTrainList(staffId);
    };
    Neighbours::AddAGameToDownLoadList = [&](const std::string& gameId) {
        if (observers.liveGame) observers.liveGame->AddAGameToDownLoadList(gameId);
    };
    Neighbours::GiveMissionAwards = [&](const std::string& missionId) {
        // The awards are fetched once, given to the player and returned, so the caller can show
        // exactly what was given.
        auto awards = observers.DailyMission->GetTargetMissionAward(missionId);
        AwardOrPunishmentHelper::ExcuteAwardOrPunishment(awards, EAwardOrPunishmentAffectType::Award);
        return awards;
    };
    Neighbours::CheckRandomEvents = [&] {
        if (observers.noPersonRandomEvent) observers.noPersonRandomEvent->CheckAll();
    };
}

void AnswerRecords() {
    Neighbours::IsMeetCondition = [](const ICondition& condition) {
        return ConditionHelper::IsMeetCondition(condition);
    };
    Neighbours::ConditionText = [](const ICondition& condition) {
        return ConditionHelper::ConvertToString(condition, true);
    };
    Neighbours::TriggerAffect = [](const IAffect& affect) { AffectHelper::TriggerAffect(affect); };
    Neighbours::GetNowGiftsBuffPrice = &LiveHelper::GetNowGiftsBuffPrice;
    Neighbours::IsLiveSpedUp = [] {
        // Either flag is enough, and both are read at the time of the call.
        return LiveHelper::isStartEndImmediately || LiveHelper::isFriendAddSpeed;
    };
    Neighbours::CheckGameIsFirstUnlock = [] {
        // Does nothing while the manager has no liveGame, as may be the case before its Init or
        // after its Clear.
        if (auto& games = TopNotificationMgr::Instance().liveGame) games->CheckGameIsFirstUnlock();
    };
    Neighbours::CheckEquipIsFirstUnlock = [](bool isAddDefault) {
        if (auto& equips = TopNotificationMgr::Instance().liveRoomEquip)
            equips->CheckEquipIsFirstUnlock(isAddDefault);
    };
    LetObserversAnswer();
    // A badge that can't be lit must not keep a record from changing.
    Neighbours::MarkReddot = [](const std::string& key, bool state, const std::string& tag) {
        // MarkReddot throws for an unknown key, for a key that isn't a leaf and before the tree is
        // built.
        Engine::Guard("MarkReddot", [&] { ReddotMgr::Instance().MarkReddot(key, state, tag); });
    };
    Neighbours::ClearReddot = [](const std::string& key) {
        Engine::Guard("ClearReddot", [&] { ReddotMgr::Instance().ClearKey(key); });
    };
}

void GrowBadges() {
    // Static, because the event centre is handed this object's address and uses it after the
    // function has returned.
    static RedDotListener listener;
    // Without the saved marks no tree is built, and marking through Neighbours then ends in the
    // guard.
    if (GameDataMgr::_RedDotUserData) ReddotMgr::Instance().Init(*GameDataMgr::_RedDotUserData, listener);
}

// The constant is there for its initialiser: it joins the steps when the program's static objects
// are set up, so no other code has to call this file.
const bool joined = StartRoad::Join({
    {"Rules.Init", AnswerRecords},
    {"TopNotificationMgr.Init", [] { TopNotificationMgr::Instance().Init(); }},
    {"ReddotMgr.Init", GrowBadges},
    {"MLocalNotificationMgr.Init", [] { MLocalNotificationMgr::Instance().Init(); }},
    {"GameObserverMgr.Init", [] { GameObserverMgr::Instance().Init(); }},

    {"LiveHelper.Clear", LiveHelper::Clear},
    {"ReddotMgr.Clear", [] { ReddotMgr::Instance().Clear(); }},
    {"SystemUnlockHelper.Clear", SystemUnlockHelper::Clear},
    {"GameObserverMgr.Clear", [] { GameObserverMgr::Instance().Clear(); }},
    {"TopNotificationMgr.Clear", [] { TopNotificationMgr::Instance().Clear(); }},
});

}  // namespace
}  // namespace Game
