/*
 * Leads the player from a task to the place where it can be done: it opens the right pop or room
 * and points a hand at the next button. Jump looks the kind of task up in a table and starts the
 * way found there as a routine; LiveGame and BuyGame start two of these directly. Nearly all ways
 * end in ShowWeekHand, which waits until its target has stopped moving. Since pops can close
 * during a wait, a way tests its references again before it goes on.
 */
#include "Scripts/Guide/TutorialHelper.h"

#include <algorithm>

#include "Engine/Scene/Routines.h"
#include "Scripts/Competition/Duel/FBtn_Solo.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Competition/Pop_PlatformRanking.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/ViewStudioLock.h"
#include "Scripts/Live/AudienceInteract_ButtonDialog.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Pop_DoubleLiveGift.h"
#include "Scripts/Live/Preparing/Pop_SelectGame.h"
#include "Scripts/Outings/Pop_CarUp.h"
#include "Scripts/Outings/Pop_GoOutActivity.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"
#include "Scripts/Studio/Staff/StudioDeskUIGroup.h"
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"
#include "Scripts/Studio/Training/Pop_StaffTrain.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
namespace {

// Hands the routine over and returns at once, so a caller cannot tell when, or whether, the hand
// appeared.
void Start(Routine way) {
    DelayCallAction::Instance()->StartRoutine(std::move(way));
}

/// Rooms and pops slide in: the hand waits until what it points at has come to rest.
Routine PointWhereItStops(Ref<Node> target) {
    constexpr float Still = 0.001f, Patience = 1;
    // The second of patience includes the short wait below. A target that is still sliding when it
    // runs out is pointed at where it was last seen.
    const float latest = GameTime() + Patience;
    co_await Seconds(0.1f);
    Vec2 before;
    while (target && GameTime() < latest) {
        const Vec2 place = target->WorldPosition().XY();
        // exchange stores the new place and returns the one from the frame before. At heights 300,
        // 120, 100 and 100 the last two differ by less than 0.001, and the loop ends there.
        if (Length(place - std::exchange(before, place)) < Still) break;
        co_await NextFrame();
    }
    // The target may have been destroyed or hidden in the meantime, and then no hand is shown.
    if (target && target->IsActiveInTree()) TutorialHelper::ShowHandTip({before.x, before.y, 0});
}

// ---- steps

template <class T>
void PointAt(const Ref<T>& control) {
    // Works for anything that has a node, and passes over a control that is missing, so callers
    // need no test of their own.
    if (control) TutorialHelper::ShowWeekHand(&control->GetNode());
}
void PointIfUsable(const Ref<UIButton>& button) {
    // Stricter than PointAt: a button that is hidden or cannot be pressed gets no hand.
    if (button && button->GetNode().IsActiveInTree() && button->IsInteractable())
        TutorialHelper::ShowWeekHand(&button->GetNode());
}

Ref<ViewBase> Focus(EGameView room) {
    auto view = ViewMgr::Instance()->Find<ViewBase>(room);
    // A room that is not there is passed over, and the caller receives an empty reference.
    if (view) view->sceneNode->Focus();
    return view;
}

Ref<Pop_StoreGameDetail> OpenDetail(const std::string& game) {
    auto pop = Pop_StoreGameDetail::Open();
    if (pop) pop->SetData({.gameId = game});
    return pop;
}

// ---- games

Routine IBuyGame(std::string id) {
    // The id is taken by value, because a routine keeps its parameters across waits, while a
    // reference could outlive the caller's string.
    auto* game = GameDataMgr::LiveGameCfgs->GetConfig(id);
    if (!game || GameDataMgr::_LiveGameUserData->FindGame(id)) co_return;
    // A game whose conditions are met goes straight to its detail page. One that is still locked
    // is shown in the store's list instead, where the hand points at its cell.
    if (!ConditionHelper::GetNotMeetCondition(game->Unlock)) {
        if (auto detail = OpenDetail(id)) PointAt(detail->UIBtn_Buy);
        co_return;
    }
    // Tab and type are shared by all instances and have to be set before Open, so that the store
    // finds them when it comes up.
    Pop_LiveStore::showTag = Pop_LiveStore::Games;
    Group_StoreGame::currentType = FromText<ELiveGameType>(game->Type).value_or(ELiveGameType::PC);
    auto store = Pop_LiveStore::Open();
    co_await Seconds(0.3f);
    if (!store) co_return;
    store->GameTab()->JumpTable(id);
    auto cell = [&] { return store->GameTab()->GetCellItemTransform(id); };
    // Also true once the store has closed, or the wait for the cell would have no end.
    auto isThere = [&] { return !store || cell(); };
    co_await Until(isThere);
    if (store) TutorialHelper::ShowWeekHand(cell());
}

Routine ILiveGame(std::string id) {
    Focus(EGameView::View_LiveRoom);
    // Every status but None ends the way here, a live that merely waits for its rating included.
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::None) {
        UIMgr::ShowMessageCenter("主播正在直播中");
        PointAt(FBtn_Streaming::Instance);
        co_return;
    }
    auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(id);
    // Without a record the game has to be bought. With a record in another status than AreadyHave
    // its detail page opens, and otherwise the choice of games, scrolled to this one.
    if (!record) {
        co_await IBuyGame(id);
    } else if (record->Status != EStoreGameStatus::AreadyHave) {
        OpenDetail(id);
    } else if (auto choice = Pop_SelectGame::Open()) {
        auto* game = GameDataMgr::LiveGameCfgs->GetConfig(id);
        if (auto type = FromText<ELiveGameType>(game ? game->Type : "")) choice->SelectTag(*type);
        choice->JumpTable(id);
        co_await Seconds(0.3f);
        if (choice) TutorialHelper::ShowWeekHand(choice->GetCellItemTransform(id));
    }
}

