/*
 * Follows staff in training until their shifts end, and pays out shifts that ended under the
 * manager while the player was away. Statuses and times are kept in StudioUserData, while
 * trainStaffIDL names those whom CheckTrainIsDone still has to watch. The constructor settles the
 * time away first and fills the list afterwards, since settling may begin new shifts with other
 * end times. DealOfflineStaffAward runs again on each OnComeBackInGame event.
 */
#include "Scripts/Rules/Observers/StudioTrainObServer.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
namespace {

using enum EStudioTrainStatus;

StudioUserData& Studio() {
    return *GameDataMgr::_StudioUserData;
}

// Saves once for the whole group, before the first listener hears of it. An empty group costs
// neither a save nor an event.
void TellStatus(const std::vector<std::string>& staff) {
    if (!staff.empty()) Studio().SaveData();
    for (auto& id : staff)
        MEventCentre::Broadcast(MEventType::OnStudioTrainStatusChangeArgs, OnCommonStringArgs{id});
}

/// When a shift ends that the manager speeds up: his time counts twice. None when it is over before he comes,
/// begins after he has gone, or is too long for him.
std::optional<int64_t> EndUnderManager(const StudioStaffUserDataArgs& shift) {
    int64_t comes = Studio().mgrSpeedStartTime, goes = Studio().mgrSpeedEndTime;
    if (goes <= comes || shift.TrainEndTime < comes || shift.TrainStartTime > goes) return {};
    int64_t from = std::max(shift.TrainStartTime, comes);
    // Work is what remains of the shift when both are there. With the manager from 100 to 200 and
    // a shift from 80 to 240, from is 100, work is 140 of a possible 200, and the shift ends at
    // 170.
    int64_t work = shift.TrainEndTime - from, canDo = 2 * (goes - from);
    // A shift that was running when he came may end at the very moment he goes; one that began
    // later must be done before that.
    bool ends = shift.TrainStartTime <= comes ? work <= canDo : work < canDo;
    if (!ends) return {};
    return from + work / 2;
}

}  // namespace

StudioTrainObServer::StudioTrainObServer() {
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs,
                              &StudioTrainObServer::DealOfflineStaffAward);
    DealOfflineStaffAward();
    CheckStaffInTrain();
    CheckIsNeedRepeatCheck();
    isInit = true;
}

void StudioTrainObServer::Clear() {
    MEventCentre::RemoveListener(this);
    trainStaffIDL.clear();
    timer.Stop();
}

void StudioTrainObServer::AddAStaffToTrainList(const std::string& staffId) {
    auto* staff = Studio().GetStaffUserDataById(staffId);
    // isInit is set at the end of the constructor; until then CheckStaffInTrain is what fills the
    // list.
    if (!isInit || !staff) return;
    if (std::find(trainStaffIDL.begin(), trainStaffIDL.end(), staffId) == trainStaffIDL.end())
        trainStaffIDL.push_back(staffId);
    staff->StudioTrainStatus = Training;
    TellStatus({staffId});
    CheckIsNeedRepeatCheck();
}

void StudioTrainObServer::CheckStaffInTrain() {
    int64_t now = TimeHelper::GetServerTime();
    std::vector<std::string> done;
    // Appends without looking for duplicates, so it expects an empty list, as in the constructor.
    for (auto* staff : Studio().GetDataByTrainStatus({Training})) {
        bool isDone = now >= staff->TrainEndTime;
        (isDone ? done : trainStaffIDL).push_back(staff->StaffID);
        if (isDone) staff->StudioTrainStatus = TrainEnd;
    }
    TellStatus(done);
}

void StudioTrainObServer::CheckTrainIsDone() {
    std::vector<std::string> done;
    // An id without a record is dropped silently. The others are announced after the removal,
    // because a listener may add staff to this same list.
    std::erase_if(trainStaffIDL, [&](const std::string& id) {
        auto* staff = Studio().GetStaffUserDataById(id);
        if (!staff) return true;
        if (Studio().GetTrainRemainTime(id) >= 1) return false;
        staff->StudioTrainStatus = TrainEnd;
        done.push_back(id);
        return true;
    });
    TellStatus(done);
}

// ---- while the player was away

void StudioTrainObServer::DealOfflineStaffAward() {
    SavedOnce afterAllShifts;
    // Goes through the table, not the player's staff; SettleShifts skips rows without a record.
    for (auto* row : GameDataMgr::StudioStaffCfgs->GetAllData()) SettleShifts(row->ID);
}

void StudioTrainObServer::SettleShifts(const std::string& id) {
    auto* staff = Studio().GetStaffUserDataById(id);
    // Who has been paid rests until the player says otherwise.
    if (!staff || staff->StudioTrainStatus == NotTrain) return;
    int64_t now = TimeHelper::GetServerTime();
    std::optional<int64_t> last;
    // Each pass closes one shift and begins the next where it ended, so a long absence is paid
    // shift by shift. With the manager there from 0 to 1000, shifts of 200 seconds end at 100, 200
    // and 300; if now is 250, two are paid and the third goes on.
    for (auto end = EndUnderManager(*staff); end && *end <= now; end = EndUnderManager(*staff)) {
        // Shifts that take no time would never come to now.
        if (last && *end <= *last) return;
        last = end;
        AutoTrain(*staff, *end);
    }
}

// Collects the award for the finished shift before the next begins. The new shift starts at
// startTime and not at now, so no time between the two is lost.
void StudioTrainObServer::AutoTrain(StudioStaffUserDataArgs& staff, int64_t startTime) {
    Studio().GetStaffWorkAward(staff.StaffID, true);
    staff.StudioTrainStatus = Training;
    Studio().Train(staff.StaffID, Studio().GetNowTrainTime(staff.StaffID), true, startTime);
}

}  // namespace Game
