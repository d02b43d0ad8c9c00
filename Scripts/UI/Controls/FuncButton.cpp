/*
 * Turns taps on a main window button into its action, and lets won things fly to it. A tap sounds
 * first, then asks the gates, then calls OnClickButton. A flight starts with a check that there is
 * something to fly and a button to reach; then a routine outside all screens builds a motion,
 * waits until it ends or loses a partner, and calls back. FlyCollectFx prepares an effect and
 * hands it to the same path.
 */
#include "Scripts/UI/Controls/FuncButton.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Image.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Controls/FlyToUINeedCloneChildItem.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(BaseFuncButton)

static const bool mayStayEmpty = Engine::Template::MayStayEmpty<BaseFuncButton>({"_Button"});

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;

// A button without gates passes. The search ends at the first refusal, so the player gets one
// reason even when several gates would refuse.
bool ButtonGate::AllLetPass(const Node& button) {
    for (auto& component : button.Components())
        if (auto* gate = dynamic_cast<ButtonGate*>(component.get()); gate && !gate->LetsPass()) return false;
    return true;
}

// ---- taps

void BaseFuncButton::Created() {
    if (!_Button) _Button = Get<UIButton>();
    // Taken once, before any swelling, as the size that Punch returns to.
    _MoveTargetLocalScaleBase = GetMoveTarget().LocalScale();
}

void BaseFuncButton::Enabled() {
    _Button->onClick.Set({this, &BaseFuncButton::OnClick});
    _Button->onDown.Set({this, &BaseFuncButton::OnDownButton});
    _Button->onUp.Set({this, &BaseFuncButton::OnUpButton});
}

// Mirrors Enabled: each handler set there must be removed here.
void BaseFuncButton::Disabled() {
    _Button->onClick.Remove({this, &BaseFuncButton::OnClick});
    _Button->onDown.Remove({this, &BaseFuncButton::OnDownButton});
    _Button->onUp.Remove({this, &BaseFuncButton::OnUpButton});
}

// The sound comes before the gates are asked, so a forbidden button clicks too.
void BaseFuncButton::OnClick() {
    OnClickSound();
    ClickButton();
}

void BaseFuncButton::ClickButton() {
    if (ButtonGate::AllLetPass(GetNode())) OnClickButton();
}

void BaseFuncButton::OnClickSound() {
    MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
}

// ---- flights

namespace {

constexpr float FlyTime = 0.5f, SwellTime = 0.5f;

template <class T>
bool IsGone(const Ref<T>& component) {
    return !component || component->GetNode().IsDestroyed();
}
bool IsGone(const Ref<Node>& node) {
    return !node || node->IsDestroyed();
}

/// Coins and fans often fly together: one chime does for both.
void Chime(const char* sound) {
    static float last = -1;
    if (std::exchange(last, GameTime()) != GameTime()) MAudioMgr::Instance()->PlaySound(sound);
}

/// It belongs to no screen: whoever waits for a flight may outlive them all.
void Start(Routine flight) {
    Engine::Scene::Current().Get<Engine::Routines>().Start(std::move(flight));
}

}  // namespace

void BaseFuncButton::Punch() {
    Node& target = GetMoveTarget();
    // A second arrival during a swell replaces the first. Both steps aim at fixed sizes, so swells
    // don't add up: from a base of 1 the peak is 1.1, however many things land.
    punch.Kill();
    punch = Sequence()
                .Append(Tween::Scale(target, _MoveTargetLocalScaleBase * 1.1f, SwellTime))
                .Append(Tween::Scale(target, _MoveTargetLocalScaleBase, SwellTime));
}

Tween BaseFuncButton::MoveTo(const Ref<BaseFuncButton>& button, const Ref<Node>& forMove) {
    // An empty wait, so that the caller gets a motion it can chain in either case.
    if (!button || !forMove) return Tween::Wait(0);
    forMove->SetParent(button->GetNode());
    return Tween::Position(*forMove, button->GetMoveTarget().WorldPosition(), FlyTime).Eased(Ease::Linear);
}

void BaseFuncButton::MoveToWithEffect(const Ref<BaseFuncButton>& button, const Ref<Node>& forMove,
                                      Delegate<> callback) {
    if (!button || !forMove) return callback();
    Start(FlyOne(button, forMove, std::move(callback)));
}

