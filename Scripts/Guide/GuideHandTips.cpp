/*
 * Moves one hand and switches its animator between single taps, fast taps and following a node.
 * Countdowns and traces run in the shared DelayCallAction under keys that belong to this hand, so
 * they go on outside this component and have to check that the hand still exists. The three ways
 * to show a hand at a place go through Show, which places it, switches the animation on and starts
 * a countdown if the number of loops is limited.
 */
#include "Scripts/Guide/GuideHandTips.h"

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Time/DelayCallAction.h"

namespace Game {
FOUND_BY_NAME(GuideHandTips)

static const bool mayStayEmpty = Engine::Template::MayStayEmpty<GuideHandTips>({"_ClickHandTipAnimator"});

constexpr const char *Click = "Click", *LoopClick = "LoopClick";

Ref<Engine::Animator> GuideHandTips::HandTipAnimator() {
    // Looked up on first use when the template has not set it.
    if (!_ClickHandTipAnimator && _ClickHandTip)
        _ClickHandTipAnimator = _ClickHandTip->Get<Engine::Animator>();
    return _ClickHandTipAnimator;
}

bool GuideHandTips::Is(const char* tapping) {
    auto animator = HandTipAnimator();
    return animator && animator->Get(tapping);
}

void GuideHandTips::Set(const char* tapping, bool on) {
    if (auto animator = HandTipAnimator()) animator->Set(tapping, on);
}

std::string GuideHandTips::KeyOf(const char* routine) const {
    // Several hands exist at once, such as that of the guides and that of GuideFingerContent. The
    // identity in the key keeps one from replacing the routine of another.
    return std::to_string(std::hash<Engine::Identity>()(Id())) + routine;
}

void GuideHandTips::MoveTo(Vec2 place) {
    constexpr float Width = 80;
    _ClickHandTip->SetWorldPosition(place);
    const Node* screen = GetNode().Parent();
    // On a screen 1000 wide the hand is mirrored from beyond 500 - 80 = 420. A parent without a
    // rectangle leaves it as it is.
    const bool isAtEdge = screen->HasRect() &&
                          screen->FromWorld(_ClickHandTip->WorldPosition()).x > screen->Size().x / 2 - Width;
    _ClickHandTip->SetLocalScale({isAtEdge ? -1.f : 1.f, 1});
}

// ---- tapping

// An endless show leaves an earlier countdown alone: that still hides the hand.
void GuideHandTips::Show(Vec2 place, const std::string& name, int32_t loopTimes, const char* tapping) {
    curHandleTipName = name;
    isTutorialShow = true;
    MoveTo(place);
    Set(tapping, true);
    // Three loops with a clip of one second hide the hand after three seconds.
    if (loopTimes > 0)
        DelayCallAction::Instance()->AddCoroutine(KeyOf(tapping == Click ? "HandClick" : LoopClick),
                                                  HideLater(this, _ClickAnimClipTime * float(loopTimes)));
}

Routine GuideHandTips::HideLater(Ref<GuideHandTips> hand, float seconds) {
    co_await Seconds(seconds);
    if (hand) hand->HideHandTipClick();
}

void GuideHandTips::ShowHandTip(float x, float y, const std::string& handleTipName, int32_t loopTimes) {
    Show({x, y}, handleTipName, loopTimes, Click);
}

void GuideHandTips::ShowHandTipClick(float x, float y, const std::string& handleTipName, int32_t loopTimes) {
    ShowHandTip(x, y, handleTipName, loopTimes);
    // Has to come after the call, which sets it to true.
    isTutorialShow = false;
}

void GuideHandTips::ShowHandTipQuickClick(float x, float y, const std::string& handleTipName,
                                          int32_t loopTimes) {
    Show({x, y}, handleTipName, loopTimes, LoopClick);
}

void GuideHandTips::HideHandTipClick() {
    // The countdown ends here for both ways of tapping, so when no single tap is on, the fast one
    // is hidden instead.
    if (!Is(Click)) return HideHandTipQuickClick();
    isTutorialShow = false;
    Set(Click, false);
}

void GuideHandTips::HideHandTipQuickClick() {
    if (!Is(LoopClick)) return;
    isTutorialShow = false;
    Set(LoopClick, false);
}

bool GuideHandTips::IsHandleTipShow() {
    auto animator = HandTipAnimator();
    return animator && !animator->IsIn("Idle");
}

// ---- following

void GuideHandTips::ShowHandTipsTrace(const Ref<Node>& target, float duration, Delegate<> onComplete,
                                      const std::string& handleTipName) {
    curHandleTipName = handleTipName;
    // The duration counts taps, and the length of the clip turns it into seconds: 5 taps of 1
    // second follow for 5 seconds.
    DelayCallAction::Instance()->AddCoroutine(
        KeyOf("ShowHandTipsTrace"),
        Trace(this, target, duration * _ClickAnimClipTime, std::move(onComplete)));
}

Routine GuideHandTips::Trace(Ref<GuideHandTips> hand, Ref<Node> target, float seconds,
                             Delegate<> onComplete) {
    hand->isTutorialShow = false;
    if (auto animator = hand->HandTipAnimator()) animator->Play("PlayTraceClick");
    hand->Set(LoopClick, true);
    const float end = GameTime() + seconds;
    // Either node may be destroyed between two frames, so both are checked before each move.
    // However the loop ends, `onComplete` is called.
    while (hand && target && GameTime() <= end) {
        hand->MoveTo(target->HasRect() ? target->WorldRect().Center() : target->WorldPosition().XY());
        co_await NextFrame();
    }
    if (hand) hand->Set(LoopClick, false);
    onComplete();
}

void GuideHandTips::HideHandTipsTrace() {
    isTutorialShow = false;
    DelayCallAction::Instance()->RemoveCoroutine(KeyOf("ShowHandTipsTrace"));
    Set(LoopClick, false);
}

}  // namespace Game
