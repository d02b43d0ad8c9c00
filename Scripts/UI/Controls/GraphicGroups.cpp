/*
 * Greys or colours graphics, one or a whole branch. Each greyed node has its own component, which
 * remembers the state to return to, so a branch can be restored piece by piece.
 */
#include "Scripts/UI/Controls/GraphicGroups.h"

#include "Engine/Scene/GreyShare.h"

namespace Game {
FOUND_BY_NAME(UIGrayCommonpent)
FOUND_BY_NAME(UIColorGroup)

using Engine::Graphic;

void UIGrayCommonpent::SetUIGray(bool gray) {
    auto* graphic = Get<Graphic>();
    // Repeating a value does nothing; otherwise a second greying would store its own grey as the
    // earlier state.
    if (!graphic || gray == isGray) return;
    isGray = gray;
    if (gray) wasGray = graphic->IsGrey();
    // A picture that was grey before stays grey when this is lifted.
    graphic->SetGrey(gray || wasGray);
}

void UIGrayCommonpent::SetUIAndChildrenGray(bool gray) {
    SetUIGray(gray);
    for (auto* graphic : GetNode().GetAllBelow<Graphic>(true))
        graphic->GetNode().GetOrAdd<UIGrayCommonpent>().SetUIGray(gray);
}

const Engine::Effect& UIGrayCommonpent::GetGrayMat() {
    static constexpr Engine::Effect grey{.grey = Engine::GreyShare};
    return grey;
}

void UIColorGroup::SetColor(Color wanted) {
    color = wanted;
    if (includeChild)
        for (auto* graphic : GetNode().GetAllBelow<Graphic>()) graphic->SetColor(color);
    else if (auto* own = Get<Graphic>())
        own->SetColor(color);
}

}  // namespace Game
