#pragma once
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

/// The heartbeat of lives that run by themselves: asks every second whether one may go on.
class AutoLiveObServer : public BaseObserver {
public:
    AutoLiveObServer() { timer.Start(); }
    void Clear() override { timer.Stop(); }

private:
    ObserverTimer timer{"AutoLiveObServer", 1, &LiveHelper::TryStartAutoLiveCountDown};
};

/// Watches nothing; it keeps its place among the observers.
class PatchTaskTimeObServer : public BaseObserver {
public:
    void Clear() override {}
};

}  // namespace Game
