#pragma once
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RunningTimers.h"

namespace Game {

/// Tests of what watches the clock: time passes only when they say so, for timers and the server alike.
struct ObserverTest : DataTest {
    static constexpr int64_t Begin = 1700000000;
    Engine::SystemClock::Held clock{0, double(Begin)};
    Engine::Scene scene;
    RunningTimers timers{scene};

    /// The game runs for so many seconds.
    void Play(int seconds) {
        while (seconds-- > 0) {
            clock.Advance(1);
            scene.Step(0.5f);
            scene.Step(0.5f);
        }
    }
    /// The game is closed, or in the background.
    void StayAway(double seconds) { clock.Advance(seconds); }
};

}  // namespace Game
