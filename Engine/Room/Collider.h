#pragma once
#include <vector>

#include "Engine/Scene/Component.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// An area that can be tapped or run into. Nothing bounces off it.
class Collider : public Component {
public:
    bool Contains(Vec2 world) const;
    bool Overlaps(const Collider& other) const;
    /// All others that it overlaps now.
    std::vector<Collider*> Overlapping() const;

protected:
    /// Its corners in its node's units, around it in either direction.
    virtual std::vector<Vec2> Corners() const = 0;

private:
    void Enabled() override;
    void Disabled() override;
    std::vector<Vec2> WorldCorners() const;

    DESCRIBE(Collider, Component)
};

/// Fills its node's rectangle unless it has a size of its own.
class BoxCollider : public Collider {
    std::vector<Vec2> Corners() const override;
    Vec2 offset, size;

    DESCRIBE(BoxCollider, Collider, offset, size)
};

class CircleCollider : public Collider {
    std::vector<Vec2> Corners() const override;
    Vec2 offset;
    float radius = 50;

    DESCRIBE(CircleCollider, Collider, offset, radius)
};

class PolygonCollider : public Collider {
    std::vector<Vec2> Corners() const override { return points; }
    std::vector<Vec2> points;

    DESCRIBE(PolygonCollider, Collider, points)
};

/// Hears when a collider of its node begins to touch another one, and when they part.
struct TriggerHandler {
    virtual ~TriggerHandler() = default;
    virtual void OnTriggerEnter(Collider& other) = 0;
    virtual void OnTriggerExit(Collider&) {}
};

/// Finds out at each fixed step who touches whom, for those who want to hear of it.
class Triggers : public System {
public:
    static constexpr Phase FramePhase = Phase::FixedSteps;
    void Step(Scene& scene) override;

private:
    friend class Collider;
    struct Touch {
        Ref<Collider> one, other;
        bool operator==(const Touch&) const = default;
    };
    std::vector<Ref<Collider>> colliders;
    std::vector<Touch> touching;
};

}  // namespace Engine
