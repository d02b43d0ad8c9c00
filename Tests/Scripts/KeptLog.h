#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Log.h"

/// Keeps the log lines of a test instead of printing them.
struct KeptLog {
    std::vector<std::string> lines;

    KeptLog() { Engine::OnLogLine().Add(keep); }
    ~KeptLog() {
        Engine::OnLogLine().Remove(keep);
        Engine::SetLogSilent(wasSilent);
    }
    KeptLog(const KeptLog&) = delete;

    /// The lines since the last call.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

private:
    Engine::Delegate<const Engine::LogLine&> keep = [this](const Engine::LogLine& line) {
        lines.push_back(line.text);
    };
    bool wasSilent = Engine::SetLogSilent(true);
};
