/*
 * Keeps the caption's colour in step with the toggle, from creation on and at each change of
 * value.
 */
#include "Scripts/UI/Controls/UITab.h"

#include "Scripts/Framework/Neighbours.h"

namespace Game {
FOUND_BY_NAME(UITab)

void UITab::Created() {
    onValueChanged.Set({this, &UITab::ShowCaption});
    ShowCaption();
}

void UITab::OnPointerClick(Engine::PointerEvent& event) {
    const bool wasOn = IsOn();
    Toggle::OnPointerClick(event);
    // A click that leaves the state as it was makes no sound.
    if (IsOn() != wasOn) Neighbours::GetOnButtonClickAction("SoundEffect_Click")();
}

void UITab::ShowCaption() {
    caption->SetColor(IsOn() ? chosenColor : color);
}

}  // namespace Game
