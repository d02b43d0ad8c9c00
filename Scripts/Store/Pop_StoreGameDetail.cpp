/*
 * Presents one live game and lets the player buy it, shorten its download, raise its level or go
 * live with it. SetData() picks the game, and Refresh() then draws one of three states from the
 * player's record: no record is an offer, a record whose end time lies ahead is a download, and
 * any other record is an owned game. The click handlers look at the records again instead of
 * relying on what was drawn, because time, ads and other screens can change them. A status event
 * for the same game leads back to Refresh().
 */
#include "Scripts/Store/Pop_StoreGameDetail.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/ReddotMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Store/GameOffer.h"
#include "Scripts/Store/Pop_StoreGameUpdate.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Pop_StoreGameDetail)

namespace {

using ExtendMethods::_ToLanguage;

LiveGameUserData& Games() {
    return *GameDataMgr::_LiveGameUserData;
}

/// Buys the game, whatever screen shows it.
bool Grant(const std::string& gameId) {
    // No coins are taken here: both callers pay first and call this only when the payment went
    // through. If the game cannot be added, there is no sound, event or message.
    if (!Games().AddANewGame(gameId, TimeHelper::GetServerTime())) return false;
    MAudioMgr::Instance()->PlayBought();
    // The 1 is the level reached, since a game just bought starts there; the level-up pop sends
    // the same event with higher levels.
    MEventCentre::Broadcast(MEventType::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{gameId, 1});
    UIMgr::ShowMessageCenter("购买成功");
    return true;
}

bool IsLive() {
    return LiveHelper::GetCurLiveStatus() != ELiveStatus::None;
}

}  // namespace

Ref<Pop_StoreGameDetail> Pop_StoreGameDetail::Open() {
    return PopMgr::Instance()->Open<Pop_StoreGameDetail>();
}

void Pop_StoreGameDetail::Init(const OpenData&) {
    using Self = Pop_StoreGameDetail;
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Self::OnUIBtn_CloseClick});
    ExtendMethods::SetOnClick(UIBtn_Buy, {this, &Self::OnUIBtn_BuyClick});
    ExtendMethods::SetOnClick(UIBtn_ADFillCoin, {this, &Self::OnUIBtn_ADFillCoinClick});
    ExtendMethods::SetOnClick(UIBtn_ADDown, {this, &Self::OnUIBtn_ADDownClick});
    ExtendMethods::SetOnClick(UIBtn_UpLevel, {this, &Self::OnUIBtn_UpLevelClick});
    ExtendMethods::SetOnClick(UIBtn_Live, {this, &Self::OnUIBtn_LiveClick});
}

void Pop_StoreGameDetail::Enabled() {
    PopBase::Enabled();
    // Paired with RemoveListener() in Disabled(), so that the pop hears status changes only while
    // it is enabled.
    MEventCentre::AddListener(this, MEventType::OnLiveGameStatusChangedArgs,
                              &Pop_StoreGameDetail::OnStatusChanged);
}

void Pop_StoreGameDetail::Disabled() {
    PopBase::Disabled();
    MEventCentre::RemoveListener(this);
}

void Pop_StoreGameDetail::SetData(const Pop_StoreGameDetailOpenArgs& wanted) {
    // The arguments are replaced before the lookup, so with an unknown id cfg becomes null and
    // Refresh() draws nothing.
    args = wanted;
    cfg = GameDataMgr::LiveGameCfgs->GetDataByID(args.gameId);
    if (!cfg) return;
    Refresh();
    ReddotMgr::Instance().MarkReddot(cfg->GetRedDotTypeByType(), false, cfg->ID);
}

void Pop_StoreGameDetail::OnStatusChanged(const OnLiveGameStatusChangedArgs& changed) {
    // The event goes out for other games too; only the one on display needs redrawing.
    if (changed.id == args.gameId) Refresh();
}

void Pop_StoreGameDetail::OnClosed() {
    PopBase::OnClosed();
    args.closeCallBack();
}

// ---- what the player has of it

const LiveGameUserDataArgs* Pop_StoreGameDetail::Record() const {
    return Games().GetGameDataById(args.gameId);
}

const GameLVsItem* Pop_StoreGameDetail::Level() const {
    // Without a record the row for buying is used, so price and download time can be read the same
    // way before the player owns the game.
    auto* record = Record();
    return record ? GameDataMgr::LiveGameCfgs->GetTargetLevelData(args.gameId, record->Level)
                  : GameDataMgr::LiveGameCfgs->GetBuyData(args.gameId);
}

