#include <benchmark/benchmark.h>

#include "Engine/System/Memory.h"

int main(int count, char** words) {
    // As the game does.
    Engine::UseLargePages(words);
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
