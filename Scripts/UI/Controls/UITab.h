#pragma once
#include "Engine/UI/Toggle.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// One of several pages to choose from. Its caption is light on the dark mark of the chosen one.
class UITab : public Engine::Toggle {
    void Created() override;
    void OnPointerClick(Engine::PointerEvent& event) override;
    void ShowCaption();

    Ref<KKText> caption;
    Color color, chosenColor;

    DESCRIBE(UITab, Toggle, caption, color, chosenColor)
};

}  // namespace Game
