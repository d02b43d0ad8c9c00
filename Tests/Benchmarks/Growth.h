#pragma once
#include <benchmark/benchmark.h>
#include <malloc.h>

/// What ten rounds leave in the memory, in megabytes, once `untilAllWasSeen` have shown the player all there
/// is; and what all of them leave, from the first on.
template <class F>
void PlayTen(benchmark::State& state, int untilAllWasSeen, F round) {
    const auto inUse = [] { return double(mallinfo2().uordblks) / 1e6; };
    const double first = inUse();
    for (int count = 0; count < untilAllWasSeen; count++) round();
    const double seen = inUse();
    for (int count = 0; count < 10; count++) round();
    state.counters["growth_MB"] = inUse() - seen;
    state.counters["growth_from_first_MB"] = inUse() - first;
}
