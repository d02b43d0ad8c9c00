/*
 * Presents a newly won fan and then sends the portrait flying to the collection button. SetData
 * fills the window and plays the start clip; when that ends, OnStartEnd allows closing and begins
 * the countdown. A tap or the end of the countdown starts the exit clip and the flight together.
 * The flight runs as a routine of DelayCallAction, on a copy of the portrait, so it doesn't depend
 * on this window.
 */
#include "Scripts/Friends/Pop_FansUnlock.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Friends/Pop_Fans.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_FansUnlock)

using Engine::Ease;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

Ref<Pop_FansUnlock> Pop_FansUnlock::Open() {
    return StackPopMgr::Instance()->Open<Pop_FansUnlock>();
}

void Pop_FansUnlock::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FansUnlock::OnUIBtn_CloseClick});
}

void Pop_FansUnlock::SetData(const FansCfgsItem& fan) {
    auto& roles = *GameDataMgr::RoleCfgs;
    auto* game = GameDataMgr::LiveGameCfgs->GetConfig(fan.GameID);
    KKTxt_Name->SetText(roles.GetName(fan.RoleID));
    KKTxt_Game->SetText(Format(_ToLanguage("喜爱游戏:"), game ? _ToLanguage(game->NameID) : ""));
    ImgTxt_Affect->SetText(fan.Affects.empty() ? ""
                                               : AffectHelper::ConvertToString(fan.Affects.front(), false));
    LoadAssetAsync<Engine::Sprite>(ABNames::charactericon, roles.GetIcon(fan.RoleID),
                                   KKImg_Icon->AwaitSprite());
    // Taps do nothing until the start clip calls OnStartEnd.
    canClose = false;
    Get<Engine::Animator>()->Play("FansUnlock_Animation_Start", 0.f);
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
}

void Pop_FansUnlock::OnStartEnd() {
    canClose = true;
    StartRoutine(CountDown());
}

Routine Pop_FansUnlock::CountDown() {
    // Shows 5, 4, 3, 2, 1 for a second each, then closes just as a tap would.
    for (int seconds = 5; seconds > 0; seconds--) {
        KKTxt_Close->SetText(Format(_ToLanguage("点击任意位置关闭 ({0}秒后自动退出)"), seconds));
        co_await Seconds(1);
    }
    OnUIBtn_CloseClick();
}

void Pop_FansUnlock::OnUIBtn_CloseClick() {
    // The first caller takes the permission and resets it. The countdown isn't stopped by a tap,
    // so when it runs out later it ends here without a second flight.
    if (!std::exchange(canClose, false)) return;
    Get<Engine::Animator>()->Play("FansUnlock_Animation_Exit");
    FansMoveAnim::Create(*KKImg_Icon, *UIMgr::Instance->UINotificationForItemContent,
                         KKImg_Icon->GetNode().WorldPosition());
}

// ---- into the collection

namespace {

/// Nothing can be touched as long as it lives.
struct Untouchable {
    // Bound to the life of a local in the routine: touch comes back when the routine ends and also
    // when it is destroyed halfway. By then UIMgr may be gone, hence the check.
    Untouchable() { UIMgr::Instance->SetUICanTouch(false); }
    ~Untouchable() {
        if (UIMgr::Instance) UIMgr::Instance->SetUICanTouch(true);
    }
};

void SlideSettings(bool in) {
    auto window = Window_Main::Get();
    if (!window || window->Group_Setting->isShow == in) return;
    in ? window->Group_Setting->Show() : window->Group_Setting->Hide();
}

Routine Fly(Ref<Node> flown) {
    Untouchable untouchable;
    co_await Seconds(0.3f);
    SlideSettings(true);
    co_await Seconds(0.5f);
    auto button = FBtn_FansCollection::Instance;
    if (button && flown) {
        Node& target = button->GetNode();
        Tween::Position(*flown, target.WorldPosition(), 0.8f).Eased(Ease::Linear);
        Tween::Scale(*flown, 0.3f, 0.8f).Eased(Ease::Linear);
        co_await Seconds(0.8f);
        // Both nodes are checked again after the wait, as either may have gone during the flight.
        if (flown) flown->SetActive(false);
        if (button) Tween::Scale(target, 1.2f, 0.2f).Eased(Ease::InOutSine).Yoyo(2);
        co_await Seconds(0.4f);
    }
    SlideSettings(false);
    if (flown) flown->Destroy();
}

}  // namespace

void FansMoveAnim::Create(KKImage& image, Node& parent, Vec3 position) {
    Node& copy = image.GetNode().Clone(parent);
    copy.SetWorldPosition(position);
    copy.SetLocalScale(1.2f);
    // Made invisible only after cloning, or the copy would be invisible too.
    image.SetAlpha(0);
    DelayCallAction::Instance()->AddCoroutine("FansMoveAnim", Fly(&copy));
}

}  // namespace Game
