/*
 * Switches a mark on and off and lets the running toggles of a group exclude each other. Toggles
 * join their group when enabled and leave it when disabled, so Chosen sees only those.
 */
#include "Engine/UI/Toggle.h"

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Template.h"

namespace Engine {
FOUND_BY_NAME(ToggleGroup)
FOUND_BY_NAME(Toggle)

static const bool mayStayEmpty = Template::MayStayEmpty<Toggle>({"mark", "group"});

Toggle* ToggleGroup::Chosen() const {
    for (auto& toggle : toggles)
        if (toggle && toggle->IsOn()) return toggle.Get();
    return nullptr;
}

void Toggle::Ready() {
    Selectable::Ready();
    ShowMark();
}

void Toggle::Enabled() {
    Selectable::Enabled();
    if (!group) return;
    // Of two that are both on, the one that came first stays.
    if (on && group->Chosen()) SetOn(false);
    // Joins last, or Chosen could find this toggle itself.
    group->toggles.push_back(this);
}

void Toggle::Disabled() {
    Selectable::Disabled();
    if (group) std::erase(group->toggles, Ref<Toggle>(this));
}

void Toggle::SetOn(bool wanted) {
    if (on == wanted) return;
    on = wanted;
    ShowMark();
    // The others go off, and tell so, before this one tells its own change. The loop runs on a
    // copy because listeners may alter the group.
    if (on && group && IsRunning())
        for (auto& other : std::vector(group->toggles))
            if (other && other != this) other->SetOn(false);
    onValueChanged.Raise(on);
}

void Toggle::OnPointerClick(PointerEvent&) {
    // A click cannot switch off the chosen one unless the group allows none; SetOn can.
    if (!IsInteractable() || (on && group && !group->allowNone)) return;
    SetOn(!on);
}

void Toggle::ShowMark() {
    if (mark) mark->SetActive(on);
}

}  // namespace Engine
