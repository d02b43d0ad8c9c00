#pragma once
#include "Scripts/Framework/Time/TimerMgr.h"

namespace Game {

/// Watches the player and the clock for as long as the game runs. It begins when it is made.
class BaseObserver : public Object {
public:
    /// The game is about to restart: ends its timers.
    virtual void Clear() = 0;
};

/// The repeating timer of an observer. It knows by itself whether it goes, also within the frame in which it
/// was stopped and is needed again.
class ObserverTimer {
public:
    ObserverTimer(TimerKey key, float period, TimerManagerHandler handler)
        : key(std::move(key)), period(period), handler(std::move(handler)) {}

    void Start() {
        if (!std::exchange(goes, true)) TimerMgr::Instance().AddTimerRepeat(key, period, handler);
    }
    void Stop() {
        if (std::exchange(goes, false)) TimerMgr::Instance().Destroy(key);
    }

private:
    const TimerKey key;
    const float period;
    const TimerManagerHandler handler;
    bool goes = false;
};

}  // namespace Game
