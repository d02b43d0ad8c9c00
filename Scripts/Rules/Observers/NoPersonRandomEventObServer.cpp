/*
 * Runs three independent cycles of random events, each around an id in RandomEventUserData: an
 * empty id means that the place is free, a filled one that an event is waiting or running. For the
 * events with and without a visitor a timer looks every five seconds whether the next is due, and
 * clearing the id sets the next time. A special event is drawn when its long timer fires, and once
 * started it is checked every second until it ends. The first round begins with OnGameInited.
 */
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/RandomEventCfgs.h"

namespace Game {
namespace {

RandomEventUserData& Events() {
    return *GameDataMgr::_RandomEventUserData;
}

// The id is written even when it is empty, so the caller's string never keeps an older value after
// a false answer.
bool Waits(const std::string& event, std::string* eventId, const char* message) {
    if (eventId) *eventId = event;
    if (!event.empty()) Log::i(message);
    return !event.empty();
}

bool IsGone(const std::string& event) {
    if (event.empty() || GameDataMgr::RandomEventCfgs->GetDataById(event)) return false;
    Log::w("未查询到id为:" + event + "的随机事件配置数据");
    return true;
}

/// An event of an older version of the game can't be shown, so it would never end and keep the next away.
void ForgetGoneEvents() {
    if (IsGone(Events().noBodyEventID)) Events().SetNoBodyEventID("");
    if (IsGone(Events().bodyEventID)) Events().SetBodyEventID("");
    if (IsGone(Events().specialEventID)) Events().SetSpecialEventID("");
}

// An empty list stands for not settled yet. The first look with a result fills the list inside the
// record and saves it; later looks return the same list. A result that yields nothing leaves it
// empty and is worked out again next time. The reference points into the record, so it must not
// outlive it.
const std::vector<AwardOrPunishmentInfo>& Settle(std::vector<AwardOrPunishmentInfo>& awards,
                                                 const RandomEventOptionsResult* result) {
    if (awards.empty() && result) {
        awards = AwardOrPunishmentHelper::GetAwardOrPunishmentInfos(result->ResultAward);
        Events().SaveData();
    }
    return awards;
}

}  // namespace

// The intervals are declared before the timers in the class and so are set first. The special
// timer takes specialEventInterval as its period and would read an unset value if that order
// changed.
NoPersonRandomEventObServer::NoPersonRandomEventObServer()
    : eventInterval(GameDataMgr::GameSettings->m_CommonSettings->NobodyEventInterval),
      bodyEventInterval(GameDataMgr::GameSettings->m_CommonSettings->BodyEventInterval),
      specialEventInterval(GameDataMgr::GameSettings->m_CommonSettings->SpecialEventInterval) {
    // Has to happen before the first CheckAll, which would take a stale id for an event that still
    // waits.
    ForgetGoneEvents();
    MEventCentre::AddListener(this, MEventType::OnGameInited_NoArgs, &Self::CheckAll);
}

void NoPersonRandomEventObServer::CheckAll() {
    CheckNoBodyRandomEventNeedCD();
    CheckBodyRandomEventNeedCD();
    CheckSpecialRandomEventNeedCD();
}

void NoPersonRandomEventObServer::Clear() {
    for (auto* timer : {&noBody, &body, &special, &specialEnd}) timer->Stop();
    MEventCentre::RemoveListener(this);
}

// ---- without a visitor

bool NoPersonRandomEventObServer::CheckHaveNoBodyRandomEvent(std::string* eventId) const {
    return Waits(Events().noBodyEventID, eventId, "有一个无人随机事件还未处理!");
}

void NoPersonRandomEventObServer::CheckNoBodyRandomEventNeedCD() {
    if (CheckHaveNoBodyRandomEvent()) return;
    bool isTime = Events().GetNoBodyEventRemainTime() < 1;
    auto* event = isTime ? GameDataMgr::RandomEventCfgs->RandomByWeightGetANoBodyRandomEventCfg() : nullptr;
    // Reached when it is too early and also when the draw gives nothing; either way the timer
    // tries again.
    if (!event) return noBody.Start();
    noBody.Stop();
    Log::i("有一个新的随机事件!");
    // Stored before the broadcast, so that listeners can already read the new id.
    Events().SetNoBodyEventID(event->ID);
    MEventCentre::Broadcast(MEventType::OnNewNoPersonRandomEvent_NoArgs);
}

void NoPersonRandomEventObServer::ClearNoBodyEvent() {
    // The id must be empty before the check below, which otherwise returns at once and never
    // starts the timer. The pause counts from now, not from when the event came: dealt with at
    // 1000 and with an interval of 600, the next is due at 1600.
    Events().SetNoBodyEventID("");
    Events().SetNoBodyEventNextTime(TimeHelper::GetServerTime() + eventInterval);
    CheckNoBodyRandomEventNeedCD();
}

// ---- with a visitor

bool NoPersonRandomEventObServer::CheckHaveBodyRandomEvent(std::string* eventId) const {
    return Waits(Events().bodyEventID, eventId, "有一个有人随机事件还未处理!");
}

void NoPersonRandomEventObServer::CheckBodyRandomEventNeedCD() {
    // Unlike the check without a visitor, this one announces a waiting visitor again each time it
    // is called.
    if (!CheckHaveBodyRandomEvent()) {
        bool isTime = Events().GetBodyEventRemainTime() <= 0;
        auto* event = isTime ? GameDataMgr::RandomEventCfgs->RandomByWeightGetABodyRandomEventCfg() : nullptr;
        if (!event) return body.Start();
        body.Stop();
        Log::i("有一个新的有人随机事件!");
        Events().SetBodyEventID(event->ID);
    }
    MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
}

void NoPersonRandomEventObServer::ClearBodyEvent() {
    // If the id were still set, the check at the end would announce the old visitor once more.
    Events().SetBodyEventID("");
    Events().SetBodyEventNextTime(TimeHelper::GetServerTime() + bodyEventInterval);
    CheckBodyRandomEventNeedCD();
}

// ---- special tasks

void NoPersonRandomEventObServer::CheckSpecialRandomEventNeedCD() {
    if (Events().specialEventID.empty()) {
        // The long timer starts only while the daily record has special events left. Its period is
        // the whole interval, so nothing has to be compared with a stored time.
        if (GameDataMgr::_DailyUserData->_DailyRandomEventUserDataArgs.specialEventCount > 0) special.Start();
        return;
    }
    if (!Events().isStartSpecialEvent)
        return MEventCentre::Broadcast(MEventType::OnSpecialRandomEventCome_NoArgs);
    if (TimeHelper::GetServerTime() < Events().specialEndTime) return specialEnd.Start();
    // The id stays in place when the task is complete, because SpecialEventAwards looks up the
    // result by it.
    specialEnd.Stop();
    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventComplete_NoArgs);
}

const std::vector<AwardOrPunishmentInfo>& NoPersonRandomEventObServer::SpecialEventAwards() {
    return Settle(Events().specialEventAwardOrPunishment,
                  GameDataMgr::RandomEventCfgs->FirstResult(Events().specialEventID));
}

const std::vector<AwardOrPunishmentInfo>& NoPersonRandomEventObServer::BodyEventAwards(
    const RandomEventOptions* choice) {
    // The choice matters only while nothing is settled: once the list is filled, another choice
    // gets the same one. No choice, or one without results, settles nothing.
    return Settle(Events().bodyEventAwardOrPunishment,
                  choice && !choice->Result.empty() ? &choice->Result.front() : nullptr);
}

void NoPersonRandomEventObServer::SpawnSpecialEvent() {
    if (!Events().specialEventID.empty()) return special.Stop();
    auto* event = GameDataMgr::RandomEventCfgs->RandomByWeightGetASpecialRandomEventCfg();
    // The timer is left running here, so a draw without a result is repeated after another full
    // interval.
    if (!event) return;
    special.Stop();
    Events().SetSpecialEventID(event->ID);
    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventCome_NoArgs);
}

}  // namespace Game