Routine IUpdateGame(std::string id) {
    // A game that is not owned cannot be improved, so the way leads to buying it.
    if (!GameDataMgr::_LiveGameUserData->FindGame(id)) {
        co_await IBuyGame(id);
        co_return;
    }
    auto detail = OpenDetail(id);
    co_await Seconds(0.3f);
    // At the highest level, or whenever else the button cannot be pressed, the page opens without
    // a hand.
    if (detail) PointIfUsable(detail->UIBtn_UpLevel);
}

// ---- the staff

/// What keeps someone from being hired; empty when nothing does, or when that is long done.
std::string WhyNotHired(const StudioStaffCfgsItem& staff) {
    // Level 0 means not hired. Above it the conditions for hiring no longer matter, and the empty
    // answer lets IUpStaffLevel go on to the next level.
    if (GameDataMgr::_StudioUserData->GetStaffLevel(staff.ID) > 0) return "";
    if (auto* missing = ConditionHelper::GetNotMeetCondition(staff.Unlock))
        return ConditionHelper::ConvertToString(*missing, true);
    // Tested after the unlock condition and before the condition of level 1, and the first
    // obstacle is the one reported: someone both locked and too expensive is reported as locked.
    auto* cost = staff.GetLevelConsumes(1);
    if (cost && !ConsumeHelper::CheckConsume(*cost)) return ConsumeHelper::ConvertToString(*cost);
    auto* condition = staff.GetLevelConds(1);
    if (condition && !ConditionHelper::IsMeetCondition(*condition))
        return ConditionHelper::ConvertToString(*condition, true);
    return "";
}

Routine IUpStaffLevel(ActionCondition action) {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(action.Value2);
    if (!staff) co_return;
    if (std::string why = WhyNotHired(*staff); !why.empty()) {
        UIMgr::ShowMessageCenter(why);
        co_return;
    }
    auto pop = Pop_StaffDetail::Open();
    if (!pop) co_return;
    pop->SetData({staff->ID});
    // The ad button takes the place of the level button while it is active, so the hand goes to
    // whichever applies.
    PointAt(pop->UIBtn_ADFillCD->GetNode().IsActive() ? pop->UIBtn_ADFillCD : pop->UIBtn_Uplevel);
}

