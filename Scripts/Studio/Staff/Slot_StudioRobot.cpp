/*
 * Asks once a second, while enabled, whether add-speed time remains, and brings or dismisses the
 * robot accordingly. As long as time remains, each tick also restarts the staff who are idle or
 * finished. isShowRobot remembers the last answer, so coming and leaving happen once per change.
 */
#include "Scripts/Studio/Staff/Slot_StudioRobot.h"

#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Studio/Staff/StaffWork.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
FOUND_BY_NAME(Slot_StudioRobot)

static constexpr const char* TimerName = "Slot_StudioRobot";

void Slot_StudioRobot::Enabled() {
    // Taken from the node itself, so the first check starts from what is really on screen.
    isShowRobot = robot->IsActive();
    TimerMgr::Instance().AddTimerRepeat(TimerName, 1, {this, &Slot_StudioRobot::CheckInMgrAddSpeed});
}

void Slot_StudioRobot::Disabled() {
    TimerMgr::Instance().Destroy(TimerName);
}

void Slot_StudioRobot::CheckInMgrAddSpeed() {
    if (GameDataMgr::_StudioUserData->GetRemainMgrAddSpeedTime() > 0) {
        if (!isShowRobot) Come();
        TryStaffWork();
    } else if (std::exchange(isShowRobot, false)) {
        leaving = StartRoutine(Leave());
    }
}

void Slot_StudioRobot::Come() {
    // A departure still in its 2.5-second wait would otherwise hide the robot that has just
    // returned.
    leaving.Stop();
    isShowRobot = true;
    robot->SetActive(true);
    robotAnimator->Rebind();
}

Routine Slot_StudioRobot::Leave() {
    robotAnimator->Play("Studio_Robot_Exit");
    co_await Seconds(2.5f);
    robot->SetActive(false);
}

void Slot_StudioRobot::TryStaffWork() {
    using enum EStudioTrainStatus;
    auto& studio = *GameDataMgr::_StudioUserData;
    std::vector<std::string> idle;
    // Idle ids are gathered first and those just collected join them, so a shift that ended is
    // followed by the next in the same tick.
    for (auto* staff : studio.GetDataByTrainStatus({NotTrain})) idle.push_back(staff->StaffID);
    for (auto* staff : studio.GetDataByTrainStatus({TrainEnd})) {
        CollectShift(staff->StaffID);
        idle.push_back(staff->StaffID);
    }
    for (auto& id : idle)
        if (GameDataMgr::StudioStaffCfgs->GetTargetIDLevelData(id, studio.GetStaffLevel(id)))
            studio.Train(id, studio.GetNowTrainTime(id), true);
}

}  // namespace Game
