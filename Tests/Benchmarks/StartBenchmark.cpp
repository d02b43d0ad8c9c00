#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>
#include <memory>
#include <string>

#include "Tests/Benchmarks/Launch.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tests/Scripts/RunningGame.h"

namespace {

/// From the launch of the program to the first picture, as a share of half a second.
void StartGame(benchmark::State& state) {
    // Without what this program has set for itself: the game sets it anew.
    const std::string command = "env -u GLIBC_TUNABLES /proc/$PPID/exe --launch " +
                                std::to_string(state.range(0)) + " " + std::to_string(state.range(1));
    for (auto _ : state) {
        const double start = WallSeconds();
        const std::unique_ptr<FILE, int (*)(FILE*)> launched(popen(command.c_str(), "r"), pclose);
        double shown = 0;
        if (!launched || std::fscanf(launched.get(), "%lf", &shown) != 1)
            return state.SkipWithError("the game did not start");
        state.counters["start/half_second"] = (shown - start) / 0.5;
    }
}
BENCHMARK(StartGame)
    ->Args({720, 1280})
    ->Args({1080, 2160})
    ->Args({1536, 2048})
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);

}  // namespace

int Launch(char** words) {
    RunningGame game({std::atoi(words[2]), std::atoi(words[3])});
    game.application.Step(1.f / 60);
    game.application.TakePicture();
    std::printf("%.6f\n", WallSeconds());
    return 0;
}
