/*
 * Keeps the hired staff, the times of their shifts and the window in which the manager speeds work
 * up. A shift is stored as a plain start and end; what the manager saves is worked out by
 * GainedUnderManager whenever GetTrainRemainTime is asked, until AddMgrAddSpeedTime opens a new
 * window and settles the old gain. Shift lengths and pay come from the table row that LevelRow
 * finds for the present level. Paying with GetStaffWorkAward and resetting with
 * ChangeStudioToNotTrain are separate calls.
 */
#include "Scripts/Records/StudioUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {

RECORD(StudioUserData)

bool StudioStaffUserDataArgs::CheckIsInUpLevelCD() const {
    // The bound is inclusive: with NextUpLevelTime at 500, second 500 still counts as waiting and
    // 501 is the first free one.
    return NextUpLevelTime >= TimeHelper::GetServerTime();
}

// ---- the staff

StudioStaffUserDataArgs* StudioUserData::GetStaffUserDataById(const std::string& id) {
    // The result points into the list itself, so callers edit the record directly. Hiring more
    // staff leaves such pointers valid, because a std::list does not move its elements.
    for (auto& staff : StudioStaffUserDataArgs)
        if (staff.StaffID == id) return &staff;
    return nullptr;
}

int64_t StudioUserData::GetStaffLevel(const std::string& id) {
    auto* staff = GetStaffUserDataById(id);
    return staff ? std::max<int64_t>(0, staff->Level) : 0;
}

EStudioTrainStatus StudioUserData::GetStudioStaffStatus(const std::string& id) {
    auto* staff = GetStaffUserDataById(id);
    return staff ? staff->StudioTrainStatus : EStudioTrainStatus::None;
}

int64_t StudioUserData::GetStaffAllLevel() {
    // Walks the table and not the record, so a row for someone not hired adds 0.
    int64_t total = 0;
    for (auto* row : GameDataMgr::StudioStaffCfgs->DesList()) total += GetStaffLevel(row->ID);
    return total;
}

std::vector<StudioStaffUserDataArgs*> StudioUserData::GetDataByTrainStatus(
    const std::vector<EStudioTrainStatus>& statuses) {
    // Inside the class the bare name means the member list, so the type needs its Game:: in front.
    std::vector<Game::StudioStaffUserDataArgs*> found;
    for (auto& staff : StudioStaffUserDataArgs)
        if (std::find(statuses.begin(), statuses.end(), staff.StudioTrainStatus) != statuses.end())
            found.push_back(&staff);
    return found;
}

void StudioUserData::SetStaffLevelData(const std::string& id, int64_t upLevelCD, int64_t level) {
    auto& table = *GameDataMgr::StudioStaffCfgs;
    // Checked before the hiring below, so a refused level does not leave a new entry behind.
    if (level > table.GetStaffMaxLevel(id)) return;
    auto* staff = GetStaffUserDataById(id);
    if (!staff) {
        staff = &StudioStaffUserDataArgs.emplace_back();
        staff->StaffID = id;
        staff->StudioTrainStatus = EStudioTrainStatus::NotTrain;
    }
    // For someone just hired the previous level is 0. The new level is stored before the effects
    // are triggered, so whatever they read through GetStaffLevel is up to date.
    int64_t now = TimeHelper::GetServerTime(), previous = std::exchange(staff->Level, level);
    staff->StartUpLevelTime = now;
    staff->NextUpLevelTime = now + upLevelCD;
    Neighbours::TriggerAffects(table.GetTargetIDLevelAffect(id, level));
    SaveData();
    MEventCentre::Broadcast(MEventType::OnStaffLvChangedArgs, OnStaffLvChangedArgs{id, previous, level});
}

void StudioUserData::ClearStaffUpLevelWaitCD(const std::string& id) {
    if (auto* staff = GetStaffUserDataById(id)) staff->NextUpLevelTime = TimeHelper::GetServerTime();
    SaveData();
}

// ---- their work

const StudioStaffLvs* StudioUserData::LevelRow(const std::string& id) {
    return GameDataMgr::StudioStaffCfgs->GetTargetIDLevelData(id, GetStaffLevel(id));
}

void StudioUserData::Train(const std::string& id, int64_t duration, bool isRobot, int64_t startTime) {
    auto* staff = GetStaffUserDataById(id);
    if (!staff) return Log::e("未查询到id为:" + id + "的工作室员工用户数据");
    // A start of 0 stands for now. A start in the past is allowed: begun at 1000 for 600 seconds,
    // the shift is already over at 1700. Only the times are set here, not StudioTrainStatus.
    staff->TrainStartTime = startTime == 0 ? TimeHelper::GetServerTime() : startTime;
    staff->TrainEndTime = staff->TrainStartTime + duration;
    Neighbours::AddAStaffToTrainList(id);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnStaffTrainArgs, OnStaffTrainArgs{id, isRobot});
}

