#include "Scripts/Studio/Staff/Director.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Director)
FOUND_BY_NAME(Pop_StudioMgr)

using ExtendMethods::_ToLanguage;

namespace {

constexpr const char* TimerName = "FBtn_Director";

const CommonSettings& Settings() {
    return *GameDataMgr::GameSettings->m_CommonSettings;
}
/// What an ad brings now.
int64_t MinutesToAdd() {
    return GameDataMgr::_StudioUserData->GetMgrTimeToAdd(Settings().StaffManagerDuration) / 60;
}

}  // namespace

// ---- the button

void FBtn_Director::Enabled() {
    FuncButton::Enabled();
    TimerMgr::Instance().AddTimerRepeat(TimerName, 1, {this, &FBtn_Director::Refresh});
    systemUnlockSwitch->SetOnUnlockCondChange({this, &FBtn_Director::Refresh});
    Refresh();
}

void FBtn_Director::Disabled() {
    FuncButton::Disabled();
    TimerMgr::Instance().Destroy(TimerName);
    systemUnlockSwitch->SetOnUnlockCondChange({});
}

void FBtn_Director::Refresh() {
    const int64_t left = GameDataMgr::_StudioUserData->GetRemainMgrAddSpeedTime();
    countDown->SetActive(left > 0);
    countDownTxt->SetText(Tools::FormatTime1(int32_t(left)));
}

void FBtn_Director::OnClickButton() {
    if (auto pop = PopMgr::Instance()->Open<Pop_StudioMgr>())
        pop->SetOnCloseAction({this, &FBtn_Director::Refresh});
}

// ---- the pop

Ref<Pop_StudioMgr> Pop_StudioMgr::SetOnCloseAction(Delegate<> action) {
    onCloseCallBack = std::move(action);
    return this;
}

void Pop_StudioMgr::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StudioMgr::Close});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_StudioMgr::OnUIBtn_ADGetClick});
}

void Pop_StudioMgr::RefreshUI(const OpenData&) {
    clock.Stop();
    clock = StartRoutine(FollowTime());
}

Routine Pop_StudioMgr::FollowTime() {
    for (;; co_await Seconds(1)) ShowOffer();
}

void Pop_StudioMgr::ShowOffer() {
    const int64_t minutes = MinutesToAdd();
    const bool isFull = minutes < 1, isHere = GameDataMgr::_StudioUserData->GetRemainMgrAddSpeedTime() >= 1;
    UIBtn_ADGet->SetActive(!isFull);
    Tran_Full->SetActive(isFull);
    ImgTxt_KeepTime->SetText(
        isFull ? Format(_ToLanguage("StudioMgr_UI_1008"), Settings().StaffManagerStorageTime / 3600)
               : Format(_ToLanguage("StudioMgr_UI_1006"), minutes));
    KKTxt_AdGet->SetText(isHere ? Format(_ToLanguage("StudioMgr_Button_1002"), minutes)
                                : _ToLanguage("StudioMgr_Button_1001"));
}

void Pop_StudioMgr::OnClosed() {
    PopBase::OnClosed();
    onCloseCallBack();
}

void Pop_StudioMgr::OnUIBtn_ADGetClick() {
    auto call = [] {
        const int64_t minutes = MinutesToAdd();
        GameDataMgr::_StudioUserData->AddMgrAddSpeedTime(Settings().StaffManagerDuration);
        UIMgr::ShowMessageCenter(Format(_ToLanguage("监工持续时间+{0}分钟"), minutes));
    };
    AdsPlayMgr::Reward().Play(call, "招募总监", "", {this, &Pop_StudioMgr::Close});
}

}  // namespace Game
