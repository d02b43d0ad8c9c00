/*
 * Prints each line to stderr on the thread that wrote it unless silenced, then passes it to the
 * listeners: directly on the main thread, otherwise through a locked queue that DeliverLogLines
 * empties. Call that on the main thread, as the re-entry flag has no lock.
 */
#include "Engine/Core/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

namespace Engine {
namespace {
const std::thread::id mainThread = std::this_thread::get_id();
std::atomic<bool> silent = false;
std::mutex waitingLock;
std::vector<LogLine> waiting;
bool telling = false;

void Tell(const LogLine& line) {
    // A line logged by a listener stops here, which prevents endless recursion.
    if (telling) return;
    telling = true;
    try {
        OnLogLine().Raise(line);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "[exception] a log listener failed: %s\n", error.what());
    } catch (...) {
        std::fprintf(stderr, "[exception] a log listener failed\n");
    }
    telling = false;
}
}  // namespace

Event<const LogLine&>& OnLogLine() {
    // Never destroyed, so static destructors can still log.
    static auto& event = *new Event<const LogLine&>;
    return event;
}

void WriteLog(LogKind kind, std::string_view text) {
    // Indexed by LogKind, so both orders must match: Error is 2 and gives "[error] ".
    static constexpr const char* marks[] = {"", "[warning] ", "[error] ", "[exception] "};
    if (!silent) std::fprintf(stderr, "%s%.*s\n", marks[int(kind)], int(text.size()), text.data());
    LogLine line{kind, std::string(text)};
    if (std::this_thread::get_id() == mainThread) return Tell(line);
    std::lock_guard lock(waitingLock);
    waiting.push_back(std::move(line));
}

void DeliverLogLines() {
    std::vector<LogLine> lines;
    {
        std::lock_guard lock(waitingLock);
        // Swapping keeps the lock short; listeners run without it.
        lines.swap(waiting);
    }
    for (auto& line : lines) Tell(line);
}

bool SetLogSilent(bool wanted) {
    return silent.exchange(wanted);
}

void LogCurrentException(std::string_view where) noexcept {
    std::string text(where);
    try {
        // Rethrows to learn the type; with no exception in flight this terminates.
        throw;
    } catch (const std::exception& error) {
        text += ": ";
        text += error.what();
    } catch (...) {
        text += ": unknown exception";
    }
    WriteLog(LogKind::Exception, text);
}

}  // namespace Engine
