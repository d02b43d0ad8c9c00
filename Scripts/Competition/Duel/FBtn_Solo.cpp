/*
 * Runs the button that leads to a duel or counts down the rest before the next one.
 * CheckNeedCountDown reads the remaining rest from SoloHelper and starts a timer of one second,
 * whose ticks lower the local remainTime until RefreshUI finds it at zero and stops the timer. A
 * tap then either summons a rival or offers an ad that ends the rest. All looks follow from two
 * facts, whether the rest is over and whether the system is unlocked.
 */
#include "Scripts/Competition/Duel/FBtn_Solo.h"

#include <algorithm>

#include "Scripts/Competition/Duel/Pop_SoloMakeSure.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Solo)

using Engine::Tween;
using ExtendMethods::_ToLanguage;

namespace {
constexpr float TipWidth = 135;
/// The invitation stands on the tag beside the button, the time to rest on the button itself.
constexpr Vec3 OnTag{98, 4, 0}, OnButton{0, -12.5f, 0};
constexpr Engine::Color White, Golden{1, 0.89f, 0.48f};
}  // namespace

void FBtn_Solo::Enabled() {
    FuncButton::Enabled();
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &FBtn_Solo::CheckNeedCountDown);
    MEventCentre::AddListener(this, MEventType::OnLanguageChanged_NoArgs, &FBtn_Solo::RefreshUI);
    systemUnlockSwitch->SetOnUnlockCondChange({this, &FBtn_Solo::RefreshUI});
    CheckNeedCountDown();
}

void FBtn_Solo::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
    TimerMgr::Instance().Destroy(TimerKeyEnum::FBtn_Solo);
    // Forgotten here so that the next Enabled unfolds the tip again, with its sound, if a duel is
    // ready.
    isTipShown = false;
}

void FBtn_Solo::CheckNeedCountDown() {
    // The ticks merely subtract, so after a return to the game the true rest is read anew. A timer
    // that still runs is kept and goes on from the new value.
    remainTime = SoloHelper::GetRemainCD();
    if (remainTime > 0 && !TimerMgr::Instance().IsRunning(TimerKeyEnum::FBtn_Solo))
        TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::FBtn_Solo, 1, {this, &FBtn_Solo::OnTick});
    RefreshUI();
}

void FBtn_Solo::OnTick() {
    remainTime = std::max(0.f, remainTime - 1);
    RefreshUI();
}

void FBtn_Solo::RefreshUI() {
    const bool isReady = remainTime <= 0, isOpen = systemUnlockSwitch->CheckIsUnlock();
    Tran_HighLight->SetActive(isReady && isOpen);
    KKTxt_CountDown->SetActive(isOpen);
    rest->SetActive(!isReady && isOpen);
    KKTxt_CountDown->SetText(isReady ? _ToLanguage("Live_Button_1010")
                                     : Tools::FormatTime1(int32_t(remainTime)));
    KKTxt_CountDown->GetNode().SetLocalPosition(isReady ? OnTag : OnButton);
    KKTxt_CountDown->SetColor(isReady ? White : Golden);
    if (isReady) TimerMgr::Instance().Destroy(TimerKeyEnum::FBtn_Solo);
    ShowTip(isReady && isOpen);
}

void FBtn_Solo::ShowTip(bool isShown) {
    // RefreshUI comes here with each tick, so only a change may pass; otherwise the sound and the
    // motion would begin again every time.
    if (std::exchange(isTipShown, isShown) == isShown) return;
    Tween::KillOf(RTran_SoloTipBg);
    if (isShown) MAudioMgr::Instance()->PlaySound("SoundEffect_SoloAwaken");
    // The width is set to the opposite end first, wherever the stopped motion had left it.
    RTran_SoloTipBg->SetSize({isShown ? 0 : TipWidth, RTran_SoloTipBg->Size().y});
    Tween::Width(*RTran_SoloTipBg, isShown ? TipWidth : 0, isShown ? showDuration : hideDuration);
}

// ---- a tap

void FBtn_Solo::ShowSolo() {
    if (!systemUnlockSwitch->IsUnlock(true)) return;
    remainTime <= 0 ? SpawnASoloData() : OfferNoRest();
}

void FBtn_Solo::SpawnASoloData() {
    auto& duel = SoloHelper::Instance();
    duel.SpawnASoloData();
    // An empty curGameId means that no duel was made, and there is nothing to ask the player
    // about.
    if (!duel.curGameId.empty()) Pop_SoloMakeSure::Open();
}

void FBtn_Solo::OfferNoRest() {
    // Taken once when the offer opens; the text and the check before the ad both use this number.
    const int64_t left = GameDataMgr::_DailyUserData->_DailySoloUserDataArgs._SoloRemoveCDCount;
    OfferAd({.label = "补充Solo",
             .title = "Solo_UI_1012",
             .tip = "Solo_UI_1013",
             .button = "Solo_Button_1006",
             .line = Format(_ToLanguage("Solo_UI_1014"), left,
                            GameDataMgr::SoloSettingCfgs->soloSetting->RemoveSoloCDTimes),
             .illustration = "AddPKChance_Illustration",
             .standby = UIStandby::Breath,
             .mayWatch =
                 [left] {
                     // The rest may be over while the player still thinks about it.
                     if (SoloHelper::GetRemainCD() <= 0) {
                         // The duel is free by now: the offer closes, the rival comes at once, and
                         // false keeps the ad and the daily count out of it.
                         PopMgr::Instance()->CloseAndRecycle<Pop_CommonSingleAD>();
                         SpawnASoloData();
                         return false;
                     }
                     if (left <= 0) UIMgr::ShowMessageCenter("Solo_Tip_1001");
                     return left > 0;
                 },
             .pay =
                 [] {
                     // One of the day's chances is used up, then the rest ends, and the rival
                     // comes last. SpawnASoloData is static, so this works without the button
                     // itself.
                     GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.ReleaseSoloRemoveCDCount(1);
                     SoloHelper::EndRest();
                     SpawnASoloData();
                     UIMgr::ShowMessageCenter("获得了一次Solo机会");
                 }});
}

}  // namespace Game
