/*
 * Presents a random event at the door and carries out the player's answer. Opening looks the event
 * up by its id, and RefreshUI fills the popup by its type: a SpecialEvent is accepted on one visit
 * and claimed on a later one, a BodyEvent is paid by an ad or refused. Each answer changes the
 * event records first and then goes through Leave, which blocks further taps. Once the popup has
 * closed, OnClosed hands selectOption to whoever opened it.
 */
#include "Scripts/Live/Door/Pop_SpecialTask.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_SpecialTask)

using ExtendMethods::_ToLanguage;

namespace {

constexpr const char *UpdateExit = "SpecialTask_Animation_UpdateExit",
                     *CancelExit = "SpecialTask_Animation_CancelExit";

RandomEventUserData& Events() {
    return *GameDataMgr::_RandomEventUserData;
}
/// Who decides when the next event comes.
NoPersonRandomEventObServer& Spawner() {
    return *GameObserverMgr::Instance().noPersonRandomEvent;
}

void Pay(const std::vector<AwardOrPunishmentInfo>& awards) {
    AwardOrPunishmentHelper::ExcuteAwardOrPunishment(awards, EAwardOrPunishmentAffectType::Award);
}

// Looks at the first result only; an option without results does not pay.
bool IsPaying(const RandomEventOptions& option) {
    return !option.Result.empty() && !option.Result.front().ResultAward.empty();
}

}  // namespace

void Pop_SpecialTask::Open(const std::string& eventId, Answer onClose) {
    auto pop = PopMgr::Instance()->Open<Pop_SpecialTask>(Common_StringArgs{eventId});
    // onClose is stored only after the popup has opened. One that is missing or already destroyed
    // by then could not report back, so the caller gets its null answer here.
    if (!pop || pop->IsDestroyed()) return onClose(nullptr);
    pop->onClose = std::move(onClose);
}

void Pop_SpecialTask::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Confirm, {this, &Pop_SpecialTask::OnUIBtn_ConfirmClick});
    ExtendMethods::SetOnClick(UIBtn_Cancel, {this, &Pop_SpecialTask::OnUIBtn_CancelClick});
}

void Pop_SpecialTask::Open(const OpenData& data) {
    PopBase::Open(data);
    if (auto* args = std::any_cast<Common_StringArgs>(&data)) randomEventId = args->msg;
    isInClosing = false;
    ReadConfig();
}

void Pop_SpecialTask::ReadConfig() {
    randomEventCfgsItem = GameDataMgr::RandomEventCfgs->GetDataById(randomEventId);
    if (!randomEventCfgsItem || randomEventCfgsItem->Type != "BodyEvent") return;
    // Sorts the options by what they pay and not by their position, so the paying one is the
    // confirm option even if it is listed second. Of several paying options the last one wins. The
    // pointers refer to the config's own entries.
    for (auto& option : randomEventCfgsItem->Options)
        (IsPaying(option) ? confirmOption : cancelOption) = &option;
}

void Pop_SpecialTask::OnClosed() {
    PopBase::OnClosed();
    // Null unless a visitor's option was picked: accepting or claiming a special task does not set
    // selectOption.
    onClose(selectOption);
}

// ---- what it shows

void Pop_SpecialTask::RefreshUI(const OpenData&) {
    if (!randomEventCfgsItem) return Close();
    KKTxt_SpecialTask->SetText(_ToLanguage(randomEventCfgsItem->NameID));
    if (randomEventCfgsItem->Type == "SpecialEvent") return ShowTask();
    if (randomEventCfgsItem->Type == "BodyEvent") return ShowVisitor();
    Log::e("未知的随机事件类型:" + randomEventCfgsItem->Type);
    Close();
}

void Pop_SpecialTask::ShowTask() {
    // A started event means that the visitor has come back to pay, so one flag switches the texts
    // from the offer to the reward. OnUIBtn_ConfirmClick reads the same flag to choose between
    // accepting and claiming.
    const bool isDone = Events().isStartSpecialEvent;
    auto& option = randomEventCfgsItem->Options.front();
    UIBtn_Cancel->SetActive(false);
    Tran_Timeicon->SetActive(!isDone);
    KKTxt_RewardDescription->SetActive(!isDone);
    KKTxt_RewardDescription->SetText(
        Format(_ToLanguage("{0}后可领取奖励"), TimerMgr::FormatTime(int32_t(randomEventCfgsItem->KeepTime))));
    KKTxt_SpecialTask_Description->SetText(
        _ToLanguage(isDone ? option.Result.front().DesID : randomEventCfgsItem->DesID));
    ImgTxt_Confirm->SetText(_ToLanguage(isDone ? "领取" : option.Msg));
    KKTxt_Stamp->SetText(_ToLanguage(isDone ? "已领取" : "已接受"));
    ShowAwards(NoPersonRandomEventObServer::SpecialEventAwards());
}

