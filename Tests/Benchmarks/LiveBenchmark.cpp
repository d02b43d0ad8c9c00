#include <benchmark/benchmark.h>

#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/GameView/Neighbours.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Benchmarks/Growth.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tools/Screen/Rooms.h"

namespace {

using namespace Game;
using Test::Player;

/// A live in the furnished room, with as much in the air as one can have.
struct WildLive {
    Rooms game{{.size = {720, 1280}, .belongings = {.things = {"all", "coin:1000000"}}}};
    RoomCanvas& room = *RoomCanvas::Instance;

    void Start() {
        LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
        for (auto& each : AnimSpeedMgr::Instance().GetSpeedObjByView(EGameView::View_LiveRoom))
            AnimSpeedMgr::Instance().AddToSpeedList(each);
        AnimSpeedMgr::Instance().SetSpeedTo(5, "WildLive");
    }
    /// 25 comments, 10 gifts, 5 bombs, and 30 coins and hearts on their way.
    void Fill() {
        auto& comments = *room.Barrages;
        while (comments.liveStreamingBarrages.size() < 25)
            comments.SpawnBarrage(EBarrageType(comments.liveStreamingBarrages.size() % 2), 5);
        while (room.Bomb->liveBombs.size() < 5) room.Bomb->ForceSpawnBomb();
        auto& gifts = *room.Gifts;
        while (gifts.gifts.size() < 10 && AddGift()) {
        }
    }
    bool AddGift() {
        auto& pool = GameDataMgr::_LiveUserData->LiveGiftPool;
        if (pool) (*pool)["gifts_1003"] = 100;
        return bool(room.Gifts->ForceSpawnAGift(false));
    }
    /// Four gifts turn into 24 coins, and six taps send hearts.
    void Collect() {
        for (int i = 0; i < 4; i++) room.Gifts->gifts.front()->GetGift();
        for (int i = 0; i < 6; i++) Neighbours::ShowSpeedUp({float(i) * 0.3f, 0});
    }
    void ShowFrame() {
        auto& application = game.GetApplication();
        application.Step(Player::Frame);
        application.GetRenderer().Show(application.GetScene().Get<Engine::Stage>().List());
    }
    void End() {
        LiveHelper::EndImmediately();
        game.player.Wait(8);
        LiveHelper::CompleteRate(0);
        game.player.Wait(3);
    }
};

/// The main thread's work for a frame of the wildest moment, as a share of the 8 ms that it may take.
void WildestFrame(benchmark::State& state) {
    for (auto _ : state) {
        WildLive live;
        live.Start();
        // What is seen for the first time is uploaded, and a graphics driver without a graphics card
        // translates how it is drawn: some 10 ms, once.
        constexpr int UntilAllWasSeen = 300;
        for (int frame = 0; frame < UntilAllWasSeen; frame++) {
            live.Fill();
            if (frame % 30 == 0) live.Collect();
            live.ShowFrame();
        }
        double seconds = 0, longest = 0;
        constexpr int Frames = 300;
        for (int frame = 0; frame < Frames; frame++) {
            live.Fill();
            if (frame % 30 == 0) live.Collect();
            double start = ThreadSeconds();
            live.ShowFrame();
            double took = ThreadSeconds() - start;
            seconds += took;
            longest = std::max(longest, took);
        }
        state.counters["frame/8ms"] = seconds / Frames / 0.008;
        state.counters["longest/8ms"] = longest / 0.008;
        state.counters["in_the_air"] =
            double(live.room.Barrages->liveStreamingBarrages.size() + live.room.Gifts->gifts.size() +
                   live.room.Bomb->liveBombs.size());
        state.counters["quads"] =
            double(live.game.GetApplication().GetScene().Get<Engine::Stage>().List().Indices().size() / 6);
    }
}
BENCHMARK(WildestFrame)->Unit(benchmark::kMillisecond)->Iterations(1);

/// What ten lives leave in the memory.
void TenLives(benchmark::State& state) {
    for (auto _ : state) {
        WildLive live;
        PlayTen(state, 20, [&] {
            live.Start();
            for (int i = 0; i < 5; i++) {
                live.Fill();
                live.Collect();
                live.game.player.Wait(1);
            }
            live.End();
        });
    }
}
BENCHMARK(TenLives)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
