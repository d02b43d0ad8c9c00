/*
 * Stages what happens around the live room's door, the streamer in the chair and the special
 * tasks. The door scenes write to the records first and then broadcast an event, so whoever
 * listens finds the new state. The task and visitor pops are opened directly with an id, after the
 * same id has gone into the records. The room has to be on screen for the scenes that play in it.
 */
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/Streamer/StreamerFSM.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Live/Door/Pop_SpecialTask.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// Something ordered arrives: someone carries it in and throws it onto the floor.
static void Deliver() {
    const std::string piece = "LiveRoom_Chair_02";
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    // Added only when it is not owned yet, so the scene can be played again with the same chair.
    // After this the lookups below find a record.
    if (!equipment.CheckHaveEquip(piece)) equipment.AddANewEquip(piece, 0, false);
    equipment.GetEquipDataById(piece)->isUnwrapping = false;
    equipment.SetEquipEndTimeStampsAsNow(piece);
    equipment.GetEquipDataById(piece)->Status = EStoreRoomEquipStatus::AreadyHave;
    // Broadcast last: by now the piece has an end time of now and the status of something owned,
    // and is not being unwrapped.
    MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                            OnEquipDeliverStatusChangedArgs{1, {piece}});
}

/// Somebody knocks, and waits inside for a tap on the door.
static void Knock(const char* visitor) {
    // The visitor has to be known before the event goes out. Clearing the interval keeps an
    // earlier knock from holding this one back.
    GameDataMgr::_RandomEventUserData->SetBodyEventID(visitor);
    Slot_LiveRoomDoor::ClearKnockDoorInterval();
    MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
}

// Goes straight to the visitor's pop, without the knock and the walk to the door.
static void ShowVisitor(const char* visitor) {
    GameDataMgr::_RandomEventUserData->SetBodyEventID(visitor);
    Pop_SpecialTask::Open(visitor, {});
}

static void ShowTask(const char* task, bool isDone) {
    auto& events = *GameDataMgr::_RandomEventUserData;
    // Ends whatever special event the save or an earlier call has left, so the new task does not
    // inherit its state.
    events.EndSpecialEvent();
    events.SetSpecialEventID(task);
    // A task that is not done is only set, not started.
    if (isDone) events.StartSpecialEvent();
    Pop_SpecialTask::Open(task, {});
}

/// A live with a friend beside the streamer.
static void StreamWithFriend() {
    const std::string game = "PC_Game_1001";
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (!games.GetGameDataById(game)) games.AddANewGame(game, 0);
    LiveHelper::StartStreaming(game, "Style_1001", "Friend_1001", {});
}

static void Sleep() {
    // Needs the live room view with a chair slot that holds the streamer; each step of the chain
    // uses the result of the one before.
    auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom);
    room->FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair)
        ->Streamer()
        ->SwitchState(EBaseCharacterState::StreamerSleep);
}

// "Door.delivery" and the Streamer names begin with no manager's prefix, so they can be opened
// only because they join here.
static const bool joined = Screens::Join({
    {"Door.delivery", Deliver},
    {"Door.visitor", [] { Knock("BodyEvent_1002"); }},
    {"Streamer.friend", StreamWithFriend},
    {"Streamer.asleep", Sleep},
    {"Pop_SpecialTask", [] { ShowTask("SpecialEvent_1001", false); }},
    {"Pop_SpecialTask.done", [] { ShowTask("SpecialEvent_1006", true); }},
    {"Pop_SpecialTask.visitor", [] { ShowVisitor("BodyEvent_1008"); }},
});
