#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Routine.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// Runs all routines of the scene, in the order in which they were started.
class Routines : public System {
public:
    static constexpr Phase FramePhase = Phase::Routines;

    Routines();
    ~Routines() override;

    /// With no host it runs until it ends or is stopped, whatever happens to the scene.
    RoutineHandle Start(Routine routine, std::string_view name = {}, Component* host = nullptr);
    /// Stops the host's routines of that name; without a name, all of them.
    void StopOf(const Component& host, std::string_view name = {});
    /// Stops those whose node is no longer active in the tree.
    void StopHidden();

    void Step(Scene&) override { Resume(RoutineWait::Until::NextFrame); }
    /// Goes on with those that wait for this moment; NextFrame stands for all waits of ordinary frames.
    void Resume(RoutineWait::Until moment);

private:
    friend class RoutineHandle;
    RoutineTask* Find(uint64_t id) const;
    void Run(RoutineTask& task);
    void Stop(RoutineTask& task);
    void Sweep();

    std::vector<std::unique_ptr<RoutineTask>> tasks;
    uint64_t lastId = 0;
    int depth = 0;
};

}  // namespace Engine
