#pragma once
#include <cstdio>
#include <exception>
#include <string>
#include <vector>

#include "Engine/Core/Log.h"

/// Keeps the log lines of a test instead of printing them; but prints them when the test ends by an
/// exception.
struct KeptLog {
    std::vector<std::string> lines;

    KeptLog() {
        Engine::OnLogLine().Add(keep);
        current.push_back(this);
    }
    ~KeptLog() {
        if (std::uncaught_exceptions() > exceptions) Print();
        std::erase(current, this);
        Engine::OnLogLine().Remove(keep);
        Engine::SetLogSilent(wasSilent);
    }
    KeptLog(const KeptLog&) = delete;

    /// The lines since the last call.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

    void Print() const {
        for (auto& line : lines) std::fprintf(stderr, "%s\n", line.c_str());
    }
    /// Those of the test that runs.
    static inline std::vector<KeptLog*> current;

private:
    int exceptions = std::uncaught_exceptions();
    Engine::Delegate<const Engine::LogLine&> keep = [this](const Engine::LogLine& line) {
        lines.push_back(line.text);
    };
    bool wasSilent = Engine::SetLogSilent(true);
};
