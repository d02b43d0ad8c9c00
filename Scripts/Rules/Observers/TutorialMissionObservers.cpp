/*
 * Counts progress for the tutorial's present mission and replaces the observer when the mission
 * order moves on. The count itself stands in the tutorial's user data, so an observer can be
 * dropped without losing it. A live or small game carries the ID of the mission that counted it,
 * which keeps the next mission from counting it again.
 */
#include "Scripts/Rules/Observers/TutorialMissionObservers.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"

namespace Game {
namespace {

TutorialMissionUserData& Tutorial() {
    return *GameDataMgr::_TutorialMissionUserData;
}

}  // namespace

// ---- one mission

TutorialMissionObserver::TutorialMissionObserver(const TutorialMissionCfgsItem& mission)
    : BaseActionConditionObsever(mission.ID, &mission) {}

bool TutorialMissionObserver::HasLocalData() {
    return GameDataMgr::_TutorialMissionUserData != nullptr;
}

std::string* TutorialMissionObserver::MissionOfActionUnderWay() const {
    auto kind = config->Kind();
    if (kind == EActionConditionType::LiveInteractTimes) return Neighbours::TutorialMissionOfSmallGame();
    auto& live = *GameDataMgr::_LiveUserData;
    // An empty GameID is ruled out first, or it would match a mission whose Value2 is empty too.
    bool isLiveOfGame = kind == EActionConditionType::LiveGameComplete && !live.GameID.empty() &&
                        live.GameID == config->Value2;
    return isLiveOfGame ? &live.isTutorialID : nullptr;
}

void TutorialMissionObserver::CountWhatIsUnderWay() {
    // An empty text means that no mission has counted the action yet; SetProgress then writes this
    // mission's ID there.
    if (auto* counted = MissionOfActionUnderWay(); counted && counted->empty()) AdProgress();
}

bool TutorialMissionObserver::CheckProgress() {
    return Tutorial().ActionProgress >= config->Target();
}

void TutorialMissionObserver::AdProgress(int64_t ad) {
    // Reaching the target stops the counting but doesn't cut a step: with a target of 3, a count
    // of 2 and a step of 5 give 7, and the next call adds nothing.
    if (!CheckProgress()) SetProgress(Tutorial().ActionProgress + ad);
    Log::i("添加引导任务进度");
}

void TutorialMissionObserver::SetProgress(int64_t count) {
    if (count == Tutorial().ActionProgress) return;
    if (auto* counted = MissionOfActionUnderWay()) *counted = ObserveID;
    Tutorial().SetActionProgress(count);
    MEventCentre::Broadcast(MEventType::OnTutorialMissionUpdateProgress,
                            OnTutorialMissionUpdateProgressArgs{ObserveID, count, config->Target()});
    Tutorial().SaveData();
}

// ---- one after the other

void TutorialMissionObservers::ObserveCurrentMission() {
    auto* mission = GameDataMgr::TutorialMissionCfgs->GetMissionByOrder(Tutorial().CurrentMissionOrder);
    // The same mission keeps its observer, so an action under way isn't looked at twice.
    if (mission && _CurrentObserve && _CurrentObserve->ObserveID == mission->ID) return;
    std::unique_ptr<TutorialMissionObserver> next;
    if (mission) {
        next = std::make_unique<TutorialMissionObserver>(*mission);
        next->CountWhatIsUnderWay();
        next->Init();
        Log::i("新增注册任务" + mission->ID);
    }
    // Without a mission next is null, and the old observer goes without a successor.
    if (_CurrentObserve) _CurrentObserve->DisInit();
    _CurrentObserve = std::move(next);
}

EActionConditionType TutorialMissionObservers::GetActionType() const {
    if (!_CurrentObserve)
        return Log::e("引导任务配置 Convert ActionConditionType fail "), EActionConditionType::Nil;
    return _CurrentObserve->config->Kind().value_or(EActionConditionType::Nil);
}

}  // namespace Game
