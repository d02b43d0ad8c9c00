/*
 * Moves the player along missions numbered from 1 and tells analytics and listeners about each
 * step. SetMiSSion, PrevMission and NextMission all go through MoveTo, which sets the place,
 * clears the progress and only then looks whether such a mission exists. Place and progress are
 * also written to KeyValueTools by their setters.
 */
#include "Scripts/Records/TutorialMissionUserData.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/KeyValueTools.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"

namespace Game {

RECORD(TutorialMissionUserData)
namespace {

const TutorialMissionCfgsItem* Mission(int32_t order) {
    return GameDataMgr::TutorialMissionCfgs->GetMissionByOrder(order);
}

}  // namespace

void TutorialMissionUserData::OnLoadFailAndNew() {
    CurrentMissionOrder = 1;
    SetMissionStart(1);
}

void TutorialMissionUserData::SetActionProgress(int64_t value) {
    ActionProgress = value;
    KeyValueTools::SetLong("TutorialMActionProgress", value);
}

void TutorialMissionUserData::SetCurrentMissionOrder(int32_t order) {
    CurrentMissionOrder = order;
    KeyValueTools::SetInt("TutorialMCurrentMissionOrder", order);
}

bool TutorialMissionUserData::MoveTo(int32_t order) {
    SetCurrentMissionOrder(order);
    SetActionProgress(0);
    // After the last of five missions the place becomes 6 and the progress 0, and the answer is
    // false. HasMission is then false too, while PrevMission still leads back to 5.
    auto* mission = Mission(order);
    if (!mission) return false;
    SetMissionStart(order);
    MEventCentre::Broadcast(
        MEventType::OnTutorialMissionUpdateProgress,
        OnTutorialMissionUpdateProgressArgs{mission->ID, 0, ExtendMethods::_ToLong(mission->Value1)});
    SaveData();
    return true;
}

void TutorialMissionUserData::SetMiSSion(int32_t order) {
    if (order > 0) MoveTo(order);
}

void TutorialMissionUserData::PrevMission() {
    if (CurrentMissionOrder > 1) MoveTo(CurrentMissionOrder - 1);
}

bool TutorialMissionUserData::NextMission() {
    // Must come before MoveTo, which overwrites CurrentMissionOrder; the completion would
    // otherwise be reported for the next mission. Whether the goal was reached is not checked
    // here, that is what HasDone tells.
    SetMissionComplete(CurrentMissionOrder);
    return MoveTo(CurrentMissionOrder + 1);
}

bool TutorialMissionUserData::HasDone() const {
    auto* mission = Mission(CurrentMissionOrder);
    // Overshooting counts as done: for a goal of 3, a progress of 3 or 4 is enough. Past the end
    // there is no goal and the answer is false.
    return mission && ActionProgress >= ExtendMethods::_ToLong(mission->Value1);
}

bool TutorialMissionUserData::HasMission() const {
    return Mission(CurrentMissionOrder) != nullptr;
}

void TutorialMissionUserData::SetMissionStart(int32_t order) const {
    if (auto* mission = Mission(order)) Neighbours::OnMission_SideQuest_Start(mission->ID, mission->Order);
}

void TutorialMissionUserData::SetMissionComplete(int32_t order) const {
    if (auto* mission = Mission(order)) Neighbours::OnMission_SideQuest_Complete(mission->ID, mission->Order);
}

}  // namespace Game