Routine ToStaffWork(ActionCondition) {
    Focus(EGameView::View_Studio);
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio)) co_return;
    // Whoever has ended a shift is paid before the next one begins.
    auto& studio = *GameDataMgr::_StudioUserData;
    auto idle = studio.GetDataByTrainStatus({EStudioTrainStatus::NotTrain});
    // Asked for only if nobody is without a shift. If both lists are empty everyone is at work,
    // and a message says so.
    if (idle.empty()) idle = studio.GetDataByTrainStatus({EStudioTrainStatus::TrainEnd});
    if (idle.empty()) {
        UIMgr::ShowMessageCenter("员工都在工作中");
        co_return;
    }
    auto desk = Slot_StudioWorkDesk::Of(idle.back()->StaffID);
    if (!desk) co_return;
    auto& buttons = *desk->studioDeskUIGroup();
    // Which of the two buttons runs depends on the desk's state, so both are tried and a stopped
    // one gets no hand.
    for (auto& button : {buttons.UIBtn_Train, buttons.UIBtn_Award})
        if (button->IsRunning()) PointAt(button);
}

// ---- the ways

Routine ToBuyGame(ActionCondition action) {
    // No routine itself: it passes on the one from IBuyGame, which has its own copy of the id and
    // does not need action any longer.
    return IBuyGame(action.Value2);
}
Routine ToUpdateGame(ActionCondition action) {
    return IUpdateGame(action.Value2);
}
Routine JumpToLiveTargetGame(ActionCondition action) {
    return GameDataMgr::_LiveGameUserData->FindGame(action.Value2) ? ILiveGame(action.Value2)
                                                                   : IBuyGame(action.Value2);
}

Routine ToLive(ActionCondition) {
    Focus(EGameView::View_LiveRoom);
    PointAt(FBtn_Streaming::Instance);
    // Makes the function a routine although it waits for nothing; without it a Routine would have
    // to be returned.
    co_return;
}

Routine JumpLiveInteracter(ActionCondition action) {
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving) {
        UIMgr::ShowMessageCenter("请先开始直播");
        co_await ToLive(action);
    } else if (ScenesNavigation::CurrentFocusNode &&
               ScenesNavigation::CurrentFocusNode->GetViewType() == EGameView::View_LiveRoom) {
        PointAt(AudienceInteract_ButtonDialog::Instance);
    }
}

Routine ToCostume(std::string id) {
    auto* costume = GameDataMgr::CostumeCfgs->GetConfig(id);
    if (!costume) co_return;
    // Both tags are shared and have to be set before the store opens, as in IBuyGame.
    Pop_LiveStore::showTag = Pop_LiveStore::Costumes;
    Group_StoreDress::showTag = Group_StoreDress::TagOf(*costume);
    auto store = Pop_LiveStore::Open();
    co_await Seconds(0.1f);
    if (!store) co_return;
    store->DressTab()->SelectTo(id);
    PointAt(store->DressTab()->UIBtn_BuyOrDress);
}
Routine ToBuyCostume(ActionCondition action) {
    return ToCostume(action.Value2);
}
Routine ToBuyCostumeBySex(ActionCondition action) {
    return ToCostume(action.CostumeBySex());
}