void Pop_SpecialTask::ShowVisitor() {
    UIBtn_Cancel->SetActive(true);
    Tran_Timeicon->SetActive(false);
    KKTxt_RewardDescription->SetActive(false);
    KKTxt_SpecialTask_Description->SetText(_ToLanguage(randomEventCfgsItem->DesID));
    // The ad icon is a sprite tag placed before the translated text, so it must not go through
    // _ToLanguage itself.
    ImgTxt_Confirm->SetText("<sprite=Ads_icon/>" + _ToLanguage(confirmOption ? confirmOption->Msg : ""));
    KKTxt_Cancel->SetText(_ToLanguage(cancelOption ? cancelOption->Msg : "残忍拒绝"));
    KKTxt_Stamp->SetText(_ToLanguage("已接受"));
    ShowAwards(NoPersonRandomEventObServer::BodyEventAwards(confirmOption));
}

void Pop_SpecialTask::ShowAwards(const std::vector<AwardOrPunishmentInfo>& infos) {
    std::vector<DefaultGoods> goods;
    for (auto& award : infos) goods.emplace_back(award.id, award.amount);
    awards->SetGoods(goods);
}

// ---- what the player answers

void Pop_SpecialTask::OnUIBtn_ConfirmClick() {
    if (isInClosing) return;
    // Without a config there is nothing to accept or pay, so the button just closes the popup.
    if (!randomEventCfgsItem) return Leave(UpdateExit);
    if (randomEventCfgsItem->Type == "BodyEvent") return WatchAd();
    Events().isStartSpecialEvent ? ClaimTask() : AcceptTask();
}

void Pop_SpecialTask::AcceptTask() {
    Events().StartSpecialEvent();
    Spawner().CheckSpecialRandomEventNeedCD();
    Leave(UpdateExit);
}

void Pop_SpecialTask::ClaimTask() {
    // Read once, before the event is ended, so that the payment and the message use the same list.
    const auto earned = NoPersonRandomEventObServer::SpecialEventAwards();
    Pay(earned);
    Events().EndSpecialEvent();
    Spawner().CheckSpecialRandomEventNeedCD();
    AwardOrPunishmentHelper::ShowGetAwardMsg(earned);
    Leave(UpdateExit);
}

// Between the ad and its pay the player may turn the visitor away. What was promised is paid all the same.
void Pop_SpecialTask::WatchAd() {
    // The paying callback holds copies of the event id and the promised awards and uses nothing of
    // the popup, so it works even if that has closed. Closing the popup is left to the second
    // callback, OnAdPaid.
    AdsPlayMgr::Reward().Play(
        [event = randomEventId, promised = NoPersonRandomEventObServer::BodyEventAwards(confirmOption)] {
            MStatistics::OnBodyEventAD(event);
            Pay(promised);
            // The visitor may have been turned away during the ad and another may have taken the
            // place; that one must not be cleared.
            if (Events().bodyEventID == event) Spawner().ClearBodyEvent();
            AwardOrPunishmentHelper::ShowGetAwardMsg(promised);
        },
        "有人物随机事件", "", {this, &Pop_SpecialTask::OnAdPaid});
}

void Pop_SpecialTask::OnAdPaid() {
    // After a refusal the popup is already leaving, and selectOption must keep the refused option.
    if (isInClosing) return;
    selectOption = confirmOption;
    Leave(UpdateExit);
}

void Pop_SpecialTask::OnUIBtn_CancelClick() {
    if (isInClosing) return;
    selectOption = cancelOption;
    Spawner().ClearBodyEvent();
    Leave(CancelExit);
}

// Only starts the exit clip and does not call Close. Callers set selectOption before this, because
// OnClosed passes it on.
void Pop_SpecialTask::Leave(std::string_view clip) {
    isInClosing = true;
    anim->Play(clip);
}

}  // namespace Game
