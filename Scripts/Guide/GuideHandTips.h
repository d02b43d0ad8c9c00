#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Game.h"

namespace Game {

/// The hand that shows where to tap: a number of times, or until it is hidden. There is one; guides use it,
/// and so does whoever wants to point at something.
class GuideHandTips : public Component {
public:
    /// A hint that the player may wave away with any tap. Places are world places.
    void ShowHandTip(float x, float y, const std::string& handleTipName, int32_t loopTimes);
    /// One that stays whatever is tapped.
    void ShowHandTipClick(float x, float y, const std::string& handleTipName, int32_t loopTimes);
    /// Taps as fast as the player is to tap.
    void ShowHandTipQuickClick(float x, float y, const std::string& handleTipName, int32_t loopTimes);
    void HideHandTipClick();
    void HideHandTipQuickClick();
    /// Follows something for so many taps.
    void ShowHandTipsTrace(const Ref<Node>& target, float duration, Delegate<> onComplete,
                           const std::string& handleTipName);
    void HideHandTipsTrace();

    /// Near the right edge it comes from the left, or half of it would lie off the screen.
    void MoveTo(Vec2 place);
    bool IsHandleTipShow();
    const std::string& m_CurHandleTipName() const { return curHandleTipName; }
    bool isTutorialShow = false;

private:
    Ref<Engine::Animator> HandTipAnimator();
    bool Is(const char* tapping);
    void Set(const char* tapping, bool on);
    void Show(Vec2 place, const std::string& name, int32_t loopTimes, const char* tapping);
    static Routine HideLater(Ref<GuideHandTips> hand, float seconds);
    static Routine Trace(Ref<GuideHandTips> hand, Ref<Node> target, float seconds, Delegate<> onComplete);
    std::string KeyOf(const char* routine) const;

    Ref<Node> _ClickHandTip;
    float _ClickAnimClipTime = 1;
    Ref<Engine::Animator> _ClickHandTipAnimator;
    std::string curHandleTipName;

    DESCRIBE(GuideHandTips, Component, _ClickHandTip, _ClickAnimClipTime, _ClickHandTipAnimator)
};

}  // namespace Game
