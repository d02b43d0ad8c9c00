#pragma once
#include <atomic>
#include <string_view>

#include "Engine/Core/Format.h"

namespace Game {

/// The game's log. Information is written in developer builds, or when the player has switched it on.
/// Any thread may write. An error also shows as a red note to the player.
class Log {
public:
    static void i(std::string_view message);
    static void w(std::string_view message);
    static void e(std::string_view message);
    template <class T>
    static void i(std::string_view tag, const T& message) {
        i(Tagged(tag, message));
    }
    template <class T>
    static void w(std::string_view tag, const T& message) {
        w(Tagged(tag, message));
    }
    template <class T>
    static void e(std::string_view tag, const T& message) {
        e(Tagged(tag, message));
    }
    /// An error for developers only.
    static void report(std::string_view message);

    /// Whether information is written in release builds too.
    static bool ForceOpenLog();
    static void SetForceOpenLog(bool on);

private:
    template <class T>
    static std::string Tagged(std::string_view tag, const T& message) {
        return Engine::Format("==[{0}]==:{1}", tag, message);
    }
    static std::atomic<bool>& Forced();
};

}  // namespace Game
