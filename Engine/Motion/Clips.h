#pragma once
#include <vector>

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// A component that the clip pass moves, once a frame while it runs.
class ClipMover {
public:
    virtual ~ClipMover() = default;

protected:
    friend class Clips;
    virtual void MoveClips(float seconds) = 0;
};

/// The pass that moves animators, figures and particles, in the order in which they came. What becomes active
/// meanwhile joins the next one.
class Clips : public System {
public:
    static constexpr Phase FramePhase = Phase::Clips;

    /// From now on it moves whenever it runs.
    template <class T>
    void Add(T& component) {
        movers.push_back({&component, Ref<ClipMover>(Ref<Object>(&component), &component)});
    }
    void Step(Scene& scene) override;

private:
    struct Entry {
        Ref<Component> component;
        Ref<ClipMover> mover;
    };
    std::vector<Entry> movers;
};

}  // namespace Engine
