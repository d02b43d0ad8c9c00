#include <benchmark/benchmark.h>

#include <algorithm>

#include "Engine/Scene/Stage.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Benchmarks/Growth.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tools/Screen/Rooms.h"

namespace {

using namespace Game;
using Test::Player;

Rooms::Wishes RichPlayer() {
    return {.size = {720, 1280}, .belongings = {.things = {"all"}}};
}

/// The main thread's work for a frame while `live` keeps things going, as a share of the 8 ms that it may
/// take.
template <class F>
void Measure(benchmark::State& state, Rooms& game, F live) {
    auto& application = game.GetApplication();
    auto show = [&] {
        application.Step(Player::Frame);
        application.GetRenderer().Show(application.GetScene().Get<Engine::Stage>().List());
    };
    // What is seen for the first time is uploaded first.
    for (int frame = 0; frame < 120; frame++) live(frame), show();
    double seconds = 0, longest = 0;
    constexpr int Frames = 300;
    for (int frame = 0; frame < Frames; frame++) {
        const double start = ThreadSeconds();
        live(frame);
        show();
        const double took = ThreadSeconds() - start;
        seconds += took;
        longest = std::max(longest, took);
    }
    state.counters["frame/8ms"] = seconds / Frames / 0.008;
    state.counters["longest/8ms"] = longest / 0.008;
}

/// Both tap as fast as they can: numbers and points in the air, and both bars in motion.
void WildestDuel(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game(RichPlayer());
        auto& duel = SoloHelper::Instance();
        duel.isBattle = true;
        duel.SpawnASoloData();
        duel.otherTapIntv = 0.1f;
        duel.othertapCount = 100;
        duel.totalPower = duel.ownPerTapAddPower * 100;
        auto pop = Pop_Solo::Open();
        pop->UIBtn_StartSolo->onClick.Raise();
        duel.QTECount = 0;
        Measure(state, game, [&](int) { pop->UIBtn_TapAddPower->onClick.Raise(); });
        game.player.Wait(1);
        pop->Close();
    }
}
BENCHMARK(WildestDuel)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The best ten of a platform, each in clothes of their own, up and down.
void TopTenInMotion(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game(RichPlayer());
        auto pop = Pop_Platform::Open();
        game.player.Wait(0.5f);
        game.player.Tap("Pop_Platform/UIBtn_Top10");
        game.player.Wait(0.5f);
        auto& list = *pop->TV_AnchoresRanking;
        Measure(state, game, [&](int frame) {
            const float range = list.Range().y, way = float(frame % 120) / 60;
            list.SetScroll(range * (way < 1 ? way : 2 - way));
        });
    }
}
BENCHMARK(TopTenInMotion)->Unit(benchmark::kMillisecond)->Iterations(1);

/// What ten battles leave in the memory.
void TenBattles(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game(RichPlayer());
        PlayTen(state, 13, [&] {
            Window_PKGame::Fight(
                GameDataMgr::_LivePlatformUserData->GetCurSignPlatformUserData()->CurRankEnemy.back());
            game.player.WaitFor("Window_PKGame");
            game.player.Wait(3);
            game.player.Tap("UIBtn_AutoBattle");
            game.player.WaitUntil([] { return PKHelper::nowPkStatus >= EPKStatus::Win; }, 90, "the end");
            game.player.Wait(2);
            game.player.Tap(PKHelper::nowPkStatus == EPKStatus::Win ? "UIBtn_Close_Win" : "UIBtn_Close_Lose");
            game.player.WaitFor("Pop_Platform");
            game.player.Wait(4);
            PopMgr::Instance()->CloseAll();
        });
    }
}
BENCHMARK(TenBattles)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