// Who has never been out is shown the garage first.
Routine ToOuting(ActionCondition action) {
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_GoOut))
        co_return SystemUnlockHelper::ShowUnlockMsg(SysID::ID_GoOut);
    // Either guide is enough to go on to the choice of outings.
    if (!Neighbours::IsGuideComplete("TenthGuide") && !Neighbours::IsGuideComplete("FifteenthGuide")) {
        Pop_GoOutActivity::Open();
        co_return;
    }
    auto choice = Pop_GoOutSelectActivity::Open();
    auto* outing = GameDataMgr::GoOutActivityCfgs->GetConfig(action.Value2);
    if (!choice || !outing) co_return;
    // Goes down from the outing's stars to the highest level that is unlocked. With 4 stars and
    // levels up to 2 unlocked it tries 4 and 3 and stays at 2. Level 1 is taken without asking, so
    // the loop ends.
    int64_t stars = outing->StarLevel;
    while (stars > 1 && !choice->IsUnlocked(stars)) stars--;
    choice->TogChange(stars);
    choice->JumpTable(outing->ID);
    co_await Seconds(0.3f);
    if (choice) TutorialHelper::ShowWeekHand(choice->GetCelHandTran(outing->ID));
}

Routine ToVehicle(ActionCondition) {
    if (SystemUnlockHelper::IsUnlock(SysID::ID_GoOut)) Pop_CarUp::Open();
    co_return;
}

Routine ToDuel(ActionCondition) {
    PointAt(FBtn_Solo::Instance);
    co_return;
}

// To the weakest of the rivals above the player.
Routine ToBattle(ActionCondition) {
    auto pop = Pop_Platform::Open();
    if (!pop) co_return;
    // Without a contract there is nobody to challenge, and the hand points at the button for
    // signing one.
    if (!GameDataMgr::_LivePlatformUserData->GetCurSignPlatformCfg())
        co_return PointAt(pop->UIBtn_SignPlatform);
    co_await Seconds(0.3f);
    if (!pop) co_return;
    Sol_LivePlatformAnchors* weakest = nullptr;
    for (auto* cell : pop->TV_AnchoresRanking->Cells()) {
        // Casting to a reference throws if a cell is of another type, so this list has to consist
        // of Sol_LivePlatformAnchors.
        auto& rival = dynamic_cast<Sol_LivePlatformAnchors&>(*cell);
        // A larger rank is a weaker rival: of the ranks 3, 7 and 5 the one at 7 is chosen. Cells
        // whose button does not run cannot be challenged and are passed over.
        if (rival.UIBtn_PK->IsRunning() && (!weakest || rival.rank > weakest->rank)) weakest = &rival;
    }
    if (weakest) PointAt(weakest->UIBtn_PK);
}

Routine ToSignPlatform(ActionCondition) {
    Pop_PlatformRanking::Open();
    co_return;
}

Routine ToBattleCard(ActionCondition) {
    if (!GameDataMgr::_LivePlatformUserData->GetCurSignPlatformCfg()) {
        UIMgr::ShowMessageCenter("请先签约平台");
        co_return;
    }
    auto pop = Pop_MyPKCard::Open();
    co_await Seconds(0.3f);
    // The pop may not have opened or may be closed again, and it may hold no card; in each case
    // the way ends without a hand.
    if (auto* card = pop ? pop->GetNode().GetBelow<Sol_PKGameCardCell>() : nullptr)
        TutorialHelper::ShowWeekHand(&card->GetNode());
}

Routine ToUnlockSystem(ActionCondition action) {
    // The studio is the one system with a lock to point at here; for others the task leads
    // nowhere.
    if (action.Value2 != SysID::ID_Studio) co_return;
    auto studio = Focus(EGameView::View_Studio);
    auto* lock = studio ? studio->GetNode().GetBelow<ViewStudioLock>() : nullptr;
    if (lock) PointAt(lock->LockButton());
}

Routine ToSkill(ActionCondition action) {
    auto card = Pop_CharacterInfo::Open();
    auto skill = FromText<ECharacterProperty>(action.Value2);
    // The card is open by now, so a text that names no property still shows the card, just without
    // a hand.
    if (!skill) co_return;
    co_await Seconds(0.3f);
    if (card) TutorialHelper::ShowWeekHand(card->GetHandTipTran(*skill));
}

