/*
 * Takes a random event from its announcement through the player's choice to the awards and
 * punishments that follow. The card keeps its progress in eventId, isInEvent, selectOptionId and
 * result, and RefreshUI picks the face to show from them, so a handler changes the state first and
 * refreshes afterwards. A choice draws one result by weight; its punishments are taken at once,
 * while its awards wait until the card is closed or an ad pays. EndEvent resets the state and
 * looks for the next event. The button passes announcements and taps on to the card.
 */
#include "Scripts/Live/Group_RandomEvent.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/RandomEventCfgs.h"

namespace Game {
FOUND_BY_NAME(Group_RandomEvent)
FOUND_BY_NAME(FBtn_RandomEvent)

using enum EAwardOrPunishmentAffectType;
using ExtendMethods::_ToLanguage;
using Helper = AwardOrPunishmentHelper;

DESCRIBED(Group_RandomEvent, GroupBase, UIBtn_NewRandomEvent, UIBtn_Option1, UIBtn_Option2, UIBtn_Result,
          UIBtn_Close, KKTxt_Option1, KKTxt_Option2, KKTxt_Title, KKTxt_Content, KKTxt_ResultMsg,
          ImgTxt_Result, Tran_Result, anim)
DESCRIBED(FBtn_RandomEvent, BaseFuncButton, anim, groupRandomEvent)

namespace {

/// What an ad does for a result.
enum ExtraFunc : int64_t { UndoesPunishment = 1, MultipliesAwards = 2 };
// An award of 50 becomes 200 in all, not 50 and another 200.
constexpr int64_t Multiple = 4;

/// The one that waits for the player; empty for none.
std::string PendingId() {
    std::string id;
    // There may be no observer; the id then stays empty, which callers read as no event waiting.
    if (auto& events = GameObserverMgr::Instance().noPersonRandomEvent)
        events->CheckHaveNoBodyRandomEvent(&id);
    return id;
}

EAwardOrPunishmentAffectType KindOf(const AwardOrPunishmentInfo& info) {
    return Helper::GetAwardOrPunishmentAffectType(info.awardOrPunishment);
}

bool Has(const Helper::Infos& infos, EAwardOrPunishmentAffectType kind) {
    return std::ranges::any_of(infos, [&](auto& info) { return KindOf(info) == kind; });
}

// Amounts are text, so this one is read as a number first. An award of 0 is no reason to offer a
// multiplication.
bool CanMultiply(const AwardOrPunishmentInfo& info) {
    return KindOf(info) == Award && info.awardOrPunishment.canDouble &&
           EngineExtensions::ToLong(info.amount) > 0;
}

// Takes the whole list: the helper is told to carry out awards only, so punishments in it are not
// taken a second time.
void GiveAwards(const Helper::Infos& infos) {
    Helper::ExcuteAwardOrPunishment(infos, Award);
    Helper::ShowGetAwardMsg(infos);
}

}  // namespace

// ---- the card

void Group_RandomEvent::Created() {
    using Self = Group_RandomEvent;
    ExtendMethods::SetOnClick(UIBtn_NewRandomEvent, {this, &Self::OnUIBtn_NewRandomEventClick});
    ExtendMethods::SetOnClick(UIBtn_Option1, {this, &Self::OnOption1Click});
    ExtendMethods::SetOnClick(UIBtn_Option2, {this, &Self::OnOption2Click});
    ExtendMethods::SetOnClick(UIBtn_Result, {this, &Self::OnUIBtn_ResultClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Self::OnUIBtn_CloseClick});
}

// Texts are looked up while drawing, so a change of language needs no more than a refresh. The
// direct call catches up with what changed while the card was disabled.
void Group_RandomEvent::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLanguageChanged_NoArgs, &Group_RandomEvent::RefreshUI);
    RefreshUI();
}

void Group_RandomEvent::Disabled() {
    MEventCentre::RemoveListener(this);
}

// The tests go from the latest stage to the earliest, because isInEvent is still true once there
// is a result. An id that is empty or has no table entry counts as no event.
void Group_RandomEvent::RefreshUI() {
    constexpr float ContentHeight = 140;
    // ShowResult may have stretched the text to 280, so each refresh starts again from the normal
    // height.
    KKTxt_Content->GetNode().SetSize({KKTxt_Content->GetNode().Size().x, ContentHeight});
    UIBtn_Close->GetNode().SetActive(result);
    cfg = eventId.empty() ? nullptr : GameDataMgr::RandomEventCfgs->GetDataById(eventId);
    if (!cfg)
        anim->Play(anim->IsIn("RandomEvent_Result_Idle") ? "RandomEvent_Exit" : "RandomEvent_Void");
    else if (result)
        ShowResult();
    else if (isInEvent)
        ShowOptions();
    else if (!anim->IsIn("RandomEvent_Start"))
        anim->Play("RandomEvent_Start");
}

