#include "Scripts/Guide/TutorialHelper.h"

#include <algorithm>

#include "Engine/Scene/Routines.h"
#include "Scripts/Framework/DelayCallAction.h"
#include "Scripts/GameView/ScenesNavigation.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/ViewStudioLock.h"
#include "Scripts/Live/AudienceInteract_ButtonDialog.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Pop_DoubleLiveGift.h"
#include "Scripts/Live/Pop_SelectGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
namespace {

void Start(Routine way) {
    DelayCallAction::Instance()->StartRoutine(std::move(way));
}

// ---- steps

template <class T>
void PointAt(const Ref<T>& control) {
    if (control) TutorialHelper::ShowWeekHand(&control->GetNode());
}
void PointIfUsable(const Ref<UIButton>& button) {
    if (button && button->GetNode().IsActiveInTree() && button->IsInteractable())
        TutorialHelper::ShowWeekHand(&button->GetNode());
}

Ref<ViewBase> Focus(EGameView room) {
    auto view = ViewMgr::Instance()->Find<ViewBase>(room);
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
    auto* game = GameDataMgr::LiveGameCfgs->GetConfig(id);
    if (!game || GameDataMgr::_LiveGameUserData->FindGame(id)) co_return;
    if (!ConditionHelper::GetNotMeetCondition(game->Unlock)) {
        if (auto detail = OpenDetail(id)) PointAt(detail->UIBtn_Buy);
        co_return;
    }
    Pop_LiveStore::showTag = Pop_LiveStore::Games;
    Group_StoreGame::currentType = FromText<ELiveGameType>(game->Type).value_or(ELiveGameType::PC);
    auto store = Pop_LiveStore::Open();
    co_await Seconds(0.3f);
    if (!store) co_return;
    store->GameTab()->JumpTable(id);
    auto cell = [&] { return store->GameTab()->GetCellItemTransform(id); };
    auto isThere = [&] { return !store || cell(); };
    co_await Until(isThere);
    if (store) TutorialHelper::ShowWeekHand(cell());
}

Routine ILiveGame(std::string id) {
    Focus(EGameView::View_LiveRoom);
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::None) {
        UIMgr::ShowMessageCenter("主播正在直播中");
        PointAt(FBtn_Streaming::Instance);
        co_return;
    }
    auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(id);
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
    if (!GameDataMgr::_LiveGameUserData->FindGame(id)) {
        co_await IBuyGame(id);
        co_return;
    }
    auto detail = OpenDetail(id);
    co_await Seconds(0.3f);
    if (detail) PointIfUsable(detail->UIBtn_UpLevel);
}

// ---- the ways

Routine ToBuyGame(ActionCondition action) {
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

Routine ToUnlockSystem(ActionCondition action) {
    if (action.Value2 != SysID::ID_Studio) co_return;
    auto studio = Focus(EGameView::View_Studio);
    auto* lock = studio ? studio->GetNode().GetBelow<ViewStudioLock>() : nullptr;
    if (lock) PointAt(lock->LockButton());
}

Routine ToDoubleIncome(ActionCondition) {
    auto button = FBtn_Double::Instance;
    if (!button) co_return;
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Live_Doubler)) co_return PointAt(button);
    button->ClickButton();
    if (auto offer = PopMgr::Instance()->FindActive<Pop_DoubleLiveGift>()) PointAt(offer->UIBtn_ADGet);
}

}  // namespace

const std::vector<std::pair<EActionConditionType, TutorialHelper::Way>> TutorialHelper::canJumpL = [] {
    using enum EActionConditionType;
    return std::vector<std::pair<EActionConditionType, Way>>{
        {PurchaseGame, ToBuyGame},
        {PurchaseStaff, nullptr},
        {LiveGameComplete, JumpToLiveTargetGame},
        {SoloComplete, nullptr},
        {CharacterAttrUp, nullptr},
        {GoOutActivity, nullptr},
        {SmallGameStudio, nullptr},
        {SmallGamePotency, nullptr},
        {BuyCharacterSkin, ToBuyCostume},
        {BuyCharacterSkinBySex, ToBuyCostumeBySex},
        {LiveInteractTimes, JumpLiveInteracter},
        {TalkWithFriendTimes, nullptr},
        {StaffWorkTimes, nullptr},
        {PlatformPKTimes, nullptr},
        {UseProficiencyPropTimes, nullptr},
        {UpdateVehicle, nullptr},
        {SignPlatform, nullptr},
        {UpdateTargetGameTimes, ToUpdateGame},
        {SystemUnlock, ToUnlockSystem},
        {UpTrafficToXLv, nullptr},
        {UpStaffToXLv, nullptr},
        {UpdateTargetGame, ToUpdateGame},
        {UseDoubleIncome, ToDoubleIncome},
        {CompleteLiveTimes, ToLive},
        {TotalLiveInteractTimes, JumpLiveInteracter},
        {TotalLiveGameTimes, JumpToLiveTargetGame},
    };
}();

TutorialHelper::Way TutorialHelper::Find(EActionConditionType jumpType) {
    auto found = std::ranges::find(canJumpL, jumpType, &decltype(canJumpL)::value_type::first);
    return found == canJumpL.end() ? nullptr : found->second;
}

void TutorialHelper::Jump(const ActionCondition& action) {
    auto kind = action.Kind();
    if (auto way = kind ? Find(*kind) : nullptr) Start(way(action));
}

void TutorialHelper::LiveGame(const std::string& gameID) {
    Start(ILiveGame(gameID));
}

void TutorialHelper::BuyGame(const std::string& GameID) {
    Start(IBuyGame(GameID));
}

void TutorialHelper::ShowWeekHand(const Ref<Node>& target) {
    if (Neighbours::IsGuiding()) return;
    DelayCallAction::Instance()->DelayStart(0.1f, [target] {
        if (target) ShowHandTip({target->WorldPosition().x, target->WorldPosition().y, 0});
    });
}

}  // namespace Game