Routine ToPotency(ActionCondition) {
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Character))
        co_return SystemUnlockHelper::ShowUnlockMsg(SysID::ID_Character);
    if (auto card = Pop_CharacterInfo::Open()) PointAt(card->UIBtn_MakeSure);
}

Routine ToFriends(ActionCondition) {
    PointAt(FBtn_Friend::Instance);
    co_return;
}

Routine ToTraining(ActionCondition) {
    Focus(EGameView::View_Studio);
    PointAt(FBtn_TaskAlloc::Instance);
    co_return;
}

Routine ToDoubleIncome(ActionCondition) {
    auto button = FBtn_Double::Instance;
    if (!button) co_return;
    // While this is locked the hand just points at the button. Once unlocked the way presses the
    // button itself and looks for the offer at once, without a wait.
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Live_Doubler)) co_return PointAt(button);
    button->ClickButton();
    if (auto offer = PopMgr::Instance()->FindActive<Pop_DoubleLiveGift>()) PointAt(offer->UIBtn_ADGet);
}

}  // namespace

// Ties each kind of task to its way; several kinds may share one. The order has no meaning as long
// as a kind is listed once, because Find takes the first match. A new kind needs an entry here, or
// Jump does nothing for it.
const std::vector<std::pair<EActionConditionType, TutorialHelper::Way>> TutorialHelper::canJumpL = [] {
    using enum EActionConditionType;
    return std::vector<std::pair<EActionConditionType, Way>>{
        {PurchaseGame, ToBuyGame},
        {PurchaseStaff, IUpStaffLevel},
        {LiveGameComplete, JumpToLiveTargetGame},
        {SoloComplete, ToDuel},
        {CharacterAttrUp, ToSkill},
        {GoOutActivity, ToOuting},
        {SmallGameStudio, ToTraining},
        {SmallGamePotency, ToPotency},
        {BuyCharacterSkin, ToBuyCostume},
        {BuyCharacterSkinBySex, ToBuyCostumeBySex},
        {LiveInteractTimes, JumpLiveInteracter},
        {TalkWithFriendTimes, ToFriends},
        {StaffWorkTimes, ToStaffWork},
        {PlatformPKTimes, ToBattle},
        {UseProficiencyPropTimes, ToBattleCard},
        {UpdateVehicle, ToVehicle},
        {SignPlatform, ToSignPlatform},
        {UpdateTargetGameTimes, ToUpdateGame},
        {SystemUnlock, ToUnlockSystem},
        {UpTrafficToXLv, ToVehicle},
        {UpStaffToXLv, IUpStaffLevel},
        {UpdateTargetGame, ToUpdateGame},
        {UseDoubleIncome, ToDoubleIncome},
        {CompleteLiveTimes, ToLive},
        {TotalLiveInteractTimes, JumpLiveInteracter},
        {TotalLiveGameTimes, JumpToLiveTargetGame},
    };
}();

TutorialHelper::Way TutorialHelper::Find(EActionConditionType jumpType) {
    auto found = std::ranges::find(canJumpL, jumpType, &decltype(canJumpL)::value_type::first);
    // A kind without a way gives a null pointer, which callers have to test before the call.
    return found == canJumpL.end() ? nullptr : found->second;
}

void TutorialHelper::Jump(const ActionCondition& action) {
    auto kind = action.Kind();
    // The way receives its own copy of the action, as it may still be running when the caller's is
    // gone. A kind that cannot be read and one without a way both end here silently.
    if (auto way = kind ? Find(*kind) : nullptr) Start(way(action));
}

void TutorialHelper::LiveGame(const std::string& gameID) {
    Start(ILiveGame(gameID));
}

void TutorialHelper::BuyGame(const std::string& GameID) {
    Start(IBuyGame(GameID));
}

void TutorialHelper::ShowWeekHand(const Ref<Node>& target) {
    // Asked once, when the call is made: during a guide the hand is the guide's, and the request
    // is dropped, not put off.
    if (!Neighbours::IsGuiding()) Start(PointWhereItStops(target));
}

}  // namespace Game
