/*
 * Keeps the counters that are filled again each day, in parts that have their own nextDayStamp but
 * are saved together as one record. Once the game is ready, each part without a stamp gets its
 * first values, and from then on CheckPassDay looks every second whether the stamp has passed and
 * calls OnPassDay. In between, the game uses the counters up through the parts' methods, which
 * save the whole record. Missions are drawn anew each day, while duel levels and wins carry over.
 */
#include "Scripts/Records/DailyUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"

namespace Game {

RECORD(DailyUserData)

// ---- days

void BaseDailyUserDatas::Save() {
    GameDataMgr::_DailyUserData->SaveData();
}

// Adds whole days until the result lies after the server time. If that is 100000 seconds past
// next, 100000 / 86400 + 1 gives 2 days; exactly at next, ahead is 0 and 1 day is added.
int64_t BaseDailyUserDatas::GetNextDayStamp() {
    constexpr int64_t Day = 86400;
    // The game may be days ahead of the calendar.
    const int64_t next = Tools::GetNow24TimeStamp(), ahead = TimeHelper::GetServerTime() - next;
    return ahead < 0 ? next : next + (ahead / Day + 1) * Day;
}

void BaseDailyUserDatas::InitCheckPassDayAfterGameReady() {
    // The flag is not in DESCRIBE and so not saved: every run of the game starts the timer anew.
    if (std::exchange(m_SyncedFlag, true)) return;
    if (nextDayStamp == 0) {
        Log::i(Engine::PrettyTypeName(typeid(*this)) + " 第一次初始化");
        // Set before OnFirstInit, so that saves made in there carry it. As it lies ahead, the
        // CheckPassDay below doesn't fill the counters a second time.
        nextDayStamp = GetNextDayStamp();
        OnFirstInit();
        Save();
    }
    CheckPassDay();
    auto key = std::to_string(std::hash<Engine::Identity>()(Id())) + "dailyMissionCheckPassDay";
    TimerMgr::Instance().AddTimerRepeat(key, 1, {this, &BaseDailyUserDatas::CheckPassDay});
}

void BaseDailyUserDatas::CheckPassDay() {
    // A stamp from before the game existed never ends.
    constexpr int64_t firstSound = 1500000000;
    if (!Tools::IsGetServerTime()) return;
    int64_t now = TimeHelper::GetServerTime(), stored = nextDayStamp;
    if (stored >= now || stored <= firstSound) return;
    int64_t next = GetNextDayStamp();
    if (stored >= next)
        return Log::w(Format("当前'下一天时间戳 {0}' 小于等于本地储存的'下一天时间戳 {1}'", next, stored));
    // Reckoned from the current time, so three missed days still bring one OnPassDay. It must be
    // set first: a save within OnPassDay would otherwise store full counters beside the old stamp,
    // and they could be filled again.
    nextDayStamp = next;
    OnPassDay();
    Save();
    Log::i(Format("{0} 到达下一天：之前时间戳= {1}, 下一天时间戳={2} , 当前时间戳= {3}",
                  Engine::PrettyTypeName(typeid(*this)), stored, next, now));
}

// Takes what there is: 3 off 2 leaves 0, and the caller isn't told.
void BaseDailyUserDatas::TakeOff(int64_t& count, int64_t amount) {
    count = std::max<int64_t>(0, count - amount);
    Save();
}

// All or nothing: asking for 3 of 2 changes nothing and saves nothing.
bool BaseDailyUserDatas::Spend(int64_t& count, int64_t amount) {
    if (count < amount) return false;
    count -= amount;
    Save();
    return true;
}

void DailyUserData::AfterLoaded() {
    MEventCentre::AddListener(this, MEventType::OnGameInited_NoArgs,
                              &DailyUserData::CheckPassDayAfterGameReady);
}

void DailyUserData::CheckPassDayAfterGameReady() {
    for (BaseDailyUserDatas* part : std::initializer_list<BaseDailyUserDatas*>{
             &_PowerDailyUserDataArgs, &_DoubleGiftDailyUserDataArgs, &_DailyMissionUserDataArgs,
             &_DailySoloUserDataArgs, &_DailyRandomEventUserDataArgs, &_DailyPKUserDataArgs,
             &_DailyLiveUserDataArgs, &_DailyFriendUserDataArgs})
        part->InitCheckPassDayAfterGameReady();
}

// ---- stamina and double income

void PowerDailyUserDataArgs::OnPassDay() {
    remainADPowerTime = GameDataMgr::GameSettings->m_EnergySettings->AdAddPowerTimes;
    Save();
}

void DoubleGiftDailyUserDataArgs::OnPassDay() {
    remainADDoubleGiftTime = GameDataMgr::GameSettings->m_LiveGiftSettings->DoubleAwardTimes;
}

void DoubleGiftDailyUserDataArgs::AddDoubleGiftKeepTime(int64_t keepTime) {
    int64_t now = TimeHelper::GetServerTime();
    int64_t latest = now + GameDataMgr::GameSettings->m_LiveGiftSettings->DoubleStorageTime;
    // Counts on from the running end, or from now if that has passed. With now = 1000, an end of
    // 1300 and a DoubleStorageTime of 1200, adding 600 gives 1900; another 600 would give 2500 and
    // is cut to 2200.
    adDoubleGiftEndTime = std::min(std::max(adDoubleGiftEndTime, now) + keepTime, latest);
    Save();
}

bool DoubleGiftDailyUserDataArgs::CheckIsInDoubleTime() const {
    return adDoubleGiftEndTime >= TimeHelper::GetServerTime();
}

int64_t DoubleGiftDailyUserDataArgs::GetDoubleKeepTimeRemainTime() const {
    return std::max<int64_t>(0, adDoubleGiftEndTime - TimeHelper::GetServerTime());
}

void DoubleGiftDailyUserDataArgs::ClearDoubleKeepTime() {
    adDoubleGiftEndTime = TimeHelper::GetServerTime();
    Save();
}

// ---- missions

namespace {

const DailyMissionCfgsItem* RowOf(const DailyMissionUserDatasArgs& mission) {
    auto* row = GameDataMgr::DailyMissionCfgs->GetConfig(mission.ID);
    if (!row) Log::e("NullMissionData Error " + mission.ID);
    return row;
}

}  // namespace

float DailyMissionUserDatasArgs::GetProgress() const {
    auto* row = RowOf(*this);
    if (!row) return 0;
    // A goal of 0 or less counts as reached, which also avoids dividing by 0.
    return row->Value1 <= 0 ? 1 : float(ProgressValue) / float(row->Value1);
}

bool DailyMissionUserDatasArgs::CheckProgress() {
    // Once set, the flag answers without the table, so a later change of the goal can't undo it.
    // Nothing is saved here.
    if (HasMeetCondition) return true;
    auto* row = RowOf(*this);
    return HasMeetCondition = row && ProgressValue >= row->Value1;
}

bool DailyMissionUserDatasArgs::ClaimAwards() {
    // Works on the stored mission with this ID, so a copy can be claimed too; one that was
    // replaced meanwhile counts as not complete.
    auto* mission = GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs.FindMission(ID);
    if (!mission || !mission->CheckProgress()) return Neighbours::ShowMessage("未完成"), false;
    if (mission->HasClaimAward) return Neighbours::ShowMessage("已领取"), false;
    // Marked before listeners run and awards are given, so that a second claim from in there is
    // refused.
    mission->HasClaimAward = true;
    MEventCentre::Broadcast(MEventType::OnMissionClaimAwardArgs, OnCommonStringArgs{ID});
    std::string message;
    for (auto& award : Neighbours::GiveMissionAwards(ID))
        message += Format(ExtendMethods::_ToLanguage("Common_Resource_1003"), award.resName, award.amount);
    Neighbours::ShowMessage(message);
    GameDataMgr::_DailyUserData->SaveData();
    return true;
}

std::vector<DailyMissionUserDatasArgs*> DailyMissionUserDataArgs::GetMissions() {
    std::vector<DailyMissionUserDatasArgs*> missions;
    for (auto& [id, mission] : _ExcuteMissions) missions.push_back(&mission);
    // Stable, so the other missions keep their order. The pointers lead into _ExcuteMissions and
    // end with the next GenNewMissions.
    std::stable_partition(missions.begin(), missions.end(), [](auto* mission) {
        return GameDataMgr::DailyMissionCfgs->CheckMissionTypeIsCompleteAllMission(mission->ID);
    });
    return missions;
}

// The mission for completing all sets the target with its Value1 and is added last, because
// AddOptional counts what is in _ExcuteMissions. With Value1 = 5 and 2 that must appear, 3 more
// are drawn, and the list ends with 6. Without that mission there is no target and nothing
// optional is drawn.
void DailyMissionUserDataArgs::GenNewMissions() {
    Neighbours::ClearReddot(ToText(RedDotTypes::Mission_Task_Complete));
    _ExcuteMissions.clear();
    Rows forAll;
    Kinds kinds;
    size_t poolSize = 0;
    for (auto* row : GameDataMgr::DailyMissionCfgs->GetUnlockMissionsPool()) {
        (row->IsCompleteAll() ? forAll : kinds[row->TypeID]).push_back(row);
        poolSize += !row->IsCompleteAll();
    }
    auto* complete = ExtendMethods::_GetRandElement(forAll);
    if (!complete) Log::e("没能正确查找到 完成全部每日任务 的配置");
    AddMustAppear(kinds);
    if (complete) {
        AddOptional(kinds, complete->Value1, poolSize);
        Add(complete->ID);
    }
    Log::i("生成新的每日任务");
    Save();
    MEventCentre::Broadcast(MEventType::OnDailyMissionResetArgs, OnDailyMissionResetArgs{this});
}

// Kinds with a MustAppearCount above 0 give that many missions by shuffling and cutting; one that
// wants 3 but has 2 logs an error and gives both. Such kinds then leave the pool, so AddOptional
// can't draw from them.
void DailyMissionUserDataArgs::AddMustAppear(Kinds& kinds) {
    std::vector<std::string> taken;
    for (auto& [type, rows] : kinds) {
        auto* kind = GameDataMgr::DailyMissionTypeCfgs->GetConfig(type);
        if (!kind || kind->MustAppearCount <= 0) continue;
        auto wanted = size_t(kind->MustAppearCount);
        if (rows.size() < wanted)
            Log::e(Format("类型id:{0} 满足条件的必出任务数量不足需要:{1}个 拥有:{2}个", type, wanted,
                          rows.size()));
        else
            EngineExtensions::RandomSortList(rows);
        rows.resize(std::min(rows.size(), wanted));
        for (auto* row : rows) {
            Add(row->ID);
            Log::i("每日必出任务生成 ID=" + row->ID);
        }
        taken.push_back(type);
    }
    // Erased after the loop, since erasing inside it would disturb the iteration.
    for (auto& type : taken) kinds.erase(type);
}

// Each round picks a kind by weight and one of its rows by chance, then drops the kind. So a kind
// gives at most one mission here, and the loop ends at the latest when no kinds are left.
void DailyMissionUserDataArgs::AddOptional(Kinds& kinds, int64_t wanted, size_t poolSize) {
    while (int64_t(_ExcuteMissions.size()) < wanted) {
        std::vector<const DailyMissionTypeCfgsItem*> open;
        for (auto& [type, rows] : kinds)
            if (auto* kind = GameDataMgr::DailyMissionTypeCfgs->GetConfig(type)) open.push_back(kind);
        if (open.empty()) return Log::e(Format("任务池中的数量 {0} 不满足 {1} 的数量", poolSize, wanted));
        auto* kind = ExtendMethods::_GetRandElementByWeight(open);
        auto* row = ExtendMethods::_GetRandElement(kinds[kind->ID]);
        kinds.erase(kind->ID);
        Add(row->ID);
        Log::i("每日非必出任务生成 ID=" + row->ID);
    }
}

// ---- duels and battles

void DailySoloUserDataArgs::OnFirstInit() {
    // Start values for what lasts; later days reset only the cooldown count.
    totalSoloWinCount = curLevelSoloWinCount = 0;
    curLevel = GameDataMgr::SoloSettingCfgs->soloSetting->SoloEnemyDefaultLevel;
    ResetSoloRemoveCDCount();
}

void DailySoloUserDataArgs::ResetSoloRemoveCDCount() {
    _SoloRemoveCDCount = GameDataMgr::SoloSettingCfgs->soloSetting->RemoveSoloCDTimes;
    Save();
}

void DailySoloUserDataArgs::AddSoloWinCount(int64_t) {
    totalSoloWinCount++;
    curLevelSoloWinCount++;
    auto* row = GameDataMgr::SoloCharacterCfgs->GetDataByEnemyLevel(curLevel);
    // Goes up only if a next level exists. With NeedWinTimes = 3, the third win raises curLevel
    // and starts its count at 0; at the highest level the count runs on.
    if (row && curLevelSoloWinCount >= row->NeedWinTimes &&
        GameDataMgr::SoloCharacterCfgs->GetDataByEnemyLevel(curLevel + 1)) {
        curLevel++;
        curLevelSoloWinCount = 0;
    }
    Save();
}

void DailyPKUserDataArgs::OnPassDay() {
    remainPKTime = GameDataMgr::PKSettingCfgs->pkSetting->DailyPKTimes;
    remainAdAddPKTimes = GameDataMgr::PKSettingCfgs->pkSetting->AdAddPKTimesLimit;
    Save();
}

void DailyPKUserDataArgs::AddPKTimes(int64_t amount) {
    remainPKTime += amount;
    Save();
}

// ---- random events

void DailyRandomEventUserDataArgs::OnPassDay() {
    specialEventCount = int32_t(GameDataMgr::GameSettings->m_CommonSettings->SpecialEventDailyCount);
    for (auto* row : GameDataMgr::RandomEventCfgs->DesList())
        _RandomEventDailyCount[row->ID] = row->DailyLimit;
    Neighbours::CheckRandomEvents();
}

void DailyRandomEventUserDataArgs::ReleaseRandomEventDailyCount(const std::string& id, int64_t count) {
    if (auto* left = _RandomEventDailyCount.Find(id)) TakeOff(*left, count);
}

void DailyRandomEventUserDataArgs::ReleaseSpecialEventCount() {
    specialEventCount = std::max(0, specialEventCount - 1);
    Save();
}

bool DailyRandomEventUserDataArgs::CheckIsHaveRemainTime(const std::string& id) const {
    auto* left = _RandomEventDailyCount.Find(id);
    return left && *left > 0;
}

// ---- lives and friends

void DailyLiveUserDataArgs::ResetRemainImmediatelyEndLiveCount() {
    remainImmediatelyEndLiveCount = GameDataMgr::GameSettings->m_CommonSettings->ImmediatelyEndTimes;
    Save();
}

void DailyFriendUserDataArgs::ResetInviteInfos() {
    // Only the count is reset; isInInvite stays, so a friend who came before midnight is still
    // there.
    for (auto& info : friendCompensationInfos) info.inviteCount = 0;
    Save();
}

// The pointer outlives the adding of other friends, as a std::list doesn't move its elements.
FriendInviteInfo* DailyFriendUserDataArgs::GetTargetFriendInviteInfo(const std::string& id) {
    for (auto& info : friendCompensationInfos)
        if (info.friendId == id) return &info;
    return nullptr;
}

int32_t DailyFriendUserDataArgs::InvitationsLeft(const std::string& id) {
    auto* info = GetTargetFriendInviteInfo(id);
    return std::max(0, MostInvitations - (info ? info->inviteCount : 0));
}

// Doesn't look at the limit; ask CheckCanInvate first.
void DailyFriendUserDataArgs::InviteFriend(const std::string& id) {
    auto* info = GetTargetFriendInviteInfo(id);
    if (!info) info = &friendCompensationInfos.emplace_back(FriendInviteInfo{id});
    info->isInInvite = true;
    info->inviteCount++;
    GameDataMgr::_LivePlatformUserData->SetFriendCD(id, 0);
    Save();
}

void DailyFriendUserDataArgs::UseInviteFriend(const std::string& id) {
    // The count stays, so the invitation remains used for today.
    if (auto* info = GetTargetFriendInviteInfo(id)) info->isInInvite = false;
    Save();
}

}  // namespace Game