const GameLVsItem* Pop_StoreGameDetail::NextLevel() const {
    auto* record = Record();
    // Null has two meanings here: the game is not owned, or it is at its top level. With a maximum
    // of 5, level 4 gives the row of level 5, and level 5 gives null.
    if (!record || record->Level >= GameDataMgr::LiveGameCfgs->GetMaxLevel(args.gameId)) return nullptr;
    return GameDataMgr::LiveGameCfgs->GetTargetLevelData(args.gameId, record->Level + 1);
}

bool Pop_StoreGameDetail::IsDownloading() const {
    auto* record = Record();
    // A game has its record from the moment it is bought, so the end time alone tells a download
    // from a finished game. At exactly the end time it counts as finished.
    return record && TimeHelper::GetServerTime() < record->EndTimeStamp;
}

bool Pop_StoreGameDetail::CheckConsum(bool showMsg) const {
    return GameOffer::CanPay(Level(), showMsg);
}

bool Pop_StoreGameDetail::CheckCondition(bool showMsg) const {
    std::string why;
    if (Games().CheckGameCanUpLevel(args.gameId, &why, {{"NeedFans", "Store_Tip_1005"}})) return true;
    if (showMsg) UIMgr::ShowMessageCenter(why);
    return false;
}

// ---- how it looks

void Pop_StoreGameDetail::Refresh() {
    // RefreshUI() can come before SetData(), when there is no row to draw yet.
    if (!cfg) return;
    auto* record = Record();
    KKTxt_Title->SetText(_ToLanguage(record ? "StoreGame_UI_1004" : "StoreGame_UI_1005"));
    Group_StoreBaseGameInfo->InitData(cfg);
    Group_StoreConditionAndProperty->InitData(cfg);

    // At most one of the two is true; when both are false the player has no record and the game is
    // on offer.
    const bool isDownloading = IsDownloading(), isOwned = record && !isDownloading;
    UIBtn_ADDown->GetNode().SetActive(isDownloading);
    Group_StoreDownLoading->GetNode().SetActive(isDownloading);
    Tran_UpLevelOrLive->SetActive(isOwned);
    // All parts of the offer are hidden first, and RefreshOffer() brings back those that apply.
    // Without this, a buy button from before the purchase would stay beside the download.
    for (Node* offer : {&UIBtn_Buy->GetNode(), &UIBtn_ADFillCoin->GetNode(), &ImgTxt_DownLoadTime->GetNode(),
                        &ImgTxt_NotEnoughTip->GetNode()})
        offer->SetActive(false);
    if (isDownloading)
        Group_StoreDownLoading->InitData(args.gameId);
    else
        isOwned ? RefreshOwned() : RefreshOffer();
}

void Pop_StoreGameDetail::RefreshOwned() {
    // The live record's game is compared only during a live, so an id left there from an earlier
    // one does not count.
    const bool isLive = IsLive(), isThisLive = isLive && GameDataMgr::_LiveUserData->GameID == args.gameId;
    auto* level = Level();
    UIBtn_Live->SetInteractable(!isLive);
    ImgTxt_ConsumePower->SetText(isLive || !level
                                     ? _ToLanguage("StoreGame_UI_1002")
                                     : Format(_ToLanguage("StoreGame_UI_1003"), level->StrengthConsume));

    // At the top level next is null: the button and its text disappear, the mark for the maximum
    // appears, and the rest is skipped.
    auto* next = NextLevel();
    UIBtn_UpLevel->GetNode().SetActive(next);
    KKTxt_UnlockUpLevel->GetNode().SetActive(next);
    Tran_AeaadyMax->SetActive(!next);
    if (!next) return;
    const bool isOpen = ConditionHelper::IsMeetConditions(next->LiveLvUpUnlock);
    std::string text;
    // Progress is written from the first condition only, and only if it has a second value to
    // serve as the target. With 2 lives played and a target of 5, the format gets 2 and 5;
    // otherwise the text stays empty.
    if (!next->LiveLvUpUnlock.empty() && next->LiveLvUpUnlock.front().Value.size() > 1)
        text = Format(_ToLanguage("ConditionText_UI_1016"), Games().GetGameLiveCount(args.gameId),
                      next->LiveLvUpUnlock.front().Value[1]);
    // Being live with this game replaces the progress only once the conditions are met; until then
    // the unmet condition is the more useful text.
    if (isThisLive && isOpen) text = _ToLanguage("StoreGame_UI_1002");
    KKTxt_UnlockUpLevel->SetText(text);
    KKTxt_UnlockUpLevel->SetColor(ExtendMethods::_ToColor(isOpen ? "#1FB3A3" : "#D94A78"));
    UIBtn_UpLevel->SetInteractable(isOpen && !isThisLive);
}

