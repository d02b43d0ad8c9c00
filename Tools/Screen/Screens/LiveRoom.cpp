#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Live/FBtn_LRPlaceAward.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// A live that has run for a while: comments, one gift of each kind, and a bomb.
static void ShowLive() {
    const std::string game = "PC_Game_1001";
    auto& games = *GameDataMgr::_LiveGameUserData;
    if (!games.GetGameDataById(game)) games.AddANewGame(game, 0);
    LiveHelper::StartStreaming(game, "Style_1001", "", {});
    auto room = RoomCanvas::Instance;
    if (!room) return;
    for (int i = 0; i < 4; i++) room->Barrages->SpawnBarrage(EBarrageType(i == 1), 6 + float(i));
    auto& pool = *GameDataMgr::_LiveUserData->LiveGiftPool;
    for (auto& [gift, count] : pool) count = 1;
    while (room->Gifts->ForceSpawnAGift(false)) {
    }
    room->Bomb->ForceSpawnBomb();
}

/// The room has earned coins for half an hour.
static void ShowIdleCoins() {
    auto& room = *GameDataMgr::_LiveRoomUserData;
    room.perMinAward = 20;
    room.placeAwardLimit = 1000;
    room.storeTimeStamps = 0;
    room.lastGetTimeStamps = TimeHelper::GetServerTime() - 1800;
    MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    room.storePlaceAward = 25;
    if (auto button = FBtn_LRPlaceAward::Instance) button->RefreshUI();
}

static const bool joined = Screens::Join({
    {"Live", ShowLive},
    {"Live.rush",
     [] {
         ShowLive();
         LiveHelper::EndImmediately();
     }},
    {"FBtn_LRPlaceAward", ShowIdleCoins},
});
