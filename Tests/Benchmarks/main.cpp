#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

#include "Engine/System/Memory.h"
#include "Tests/Benchmarks/Launch.h"

/// Each in a program of its own: what one leaves behind would count in the memory of the next, and a game
/// that follows another is no first start.
static int RunEachAlone() {
    constexpr const char* Loop = R"(
        for name in $("$0" --benchmark_list_tests); do
            "$0" --benchmark_filter="^$name$" || failed="$failed $name"
        done
        [ -z "$failed" ] || { echo "failed:$failed" >&2; exit 1; })";
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").string();
    return execl("/bin/sh", "sh", "-c", Loop, program.c_str(), nullptr);
}

int main(int count, char** words) {
    // As the game does.
    Engine::UseLargePages(words);
    if (count == 1) return RunEachAlone();
    if (count == 4 && !std::strcmp(words[1], "--launch")) return Launch(words);
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
