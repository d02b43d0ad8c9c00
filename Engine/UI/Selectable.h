#pragma once
#include "Engine/Scene/Graphic.h"
#include "Engine/UI/Pointer.h"

namespace Engine {

/// Base of all controls: looks normal, pressed or switched off. Touches hit it on its own graphic or, when it
/// has none, on its node's rectangle.
class Selectable : public Component, public PressHandler, public HoverHandler {
public:
    bool IsInteractable() const;
    void SetInteractable(bool on);
    /// A finger that went down on it is still over it.
    bool IsPressed() const { return held && inside; }

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerEnter(PointerEvent&) override;
    void OnPointerExit(PointerEvent&) override;

protected:
    void Ready() override;
    void Enabled() override;
    void Disabled() override;
    /// Shows the state it is in now. By default `look` takes that state's tint.
    virtual void ShowState();

    /// What shows the state; the graphic of its own node when not set.
    Ref<Graphic> look;

private:
    bool interactable = true, held = false, inside = false;
    Color pressedTint{0.82f, 0.82f, 0.82f, 1}, disabledTint{0.75f, 0.75f, 0.75f, 0.6f};

    DESCRIBE(Selectable, Component, look, interactable, pressedTint, disabledTint)
};

}  // namespace Engine
