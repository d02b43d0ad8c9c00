/*
 * Offers a stretch of double income for an ad and books it in the daily record once the ad pays.
 * The length comes from the settings in Init, unless OfferFor replaces it, and both the texts and
 * the payment use that one value. RefreshUI derives the button and the switch from the current
 * state, so it is called again after whatever may change them.
 */
#include "Scripts/Live/Pop_DoubleLiveGift.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Preparing/Pop_SelectAutoLiveGame.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_DoubleLiveGift)

using ExtendMethods::_ToLanguage;

namespace {

// Returns a reference, so changes made through it land in the record itself.
DoubleGiftDailyUserDataArgs& Today() {
    return GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs;
}

}  // namespace

Ref<Pop_DoubleLiveGift> Pop_DoubleLiveGift::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_DoubleLiveGift>();
}

Ref<Pop_DoubleLiveGift> Pop_DoubleLiveGift::SetCloseCallBack(Delegate<> action) {
    closeCallback = std::move(action);
    return this;
}

void Pop_DoubleLiveGift::Init(const OpenData&) {
    doubleAwardDuration = GameDataMgr::GameSettings->m_LiveGiftSettings->DoubleAwardDuration;
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_DoubleLiveGift::Close});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_DoubleLiveGift::OnUIBtn_ADGetClick});
    ExtendMethods::SetOnClick(_ButtonSwitchAutoLive,
                              {this, &Pop_DoubleLiveGift::OnButtonSwitchAutoLiveClick});
}

void Pop_DoubleLiveGift::RefreshUI(const OpenData&) {
    // These go to switchFaces as numbers, so their order has to fit the order of its faces.
    enum Face { On, Off, CannotBeOn };
    // Whole minutes: 1800 seconds show as 30, and 90 as 1.
    const int64_t minutes = doubleAwardDuration / 60;
    const bool isDouble = Today().GetDoubleKeepTimeRemainTime() > 0;
    KKTxt_AdGet->SetText(isDouble ? Format(_ToLanguage("DoubleAward_Button_1002"), minutes)
                                  : _ToLanguage("DoubleAward_Button_1001"));
    _Text->SetText(Format(_ToLanguage("DoubleAward_UI_1006"),
                          GameDataMgr::GameSettings->m_CommonSettings->DoubleAwardAddEnergyMultiple));
    _Buff3Text->SetText(Format(_ToLanguage("DoubleAward_UI_1005"), minutes));
    // Lives that start by themselves count first: the switch shows On for them even if no double
    // income is left.
    switchFaces->Display(LiveHelper::IsAutoLive() ? On : isDouble ? Off : CannotBeOn);
}

void Pop_DoubleLiveGift::OfferFor(int64_t seconds) {
    doubleAwardDuration = seconds;
    Refresh();
    // Written after the refresh, which would put the text without minutes here while no double
    // income runs.
    KKTxt_AdGet->SetText(Format(_ToLanguage("DoubleAward_Button_1002"), seconds / 60));
}

void Pop_DoubleLiveGift::OnClosed() {
    PopBase::OnClosed();
    closeCallback();
}

void Pop_DoubleLiveGift::OnUIBtn_ADGetClick() {
    if (Today().remainADDoubleGiftTime < 1) return;
    // Keeps the seconds that were on offer at the tap. One of today's ads is used up only here,
    // when the ad pays, not at the tap.
    auto pay = [seconds = doubleAwardDuration] {
        Today().ReleaseDoubleTime(1);
        Today().AddDoubleGiftKeepTime(seconds);
        UIMgr::ShowMessageCenter(Format(_ToLanguage("双倍收益持续时间+{0}分钟"), seconds / 60));
        MEventCentre::Broadcast(MEventType::OnViewDoubleGiftAD_NoArgs);
    };
    AdsPlayMgr::Reward().Play(pay, "大厅双倍收益", "", {this, &Pop_DoubleLiveGift::Close});
}

void Pop_DoubleLiveGift::OnButtonSwitchAutoLiveClick() {
    if (Today().GetDoubleKeepTimeRemainTime() > 0) {
        Pop_SelectAutoLiveGame::Open()->SetCloseCall({this, &Pop_DoubleLiveGift::Refresh});
        return;
    }
    // Without double income the tap switches nothing; the switch is drawn again as it stands.
    Refresh();
    UIMgr::ShowMessageCenter("DoubleAward_UI_1013");
}

}  // namespace Game
