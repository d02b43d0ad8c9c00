/*
 * Supplies the list of daily missions in the same way: ids from the group, details looked up by
 * the cell. Today's first mission is the goal above the list and the rest form the list, so
 * AllGoal and Goals must agree on that place. A new day can replace the missions while the list is
 * open, which is why the records are looked up again and not kept.
 */
#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Observers/DailyMissionObserver.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
namespace {

DailyMissionUserDataArgs& Today() {
    return GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs;
}

std::string IdOf(const DailyMissionUserDatasArgs* mission) {
    return mission->ID;
}

}  // namespace

void Group_Mission::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnMissionProgressUpdateArgs, &Group_Mission::OnProgress);
    MEventCentre::AddListener(this, MEventType::OnDailyMissionResetArgs, &Group_Mission::OnNewDay);
}

std::string Group_Mission::AllGoal() const {
    // With no missions today the id is empty.
    auto missions = Today().GetMissions();
    return missions.empty() ? "" : missions.front()->ID;
}

// What is nearly done comes first, what is claimed last.
std::vector<std::string> Group_Mission::Goals() const {
    auto missions = Today().GetMissions();
    // Erases from a local copy of the list; the day's own missions are untouched.
    if (!missions.empty()) missions.erase(missions.begin());
    // Sorted downwards, with -1 placing the claimed below a progress of 0. Progress of 0.4, a
    // claimed one and 0.9 come out as 0.9, 0.4, claimed; equal ones keep their order.
    std::ranges::stable_sort(missions, std::greater(), [](auto* mission) {
        return mission->HasClaimAward ? -1 : mission->GetProgress();
    });
    return ExtendMethods::_Select(missions, IdOf);
}

void Group_Mission::Fill(GoalCell& cell, const std::string& id) {
    cell.onCellClick = {this, &Group_Mission::RefreshUI};
    dynamic_cast<Sol_MissionCell&>(cell).InitData(id);
}

// ---- one of them

void Sol_MissionCell::InitData(const std::string& missionId) {
    id = missionId;
    auto* row = GameDataMgr::DailyMissionCfgs->GetConfig(id);
    // A new day may have ended the mission while the list is open.
    auto* stored = Today().FindMission(id);
    // Clears the cell, so an ended mission leaves neither its text nor a button to claim it.
    if (!row || !stored) return Show({});
    ActionCondition action(*row);
    std::string title = action.ConvertToString();
    bool isComplete = stored->CheckProgress();
    auto kind = action.Kind();
    // A condition may have no kind, so it is tested before it is read; such a mission has nowhere
    // to lead.
    bool canJump = kind && Neighbours::CheckCanJump(*kind);
    // An unfinished mission shows either the button that leads there or the note that it is going
    // on, never both. A complete one shows neither.
    Look look{.title = title.empty() ? ExtendMethods::_ToLanguage(row->NameID) : title,
              .progress = float(stored->ProgressValue),
              .target = float(row->Value1),
              .isComplete = isComplete,
              .isClaimed = stored->HasClaimAward,
              .isGoingOn = !isComplete && !canJump,
              .hasOther = !isComplete && canJump};
    for (auto& award : GameObserverMgr::Instance().DailyMission->GetTargetMissionAward(id))
        look.awards.push_back({award.id, award.resName, award.amount});
    Show(look);
}

bool Sol_MissionCell::Claim() {
    return DailyMissionUserDatasArgs{.ID = id}.ClaimAwards();
}

// The pop closes first: what the way leads to may raise the same counters.
void Sol_MissionCell::OnOther() {
    // Looked up before the pop closes, as the cell and its id may go with it. After that only this
    // local pointer to the table's row is used.
    auto* row = GameDataMgr::DailyMissionCfgs->GetConfig(id);
    PopMgr::Instance()->CloseAndRecycle<Pop_Mission>();
    if (row) Neighbours::Jump(ActionCondition(*row));
}

}  // namespace Game
