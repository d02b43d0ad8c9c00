/*
 * Shows a short text, restarts its animation from the beginning and fits the height to the text.
 */
#include "Scripts/UI/UIFloatText.h"

namespace Game {

void UIFloatText::Show(const std::string& text) {
    m_Text->SetText(text);
    _Animator->Play("Play", 0.f);
    SetHeight();
}

void UIFloatText::SetHeight() {
    Node& label = m_Text->GetNode();
    float height = m_Text->HeightAt(label.Size().x);
    // A text height of 40 at scale 1.5 with a border of 20 gives 80.
    GetNode().SetSize({GetNode().Size().x, m_Border + height * label.LocalScale().y});
}

}  // namespace Game
