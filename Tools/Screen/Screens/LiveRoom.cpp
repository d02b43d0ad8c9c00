/*
 * Fills the live room with what can happen in it, from a single live or a store of coins up to
 * everything at once. The helpers change the shared records and then broadcast, refresh a button
 * or spawn things in the room's canvas. "Live.full" chains nearly all of them, and their order
 * matters: things are owned before they are used, the main window is open before its buttons are
 * refreshed, and the live has begun before the air is filled.
 */
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/FBtn_LRPlaceAward.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/TopNotificationMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/SystemUnlockCfgs.h"
#include "Tools/Screen/Belongings.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// One gift of each kind, and a bomb.
static void FillTheAir(RoomCanvas& room) {
    // The count is a reference into the pool, so this really limits each gift to one.
    for (auto& [gift, count] : *GameDataMgr::_LiveUserData->LiveGiftPool) count = 1;
    // Spawns until the pool has nothing left to give, which is when the call returns false.
    while (room.Gifts->ForceSpawnAGift(false)) {
    }
    room.Bomb->ForceSpawnBomb();
}

/// The room has earned them for half an hour.
static void EarnCoins(int32_t coins) {
    auto& room = *GameDataMgr::_LiveRoomUserData;
    room.perMinAward = 20;
    room.placeAwardLimit = 40900;
    room.storeTimeStamps = 0;
    // 1800 seconds are 30 minutes, which at 20 a minute would earn 600 coins, far below the limit
    // of 40900.
    room.lastGetTimeStamps = TimeHelper::GetServerTime() - 1800;
    MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    // Written after the broadcast, so this exact amount replaces whatever the return to the game
    // has worked out. The button is then refreshed to show it, if there is one.
    room.storePlaceAward = coins;
    if (auto button = FBtn_LRPlaceAward::Instance) button->RefreshUI();
}

/// A live that has run for a while.
static void ShowLive() {
    const std::string game = "PC_Game_1001";
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (!games.GetGameDataById(game)) games.AddANewGame(game, 0);
    LiveHelper::StartStreaming(game, "Style_1001", "", {});
    auto room = RoomCanvas::Instance;
    // Without a canvas the live still runs, only with nothing flying through it.
    if (!room) return;
    // Crossing times of 6, 7, 8 and 9 seconds keep the four comments apart; the second one is of
    // the other type.
    for (int i = 0; i < 4; i++) room->Barrages->SpawnBarrage(EBarrageType(i == 1), 6 + float(i));
    FillTheAir(*room);
}

// ---- everything at once: whoever adds something to the live room looks at this

/// The best piece for each place, and every button open.
static void Furnish() {
    Belongings best{.things = {"coin:145400", "fans:106847", "power:240", "PC_Game_1001"}};
    // Puts the id together from the name of the enum value: Chair becomes "LiveRoom_Chair_04".
    for (auto& place : Engine::EnumMembers<ELiveRoomEquipType>())
        best.things.push_back("LiveRoom_" + std::string(place.name) + "_04");
    for (auto* row : GameDataMgr::SystemUnlockCfgs->DesList()) best.things.push_back(row->ID);
    // Everything is gathered first and given in one go. Power is released only afterwards, when
    // there is some to release.
    best.Give();
    GameObserverMgr::Instance().livePower->ReleasePower(5);
}

/// One piece waits in its parcel. Others are on their way, and so is a game.
static void OrderThings() {
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    const int64_t later = TimeHelper::GetServerTime() + 3000;
    Belongings{.things = {"LiveRoom_Chair_02", "LiveRoom_Chair_04"}}.Give();
    // Both chairs are owned now, but only this one is marked as still packed. The door looks for
    // deliveries after the mark is set, or it would find no parcel.
    equipment.GetEquipDataById("LiveRoom_Chair_02")->isUnwrapping = false;
    Slot_LiveRoomDoor::Find()->CheckHaveDeliver();
    for (auto* piece : {"LiveRoom_Pet_02", "LiveRoom_Speaker_02"})
        if (equipment.AddANewEquip(piece, later, false))
            GameObserverMgr::Instance().liveEquip->AddAEquipToDeliverList(piece);
    auto& games = *GameDataMgr::_LiveGameUserData;
    // Orders the first game in the table that the player lacks and returns at once, so at most one
    // is on its way. With every game owned, none is ordered.
    for (auto* row : GameDataMgr::LiveGameCfgs->DesList())
        if (!games.GetGameDataById(row->ID)) return void(games.AddANewGame(row->ID, later));
}

/// Someone has heard a noise at the door, and someone else comes in.
static void ComeToTheDoor() {
    auto& events = *GameDataMgr::_RandomEventUserData;
    // The noise and the visitor are kept in separate fields, so both can be present together. Each
    // id is written before its own event goes out.
    events.noBodyEventID = "NoBodyEvent_1001";
    MEventCentre::Broadcast(MEventType::OnNewNoPersonRandomEvent_NoArgs);
    events.SetBodyEventID("BodyEvent_1002");
    Slot_LiveRoomDoor::ClearKnockDoorInterval();
    MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
}

static void StreamWithAFriend() {
    auto& live = *GameDataMgr::_LiveUserData;
    // Clears the current live first, so a live from the save does not mix with this one.
    LiveHelper::ResetCurLive();
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    // 330 of 600 have passed, so the live is a little over halfway and will not end while one
    // looks at it.
    live.LiveTime = 600;
    live.SpeedTime = 330;
    // Without the rush with which a friend begins.
    live.FriendID = "Friend_1002";
    // The start knew of no friend, so the friend's animation has to be played by hand.
    Neighbours::PlayCharacterLiveAnim(live.FriendID);
}

/// One on each track, and others behind them.
static Routine Comment(Ref<Ctrl_Barrages> comments) {
    // The first four cross in 7, 7.5, 8 and 8.5 seconds. Three seconds later four slower ones
    // follow, with 10 to 11.5 seconds, and so stay behind them. The Ref is taken by value, so the
    // routine holds it across the waits.
    for (float crossingTime : {7, 10}) {
        for (int i = 0; i < 4; i++) comments->SpawnBarrage(EBarrageType(i == 1), crossingTime + float(i) / 2);
        co_await Seconds(3);
    }
}

static void DoubleTheIncome() {
    auto& doubleIncome = GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs;
    // Cleared before adding, so exactly 60 seconds are left, whatever the save still had.
    doubleIncome.ClearDoubleKeepTime();
    doubleIncome.AddDoubleGiftKeepTime(60);
    FBtn_Double::Instance->RefreshUI();
}

static const bool joined = Screens::Join({
    {"Live", ShowLive},
    {"Live.rush",
     [] {
         ShowLive();
         LiveHelper::EndImmediately();
     }},
    {"FBtn_LRPlaceAward", [] { EarnCoins(25); }},
    {"Live.full",
     [] {
         // No banner tells of what is new.
         TopNotificationMgr::Instance().Clear();
         // Comes first because it gives the game that StreamWithAFriend starts, and unlocks the
         // systems whose buttons are refreshed later.
         Furnish();
         Window_Main::Open();
         OrderThings();
         // The same number as the limit, so the store is shown full.
         EarnCoins(40900);
         SoloHelper::EndRest();
         StreamWithAFriend();
         ComeToTheDoor();
         auto& room = *RoomCanvas::Instance;
         // Started on the canvas, because the comments keep coming after this opener has returned.
         room.StartRoutine(Comment(room.Barrages));
         FillTheAir(room);
         DoubleTheIncome();
         Neighbours::ShowStreamerBubble("谁在弹幕里说“稳了”？请你收回！");
     }},
});
