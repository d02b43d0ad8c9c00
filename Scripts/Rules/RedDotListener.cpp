/*
 * Turns game events into marks on the leaves of the badge tree. Some events mark a leaf directly;
 * for achievements, missions and friends the user data is asked first. Friends to add and
 * platforms to sign with are found by walking the config tables, because they depend on
 * conditions. A coroutine started by RegistListener repeats the walk over the platforms for as
 * long as it runs.
 */
#include "Scripts/Rules/RedDotListener.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"

namespace Game {
namespace {

using enum RedDotTypes;

void Mark(RedDotTypes key, bool state, const std::string& tag = "default") {
    ReddotMgr::Instance().MarkReddot(key, state, tag);
}

/// Marks the key for the thing that an event names.
CallBack<OnCommonStringArgs> MarkIt(RedDotTypes key, bool state) {
    // Key and state are copied, as the callback runs after this call has returned. The event's msg
    // becomes the tag, so one leaf can wait for several things at once.
    return [=](const OnCommonStringArgs& thing) { Mark(key, state, thing.msg); };
}
CallBack<> MarkKey(RedDotTypes key, bool state) {
    return [=] { Mark(key, state); };
}

}  // namespace

void RedDotListener::RegistListener() {
    // ReddotMgr::Init calls this each time it runs; without the removal a second Init would add
    // every handler again.
    MEventCentre::RemoveListener(this);
    // Adds with this object as the owner, so that the removal above reaches the plain callbacks
    // too.
    auto on = [this](MEventType type, const auto& callback) {
        MEventCentre::AddListener(this, type, callback);
    };
    using enum MEventType;
    MEventCentre::AddListener(this, OnAchievementProgressUpdateArgs, &RedDotListener::OnAchievementProgress);
    on(OnAchievementClaimAwardArgs, MarkIt(Mission_Achievement_Complete, false));
    MEventCentre::AddListener(this, OnMissionProgressUpdateArgs, &RedDotListener::OnMissionProgress);
    on(OnMissionClaimAwardArgs, MarkIt(Mission_Task_Complete, false));
    on(OnSpecialRandomEventComplete_NoArgs, MarkKey(Mission_Special, true));
    on(OnSpecialRandomEventReceive_NoArgs, MarkKey(Mission_Special, false));
    MEventCentre::AddListener(this, OnFriendStatusChangeArgs, &RedDotListener::OnFriendStatusChange);
    MEventCentre::AddListener(this, OnSignNewPlatformArgs, &RedDotListener::OnSignNewPlatform);
    on(OnFansUnlockArgs, MarkIt(Setting_FansCollection_Item, true));
    MEventCentre::AddListener(this, OnSystemUnlockArgs, &RedDotListener::OnSystemUnlock);

    if (auto runner = DelayCallAction::Instance())
        runner->AddCoroutine("CheckPlatformUnlock", KeepCheckingPlatforms());
}

void RedDotListener::OnAchievementProgress(const OnAchievementProgressUpdateArgs& progress) {
    if (!progress.IsComplete) return;
    // Completion alone isn't enough: an award that was already claimed must not light the badge
    // again.
    auto* achievement = GameDataMgr::_AchievementUserData->Find(progress.AchievementID);
    if (achievement && !achievement->HasClaimAward)
        Mark(Mission_Achievement_Complete, true, progress.AchievementID);
}

void RedDotListener::OnMissionProgress(const OnMissionProgressUpdateArgs& progress) {
    if (!progress.IsComplete) return;
    auto* mission = GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs.FindMission(progress.MissionID);
    if (mission && !mission->HasClaimAward) Mark(Mission_Task_Complete, true, progress.MissionID);
}

void RedDotListener::OnFriendStatusChange(const OnCommonStringArgs& friendId) {
    auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(friendId.msg);
    // CheckFirendUnLock lights a recorded friend in the state NeedBuy and in no other, so any
    // other state clears the mark.
    if (record && record->State != FriendState::NeedBuy) Mark(Friend_Btn, false, friendId.msg);
}

void RedDotListener::OnSignNewPlatform(const OnCommonStringArgs& platformId) {
    Mark(Platform_Btn_Ranking, false, platformId.msg);
    CheckFirendUnLock();
}

void RedDotListener::OnSystemUnlock(const OnCommonStringArgs& systemId) {
    if (systemId.msg == SysID::ID_Friend) CheckFirendUnLock();
    if (systemId.msg == SysID::ID_Platform) CheckPlatformUnlock();
}

void RedDotListener::CheckFirendUnLock() {
    for (auto* row : GameDataMgr::FriendCfgs->DesList()) {
        auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(row->ID);
        // A friend without a record counts like one in the state NeedBuy. The loop lights and
        // doesn't clear; OnFriendStatusChange takes the mark away.
        if ((!record || record->State == FriendState::NeedBuy) &&
            ConditionHelper::IsMeetConditions(row->Unlock))
            Mark(Friend_Btn, true, row->ID);
    }
}

void RedDotListener::CheckPlatformUnlock() {
    // Repeating this every two seconds writes nothing for a platform that is already marked, since
    // SetRedDotState returns before it saves when the tag is there.
    for (auto* row : GameDataMgr::LivePlatformCfgs->GetAllCfgDatas())
        if (GameDataMgr::_LivePlatformUserData->CanSignPlatform(row->ID))
            Mark(Platform_Btn_Ranking, true, row->ID);
}

Routine RedDotListener::KeepCheckingPlatforms() {
    while (true) {
        // The wait comes before the first look as well. The guard is there so that a throw, such
        // as MarkReddot's for a key that the tree lacks, doesn't end the loop.
        co_await Seconds(2);
        // While records are still being read, or were refused, there is nothing to look at.
        if (GameDataMgr::Instance().IsInitUserData) Engine::Guard("CheckPlatformUnlock", CheckPlatformUnlock);
    }
}

}  // namespace Game
