#include <benchmark/benchmark.h>

#include <cstring>

#include "Engine/System/Memory.h"
#include "Tests/Benchmarks/Launch.h"

int main(int count, char** words) {
    // As the game does.
    Engine::UseLargePages(words);
    if (count == 4 && !std::strcmp(words[1], "--launch")) return Launch(words);
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
