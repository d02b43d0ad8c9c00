#pragma once
#include "Engine/Core/Delegate.h"
#include "Engine/UI/Selectable.h"

namespace Engine {

/// A plain button. Switched off, it takes clicks and does nothing.
class Button : public Selectable, public ClickHandler {
public:
    Event<> onClick;

    void OnPointerClick(PointerEvent&) override {
        if (IsInteractable()) onClick.Raise();
    }

    DESCRIBE(Button, Selectable)
};

}  // namespace Engine
