#pragma once
#include <cstdint>

#include "Scripts/Framework/Time/GetServerTime.h"

namespace Game {

/// The time that all rules of the game live by.
struct TimeHelper {
    /// The developer's shift: switched on, the clock is that many seconds ahead.
    static inline bool isDev = false;
    static inline int64_t offset = 0;

    /// Trusted Unix seconds.
    static int64_t GetServerTime() { return K_SDK::GetServerTime::Now() + (isDev ? offset : 0); }
};

/// Where the compliance checks read the time.
struct IServerTime {
    virtual ~IServerTime() = default;
    virtual int64_t GetServerTime() = 0;
};

struct DefaultServerTime : IServerTime {
    int64_t GetServerTime() override { return TimeHelper::GetServerTime(); }
};

}  // namespace Game
