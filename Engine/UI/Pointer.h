#pragma once
#include "Engine/Core/Ref.h"
#include "Engine/Draw/Screen.h"

namespace Engine {

class Node;

/// What the finger does, as controls are told.
struct PointerEvent {
    ScreenPoint position;
    /// Where it went down.
    ScreenPoint start;
    /// How far it moved in this frame, in pixels; when a drag begins, since it went down.
    ScreenPoint delta;
    /// The point of the world under it.
    Vec2 world;
    /// What it went down on: the node that was hit, or none.
    Ref<Node> pressed;
    /// The node that takes the drag now under way, or none.
    Ref<Node> dragged;
    /// The finger went down to stop a list that was rushing by: it presses nothing.
    bool stopsList = false;
};

// A component hears of the finger by implementing these. An event goes to the hit node or to the nearest one
// above it that handles this kind.

struct PressHandler {
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
    /// Comes to whoever got the press, wherever the finger is now.
    virtual void OnPointerUp(PointerEvent& event) = 0;
};

struct ClickHandler {
    virtual ~ClickHandler() = default;
    /// Pressed and released on this one, with no drag taking the finger away.
    virtual void OnPointerClick(PointerEvent& event) = 0;
    /// Whether it also takes a quick second tap, which was meant for what lay in its place before.
    virtual bool TakesEveryTap() const { return false; }
};

struct HoverHandler {
    virtual ~HoverHandler() = default;
    /// A finger that is down came over it, or left it; one that goes up leaves, too.
    virtual void OnPointerEnter(PointerEvent&) {}
    virtual void OnPointerExit(PointerEvent& event) = 0;
};

struct DragHandler {
    virtual ~DragHandler() = default;
    /// The finger went down on it or on something inside: a drag may follow.
    virtual void OnTouched(PointerEvent&) {}
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent&) {}
};

/// Hears when it is the one control that the keyboard speaks to.
struct FocusHandler {
    virtual ~FocusHandler() = default;
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
};

}  // namespace Engine
