#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// A short hint in a bubble, which grows and shrinks with its text.
class GuideTextTips : public Component {
public:
    void SetText(const std::string& newText);
    void HideText();
    /// With its tail to something: below that in the lower half of the screen, over it in the upper one, or
    /// the other way round where there is no room. Never beyond the screen.
    void StandBeside(const Rect& thing);

private:
    void Stretch();
    void PointTail(float x, bool isDown);

    Ref<KKText> _GuideText;
    Ref<Engine::Animator> _GuideTextAnim;
    Ref<Node> bubble, tail;

    DESCRIBE(GuideTextTips, Component, _GuideText, _GuideTextAnim, bubble, tail)
};

}  // namespace Game
