#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// A short hint in a bubble, which grows and shrinks with its text.
class GuideTextTips : public Component {
public:
    void SetText(const std::string& newText);
    void HideText();
    /// Over something, with its tail to it; below it where there is no room above. Never beyond the screen.
    void StandBeside(const Rect& thing);

private:
    void Stretch();

    Ref<KKText> _GuideText;
    Ref<Engine::Animator> _GuideTextAnim;
    Ref<Node> bubble, tail;

    DESCRIBE(GuideTextTips, Component, _GuideText, _GuideTextAnim, bubble, tail)
};

}  // namespace Game