void Group_RandomEvent::OnNewNoPersonRandomEvent_NoArgs() {
    // eventId must stay that of the open event, as RefreshUI finds cfg by it. EndEvent asks again
    // for one that arrived meanwhile.
    if (isInEvent) return;
    eventId = PendingId();
    RefreshUI();
}

// ---- the choice

void Group_RandomEvent::OnUIBtn_NewRandomEventClick() {
    if (isInEvent) return;
    // Asked for again, since the event seen at the last refresh may no longer be the one that
    // waits.
    eventId = PendingId();
    if (eventId.empty()) return;
    auto* event = GameDataMgr::RandomEventCfgs->GetDataById(eventId);
    if (!event) return Log::e("未配置id:" + eventId + " 的随机事件 OnUIBtn_NewRandomEventClick");
    if (event->ChatID.empty()) return OpenEvent();
    Neighbours::OpenDialog(event->ChatID, {this, &Group_RandomEvent::OpenEvent});
}

void Group_RandomEvent::OpenEvent() {
    // Set before both refreshes: the card needs it to show the options, and the button to stop its
    // waiting animation.
    isInEvent = true;
    RefreshUI();
    if (auto button = FBtn_RandomEvent::Instance) button->RefreshUI();
}

void Group_RandomEvent::ShowOptions() {
    anim->Play("RandomEvent_Update");
    for (Node* later : {Tran_Result.Get(), &UIBtn_Result->GetNode()}) later->SetActive(false);
    KKTxt_Title->SetText(_ToLanguage(cfg->NameID));
    KKTxt_Content->SetText(_ToLanguage(cfg->DesID));
    auto& options = cfg->Options;
    // With fewer than two options a label stays empty; a tap there ends at the range check in
    // SelectOption.
    KKTxt_Option1->SetText(options.empty() ? "" : _ToLanguage(options[0].Msg));
    KKTxt_Option2->SetText(options.size() < 2 ? "" : _ToLanguage(options[1].Msg));
}

void Group_RandomEvent::SelectOption(size_t index) {
    // selectOptionId blocks a second choice while the talk below is still open, when result is not
    // set yet.
    if (!cfg || !selectOptionId.empty() || index >= cfg->Options.size()) return;
    GameObserverMgr::Instance().noPersonRandomEvent->ClearNoBodyEvent();
    selectOptionId = cfg->Options[index].ID;
    auto* drawn = cfg->Options[index].RandomByWeightGetAResult();
    if (!drawn) return EndEvent();
    // The result is set only after the talk. Were it set earlier, a refresh during the talk, such
    // as after a change of language, would show the result page before its awards are known.
    auto deal = [this, drawn] {
        result = drawn;
        DealSelectOption();
    };
    drawn->TalkID.empty() ? deal() : Neighbours::OpenDialog(drawn->TalkID, {this, deal});
}

// ---- how it went

void Group_RandomEvent::DealSelectOption() {
    // The order matters: ExcutePunishment shortens the list that RefreshUI then draws.
    _awardOrPunishmentInfoL = Helper::GetAwardOrPunishmentInfos(result->ResultAward);
    ExcutePunishment();
    RefreshUI();
}

void Group_RandomEvent::ExcutePunishment() {
    // The test for removal carries out the punishment itself, one at a time, so that success is
    // known for each. If two are due and the second fails, the first stays in the list, and the
    // second is neither shown nor undone later.
    std::erase_if(_awardOrPunishmentInfoL, [](auto& info) {
        return KindOf(info) == Punishment && !Helper::ExcuteAwardOrPunishment({info}, Punishment);
    });
}

