#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Math.h"
#include "Engine/Scene/Component.h"

namespace Engine {

/// How a rectangle hangs in its parent's. Anchors are shares of the parent (0 0 is its lower left corner);
/// where both anchors agree, `sizeDelta` is the size, else what is added to the distance between them.
struct RectPlace {
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 anchored;
    Vec2 sizeDelta;
    bool operator==(const RectPlace&) const = default;
};

/// A thing in the world: a place in the tree, a position, and components that give it looks and behaviour.
/// Controls have a rectangle as well. Everything lives in one world, so a coin can fly from a desk to a
/// counter.
class Node final : public Object {
public:
    explicit Node(std::string name);
    ~Node() override;

    std::string name, tag;

    // ---- tree
    Node* Parent() const { return parent; }
    size_t ChildCount() const { return children.size(); }
    Node& Child(size_t place) const { return *children.at(place); }
    /// The children as they are now; safe to walk while the tree changes.
    std::vector<Node*> Children() const;
    /// Makes an empty child. With a size it has a rectangle.
    Node& AddChild(std::string name);
    Node& AddChild(std::string name, Vec2 size);
    Node& AddChild(std::unique_ptr<Node> child);
    /// Hangs it under another parent: where it is seen now, or where its local values put it there.
    void SetParent(Node& newParent, bool keepWorldPlace = true);
    size_t SiblingIndex() const;
    /// Takes the node out and puts it in again at that index.
    void SetSiblingIndex(size_t index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(SIZE_MAX); }
    bool IsBelow(const Node& ancestor) const;

    /// The descendant at a path such as "Body/Title", also a hidden one, or null.
    Node* Find(std::string_view path) const;
    /// The nearest descendant of that name, also a hidden one, or null.
    Node* FindBelow(std::string_view name) const;

    /// Copies the whole subtree with the values of its described fields; references inside it point to the
    /// copy's own parts. Its name ends in "(Clone)".
    Node& Clone(Node& parent) const;

    /// Takes it out of sight and out of the tree at once. References to it stay good until the frame ends.
    void Destroy();
    /// The same, and references are empty at once.
    void DestroyNow();
    bool IsDestroyed() const { return dead; }

    // ---- active
    bool IsActive() const { return active; }
    bool IsActiveInTree() const { return activeInTree; }
    void SetActive(bool on);

    // ---- components
    template <class T>
    T& Add() {
        auto component = std::make_unique<T>();
        T& added = *component;
        Add(std::move(component));
        return added;
    }
    Component& Add(std::unique_ptr<Component> component);
    /// The first component that is a T (a class or an interface), or null.
    template <class T>
    T* Get() const {
        for (auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    /// On this node or below it, parents first. Hidden nodes count only when asked for.
    template <class T>
    T* GetBelow(bool hiddenToo = false) const {
        if (!hiddenToo && !activeInTree) return nullptr;
        if (T* found = Get<T>()) return found;
        for (auto& child : children)
            if (T* found = child->GetBelow<T>(hiddenToo)) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow(bool hiddenToo = false) const {
        std::vector<T*> found;
        Collect(found, hiddenToo);
        return found;
    }
    /// On this node or the nearest parent that has one, or null.
    template <class T>
    T* GetAbove() const {
        for (const Node* node = this; node; node = node->parent)
            if (T* found = node->Get<T>()) return found;
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    // ---- place, counted from the parent's pivot
    Vec3 LocalPosition() const { return {position, z}; }
    void SetLocalPosition(Vec3 place);
    float LocalAngle() const { return angle; }
    /// Degrees, counter-clockwise.
    void SetLocalAngle(float degrees);
    Vec2 LocalScale() const { return scale; }
    void SetLocalScale(Vec2 factor);
    void SetLocalScale(float factor) { SetLocalScale({factor, factor}); }

    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3 place);
    const Affine& ToWorld() const {
        if (!worldKnown) FindWorld();
        return world;
    }
    /// A point of the world as this node's children see it.
    Vec3 FromWorld(Vec3 point) const;

    // ---- rectangle
    bool HasRect() const { return rect.has_value(); }
    RectPlace Place() const;
    /// Gives it a rectangle, or changes the one it has.
    void SetPlace(const RectPlace& place);
    Vec2 Anchored() const { return Place().anchored; }
    void SetAnchored(Vec2 anchored);
    Vec2 Size() const { return LocalRect().Size(); }
    /// Changes the size whatever the anchors are.
    void SetSize(Vec2 size);
    void SetPivot(Vec2 pivot);
    /// The rectangle in its own coordinates: its pivot lies at 0 0.
    Rect LocalRect() const { return rect ? rect->area : Rect(); }
    /// The upright rectangle around its corners in the world.
    Rect WorldRect() const;

private:
    friend class Component;
    friend class Scene;

    struct RectPart {
        RectPlace place;
        Rect area;
    };

    template <class T>
    void Collect(std::vector<T*>& found, bool hiddenToo) const {
        if (!hiddenToo && !activeInTree) return;
        for (auto& component : components)
            if (T* fitting = dynamic_cast<T*>(component.get())) found.push_back(fitting);
        for (auto& child : children) child->Collect(found, hiddenToo);
    }

    std::unique_ptr<Node> Detach();
    void Attach(std::unique_ptr<Node> child, size_t index);
    /// Marks it and all below it as destroyed, and adds their components to the list.
    void Die(std::vector<Component*>& ended);
    void UpdateActive();
    void SpreadActive(std::vector<Component*>& changed, bool on);
    static void Wake(const std::vector<Component*>& components);
    void Moved();
    void FindWorld() const;
    void Tell(void (Component::*change)());
    void TellChildrenChanged();
    /// Computes size and position from the place in the parent; tells the children and components.
    void Arrange();
    void Bequeath(const Node& copied, std::vector<std::pair<Object*, Object*>>& twins);

    Node* parent = nullptr;
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Component>> components;

    bool active = true, activeInTree = false, dead = false;
    mutable bool worldKnown = false;
    float z = 0, angle = 0;
    Vec2 position, scale{1, 1};
    mutable Affine world;
    mutable float worldZ = 0;
    std::optional<RectPart> rect;
};

template <class T>
T* Component::Get() const {
    return node->Get<T>();
}

}  // namespace Engine
