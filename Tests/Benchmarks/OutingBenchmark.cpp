#include <benchmark/benchmark.h>

#include "Engine/Scene/Stage.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Outings/EventGroups.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"
#include "Tests/Benchmarks/Growth.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tools/Screen/Rooms.h"

namespace {

using namespace Game;
using Test::Player;

/// Someone who goes to the park again and again.
struct Outings {
    Rooms game{{.size = {720, 1280}, .belongings = {.things = {"all"}}}};

    void GoOut() {
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_power", 120);
        Pop_GoOutSelectActivity::Open();
        game.player.Wait(0.5f);
        game.player.TapAt({178, 197});
        WaitForCurtain();
    }
    void GoHome() {
        Window_ActivityGame::Get()->CloseGame(false);
        WaitForCurtain();
    }
    void WaitForCurtain() {
        game.player.Wait(1);
        game.player.WaitUntil([] { return !UITransitions::Instance()->IsPlay(); });
        game.player.Wait(1);
    }
    void ShowFrame() {
        auto& application = game.GetApplication();
        application.Step(Player::Frame);
        application.GetRenderer().Show(application.GetScene().Get<Engine::Stage>().List());
    }
};

/// The main thread's work for a frame, as a share of the 8 ms that it may take, while the vehicle rolls from
/// one end of the road to the other and back, with three finds in the air.
void RollOverTheBoard(benchmark::State& state) {
    for (auto _ : state) {
        Outings outings;
        outings.GoOut();
        auto& board = *View_ActivityGame::Get();
        GoodsItem gear;
        gear.GoodsID = "Materia_Vehicle_Gear";
        gear.GoodsCount = 1;
        double seconds = 0, longest = 0;
        int frames = 0;
        for (int round = 0; round < 6; round++) {
            bool hasArrived = false;
            board.OnMove(round % 2 ? -28 : 28, [&] { hasArrived = true; });
            for (int frame = 0; !hasArrived; frame++) {
                const Vec3 place = UIMgr::Instance->sceneCamera->GetNode().WorldPosition();
                if (frame % 60 == 0)
                    Window_ActivityGame::Get()->ShowAwardMoveAnim(
                        {{place, gear}, {place, gear}, {place, gear}});
                const double start = ThreadSeconds();
                outings.ShowFrame();
                const double took = ThreadSeconds() - start;
                // What is seen for the first time is uploaded first.
                if (round < 2) continue;
                seconds += took;
                longest = std::max(longest, took);
                frames++;
            }
        }
        state.counters["frame/8ms"] = seconds / frames / 0.008;
        state.counters["longest/8ms"] = longest / 0.008;
    }
}
BENCHMARK(RollOverTheBoard)->Unit(benchmark::kMillisecond)->Iterations(1);

/// What ten outings leave in the memory.
void TenOutings(benchmark::State& state) {
    for (auto _ : state) {
        Outings outings;
        PlayTen(state, 12, [&] {
            outings.GoOut();
            outings.GoHome();
        });
    }
}
BENCHMARK(TenOutings)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