// A restart of the game ends all motions before their time: then nobody is called.
Routine BaseFuncButton::FlyOne(Ref<BaseFuncButton> button, Ref<Node> flown, Delegate<> callback) {
    bool hasLanded = false;
    Sequence way;
    way.Append(MoveTo(button, flown)).OnComplete([&] { hasLanded = true; });
    auto isOver = [&] { return !way.IsActive() || IsGone(flown) || IsGone(button); };
    co_await Until(isOver);
    // Ended without landing and without being killed here: that is the restart. If a partner is
    // gone, the motion is still active at this point and the callback follows.
    if (!hasLanded && !way.IsActive()) co_return;
    way.Kill();
    if (!IsGone(button)) button->Punch();
    callback();
}

void BaseFuncButton::AnimOverMoveToWithEff(const Ref<BaseFuncButton>& button, float delay,
                                           const Ref<Node>& forMove, Delegate<> callback) {
    auto* marker = forMove ? forMove->Get<FlyToUINeedCloneChildItem>() : nullptr;
    // FlyMany uses the button and the marker without looking again, so both are checked before it
    // starts.
    if (!button || !marker || marker->GetNeedCloneTrans().empty()) return callback();
    Start(FlyMany(button, delay, forMove, std::move(callback)));
}

Routine BaseFuncButton::FlyMany(Ref<BaseFuncButton> button, float delay, Ref<Node> effect,
                                Delegate<> callback) {
    bool hasLanded = false, isDone = false;
    Sequence way;
    way.Wait(delay).Call([&] {
        // Switched off before the pieces leave, so that the animation doesn't move them against
        // their flights.
        if (auto* animator = effect ? effect->Get<Engine::Animator>() : nullptr) animator->SetEnabled(false);
    });
    // Read once, before the delay: a button that moves later is not followed.
    Vec3 end = button->GetMoveTarget().WorldPosition();
    float leavesAfter = 0;
    for (auto& piece : effect->Get<FlyToUINeedCloneChildItem>()->GetNeedCloneTrans()) {
        Tween flight = Tween::Position(*piece, end, FlyTime).Delayed(leavesAfter);
        // The first piece is appended after the wait, the others join it with growing delays. With
        // 10 pieces the last leaves after 0.09 seconds and lands after 0.59, and the next step
        // waits for it.
        leavesAfter == 0 ? way.Append(flight) : way.Join(flight);
        leavesAfter += 0.01f;
    }
    way.Call([&] {
           // From here on the effect may be gone without ending the wait, since the next line
           // destroys it.
           hasLanded = true;
           effect->DestroyNow();
           button->Punch();
           Chime("SoundEffect_EnergyParticle");
       })
        .Wait(2 * SwellTime)
        .OnComplete([&] { isDone = true; });

    auto isOver = [&] { return !way.IsActive() || IsGone(button) || (!hasLanded && IsGone(effect)); };
    co_await Until(isOver);
    // Still there if the button vanished or the motion ended early; it is removed even when nobody
    // is called.
    if (!IsGone(effect)) effect->Destroy();
    if (!isDone && !way.IsActive()) co_return;
    way.Kill();
    callback();
}

void BaseFuncButton::FlyCollectFx(const Ref<Node>& startTran, const std::string& itemId,
                                  Delegate<> callback) {
    auto& assets = AssetBundleMgr::Instance();
    auto form = startTran ? assets.LoadAsset<Engine::Template>(ABNames::ui, "ResourceCollect_FX") : nullptr;
    if (!form) return callback();
    Node& effect = form->Instantiate(*UIMgr::Instance->m_StackPopContent);
    effect.SetWorldPosition(startTran->WorldPosition());
    // Keeps x and y and drops the depth taken over from the start node, so the effect lies in the
    // plane of its parent.
    effect.SetLocalPosition(effect.LocalPosition().XY());
    std::string name = GameDataMgr::InBagItemCfgs->GetItemIconRes(itemId);
    auto icon = name.empty() ? nullptr : assets.LoadAsset<Engine::Sprite>(ABNames::ui, name);
    // Without an icon for the item the pieces keep the picture of the template.
    for (auto& piece : effect.Get<FlyToUINeedCloneChildItem>()->GetNeedCloneTrans())
        if (auto* image = piece->Get<Engine::Image>(); image && icon) image->SetSprite(icon);
    Chime("SoundEffect_PerfectNote");
    // The delay of one second leaves the effect time to play before its pieces fly.
    AnimOverMoveToWithEff(this, 1, &effect, std::move(callback));
}

}  // namespace Game
