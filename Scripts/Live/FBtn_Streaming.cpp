/*
 * Turns the status of the live into one of four looks and lets a tap act on it: choose a game, end
 * the live for free or for an ad, or open the rating. Events drive RefreshUI, which picks the
 * look; while a live runs, WatchClock polls for the moment when ending becomes free. Separately,
 * OnRushChanged holds a RoomRush for as long as the live is being ended at once or friends speed
 * it up.
 */
#include "Scripts/Live/FBtn_Streaming.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Live/Preparing/Pop_SelectGame.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Streaming)

DESCRIBED(FBtn_Streaming, BaseFuncButton, _Display, Animator_FInger)

void FBtn_Streaming::Enabled() {
    FuncButton::Enabled();
    freeQuickCompleteTime = GameDataMgr::GameSettings->m_CommonSettings->FreeImmEndRemainTime;
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs, &FBtn_Streaming::RefreshUI);
    MEventCentre::AddListener(this, MEventType::OnUIChangedArgs, &FBtn_Streaming::OnUIChanged);
    MEventCentre::AddListener(this, MEventType::OnEndImmediatelyStatusChange_NoArgs,
                              &FBtn_Streaming::OnRushChanged);
    MEventCentre::AddListener(this, MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs,
                              &FBtn_Streaming::OnRushChanged);
    // Catches up with a rush that began before this was enabled, and does the first RefreshUI as
    // well.
    OnRushChanged();
}

void FBtn_Streaming::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
    // It would not hear of the end.
    Rush(false);
}

// ---- what it shows

bool FBtn_Streaming::IsFreeToEnd() const {
    // With 300 seconds in all, 275 passed and a limit of 30, 25 are left and ending is free. At 0
    // left it is not.
    const int64_t left = GameDataMgr::_LiveUserData->LiveTime - LiveHelper::GetLivePassTime();
    return LiveHelper::CheckIsInLive() && left >= 1 && left <= freeQuickCompleteTime;
}

void FBtn_Streaming::RefreshUI() {
    // While the room rushes on, it slides away as it was.
    if (LiveHelper::isStartEndImmediately) return;
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    if (status != ELiveStatus::InLiving) {
        watch.Stop();
        return Show(status == ELiveStatus::None ? Look::Start : Look::Rate);
    }
    Show(IsFreeToEnd() ? Look::EndFree : Look::EndByAd);
    if (!watch.IsRunning()) watch = StartRoutine(WatchClock());
}

Routine FBtn_Streaming::WatchClock() {
    for (;;) {
        co_await Seconds(1);
        // Shows the free look once, not each second, since Show would play the finger animation
        // again. The way back goes through RefreshUI.
        if (look != Look::EndFree && IsFreeToEnd()) Show(Look::EndFree);
    }
}

void FBtn_Streaming::Show(Look wanted) {
    look = wanted;
    _Button->SetMeaning(ToText(int32_t(look)));
    _Display->Display(int32_t(look));
    const bool invites = look == Look::EndFree || look == Look::Rate;
    // The finger yields to a guide, another hand tip or an open popup; OnUIChanged has these
    // conditions looked at again.
    const bool isPointedAt = invites && !Neighbours::IsGuiding() && !Neighbours::IsHandTipShown() &&
                             !UIMgr::Instance->HaveAnyPop();
    Animator_FInger->GetNode().SetActive(isPointedAt);
    if (isPointedAt) Animator_FInger->Play("Play");
}

// ---- what a tap does

void FBtn_Streaming::OnClickButton() {
    using EAdditional = MStatistics::EAdditional;
    switch (LiveHelper::GetCurLiveStatus()) {
        case ELiveStatus::InLiving:
            // Goes by the look on the button, not by a new check, so the tap does what the player
            // saw.
            return look == Look::EndFree ? EndFree() : OfferEnd();
        case ELiveStatus::None:
            MStatistics::OnMission_Additional_Complete(EAdditional::附加_点击直播);
            MStatistics::OnMission_Additional_Start(EAdditional::附加_前往商店);
            Pop_SelectGame::Open();
            return;
        case ELiveStatus::WaiteRate:
            MStatistics::OnMission_Additional_Complete(EAdditional::附加_点击下播);
            Pop_LiveRate::Open();
    }
}

void FBtn_Streaming::EndFree() {
    MStatistics::OnPlayerFreeCompleteLive(GameDataMgr::_LiveUserData->GameID);
    LiveHelper::EndImmediately();
    // The ad offer may still be open from before the free time began, and would now offer to end a
    // live already ended.
    if (PopMgr::Instance()->Find<Pop_CommonSingleAD>())
        PopMgr::Instance()->CloseAndRecycle<Pop_CommonSingleAD>();
}

void FBtn_Streaming::OfferEnd() {
    // Taken once on opening, so the text of the offer and the check before the ad use the same
    // number.
    const int64_t left = GameDataMgr::_DailyUserData->_DailyLiveUserDataArgs.remainImmediatelyEndLiveCount;
    // The live may end by itself while the player still thinks about it.
    auto mayWatch = [left] {
        if (!LiveHelper::CheckIsInLive()) {
            PopMgr::Instance()->CloseAndRecycle<Pop_CommonSingleAD>();
            return false;
        }
        // With none left the offer stays open and a message appears instead of the ad.
        if (left <= 0) UIMgr::ShowMessageCenter("LiveSpeedUp_Tip_1001");
        return left > 0;
    };
    auto pay = [] {
        // A live that ended in the meantime takes nothing from the daily count.
        if (!LiveHelper::CheckIsInLive()) return;
        LiveHelper::EndImmediately();
        GameDataMgr::_DailyUserData->_DailyLiveUserDataArgs.ReleaseRemainImmediatelyEndLiveCount(1);
    };
    OfferAd({.label = "立即完成直播",
             .title = "LiveSpeedUp_UI_1001",
             .tip = "LiveSpeedUp_UI_1002",
             .button = "LiveSpeedUp_Button_1001",
             .line = Format(ExtendMethods::_ToLanguage("LiveSpeedUp_UI_1003"), left,
                            GameDataMgr::GameSettings->m_CommonSettings->ImmediatelyEndTimes),
             .illustration = "FinishStream_Illustration",
             .standby = UIStandby::Breath,
             .mayWatch = mayWatch,
             .pay = pay});
}

// ---- the room rushes

void FBtn_Streaming::OnRushChanged() {
    Rush(LiveHelper::isStartEndImmediately || LiveHelper::isFriendAddSpeed);
    RefreshUI();
}

void FBtn_Streaming::Rush(bool on) {
    if (!on) return rush.reset();
    // The two causes may overlap; a rush that is already on is kept rather than started anew.
    if (!rush) rush.emplace(EGameView::View_LiveRoom, "Immediately");
}

}  // namespace Game
