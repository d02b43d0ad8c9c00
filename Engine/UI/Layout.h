#pragma once
#include <optional>
#include <vector>

#include "Engine/Scene/Component.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

enum class Axis : uint8_t { X, Y };
constexpr float& Along(Vec2& size, Axis axis) {
    return axis == Axis::X ? size.x : size.y;
}
constexpr float Along(const Vec2& size, Axis axis) {
    return axis == Axis::X ? size.x : size.y;
}

/// How much room something would like to have along one axis.
struct Needs {
    float min = 0, preferred = 0;
    /// Its part in what is left over when all have what they prefer.
    float flexible = 0;
};

/// A component that knows how much room its node needs, such as a text or a group of children.
struct Sized {
    virtual ~Sized() = default;
    virtual Needs Ask(Axis axis) const = 0;
};

/// A component that gives sizes and places: to its own node or to the children.
struct Arranger {
    virtual ~Arranger() = default;
    /// Called for X from the top of the tree down to its leaves, then for Y: heights may depend on widths.
    virtual void Arrange(Axis axis) = 0;
    /// Those that size their own node come first.
    virtual bool SizesItself() const { return false; }
};

/// Lays out what changed, once a frame, after all updates.
class Layout : public System {
public:
    static constexpr Phase FramePhase = Phase::Layout;

    /// The node's needs or children changed. Does nothing when no one arranges by them.
    static void Mark(const Node& node);
    /// Lays out the node and all below it inside this call, lists with their cells as well.
    static void RebuildNow(Node& node);
    static Needs NeedsOf(const Node& node, Axis axis);
    /// Puts the child at that distance from its parent's left or upper edge, and gives it a size if one is
    /// given.
    static void Put(Node& child, Axis axis, float distance, std::optional<float> size = {});

    void Step(Scene& scene) override;

private:
    void Rebuild(Node& node);
    /// Lays out what is marked below the node, and what that marks in turn.
    void RebuildMarked(Node& below);

    std::vector<Ref<Node>> marked;
    const Node* rebuilt = nullptr;
};

/// Says by hand what its node needs; values below 0 leave that to the other components.
class LayoutElement : public Component, public Sized {
public:
    /// The groups around pass it over.
    bool Ignored() const { return ignored; }
    void SetMin(Vec2 size);
    void SetPreferred(Vec2 size);
    Needs Ask(Axis axis) const override;

private:
    void Enabled() override;
    void Disabled() override;

    bool ignored = false;
    Vec2 min{-1, -1}, preferred{-1, -1}, flexible{-1, -1};

    DESCRIBE(LayoutElement, Component, ignored, min, preferred, flexible)
};

}  // namespace Engine
