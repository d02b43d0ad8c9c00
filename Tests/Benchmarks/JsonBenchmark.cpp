#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "Engine/Assets/Bundle.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Tests/Benchmarks/MainThread.h"

namespace Game {
namespace {

struct Games {
    std::vector<LiveGameCfgsItem> datas;
    DESCRIBE(Games, Plain, datas)
};

/// How much more it costs to read the table of games into its records than to parse its text: at most 1.5
/// times.
void LoadTable(benchmark::State& state) {
    Engine::Bundle tables(Engine::Bundle::Folder() / "gamedatas");
    std::string_view text = tables.Load<Engine::TextAsset>("LiveGameCfgs")->text;
    double typed = 0, bare = 0;
    for (auto _ : state) {
        double start = ThreadSeconds();
        Games games;
        Engine::ReadJson(text, games);
        benchmark::DoNotOptimize(games);
        double between = ThreadSeconds();
        auto document = nlohmann::json::parse(text);
        benchmark::DoNotOptimize(document);
        typed += between - start;
        bare += ThreadSeconds() - between;
    }
    state.counters["typed/bare"] = typed / bare;
}
BENCHMARK(LoadTable)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Game
