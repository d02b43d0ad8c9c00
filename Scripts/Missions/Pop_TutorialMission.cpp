/*
 * Shows the current tutorial mission and either pays for it or leads the player to where it is
 * done. RefreshUI finds the mission by its order number, and UpdateData fills the view and sets
 * _CanClaim, which decides what the button does. A claim goes through GetTutorialMissionAwards,
 * which pays, moves the record on and saves it. The pop then opens again on the next mission, or
 * closes when none is left.
 */
#include "Scripts/Missions/Pop_TutorialMission.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Missions/FBtn_Guide.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/AwardHelper.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/TutorialMissionObservers.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Pop_TutorialMission)

using ExtendMethods::_ToLanguage;

namespace {

TutorialMissionUserData& Tutorial() {
    return *GameDataMgr::_TutorialMissionUserData;
}

}  // namespace

// ---- the pay

GetTutorialMissionAwards::GetTutorialMissionAwards(const std::string& missionID)
    : missionCfg(GameDataMgr::TutorialMissionCfgs->GetConfig(missionID)) {}

bool GetTutorialMissionAwards::ClaimAwards() {
    // Nothing is paid for an unknown mission or while the record says the current one is not done.
    // The caller learns of it through false.
    if (!missionCfg || !Tutorial().HasDone()) return false;
    AwardHelper::GetAwards(missionCfg->Awards);
    UIMgr::ShowMessageCenter(AwardHelper::ConvertToMsgListByGoods(missionCfg->Awards));
    // The pay comes before this step, because moving on changes which mission HasDone speaks of.
    // The observer and the guide button follow, so that they see the new mission, and the save
    // comes last to include the whole change.
    Tutorial().NextMission();
    GameObserverMgr::Instance().TutorialMission->ObserveCurrentMission();
    if (auto button = FBtn_Guide::Instance) button->UpdateActive();
    Tutorial().SaveData();
    return true;
}

// ---- the pop

void Pop_TutorialMission::Open() {
    PopMgr::Instance()->Open<Pop_TutorialMission>();
}

// The limit itself is already too many: with a limit of 100, a player with 99 fans is a beginner
// and one with 100 is not.
bool Pop_TutorialMission::IsForBeginners() {
    return Bag::Fans().Count() < GameDataMgr::GameSettings->m_CommonSettings->GuideTaskFansLimit;
}

void Pop_TutorialMission::Init(const OpenData&) {
    ExtendMethods::SetOnClick(_Button, {this, &Pop_TutorialMission::OnClickButton});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_TutorialMission::Close});
}

void Pop_TutorialMission::Open(const OpenData& data) {
    PopBase::Open(data);
    // A hand tip is put away when the pop opens, unless a guide is running and may need it.
    if (!Neighbours::IsGuiding()) Neighbours::HideHandTipClick();
}

void Pop_TutorialMission::RefreshUI(const OpenData&) {
    int32_t order = Tutorial().CurrentMissionOrder;
    _MissionCfg = GameDataMgr::TutorialMissionCfgs->GetMissionByOrder(order);
    // When no mission has this order the field stays null and the view is not updated. The button
    // then just closes the pop.
    _MissionCfg ? SetID(_MissionCfg->ID) : Log::e(Format("No Confg :missionOrder={0}", order));
}

void Pop_TutorialMission::SetID(const std::string& targetID) {
    _MissionCfg = GameDataMgr::TutorialMissionCfgs->GetConfig(targetID);
    if (_MissionCfg) UpdateData();
}

void Pop_TutorialMission::UpdateData() {
    _Button->SetMeaning(_MissionCfg->ID);
    ActionCondition action(*_MissionCfg);
    std::string text = action.ConvertToString();
    // The action's own wording is preferred, and the mission's description stands in when there is
    // none.
    if (text.empty()) text = _ToLanguage(_MissionCfg->DescriptionID);
    _Name->SetText(Format(_ToLanguage("GuideTask_UI_1002"), Tutorial().CurrentMissionOrder, text));
    // Progress can run past the target, so it is capped: 7 of 5 shows as 5 of 5.
    int64_t done = std::min(Tutorial().ActionProgress, action.Target());
    _SldTemplete->SetProgressValue(float(done), float(action.Target()));
    _GoodsAward->SetAwards(_MissionCfg->Awards);
    // The label and the click both follow this one value, so the button does what it says until
    // the next refresh. ClaimAwards asks the record again before it pays.
    _CanClaim = Tutorial().HasDone();
    _ButtonText->SetText(_ToLanguage(_CanClaim ? "Common_Button_1004" : "GuideTask_Button_1001"));
}

void Pop_TutorialMission::OnClickButton() {
    if (!_MissionCfg) return Close();
    _CanClaim ? Claim() : GoDo();
}

void Pop_TutorialMission::Claim() {
    // A refused claim leaves the pop open and unchanged, with a line in the log.
    if (!GetTutorialMissionAwards(_MissionCfg->ID).ClaimAwards())
        return Log::i("领取奖励失败:" + _MissionCfg->ID);
    // _MissionCfg still points to the mission just paid, although the record has moved on. The
    // goods must fly before Open, whose refresh replaces it.
    for (auto& award : _MissionCfg->Awards) FlyToCounter(award.GoodsID, &_Button->GetNode());
    if (!Tutorial().HasMission()) return Close();
    Open();
    if (IsForBeginners()) Neighbours::ShowWeekHand(&_Button->GetNode());
}

// The pop closes first: what the way leads to may raise the same counters.
void Pop_TutorialMission::GoDo() {
    // The mission is kept in a local, so the steps after Close do not depend on the pop's field.
    auto* mission = _MissionCfg;
    Close();
    // Buying a piece has its own way, and other actions go to the guides' Jump. For a purchase
    // Value2 holds the id of the piece.
    if (mission->ActionType != "PurchaseDec") return Neighbours::Jump(ActionCondition(*mission));
    auto* piece = GameDataMgr::LiveRoomEquipCfgs->GetConfig(mission->Value2);
    if (!piece) return;
    // A piece that is still locked is not offered for sale. The player is told the condition that
    // is not met.
    if (auto* unmet = ConditionHelper::GetNotMeetCondition(piece->Unlocks))
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*unmet, true));
    Ways::OpenBuyEquip(piece->ID);
}

}  // namespace Game
