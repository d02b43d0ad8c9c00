/*
 * Moves bought games and live room pieces from on-the-way to owned once server time reaches their
 * end time. The base class works on a list of ids that the derived class owns, and its timer runs
 * CheckIsDone while ids wait; the derived classes supply the record lookup, the status change, the
 * saving and the events. Both constructors hand Begin the records still marked as under way, so
 * the list is rebuilt from statuses. Within a pass, statuses change first, are saved next and are
 * announced last, so listeners find the new state.
 */
#include "Scripts/Rules/Observers/DeliverObServers.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/TopNotificationMgr.h"

namespace Game {

void DeliverObServer::Begin(const Ids& onTheirWay) {
    int64_t now = TimeHelper::GetServerTime();
    Ids arrived;
    for (auto& id : onTheirWay) {
        // EndTime may hold nothing, and a number is never less than an empty optional, so a
        // missing record falls past both branches and is ignored. With now at 100, an end of 160
        // waits and an end of 100 has arrived.
        auto end = EndTime(id);
        if (now < end)
            Wait(id);
        else if (end)
            SetArrived(id), arrived.push_back(id);
    }
    if (!arrived.empty()) Save();
    for (auto& id : arrived) TellStatus(id);
    CheckIsNeedRepeatCheck();
}

// Keeps each id once, so that adding the same thing twice doesn't announce it twice.
void DeliverObServer::Wait(const std::string& id) {
    if (std::find(waiting.begin(), waiting.end(), id) == waiting.end()) waiting.push_back(id);
}

void DeliverObServer::CheckIsDone() {
    int64_t now = TimeHelper::GetServerTime();
    Ids arrived;
    // Listeners are told only after erase_if is through: one that called Wait from inside would
    // change the list while it is being compacted.
    std::erase_if(waiting, [&](const std::string& id) {
        auto end = EndTime(id);
        // The record is gone, so the id leaves the list without counting as an arrival.
        if (!end) return true;
        if (now < *end) return false;
        SetArrived(id);
        arrived.push_back(id);
        return true;
    });
    // Stopped before the events go out. A listener that adds something new then starts the timer
    // again, and nothing after that stops it in this pass.
    if (waiting.empty()) timer.Stop();
    if (arrived.empty()) return;
    Save();
    TellArrival(arrived);
    for (auto& id : arrived) {
        TellStatus(id);
        ShowBanner(id);
    }
}

void DeliverObServer::Clear() {
    waiting.clear();
    timer.Stop();
}

// ---- games

namespace {
LiveGameUserData& Games() {
    return *GameDataMgr::_LiveGameUserData;
}
}  // namespace

LiveGameDeliverObServer::LiveGameDeliverObServer()
    : DeliverObServer(gameIDL, TimerKeyEnum::LiveGameDeliverObServer) {
    using enum EStoreGameStatus;
    // Begin calls the overrides and fills gameIDL. It has to run in this body, because in the base
    // constructor neither of them is ready.
    Begin(ExtendMethods::_Select(Games().GetGameDataByStatus({AreadyBuyNotHave, InUpLevel}),
                                 [](auto* game) { return game->GameId; }));
}

void LiveGameDeliverObServer::AddAGameToDownLoadList(const std::string& gameID) {
    auto* game = Games().GetGameDataById(gameID);
    if (!game) return;
    Wait(gameID);
    // A first purchase keeps its status, anything else counts as an upgrade. This has to precede
    // CheckGameIsDone, which may already set AreadyHave for a download without waiting time.
    if (game->Status != EStoreGameStatus::AreadyBuyNotHave) game->Status = EStoreGameStatus::InUpLevel;
    CheckGameIsDone();
    // CheckIsDone saves only when something arrived, so the status set above needs its own save.
    Save();
    TellStatus(gameID);
    CheckIsNeedRepeatCheck();
    MEventCentre::Broadcast(MEventType::OnGameInDownLoadStatusChanged_NoArgs);
}

std::optional<int64_t> LiveGameDeliverObServer::EndTime(const std::string& id) {
    auto* game = Games().GetGameDataById(id);
    return game ? std::optional(game->EndTimeStamp) : std::nullopt;
}

// The record is used without a check, because both callers have just got an end time from it
// through EndTime.
void LiveGameDeliverObServer::SetArrived(const std::string& id) {
    Games().GetGameDataById(id)->Status = EStoreGameStatus::AreadyHave;
}

void LiveGameDeliverObServer::Save() {
    Games().SaveData();
}

void LiveGameDeliverObServer::TellStatus(const std::string& id) {
    MEventCentre::Broadcast(MEventType::OnLiveGameStatusChangedArgs, OnLiveGameStatusChangedArgs{id});
}

void LiveGameDeliverObServer::TellArrival(const Ids&) {
    MEventCentre::Broadcast(MEventType::OnGameInDownLoadStatusChanged_NoArgs);
}

void LiveGameDeliverObServer::ShowBanner(const std::string& id) {
    if (auto& banners = TopNotificationMgr::Instance().liveGame) banners->OnLiveGameIsDone(id);
}

// ---- pieces for the live room

namespace {
LiveRoomEquipUserData& Equipment() {
    return *GameDataMgr::_LiveRoomEquipUserData;
}
}  // namespace

LiveEquipDeliverObServer::LiveEquipDeliverObServer()
    : DeliverObServer(equipIDL, TimerKeyEnum::LiveEquipDeliverObServer) {
    Begin(ExtendMethods::_Select(Equipment().GetEquipDataByStatus({EStoreRoomEquipStatus::AreadyBuyNotHave}),
                                 [](auto* piece) { return piece->EquipID; }));
}

// EndTimeStamp must be set in the record before this call, as CheckEquipIsDone compares it at
// once. An id without a record is dropped there.
void LiveEquipDeliverObServer::AddAEquipToDeliverList(const std::string& euqipId) {
    Wait(euqipId);
    CheckEquipIsDone();
    CheckIsNeedRepeatCheck();
    MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                            OnEquipDeliverStatusChangedArgs(0, {euqipId}));
}

std::optional<int64_t> LiveEquipDeliverObServer::EndTime(const std::string& id) {
    auto* piece = Equipment().GetEquipDataById(id);
    return piece ? std::optional(piece->EndTimeStamp) : std::nullopt;
}

void LiveEquipDeliverObServer::SetArrived(const std::string& id) {
    Equipment().GetEquipDataById(id)->Status = EStoreRoomEquipStatus::AreadyHave;
}

void LiveEquipDeliverObServer::Save() {
    Equipment().SaveData();
}

void LiveEquipDeliverObServer::TellStatus(const std::string& id) {
    MEventCentre::Broadcast(MEventType::OnLiveEquipStatusChangedArgs, OnLiveEquipStatusChangedArgs{id});
}

void LiveEquipDeliverObServer::TellArrival(const Ids& ids) {
    MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                            OnEquipDeliverStatusChangedArgs(1, ids));
}

void LiveEquipDeliverObServer::ShowBanner(const std::string& id) {
    if (auto& banners = TopNotificationMgr::Instance().liveRoomEquip) banners->OnEquipIsDone(id);
}

}  // namespace Game
