/*
 * Turns presses into motions and events, and changes the button's look when it is switched off.
 * Enabling fills one tween slot for each motion that is configured, and disabling kills them all.
 * Presses go through TryPlayTweener, which raises onDown or onUp when the motion ends, or at once
 * if there is none. Clicks don't wait for any motion. The scale and angle read in Ready are the
 * rest pose that the motions are reckoned from.
 */
#include "Scripts/UI/Controls/UIButton.h"

#include "Engine/Scene/Template.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

namespace Game {
FOUND_BY_NAME(UIButton)

static const bool mayStayEmpty = Engine::Template::MayStayEmpty<UIButton>({"_TweenNode"});

using Engine::Ease;
using Engine::PointerEvent;
using Engine::Sequence;
using Engine::Tween;

void UIButton::Ready() {
    Selectable::Ready();
    if (!_TweenNode) _TweenNode = &GetNode();
    _ScaleBase = _TweenNode->LocalScale();
    _AngleBase = _TweenNode->LocalAngle();
}

void UIButton::Enabled() {
    Selectable::Enabled();
    BuildTweens();
    if (!TryPlayTweener(Type::Appear)) TryPlayTweener(Type::Standby);
}

void UIButton::Disabled() {
    Selectable::Disabled();
    // With _Inited cleared below, TryPlayTweener does nothing and raises no event until the next
    // Enabled builds new tweens.
    for (auto& tween : _ActiveTweens) std::exchange(tween, {}).Kill();
    _Inited = _IsDown = _isPointerDown = false;
}

// ---- motions: made once for each showing, then played again and again

static float SizeAfter(UIButtonTweenType press) {
    // The share of _ScaleBase at which a press motion ends: from a base of 1.2, down ends at 1.14
    // and up at 1.2.
    return press == UIButtonTweenType::OnDown ? 0.95f : 1;
}

void UIButton::BuildTweens() {
    if (std::exchange(_Inited, true)) return;
    // The last showing may have been cut off in mid-motion, so the rest pose is restored before
    // any tween is made.
    _TweenNode->SetLocalScale(_ScaleBase);
    _TweenNode->SetLocalAngle(_AngleBase);
    auto keep = [this](Type type, const Tween& tween) {
        TweenOf(type) = tween.Kept();
        tween.Pause();
    };
    if (_UIClickTweenType == UIClickTweenType::PressShrink)
        for (Type type : {Type::OnDown, Type::OnUp})
            keep(type, Tween::Scale(*_TweenNode, _ScaleBase * SizeAfter(type), _PressShrinkTime));
    BuildStandby();
    TweenOf(Type::Standby).Pause();
    if (_AppearEffect == UIAppear::Expand) {
        // Zero comes first, so that the button grows from nothing to its base size.
        _TweenNode->SetLocalScale(0);
        keep(Type::Appear, Tween::Scale(*_TweenNode, _ScaleBase, 0.5f).Eased(Ease::OutBack));
    }
}

void UIButton::BuildStandby() {
    Node& node = *_TweenNode;
    if (_StandbyEffect == UIStandby::Breath)
        TweenOf(Type::Standby) =
            Tween::Scale(node, _ScaleBase * 1.1f, 1).Eased(Ease::InOutSine).Yoyo().Kept();
    // The swings go to 30 and -30 whatever _AngleBase is; the last step returns to it before the
    // pause.
    if (_StandbyEffect == UIStandby::ShakeRotate)
        TweenOf(Type::Standby) = Sequence()
                                     .Append(Tween::Angle(node, 30, 0.05f))
                                     .Append(Tween::Angle(node, -30, 0.05f).Yoyo(8))
                                     .Append(Tween::Angle(node, _AngleBase, 0.05f))
                                     .Wait(2)
                                     .Looped()
                                     .Kept();
}

// True when the motion starts now. Without such a motion the event comes at once; while it plays, not again.
bool UIButton::TryPlayTweener(Type type, const Event<>* event) {
    if (!_Inited) return false;
    const Tween& tween = TweenOf(type);
    if (!tween.IsActive()) {
        if (event) event->Raise();
        return false;
    }
    if (tween.IsPlaying()) return false;
    // Of two quick taps, the second grows back by itself: the first one's way back ends here.
    if (type == Type::OnDown)
        for (Type other : {Type::Standby, Type::OnUp}) TweenOf(other).Pause();
    // From the size that it has now: a button that breathes has another one each time.
    if (type == Type::OnDown || type == Type::OnUp) {
        tween.Kill();
        // The reference `tween` is bound to this slot, so the lines below act on the new tween.
        TweenOf(type) = Tween::Scale(*_TweenNode, _ScaleBase * SizeAfter(type), _PressShrinkTime).Kept();
    }
    if (type != Type::Standby)
        tween.OnComplete({this, [this, type, event] {
                              // A finished press down starts no standby motion, so a held button
                              // stays small; that waits for OnUp or Appear to end.
                              if (type != Type::OnDown) TweenOf(Type::Standby).Restart();
                              if (event) event->Raise();
                          }});
    tween.Restart();
    return true;
}

void UIButton::ChangeStandbyEffect(UIStandby effect) {
    if (!_Inited) return;
    // BuildStandby leaves the slot alone for None, so the old motion has to be removed here or it
    // would go on.
    std::exchange(TweenOf(Type::Standby), {}).Kill();
    _StandbyEffect = effect;
    BuildStandby();
}

// ---- the finger

void UIButton::SetMeaning(std::string_view what) {
    if (std::exchange(meaning, what) != what) GetScene().Get<Engine::EventSystem>().TakeForAnother(GetNode());
}

void UIButton::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    // A second press before the release or exit starts no motion and raises nothing.
    if (std::exchange(_isPointerDown, true)) return;
    TryPlayTweener(Type::OnDown, &onDown);
    _IsDown = true;
}

