#pragma once
#include <exception>
#include <string>
#include <string_view>

#include "Engine/Core/Delegate.h"

namespace Engine {

enum class LogKind { Info, Warning, Error, Exception };

struct LogLine {
    LogKind kind;
    std::string text;
};

/// Writes a line to the terminal at once; any thread may. Those who listen hear it on the main thread.
void WriteLog(LogKind kind, std::string_view text);

/// Raised for every line, on the main thread. A line that a listener writes is not told again inside it.
Event<const LogLine&>& OnLogLine();

/// Tells the listeners what other threads have written since the last call.
void DeliverLogLines();

/// Keeps lines off the terminal, for tests that cause them on purpose. Returns what was set before.
bool SetLogSilent(bool silent);

/// Logs the exception that is being handled. Call it only inside a catch block.
void LogCurrentException(std::string_view where) noexcept;

/// The border between the engine and the game: an exception ends only the callback that threw it.
/// Returns whether the callback came to its end.
template <class F>
bool Guard(std::string_view where, F&& callback) noexcept {
    try {
        callback();
        return true;
    } catch (...) {
        LogCurrentException(where);
        return false;
    }
}

}  // namespace Engine
