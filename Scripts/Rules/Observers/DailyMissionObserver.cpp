/*
 * Counts for the missions in today's record and keeps the awards drawn for each. The observer
 * makes and starts one counter per mission, and does so anew when a reset of today's data is
 * announced. A counter looks its mission up by ID on every call, then writes the progress there,
 * tells the listeners and saves.
 */
#include "Scripts/Rules/Observers/DailyMissionObserver.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/DailyMissionCfgs.h"

namespace Game {
namespace {

DailyMissionUserDataArgs& Today() {
    return GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs;
}

}  // namespace

// ---- one mission

DailyMissionObseverSimple::DailyMissionObseverSimple(const std::string& id)
    : BaseActionConditionObsever(id, GameDataMgr::DailyMissionCfgs->GetConfig(id)) {}

DailyMissionUserDatasArgs* DailyMissionObseverSimple::GetLocalData() const {
    return Today().FindMission(ObserveID);
}

DailyMissionUserDatasArgs* DailyMissionObseverSimple::LoggedData() const {
    auto* mission = GetLocalData();
    if (!mission) Log::i("ObserveID=" + ObserveID + " 无Localdata");
    return mission;
}

bool DailyMissionObseverSimple::CheckProgress() {
    auto* mission = LoggedData();
    return mission && mission->CheckProgress();
}

void DailyMissionObseverSimple::AdProgress(int64_t ad) {
    // Needs no check for a finished mission: at 5 of 5, adding 1 gives 6, which SetProgress caps
    // to 5, finds unchanged and neither announces nor saves.
    if (auto* mission = LoggedData()) SetProgress(mission->ProgressValue + ad);
}

void DailyMissionObseverSimple::SetProgress(int64_t count) {
    // Who is still learning the game has no missions yet.
    if (!Neighbours::HasLearntTheGame()) return;
    auto* mission = LoggedData();
    if (!mission) return;
    count = std::min(count, config->Target());
    if (std::exchange(mission->ProgressValue, count) == count) return;
    MEventCentre::Broadcast(MEventType::OnMissionProgressUpdateArgs,
                            OnMissionProgressUpdateArgs{ObserveID, CheckProgress()});
    GameDataMgr::_DailyUserData->SaveData();
}

// ---- all of today

DailyMissionObserver::DailyMissionObserver() {
    MEventCentre::AddListener(this, MEventType::OnDailyMissionResetArgs,
                              &DailyMissionObserver::OnDailyMissionReset);
    Init();
}

void DailyMissionObserver::Init() {
    Log::i("初始化任务监听");
    // The callbacks hold their counter by reference, so they are taken off before clear destroys
    // it.
    for (auto& mission : _ActiveDailyMissionObsever) mission.observer->DisInit();
    _ActiveDailyMissionObsever.clear();
    for (auto* mission : Today().GetMissions()) {
        auto* row = GameDataMgr::DailyMissionCfgs->GetConfig(mission->ID);
        if (!row) continue;
        // Valid only until the next emplace_back, which may move the elements.
        auto& watched = _ActiveDailyMissionObsever.emplace_back();
        watched.observer = std::make_unique<DailyMissionObseverSimple>(row->ID);
        watched.observer->Init();
        // Drawn after the counter has started and under a guard of its own, so that trouble with
        // the awards does not stop the counting.
        Engine::Guard(row->ID, [&] {
            watched.awards = AwardOrPunishmentHelper::GetAwardOrPunishmentInfos(row->Awards);
        });
    }
}

void DailyMissionObserver::OnDailyMissionReset(const OnDailyMissionResetArgs& args) {
    // Compares addresses, so a reset of other data than today's is ignored.
    if (args.data == &Today()) Init();
}

DailyMissionObserver::Awards DailyMissionObserver::GetTargetMissionAward(const std::string& id) const {
    for (auto& mission : _ActiveDailyMissionObsever)
        if (mission.observer->ObserveID == id) return mission.awards;
    return {};
}

void DailyMissionObserver::Clear() {
    _ActiveDailyMissionObsever.clear();
    // Otherwise a later reset would fill the list again through Init.
    MEventCentre::RemoveListener(this);
}

}  // namespace Game
