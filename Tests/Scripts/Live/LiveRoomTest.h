#pragma once
#include "Engine/System/SystemClock.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RunningTimers.h"
#include "Tools/Screen/Belongings.h"

namespace Game {

/// The live room of a player with a few games, on a clock that goes only while the test plays. Energy lands
/// at once.
struct LiveRoomTest : testing::Test {
    Engine::SystemClock::Held clock{0, 1700000000};
    PlayedGame game;
    int64_t energy = 0;
    Instead<decltype(Neighbours::FlyEnergyPoint)> flights{
        Neighbours::FlyEnergyPoint, [this](Vec2, const std::function<void()>& onLanded) {
            energy++;
            onLanded();
        }};
    RunningTimers timers{game.scene};

    LiveRoomTest() {
        StartRoad::Take("Rules.Init");
        for (auto* each : {"PC_Game_1001", "PC_Game_1002", "PC_Game_1003", "Mobile_Game_1001"}) OwnGame(each);
    }

    RoomCanvas& Room() { return *RoomCanvas::Instance; }
    LiveUserData& Live() { return *GameDataMgr::_LiveUserData; }
    int64_t Coins() { return GameDataMgr::_InBagItemUserData->GetAmountById("goods_coin"); }

    void StartLive() { LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {}); }
    /// The game runs for so many seconds.
    void Play(float seconds) {
        constexpr float Step = 0.1f;
        for (float played = 0; played < seconds - Step / 2; played += Step) {
            clock.Advance(Step);
            game.player.Wait(Step);
        }
    }
    /// The game lies in the background.
    void StayAway(double seconds) {
        clock.Advance(seconds);
        MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    }
};

}  // namespace Game
