#include <benchmark/benchmark.h>

#include <chrono>

#include "Tests/Scripts/RunningGame.h"

namespace {

double Seconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// From the launch to the first picture, as a share of half a second.
void StartGame(benchmark::State& state) {
    for (auto _ : state) {
        double start = Seconds();
        RunningGame game({int(state.range(0)), int(state.range(1))});
        game.application.Step(1.f / 60);
        game.application.TakePicture();
        state.counters["start/half_second"] = (Seconds() - start) / 0.5;
    }
}
BENCHMARK(StartGame)
    ->Args({720, 1280})
    ->Args({1080, 2160})
    ->Args({1536, 2048})
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);

}  // namespace
