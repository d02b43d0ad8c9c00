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
        RunningGame game({720, 1280});
        game.application.Step(1.f / 60);
        game.application.TakePicture();
        state.counters["start/half_second"] = (Seconds() - start) / 0.5;
    }
}
BENCHMARK(StartGame)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
