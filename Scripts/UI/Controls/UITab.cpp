#include "Scripts/UI/Controls/UITab.h"

namespace Game {
FOUND_BY_NAME(UITab)

void UITab::Created() {
    onValueChanged.Set({this, &UITab::ShowCaption});
    ShowCaption();
}

void UITab::ShowCaption() {
    caption->SetColor(IsOn() ? chosenColor : color);
}

}  // namespace Game
