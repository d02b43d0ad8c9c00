#include <benchmark/benchmark.h>

#include "Engine/Scene/Stage.h"
#include "Tests/Benchmarks/Memory.h"
#include "Tests/Scripts/RunningGame.h"
#include "Tests/Tour/Road.h"
#include "Tools/Screen/Rooms.h"

namespace {

/// Lets the player see frames all the way, not only those that a picture is taken of: a few in a second,
/// since drawing in software takes long.
void WatchAll(Test::Player& player, Engine::Application& application) {
    player.pass = [&application, frame = 0]() mutable {
        application.Step(Test::Player::Frame);
        if (++frame % 10 == 0)
            application.GetRenderer().Show(application.GetScene().Get<Engine::Stage>().List());
    };
}

/// The goal depends on the screen: { width, height, megabytes }.
void Compare(benchmark::State& state, double megabytes) {
    state.counters["MB"] = megabytes;
    state.counters["memory/goal"] = megabytes / double(state.range(2));
}

/// The memory with the start screen open, for someone who has just agreed and given a name. Run it alone:
/// what other benchmarks left behind counts too.
void MemoryAtStart(benchmark::State& state) {
    for (auto _ : state) {
        RunningGame game({int(state.range(0)), int(state.range(1))});
        WatchAll(game.player, game.application);
        Road road(game.player, [&](const std::string& station) {
            if (station == "start screen") Compare(state, Megabytes());
        });
        road.FirstStart("小播");
    }
}
BENCHMARK(MemoryAtStart)
    ->Args({720, 1280, 190})
    ->Args({1080, 2160, 200})
    ->Args({1536, 2048, 200})
    ->Unit(benchmark::kSecond)
    ->Iterations(1);

/// The memory in the live room with everything bought, after a walk through the others and the store. Run it
/// alone, too.
void MemoryInTheRooms(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game({.size = {int(state.range(0)), int(state.range(1))}, .belongings = {.things = {"all"}}});
        WatchAll(game.player, game.GetApplication());
        game.player.Wait(1);
        Road road(game.player, [](const std::string&) {});
        road.WalkThroughTheRooms();
        road.LookIntoTheStore();
        road.WalkThroughTheRooms();
        Compare(state, Megabytes());
    }
}
BENCHMARK(MemoryInTheRooms)
    ->Args({720, 1280, 280})
    ->Args({1080, 2160, 330})
    ->Unit(benchmark::kSecond)
    ->Iterations(1);

}  // namespace
