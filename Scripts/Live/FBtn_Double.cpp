/*
 * Counts down the remaining double time once a second and, in its last minute during a live, sends
 * a bubble out over the gift field. RefreshUI is the hub: it shows the time, starts or stops the
 * tick, and arms the reminder by clearing IsClickDoubleBubble and playing the start animation.
 * That flag lives in the shared live record: once it is true, WatchBubble sends the bubble back to
 * the button and CheckNeedSpawnBubble refuses a new one.
 */
#include "Scripts/Live/FBtn_Double.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Live/Pop_DoubleLiveGift.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/UI/Neighbours.h"

namespace Game {
FOUND_BY_NAME(FBtn_Double)

using Engine::Ease;
using Engine::Tween;

DESCRIBED(FBtn_Double, BaseFuncButton, countDown, KKTxt_DoubleCountDown, anim, systemUnlockSwitch,
          doubleBubblesBtn, wanderer, bubbleStart)

namespace {

/// The player is reminded in the last seconds, in a live that goes on for longer than those.
constexpr int64_t LastSeconds = 60, LongLive = 120;

int64_t TimeLeft() {
    return GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.GetDoubleKeepTimeRemainTime();
}
// Zero does not count as running out: 60 and 1 give true, 61 and 0 give false.
bool IsRunningOut() {
    return TimeLeft() > 0 && TimeLeft() <= LastSeconds;
}

}  // namespace

void FBtn_Double::Enabled() {
    FuncButton::Enabled();
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &FBtn_Double::RefreshUI);
    MEventCentre::AddListener(this, MEventType::OnLiveStartArgs, &FBtn_Double::OnLiveStart);
    MEventCentre::AddListener(this, MEventType::OnFocusViewArgs, &FBtn_Double::OnFocusView);
    ExtendMethods::SetOnClick(doubleBubblesBtn, {this, &FBtn_Double::OnClickButton});
    // RefreshUI goes first because it may clear IsClickDoubleBubble, which SpawnAnywhere then
    // checks.
    RefreshUI();
    SpawnAnywhere();
}

void FBtn_Double::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
    HideBubble();
}

void FBtn_Double::OnClickButton() {
    Pop_DoubleLiveGift::Open()->SetCloseCallBack({this, &FBtn_Double::OnPopClosed});
}

// The player has seen the offer: the bubble may go home.
void FBtn_Double::OnPopClosed() {
    RefreshUI();
    // Set after RefreshUI, which may clear this flag; the other way round the mark could be lost
    // before WatchBubble reads it.
    GameDataMgr::_LiveUserData->IsClickDoubleBubble = true;
}

void FBtn_Double::RefreshUI() {
    const int64_t left = TimeLeft();
    countDown->SetActive(left > 0);
    if (left <= 0) {
        tick.Stop();
        // Auto live does not outlast the double time: the refresh that finds none left closes it.
        if (LiveHelper::IsAutoLive()) LiveHelper::CloseAutoLive();
        return;
    }
    KKTxt_DoubleCountDown->SetText(Tools::FormatTime1(int32_t(left)));
    if (!tick.IsRunning()) tick = StartRoutine(Tick());
    auto room = ScenesNavigation::CurrentFocusNode;
    // With 45 seconds of double time and 300 of the live left the reminder is armed; with exactly
    // 120 left of the live it is not.
    if (!room || room->GetViewType() != EGameView::View_LiveRoom || !MayRemind() ||
        LiveHelper::GetLiveRemainTime() <= LongLive)
        return;
    GameDataMgr::_LiveUserData->IsClickDoubleBubble = false;
    if (!doubleBubblesBtn->GetNode().IsActive()) anim->Play("DoubleButton_Animation_Start");
}

// Has no end of its own; RefreshUI stops it once no time is left.
Routine FBtn_Double::Tick() {
    for (;;) {
        co_await Seconds(1);
        RefreshUI();
    }
}

void FBtn_Double::OnLiveStart(const OnLiveStartArgs&) {
    // The length of the live does not matter here, unlike in RefreshUI, but a reminder already
    // answered is not repeated.
    if (MayRemind() && !GameDataMgr::_LiveUserData->IsClickDoubleBubble)
        anim->Play("DoubleButton_Animation_Start");
}

void FBtn_Double::OnFocusView(const OnFocusViewArgs& args) {
    args.gameView == EGameView::View_LiveRoom ? SpawnAnywhere() : HideBubble();
}

// ---- the bubble

bool FBtn_Double::IsReminding() const {
    return doubleBubblesBtn->GetNode().IsActive() || anim->IsIn("DoubleButton_Animation_Start");
}

bool FBtn_Double::MayRemind() const {
    return IsRunningOut() && LiveHelper::CheckIsInLive() && systemUnlockSwitch->CheckIsUnlock() &&
           !Neighbours::IsGuiding();
}

void FBtn_Double::OnDoubleStartAnimEnd() {
    CheckNeedSpawnBubble(bubbleStart->WorldPosition().XY());
}

void FBtn_Double::SpawnAnywhere() {
    if (!RoomCanvas::Instance) return;
    const Node& field = RoomCanvas::Instance->Gifts->GetNode();
    CheckNeedSpawnBubble(field.ToWorld() * Wanderer::AnyPointIn(field));
}

void FBtn_Double::CheckNeedSpawnBubble(Vec2 place) {
    Node& bubble = doubleBubblesBtn->GetNode();
    // The conditions may have changed while the start animation played. An active bubble, even one
    // on its way home, blocks a second one.
    if (!RoomCanvas::Instance || !MayRemind() || GameDataMgr::_LiveUserData->IsClickDoubleBubble ||
        bubble.IsActive())
        return;
    bubble.SetActive(true);
    bubble.SetWorldPosition({place, GetNode().WorldPosition().z});
    wanderer->Start(&RoomCanvas::Instance->Gifts->GetNode());
    watch = StartRoutine(WatchBubble());
}

Routine FBtn_Double::WatchBubble() {
    while (!GameDataMgr::_LiveUserData->IsClickDoubleBubble && IsRunningOut() &&
           LiveHelper::CheckIsInLive() && !LiveHelper::isStartEndImmediately)
        co_await Seconds(0.2f);
    // The wandering has to end before the tween moves the same node. The bubble stays active for
    // the half second home.
    wanderer->Stop();
    wayHome = Tween::Position(doubleBubblesBtn->GetNode(), GetNode().WorldPosition(), 0.5f)
                  .Eased(Ease::Linear)
                  .OnComplete({this, &FBtn_Double::HideBubble});
}

void FBtn_Double::HideBubble() {
    watch.Stop();
    wayHome.Kill();
    wanderer->Stop();
    doubleBubblesBtn->GetNode().SetActive(false);
}

}  // namespace Game