void UIButton::OnPointerUp(PointerEvent& event) {
    Selectable::OnPointerUp(event);
    _isPointerDown = false;
    TryPlayTweener(Type::OnUp, &onUp);
    _IsDown = false;
}

void UIButton::OnPointerExit(PointerEvent& event) {
    Selectable::OnPointerExit(event);
    _isPointerDown = _IsDown = false;
}

void UIButton::OnPointerClick(PointerEvent&) {
    onClick.Raise();
    _WaitUntilClickFlag = true;
}

Routine UIButton::IWaitUntilClick(Ref<UIButton> button, bool completeIfInvisible, float checkDeltaTime) {
    // Forgets earlier clicks, since the flag stays up after each one: only a click from now on
    // ends the wait.
    button->_WaitUntilClickFlag = false;
    if (checkDeltaTime <= 0) checkDeltaTime = Engine::FrameTime::FixedStep;
    while (button && !button->_WaitUntilClickFlag) {
        co_await Seconds(checkDeltaTime);
        // The button may have gone during the wait, so the reference is tested again before use.
        if (completeIfInvisible && button && !button->GetNode().IsActiveInTree()) co_return;
    }
}

// ---- looks

void UIButton::ShowState() {
    Selectable::ShowState();
    auto* image = dynamic_cast<Engine::Image*>(look.Get());
    bool off = !IsInteractable();
    // A filled enabledSprite also marks that the disabled look is on. Without this test a second
    // call while off would store the disabled sprite as the enabled one. Buttons without a
    // disabledSprite leave here too, so their captions keep their tint.
    if (!image || !disabledSprite || off == bool(enabledSprite)) return;
    if (off) {
        enabledSprite = image->GetSprite();
        image->SetSprite(disabledSprite);
    } else {
        image->SetSprite(std::exchange(enabledSprite, {}));
    }
    // Captions become a muted violet, whatever colour they have.
    constexpr Color muted{0.545f, 0.478f, 0.659f, 1};
    for (auto* text : GetNode().GetAllBelow<Engine::Text>(true)) {
        Color own = text->GetColor();
        // The tint is reckoned as a factor on the caption's own colour: for red 0.8 it is 0.545 /
        // 0.8 = 0.68. The floor of 0.05 avoids dividing by zero and limits the factor to 10.9 for
        // red.
        auto toMuted = [](float wanted, float has) { return wanted / std::max(has, 0.05f); };
        text->SetTint(off ? Color{toMuted(muted.r, own.r), toMuted(muted.g, own.g), toMuted(muted.b, own.b)}
                          : Color());
    }
}

}  // namespace Game
