/*
 * Runs the time machine: a button that counts down its rest, and a pop that ends all running
 * shifts in return for an ad. The end of the rest, the uses of the day and the end of that day are
 * kept in TempUserData, so button and pop share them without knowing each other's state. A use
 * goes from the button to the pop, through the checks and the ad to Travel, which changes the
 * records, while StartFastForward handles only what the player sees.
 */
#include "Scripts/Studio/Staff/TimeMachine.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_TimeMachine)
FOUND_BY_NAME(Pop_StaffTimeMachine)

using ExtendMethods::_ToLanguage;

namespace {

/// The children of both displays.
constexpr int32_t ReadyLook = 0, RestingLook = 1;

TempUserData& Loose() {
    return *GameDataMgr::_TempUserData;
}
// A key that was never written reads as 0: the machine is ready, and no use has been counted.
int64_t ReadLoose(const char* key) {
    return EngineExtensions::ToLong(Loose().Get(key, "0"));
}
// With the end at 1000 it gives 60 at 940 and 0 from 1000 on, never a negative time.
int64_t RestLeft(int64_t end) {
    return std::max<int64_t>(0, end - TimeHelper::GetServerTime());
}
bool IsAnyoneAtWork() {
    return !GameDataMgr::_StudioUserData->GetDataByTrainStatus({EStudioTrainStatus::Training}).empty();
}
std::string Clock(int64_t seconds) {
    return Tools::FormatTime1(int32_t(seconds));
}

}  // namespace

// ---- the button

int64_t FBtn_TimeMachine::GetCdEndTime() {
    return ReadLoose(TimeMachineKey);
}

// The new end is stored first, because the button, if there is one, reads it back from there.
void FBtn_TimeMachine::ReSetCd() {
    Loose().Set(TimeMachineKey, TimeHelper::GetServerTime() +
                                    GameDataMgr::GameSettings->m_CommonSettings->StaffTimeMachineCD);
    if (Instance) Instance->RefrshCoundDownData();
}

void FBtn_TimeMachine::Enabled() {
    FuncButton::Enabled();
    RefrshCoundDownData();
}

void FBtn_TimeMachine::RefrshCoundDownData() {
    cdEndTimeStamp = GetCdEndTime();
    StartCdDown();
}

// The old countdown is stopped first; otherwise two would write to the same text.
void FBtn_TimeMachine::StartCdDown() {
    countdown.Stop();
    countdown = StartRoutine(CountDown());
}

// The time left is worked out anew from the server's time at each step, so a late step doesn't
// make the count drift.
Routine FBtn_TimeMachine::CountDown() {
    _Display->Display(RestLeft(cdEndTimeStamp) > 0 ? RestingLook : ReadyLook);
    for (; RestLeft(cdEndTimeStamp) > 0; co_await Seconds(1))
        _CdTimeText->SetText(Clock(RestLeft(cdEndTimeStamp)));
    _Display->Display(ReadyLook);
}

void FBtn_TimeMachine::OnClickButton() {
    PopMgr::Instance()->Open<Pop_StaffTimeMachine>();
}

// ---- the pop

void Pop_StaffTimeMachine::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffTimeMachine::Close});
    ExtendMethods::SetOnClick(UIBtn_Use, {this, &Pop_StaffTimeMachine::Btn_UseTimeMachine});
}

void Pop_StaffTimeMachine::Open(const OpenData& data) {
    constexpr const char* PassDayKey = "TimeMachPassDay";
    PopBase::Open(data);
    // The key holds the second in which the counted day ends. With 5000 stored, opening at 4999
    // keeps the count; from 5000 on it starts at 0 again and the next day's end is stored. A first
    // opening reads 0 and so resets too.
    if (ReadLoose(PassDayKey) - TimeHelper::GetServerTime() >= 1) return;
    Loose().Set(PassDayKey, BaseDailyUserDatas::GetNextDayStamp());
    Loose().Set(TimeMachineCountKey, 0);
}

void Pop_StaffTimeMachine::RefreshUI(const OpenData&) {
    // After 3 uses the text gets 7 and 10.
    _RemainingTime->SetText(
        Format(_ToLanguage("StaffTimeMachine_UI_1003"), maxCount - ReadLoose(TimeMachineCountKey), maxCount));
    countdown.Stop();
    countdown = StartRoutine(CountDown());
}

Routine Pop_StaffTimeMachine::CountDown() {
    // The end is read once per countdown, so a new rest shows here only after another RefreshUI.
    const int64_t end = FBtn_TimeMachine::GetCdEndTime();
    _Display->Display(RestLeft(end) > 0 ? RestingLook : ReadyLook);
    for (; RestLeft(end) > 0; co_await Seconds(1))
        _CDText->SetText(Format(_ToLanguage("冷却中:"), Clock(RestLeft(end))));
    _Display->Display(ReadyLook);
}

// Only the display keeps a resting machine from being used.
void Pop_StaffTimeMachine::Btn_UseTimeMachine() {
    const int64_t uses = ReadLoose(TimeMachineCountKey);
    // The count is of uses already made: with 9 the tenth goes ahead, with 10 it is refused.
    if (uses >= maxCount) return UIMgr::ShowMessageCenter("穿越次数已用完,请明日再来");
    if (!IsAnyoneAtWork()) return UIMgr::ShowMessageCenter("现在没人在上班，先给大家排个班吧");
    // Travel is static and gets the count by value, so the reward doesn't depend on this pop still
    // being open.
    AdsPlayMgr::Reward().Play([uses] { Travel(uses); }, "使用时光机", "",
                              {this, &Pop_StaffTimeMachine::StartFastForward});
}

void Pop_StaffTimeMachine::Travel(int64_t usesBefore) {
    // The last shift may have ended during the ad.
    if (!IsAnyoneAtWork()) return;
    // Coming this far is what costs a use: the return above starts no rest and leaves the count as
    // it was.
    GameDataMgr::_StudioUserData->ClearTrainTimeAll();
    FBtn_TimeMachine::ReSetCd();
    Loose().Set(TimeMachineCountKey, usesBefore + 1);
}

// ---- time flies

void Pop_StaffTimeMachine::StartFastForward() {
    _Body->SetActive(false);
    // Both end actions are set before the first animation is switched on. The first leads to
    // OnFirstEnd, which starts the second, and the end of that closes the pop.
    _AnimationOne->OnEndAction = {this, &Pop_StaffTimeMachine::OnFirstEnd};
    _AnimationTwo->OnEndAction = {this, &Pop_StaffTimeMachine::Close};
    _AnimationOne->GetNode().SetActive(true);
    MAudioMgr::Instance()->PlaySound("SoundEffect_AdsFinish");
    // The rush lasts as long as this object is held, so it must stay a member and not become a
    // local.
    rush.emplace(EGameView::View_Studio, "StaffTimeMachine");
}

void Pop_StaffTimeMachine::OnFirstEnd() {
    _AnimationOne->GetNode().SetActive(false);
    _AnimationTwo->GetNode().SetActive(true);
}

// However it goes, the studio gets its usual speed back.
void Pop_StaffTimeMachine::Disabled() {
    PopBase::Disabled();
    // Does nothing when no rush was started, as when the pop is closed without a use.
    rush.reset();
}

}  // namespace Game
