#pragma once
#include <cstdint>

#include "Scripts/Framework/Time/GetServerTime.h"

namespace Game {

/// The time that all rules of the game live by.
struct TimeHelper {
    /// The developer's shift: switched on, the clock is that many seconds ahead.
    static inline bool isDev = false;
    static inline int64_t offset = 0;
    /// By so many seconds the game has left the calendar behind.
    static inline int64_t ahead = 0;

    /// Trusted Unix seconds.
    static int64_t GetServerTime() { return CalendarTime() + ahead; }
    /// For what depends on the real date.
    static int64_t CalendarTime() { return K_SDK::GetServerTime::Now() + (isDev ? offset : 0); }

    /// The game has been at that time already. When the clocks were set back since then, all that waits for
    /// its hour would wait once more: the game goes on where it was. Much of a day is not made up so, or
    /// midnight would come at noon: then the game goes on at the same hour of a later day.
    static void GoOnFrom(int64_t last) {
        constexpr int64_t Hour = 60 * 60, Day = 24 * Hour;
        const int64_t missing = last - GetServerTime();
        if (missing > 0) ahead += missing < Hour ? missing : (missing + Day - 1) / Day * Day;
    }
};

/// Where the compliance checks read the time.
struct IServerTime {
    virtual ~IServerTime() = default;
    virtual int64_t GetServerTime() = 0;
};

struct DefaultServerTime : IServerTime {
    int64_t GetServerTime() override { return TimeHelper::CalendarTime(); }
};

}  // namespace Game
