#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Phone/SimulatedPhone.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tools/Screen/Rooms.h"

namespace {

using Test::Player;

/// The memory that the program has asked for and not given back, in bytes.
double MemoryInUse() {
    return double(mallinfo2().uordblks);
}

/// Ten ads over the furnished rooms. The longest frame of coming back to the game, as a share of 16 ms, and
/// what the memory has grown by, in megabytes, once the player has seen all four that there are.
void WatchAds(benchmark::State& state) {
    for (auto _ : state) {
        Rooms game({.size = {720, 1280}});
        auto& phone = Phone::SimulatedPhone::Current();
        double longest = 0, before = 0;
        for (int ad = 0; ad < 10; ad++) {
            if (ad == 4) before = MemoryInUse();
            Game::AdsPlayMgr::Reward().Play([] {}, "立即完成直播", "");
            game.player.WaitUntil([&] { return phone.dialogs.Empty(); });
            for (int frame = 0; frame < 60; frame++) {
                double start = ThreadSeconds();
                game.player.Wait(Player::Frame);
                longest = std::max(longest, ThreadSeconds() - start);
            }
        }
        state.counters["frame/16ms"] = longest / 0.016;
        state.counters["growth_MB"] = (MemoryInUse() - before) / 1e6;
    }
}
BENCHMARK(WatchAds)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
