#pragma once
#include "Engine/Scene/Scene.h"
#include "Scripts/Framework/Time/TimerMgr.h"

namespace Game {

/// Timers that go by the frames of a scene, until the test ends. Stands behind the scene in a fixture.
struct RunningTimers {
    explicit RunningTimers(Engine::Scene& scene) { scene.Root().Add<Ticker>(); }
    ~RunningTimers() { TimerMgr::Dispose(); }

private:
    struct Ticker : Component {
        void Update() override { TimerMgr::Instance().Update(); }
    };
};

}  // namespace Game
