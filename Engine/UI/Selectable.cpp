/*
 * Turns pointer events into two flags, `held` and `inside`, and shows the resulting state as a
 * tint. Each event sets its flag first and then calls ShowState, which subclasses may replace.
 */
#include "Engine/UI/Selectable.h"

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Button.h"

namespace Engine {
FOUND_BY_NAME(Button)
FOUND_BY_NAME(Selectable)

static const bool mayStayEmpty = Template::MayStayEmpty<Selectable>({"look"});

bool Selectable::IsInteractable() const {
    // One enabled group that is switched off locks everything below it; a disabled group has no
    // say.
    for (auto* group = GetNode().GetAbove<CanvasGroup>(); group; group = group->Outer())
        if (group->IsEnabled() && !group->IsInteractable()) return false;
    return interactable;
}

void Selectable::SetInteractable(bool on) {
    if (std::exchange(interactable, on) != on && IsRunning()) ShowState();
}

void Selectable::Ready() {
    MakeTouchable(GetNode());
    if (!look) look = Get<Graphic>();
}

void Selectable::Enabled() {
    ShowState();
}

void Selectable::Disabled() {
    // No release may arrive while disabled, and Enabled must not show it as pressed.
    held = inside = false;
}

void Selectable::OnPointerDown(PointerEvent&) {
    held = true;
    ShowState();
}

void Selectable::OnPointerUp(PointerEvent&) {
    held = false;
    ShowState();
}

void Selectable::OnPointerEnter(PointerEvent&) {
    inside = true;
    ShowState();
}

void Selectable::OnPointerExit(PointerEvent&) {
    inside = false;
    ShowState();
}

void Selectable::ShowState() {
    if (!look) return;
    // Switched off wins over pressed.
    look->SetTint(!IsInteractable() ? disabledTint : IsPressed() ? pressedTint : Color());
}

}  // namespace Engine
