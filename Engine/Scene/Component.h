#pragma once
#include <string_view>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Routine.h"

namespace Engine {

class Node;
class Scene;

/// A part of a node that gives it looks or behaviour. Override the hooks you need; there is no need to call
/// the ones of this base.
class Component : public Object {
public:
    Component() = default;
    ~Component() override;

    /// The node that it is part of; never changes.
    Node& GetNode() const { return *node; }
    Scene& GetScene() const;

    /// Its own switch. A component runs when it is switched on and its node is active in the tree.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsRunning() const { return running; }
    /// Shows or hides its node with all below.
    void SetActive(bool on) const;

    /// Takes only this component from its node, like Node::Destroy.
    void Destroy();
    bool IsDestroyed() const { return dead; }

    /// Runs the routine until it ends, its node is hidden or this component destroyed. The first step runs
    /// inside this call. On a hidden node nothing starts.
    RoutineHandle StartRoutine(Routine routine, std::string_view name = {});
    void StopRoutine(std::string_view name);
    void StopRoutines();

    template <class T>
    T* Get() const;

protected:
    /// For the engine's own components: their state, before any other hook of the same copy runs.
    virtual void Ready() {}
    /// Once, when first active in the tree.
    virtual void Created() {}
    virtual void Enabled() {}
    /// Once, right before the first tick of any kind.
    virtual void Started() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    /// Every frame; at fixed steps of game time; and after all updates.
    virtual void Update() { ticks &= ~UpdateTick; }
    virtual void FixedUpdate() { ticks &= ~FixedTick; }
    virtual void LateUpdate() { ticks &= ~LateTick; }

    /// The node's rectangle has another size now.
    virtual void Resized() {}
    /// Something wrote into its described fields: a clip, for one.
    virtual void FieldsChanged() {}
    /// A child came or went, was shown or hidden, has another size or another place among them.
    virtual void ChildrenChanged() {}

    /// What it does to the order of drawing.
    enum class StagePart : uint8_t { None, Drawable, Canvas, SortingGroup, RectMask, CanvasGroup };
    explicit Component(StagePart part) : part(part) {}

private:
    friend class Node;
    friend class Scene;
    friend class Stage;
    friend class ClipTargets;
    enum Tick : uint8_t { UpdateTick = 1, FixedTick = 2, LateTick = 4 };

    Node* node = nullptr;
    const StagePart part = StagePart::None;
    bool enabled = true, running = false, ready = false, created = false, started = false, dead = false;
    // What it still wants to be called for: a base hook that runs takes itself off.
    uint8_t ticks = UpdateTick | FixedTick | LateTick;
    uint32_t enabledInPass = 0;

    DESCRIBE(Component, Object, enabled)
};

}  // namespace Engine