void Pop_StoreGameDetail::RefreshOffer() {
    auto* level = Level();
    if (!level) return;
    UIBtn_Buy->GetNode().SetActive(true);
    GameOffer::Show(*level, *ImgTxt_Buy, *ImgTxt_DownLoadTime);
    // False keeps the check silent, as this is only drawing. With enough coins, the shortage text
    // and the ad button stay hidden as Refresh() left them.
    if (CheckConsum(false)) return;
    ImgTxt_NotEnoughTip->GetNode().SetActive(true);
    ImgTxt_NotEnoughTip->SetTxt(GoodsID::ID_Coin, level->Price);
    // The ad can only stand in for missing coins, so it is offered when the other conditions hold
    // and the rest of the price is within what an ad may cover.
    UIBtn_ADFillCoin->GetNode().SetActive(
        CheckCondition(false) &&
        GamePurchase::CanAdPayRest(GoodsID::ID_Coin, level->Price, level->VideoFixCoin));
}

// ---- what the player does

void Pop_StoreGameDetail::OnUIBtn_BuyClick() {
    auto* level = Level();
    // The tests run from left to right and stop at the first failure, so the player gets one
    // reason at most, and conditions come before coins. Record() stops a second purchase of the
    // same game.
    if (!level || Record() || !CheckCondition(true) || !CheckConsum(true)) return;
    if (GameDataMgr::_InBagItemUserData->ReleaseItem(GoodsID::ID_Coin, level->Price)) Grant(args.gameId);
}

void Pop_StoreGameDetail::OnUIBtn_ADFillCoinClick() {
    auto* level = Level();
    if (!level) return;
    // The callback keeps copies of the id and price and not the pop, so it still buys the right
    // game if the pop has closed or shows another one when the ad ends.
    AdsPlayMgr::Reward().Play(
        [gameId = args.gameId, price = level->Price] {
            // The game may have been bought while the ad ran; leaving here keeps the player from
            // paying twice.
            if (Games().GetGameDataById(gameId)) return UIMgr::ShowMessageCenter("已经购买过改游戏了");
            if (GameOffer::PayWithAd(price)) Grant(gameId);
        },
        "补足差价-硬币", "");
}

void Pop_StoreGameDetail::OnUIBtn_ADDownClick() {
    // The download may have ended since the button was drawn; then the view is brought up to date
    // and no ad is played.
    if (!IsDownloading()) return Refresh();
    AdsPlayMgr::Reward().Play(
        [gameId = args.gameId] {
            // The end time has to be moved to now first, because the check that follows looks for
            // downloads that are done.
            Games().SetGameEndTimeStampsAsNow(gameId);
            if (auto& downloads = GameObserverMgr::Instance().liveGame) downloads->CheckGameIsDone();
        },
        "立即下载", "");
}

void Pop_StoreGameDetail::OnUIBtn_UpLevelClick() {
    auto* next = NextLevel();
    if (!next) return;
    if (auto* missing = ConditionHelper::GetNotMeetCondition(next->LiveLvUpUnlock))
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
    if (IsLive() && GameDataMgr::_LiveUserData->GameID == args.gameId)
        return UIMgr::ShowMessageCenter("Store_Tip_1003");
    // Closing the level pop calls Refresh(), so a new level or a started download shows here.
    PopMgr::Instance()->Open<Pop_StoreGameUpdate>(
        Pop_StoreGameUpdateOpenArgs{args.gameId, {this, &Pop_StoreGameDetail::Refresh}});
}

void Pop_StoreGameDetail::OnUIBtn_LiveClick() {
    auto* level = Level();
    if (!level || IsLive()) return;
    auto* missing = ConditionHelper::GetNotMeetCondition(level->LiveCond);
    if (!missing) return StartLive();
    // A missing friend is the one condition that can be settled from here, by an invitation; for
    // any other the player is told what is lacking.
    if (FromText<EConditionType>(missing->GetConditionType()) != EConditionType::NeedWithFriend)
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, false));
    const std::string who = missing->GetMainConditionValue();
    auto* invitation = GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs.GetTargetFriendInviteInfo(who);
    // Someone who is already a friend, or whose invitation is under way, is enough to start,
    // although the condition was reported as unmet.
    if (GameDataMgr::_FriendUserData->GetFriendState(who) == FriendState::AlreadyPass ||
        (invitation && invitation->isInInvite))
        return StartLive();
    if (!Ways::InviteFriend)
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, false));
    // The pop is tested when the invitation calls back, which may be later than this click.
    Ways::InviteFriend(who, [self = Ref<Pop_StoreGameDetail>(this)] {
        if (self) self->StartLive();
    });
}

void Pop_StoreGameDetail::StartLive() {
    // Copied first, because the callback is the opener's code and could change args before the id
    // is used. Close() comes last, so the opener's close callback follows the live preparation.
    const std::string gameId = args.gameId;
    args.onLiveCallBack();
    Ways::PrepareLive(gameId);
    Close();
}

}  // namespace Game
