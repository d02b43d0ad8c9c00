#pragma once
#include <fstream>
#include <string>

/// The memory that this program fills now, in megabytes. What other benchmarks left behind counts too: run
/// one that asks for it alone.
inline double Megabytes() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmRSS:") status >> kilobytes;
    return kilobytes / 1024;
}
