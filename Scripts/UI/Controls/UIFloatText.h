#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// The toast: a text that appears for a moment. Its box is as high as the text.
class UIFloatText : public Component {
public:
    void Show(const std::string& text);
    /// The text itself, to be scaled.
    Ref<CustomImageText> m_Text;

private:
    void LateUpdate() override { SetHeight(); }
    void SetHeight();
    Ref<Engine::Animator> _Animator;
    float m_Border = 40;

    DESCRIBE(UIFloatText, Component, m_Text, _Animator, m_Border)
};

}  // namespace Game
