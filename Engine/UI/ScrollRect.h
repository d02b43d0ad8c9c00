#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Layout.h"
#include "Engine/UI/Pointer.h"

namespace Engine {

/// A window onto something larger that the finger pulls along. It swings on when let go, and its edges give a
/// little. A drag in a direction that it does not own goes to the list around it.
class ScrollRect : public Component, public DragHandler {
public:
    Node* Content() const { return content.Get(); }
    bool IsVertical() const { return vertical; }

    /// How far it is scrolled to the right and down, in its own units.
    Vec2 Position() const;
    /// How far it can be scrolled.
    Vec2 Range() const;
    /// Stops there; what lies out of range counts as its end.
    void SetPosition(Vec2 wanted);
    void ScrollTo(Vec2 wanted, float seconds);
    void StopMoving();

    void OnTouched(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

protected:
    void Ready() override;
    void Disabled() override;
    void Update() override;
    virtual void Scrolled() {}

    /// Moves the content without disturbing a drag or swing, because its size before the window changed.
    void Shift(Vec2 by);

    Ref<Node> content;
    bool horizontal = false, vertical = true;

private:
    void SoftenEdges();
    void Place(Vec2 position);
    /// Takes up the speed at which the finger moved the content in this frame.
    void FeelPull();
    void Swing(float seconds);

    bool elastic = true, inertia = true;

    bool dragging = false;
    Ref<Node> passedTo;
    Vec2 grip, speed, last;
    Tween motion;

    DESCRIBE(ScrollRect, Component, content, horizontal, vertical, elastic, inertia)
};

/// Shows how much of a list is seen and where, and can be dragged.
class Scrollbar : public Component, public DragHandler {
public:
    void OnDrag(PointerEvent& event) override;

private:
    void Ready() override;
    void LateUpdate() override;

    Ref<ScrollRect> list;
    Ref<Node> handle;

    DESCRIBE(Scrollbar, Component, list, handle)
};

}  // namespace Engine
