/*
 * Moves three kinds of random event through their states: an id is set when one comes and emptied
 * when it is over, and each change is saved. Coming events also leave their mark in today's
 * counts, which belong to the daily record and not to this one. A special event has one state
 * more: it is set, then started with an end time, then ended, and that order matters because
 * setting an id clears the start.
 */
#include "Scripts/Records/RandomEventUserData.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/RandomEventCfgs.h"

namespace Game {

RECORD(RandomEventUserData)
namespace {

DailyRandomEventUserDataArgs& Today() {
    return GameDataMgr::_DailyUserData->_DailyRandomEventUserDataArgs;
}

/// Remembers an event that comes; says whether there is one.
bool Remember(const std::string& id, std::string& lastId) {
    // The end of an event thus keeps the last id and costs nothing of today's count.
    if (id.empty()) return false;
    lastId = id;
    Today().ReleaseRandomEventDailyCount(id, 1);
    return true;
}

}  // namespace

int64_t RandomEventUserData::RemainTime(int64_t& nextTime) {
    int64_t now = TimeHelper::GetServerTime();
    // 0 becomes the present moment, so the first look returns 0. Later, with nextTime 1000, it is
    // 60 at 940 and still 0 at 1100.
    if (nextTime == 0) {
        nextTime = now;
        SaveData();
    }
    return std::max<int64_t>(0, nextTime - now);
}

void RandomEventUserData::SetNoBodyEventNextTime(int64_t nextTime) {
    nextNoBodyEventTime = nextTime;
    SaveData();
}

void RandomEventUserData::SetBodyEventNextTime(int64_t nextTime) {
    nextBodyEventTime = nextTime;
    SaveData();
}

void RandomEventUserData::SetNoBodyEventID(const std::string& id) {
    // Entered once only, however often the event comes.
    if (RandomEventCfgsItem::IsFirstTimesEvent(id) && !IsFirstTimesEventDone(id))
        firstTimesEvent.push_back(id);
    Remember(id, lastNoBodyEventId);
    noBodyEventID = id;
    SaveData();
}

void RandomEventUserData::SetBodyEventID(const std::string& id) {
    Remember(id, lastBodyEventId);
    bodyEventID = id;
    bodyEventAwardOrPunishment.clear();
    SaveData();
}

void RandomEventUserData::SetSpecialEventID(const std::string& id) {
    if (Remember(id, lastSpecialBodyEventId)) Today().ReleaseSpecialEventCount();
    specialEventID = id;
    specialEventAwardOrPunishment.clear();
    isStartSpecialEvent = false;
    specialEndTime = 0;
    SaveData();
}

void RandomEventUserData::StartSpecialEvent() {
    if (specialEventID.empty()) return;
    auto* event = GameDataMgr::RandomEventCfgs->GetDataById(specialEventID);
    if (!event) Log::e("未查询到id为:" + specialEventID + "的随机事件配置数据");
    isStartSpecialEvent = true;
    // Started at 5000 with a KeepTime of 600 it ends at 5600; without a table row it ends at 5000.
    specialEndTime = TimeHelper::GetServerTime() + (event ? event->KeepTime : 0);
    SaveData();
}

void RandomEventUserData::EndSpecialEvent() {
    // Emptied before the broadcast, so that listeners already find no special event.
    SetSpecialEventID("");
    MEventCentre::Broadcast(MEventType::OnSpecialRandomEventReceive_NoArgs);
}

std::vector<std::string> RandomEventUserData::GetFirstTimesEvent() const {
    std::vector<std::string> left;
    for (auto* event : GameDataMgr::RandomEventCfgs->DesList())
        if (event->IsFirstTimesEvent() && !IsFirstTimesEventDone(event->ID)) left.push_back(event->ID);
    return left;
}

bool RandomEventUserData::IsFirstTimesEventDone(const std::string& id) const {
    return std::find(firstTimesEvent.begin(), firstTimesEvent.end(), id) != firstTimesEvent.end();
}

}  // namespace Game
