/*
 * Shows a text and fits the height of its box to it, at once and again in every late update.
 */
#include "Scripts/UI/Controls/UIFloatText.h"

namespace Game {
FOUND_BY_NAME(UIFloatText)

void UIFloatText::Show(const std::string& text) {
    m_Text->SetText(text);
    _Animator->Play("Play", 0.f);
    SetHeight();
}

void UIFloatText::SetHeight() {
    Node& label = m_Text->GetNode();
    // With a border of 40, a text height of 30 and a scale of 1.5 the box becomes 85 high; its
    // width stays.
    GetNode().SetSize({GetNode().Size().x, m_Border + m_Text->TextHeight() * label.LocalScale().y});
}

}  // namespace Game
