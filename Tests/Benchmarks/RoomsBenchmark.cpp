#include <benchmark/benchmark.h>

#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/RoomRush.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tools/Screen/Rooms.h"

namespace {

using namespace Game;

/// Puts a button in every place of the main window that still waits for one.
void FillAllPlaces() {
    Engine::Template button("Button",
                            "<Use template='Function_Button' icon='Gift_icon' text='Common_Button_1004'/>");
    auto fill = [&](Node& node, auto& self) -> void {
        if (node.name.ends_with("_Place") && node.ChildCount() == 0) button.Instantiate(node);
        for (Node* child : node.Children()) self(*child, self);
    };
    fill(Window_Main::Get()->GetNode(), fill);
}

/// From room to room and back, with everything owned and every button shown: what the main thread works for
/// a frame, as a share of a sixtieth of a second, on average and at worst. Each room has been seen before.
void SlideRooms(benchmark::State& state) {
    using enum ScenesNavHelper::Direction;
    for (auto _ : state) {
        Rooms game({.size = {720, 1280}, .belongings = {.things = {"all"}}});
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
        FillAllPlaces();
        constexpr int FramesOfAMove = 31;
        double sum = 0, worst = 0;
        int count = 0;
        for (int round = 0; round < 4; round++)
            for (auto direction : {Left, Right, Right, Left}) {
                ScenesNavHelper::TweenMove(direction);
                for (int frame = 0; frame < FramesOfAMove; frame++) {
                    double start = ThreadSeconds();
                    game.GetApplication().Step(1.f / 60);
                    game.GetApplication().GetRenderer().Show(
                        game.GetApplication().GetScene().Get<Engine::Stage>().List());
                    double seconds = ThreadSeconds() - start;
                    if (round == 0) continue;
                    sum += seconds;
                    worst = std::max(worst, seconds);
                    count++;
                }
            }
        state.counters["average/frame"] = sum / count * 60;
        state.counters["worst/frame"] = worst * 60;
    }
}
BENCHMARK(SlideRooms)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The studio at full speed: four people, the robot, and every second the books of all shifts. What the main
/// thread works for a frame, as a share of 8 milliseconds, on average and at worst.
void RushStudio(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game({.size = {720, 1280}, .belongings = {.things = {"all"}}});
        ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio)->sceneNode->Focus();
        auto& studio = *GameDataMgr::_StudioUserData;
        studio.AddMgrAddSpeedTime(1800);
        RoomRush rush(EGameView::View_Studio, "StaffTimeMachine");
        double sum = 0, worst = 0;
        int count = 0;
        for (int frame = 0; frame < 600; frame++) {
            if (frame % 60 == 0) studio.ClearTrainTimeAll();
            double start = ThreadSeconds();
            game.GetApplication().Step(1.f / 60);
            game.GetApplication().GetRenderer().Show(
                game.GetApplication().GetScene().Get<Engine::Stage>().List());
            double seconds = ThreadSeconds() - start;
            if (frame < 120) continue;
            sum += seconds;
            worst = std::max(worst, seconds);
            count++;
        }
        state.counters["average/goal"] = sum / count / 0.008;
        state.counters["worst/goal"] = worst / 0.008;
    }
}
BENCHMARK(RushStudio)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
