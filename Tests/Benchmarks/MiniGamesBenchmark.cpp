#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Engine/Scene/Stage.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Benchmarks/MainThread.h"
#include "Tests/Tour/SmallGames.h"
#include "Tools/Screen/Rooms.h"

namespace {

using namespace Game;

/// A live that runs, and someone who plays over it.
struct GamesInALive {
    Rooms rooms{{.size = {720, 1280}, .belongings = {.things = {"all", "coin:1000000"}}}};
    SmallGames games{rooms.player};

    GamesInALive() {
        LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
        rooms.player.Wait(1);
    }
    void ShowFrame() {
        auto& application = rooms.GetApplication();
        application.Step(Test::Player::Frame);
        application.GetRenderer().Show(application.GetScene().Get<Engine::Stage>().List());
    }
};

/// The main thread's work for a frame of each game, as a share of the 8 ms that it may take.
void SmallGameFrames(benchmark::State& state) {
    const auto game = EInteractGame(state.range(0));
    for (auto _ : state) {
        GamesInALive live;
        double seconds = 0, longest = 0;
        int frames = 0;
        // By then each has shown all its sides but the award.
        constexpr int Enough = 250;
        live.rooms.player.pass = [&] {
            if (frames == Enough) return live.rooms.GetApplication().Step(Test::Player::Frame);
            const double start = ThreadSeconds();
            live.ShowFrame();
            const double took = ThreadSeconds() - start;
            seconds += took;
            longest = std::max(longest, took);
            frames++;
        };
        // What is seen for the first time is uploaded first.
        for (int round = 0; round < 2; round++) {
            seconds = longest = frames = 0;
            game == EInteractGame::None ? live.games.Dig() : live.games.Play(game);
        }
        state.counters["frame/8ms"] = seconds / frames / 0.008;
        state.counters["longest/8ms"] = longest / 0.008;
    }
    state.SetLabel(game == EInteractGame::None ? "Dig" : ToText(game));
}
BENCHMARK(SmallGameFrames)->DenseRange(0, 4)->Unit(benchmark::kMillisecond)->Iterations(1);

/// What ten rounds of all games leave in the memory after the first one, in megabytes. All are alike: new
/// questions and new clothes take some room until the player has seen them all.
void TenRoundsOfSmallGames(benchmark::State& state) {
    for (auto _ : state) {
        GamesInALive live;
        auto play = [&live] {
            Engine::Random::Repeat(1);
            live.games.PlayAll();
        };
        play();
        const double before = double(mallinfo2().uordblks);
        for (int round = 0; round < 10; round++) play();
        state.counters["growth_MB"] = (double(mallinfo2().uordblks) - before) / 1e6;
    }
}
BENCHMARK(TenRoundsOfSmallGames)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