void Group_RandomEvent::ShowResult() {
    constexpr float ContentHeightWithoutOffer = 280;
    anim->Play("RandomEvent_Result_Idle");
    KKTxt_Title->SetText(_ToLanguage(cfg->NameID));
    KKTxt_Content->SetText(_ToLanguage(result->DesID));
    // An offer needs something to work on, not just a result that allows it. At most one of the
    // two is true, since ExtraResultFunc holds a single value.
    const bool multiplies = result->ExtraResultFunc == MultipliesAwards &&
                            std::ranges::any_of(_awardOrPunishmentInfoL, CanMultiply),
               undoes =
                   result->ExtraResultFunc == UndoesPunishment && Has(_awardOrPunishmentInfoL, Punishment);
    UIBtn_Result->GetNode().SetActive(multiplies || undoes);
    if (multiplies) KKTxt_ResultMsg->SetText(Format(_ToLanguage("Common_Button_1019"), Multiple));
    if (undoes) KKTxt_ResultMsg->SetText(_ToLanguage("NobodyEnvent_Button_1002"));
    if (!multiplies && !undoes)
        KKTxt_Content->GetNode().SetSize({KKTxt_Content->GetNode().Size().x, ContentHeightWithoutOffer});
    ImgTxt_Result->SetText(AwardsLine());
    Tran_Result->SetActive(!_awardOrPunishmentInfoL.empty());
}

std::string Group_RandomEvent::AwardsLine() const {
    std::string line;
    // An award of 50 and a punishment of 20 read as +50 and -20, each after its icon. Entries of
    // no kind are skipped before the space is added, so they leave no gap.
    for (auto& info : _awardOrPunishmentInfoL) {
        const auto kind = KindOf(info);
        if (kind == None) continue;
        if (!line.empty()) line += " ";
        line += Format("<sprite={0}/><color=#00ECFF>{1}{2}</color>", info.resName, kind == Award ? "+" : "-",
                       info.amount);
    }
    return line;
}

void Group_RandomEvent::OnUIBtn_ResultClick() {
    if (!result) return;
    // Works on its own copy, so multiplying leaves the card's list as it is, and the payment does
    // not depend on when EndEvent clears that list.
    auto pay = [infos = _awardOrPunishmentInfoL, func = result->ExtraResultFunc]() mutable {
        if (func == UndoesPunishment) {
            // Punishments that could not be taken have left the list already, so they are not
            // given back here.
            Helper::ExcuteAwardOrPunishment(infos, Punishment, true);
            return;
        }
        for (auto& info : infos)
            if (info.awardOrPunishment.canDouble)
                info.amount = ToText(EngineExtensions::ToLong(info.amount) * Multiple);
        GiveAwards(infos);
    };
    AdsPlayMgr::Reward().Play(pay, "无人物随机事件", "", {this, &Group_RandomEvent::EndEvent});
}

void Group_RandomEvent::OnUIBtn_CloseClick() {
    // An ad that was watched is about to pay, and then ends the event.
    if (!result || AdsPlayMgr::Reward().IsPaying()) return;
    // Closing pays the plain amounts. The punishments were settled in DealSelectOption.
    GiveAwards(_awardOrPunishmentInfoL);
    EndEvent();
}

void Group_RandomEvent::EndEvent() {
    // Comes before the clearing, since the list tells which counters to fly to.
    for (auto& info : _awardOrPunishmentInfoL)
        if (KindOf(info) == Award) FlyToCounter(info.id, &ImgTxt_Result->GetNode());
    _awardOrPunishmentInfoL.clear();
    // Left set, it would make SelectOption refuse the options of the next event.
    selectOptionId.clear();
    isInEvent = false;
    result = nullptr;
    eventId = PendingId();
    RefreshUI();
    if (auto button = FBtn_RandomEvent::Instance) button->RefreshUI();
}

// ---- the button

void FBtn_RandomEvent::Enabled() {
    FuncButton::Enabled();
    // The card does not listen for new events itself; it relies on this button to pass them on.
    MEventCentre::AddListener(this, MEventType::OnNewNoPersonRandomEvent_NoArgs,
                              &FBtn_RandomEvent::OnNewNoPersonRandomEvent_NoArgs);
    RefreshUI();
}

void FBtn_RandomEvent::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
}

void FBtn_RandomEvent::OnNewNoPersonRandomEvent_NoArgs() {
    groupRandomEvent->OnNewNoPersonRandomEvent_NoArgs();
    RefreshUI();
}

void FBtn_RandomEvent::RefreshUI() {
    const bool waits = !PendingId().empty() && !groupRandomEvent->IsOpen();
    anim->Play(waits ? "RandomEventicon_Animation_Start" : "RandomEventicon_Animation_Void");
}

void FBtn_RandomEvent::OnClickButton() {
    groupRandomEvent->OnUIBtn_NewRandomEventClick();
    // Without a dialog the card is open by now; with one, OpenEvent refreshes the button later.
    RefreshUI();
}

}  // namespace Game