int64_t StudioUserData::GetNowTrainTime(const std::string& id) {
    auto* row = LevelRow(id);
    return row ? row->TrainTime : 0;
}

int64_t StudioUserData::GetTrainRemainTime(const std::string& id) {
    auto* staff = GetStaffUserDataById(id);
    int64_t now = TimeHelper::GetServerTime();
    // The stored end knows nothing of the running visit, so its gain comes off here. For a shift
    // from 1000 to 1600 and a manager from 1100 to 1300, second 1200 leaves 1600 - 1200 - 100 =
    // 300.
    if (!staff || now >= staff->TrainEndTime) return 0;
    return std::max<int64_t>(0, staff->TrainEndTime - now - GainedUnderManager(*staff));
}

void StudioUserData::ClearTrainTime(const std::string& id) {
    auto* staff = GetStaffUserDataById(id);
    if (!staff) return;
    staff->TrainEndTime = TimeHelper::GetServerTime();
    SaveData();
}

void StudioUserData::ClearTrainTimeAll() {
    for (auto& staff : StudioStaffUserDataArgs) staff.TrainEndTime = TimeHelper::GetServerTime();
    SaveData();
}

bool StudioUserData::GetStaffWorkAward(const std::string& id, bool addToNotShowAward) {
    // Hiring is checked separately, because LevelRow would look up level 0 for a stranger. The pay
    // follows the level at this moment, not the one at the start of the shift, and whether the
    // shift is over is for the caller to know.
    auto* row = GetStaffUserDataById(id) ? LevelRow(id) : nullptr;
    if (!row) return false;
    GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_ExpBook, row->TrainAward);
    if (addToNotShowAward) {
        totalNotShowAward += row->TrainAward;
        SaveData();
    }
    return true;
}

void StudioUserData::ChangeStudioToNotTrain(const std::string& id) {
    auto* staff = GetStaffUserDataById(id);
    // Only a finished shift can be reset; one that still runs keeps its status and nothing is
    // broadcast.
    if (!staff || staff->StudioTrainStatus != EStudioTrainStatus::TrainEnd) return;
    staff->StudioTrainStatus = EStudioTrainStatus::NotTrain;
    SaveData();
    MEventCentre::Broadcast(MEventType::OnStudioTrainStatusChangeArgs, OnCommonStringArgs{id});
}

void StudioUserData::AfterAllLoaded() {
    for (auto& staff : StudioStaffUserDataArgs)
        if (!LevelRow(staff.StaffID))
            Log::w(Format("员工配置中没有id为:{0} 等级为:{1}的员工", staff.StaffID, staff.Level));
}

int64_t StudioUserData::GetNowStudioTotalPerProduceExpBook() {
    int64_t total = 0;
    for (auto& staff : StudioStaffUserDataArgs)
        if (auto* row = LevelRow(staff.StaffID)) total += row->TrainAward;
    return total;
}

// ---- the manager

int64_t StudioUserData::GainedUnderManager(const Game::StudioStaffUserDataArgs& shift) const {
    // The overlap of shift and visit, up to now. A shift that began after the visit ended would
    // come out negative, hence the floor of 0.
    int64_t until = std::min(TimeHelper::GetServerTime(), mgrSpeedEndTime);
    return std::max<int64_t>(0, until - std::max(shift.TrainStartTime, mgrSpeedStartTime));
}

void StudioUserData::AddMgrAddSpeedTime(int64_t seconds) {
    int64_t now = TimeHelper::GetServerTime();
    // While a visit still runs, only its end moves and the gain keeps counting from the same
    // start. Otherwise the old gain must be taken off the shifts before the window is overwritten:
    // with 200 seconds gained, an end of 1600 becomes 1400.
    if (mgrSpeedEndTime <= now) {
        // A new visit knows nothing of the last one: what that has gained stays with the shifts.
        for (auto* shift : GetDataByTrainStatus({EStudioTrainStatus::Training}))
            shift->TrainEndTime -= GainedUnderManager(*shift);
        mgrSpeedStartTime = mgrSpeedEndTime = now;
    }
    mgrSpeedEndTime += GetMgrTimeToAdd(seconds);
    SaveData();
}

int64_t StudioUserData::GetRemainMgrAddSpeedTime() const {
    return std::max<int64_t>(0, mgrSpeedEndTime - TimeHelper::GetServerTime());
}

int64_t StudioUserData::GetMgrTimeToAdd(int64_t seconds) const {
    const int64_t limit = GameDataMgr::GameSettings->m_CommonSettings->StaffManagerStorageTime;
    // With a limit of 3600 and 3000 seconds remaining, a call for 1000 adds only 600.
    return std::min(seconds, limit - GetRemainMgrAddSpeedTime());
}

void StudioUserData::SetlastRecoverTime(int64_t time) {
    lastRecoverSmallGameTime = time;
    SaveData();
}

}  // namespace Game
