/*
 * Raises an owned game by one level, after showing what that level changes, asks for and costs.
 * Open(data) stores the game id, RefreshUI() draws the group of changes and the price, and
 * NextLevel() supplies the row on which price, checks and purchase all rest. Coins and the ad are
 * two ways of paying that meet in UpLevelAGame(), which writes the level and announces it. Closing
 * calls the opener back so that it can redraw.
 */
#include "Scripts/Store/Pop_StoreGameUpdate.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Store/GameOffer.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Group_UpdateGameCondAndProp)
FOUND_BY_NAME(Pop_StoreGameUpdate)

using ExtendMethods::_ToLanguage;

// ---- what changes

void Group_UpdateGameCondAndProp::Show(const LiveGameCfgsItem& game) {
    auto& table = *GameDataMgr::LiveGameCfgs;
    auto& games = *GameDataMgr::_LiveGameUserData;
    // The comparison counts as 1 or 0. If the record says 3 while level 3 is still downloading,
    // shown is 2, and the changes listed are those from 2 to 3.
    const int64_t level = games.GetGameLevel(game.ID);
    // While a level downloads, it still counts as the next one.
    const int64_t shown = level - (games.GetGameStatus(game.ID) == EStoreGameStatus::InUpLevel);

    RowsOf<PropertyChangeTemplete> changes{Sol_UpdateGamePropertyChange, Tran_PropertyChangeContent};
    // The rows of the last showing are removed first; otherwise they would pile up each time the
    // pop is drawn.
    changes.Clear();
    for (auto& info : table.GetVerChangeInfo(game.ID, shown))
        changes.Add().InitData(
            {_ToLanguage(info.title) + " " + _ToLanguage(info.pre), _ToLanguage(info.last)});
    // At the top level there is no row after this one, and the text below shows 0.
    auto* after = shown < table.GetMaxLevel(game.ID) ? table.GetTargetLevelData(game.ID, shown + 1) : nullptr;
    ImgTxt_ChangeHot->SetText(
        Format(_ToLanguage("StoreGame_UI_1021"), after ? after->HotRecovery : int64_t(0)));

    KKTxt_ConditionTxt->SetText(_ToLanguage("StoreGame_UI_1016"));
    // The heading stays hidden until a condition that is not null turns up, so that it never
    // stands over an empty list.
    KKTxt_ConditionTxt->GetNode().SetActive(false);
    RowsOf<ConditionTemplete> conditions{Sol_UpdateGameCondition, Tran_ConditionContent};
    conditions.Clear();
    // This goes by the recorded level and not by shown, so during a download the conditions are
    // already those of the level after it. At the maximum there are none to list.
    if (level >= table.GetMaxLevel(game.ID)) return;
    for (auto& condition : table.GetTargetLevelCondition(game.ID, level + 1))
        if (!ConditionHelper::IsConditionNull(condition)) {
            KKTxt_ConditionTxt->GetNode().SetActive(true);
            conditions.Add().InitData(condition);
        }
}

// ---- the pop

void Pop_StoreGameUpdate::Open() {
    PopMgr::Instance()->Open<Pop_StoreGameUpdate>();
}

void Pop_StoreGameUpdate::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StoreGameUpdate::OnUIBtn_CloseClick});
    ExtendMethods::SetOnClick(UIBtn_Buy, {this, &Pop_StoreGameUpdate::OnUIBtn_BuyClick});
    ExtendMethods::SetOnClick(UIBtn_ADFillCoin, {this, &Pop_StoreGameUpdate::OnUIBtn_ADFillCoinClick});
}

void Pop_StoreGameUpdate::Open(const OpenData& data) {
    PopBase::Open(data);
    if (auto* args = std::any_cast<Pop_StoreGameUpdateOpenArgs>(&data)) {
        gameID = args->gameId;
        closeCallBack = args->closeCallBack;
    }
}

void Pop_StoreGameUpdate::OnClosed() {
    PopBase::OnClosed();
    closeCallBack();
}

void Pop_StoreGameUpdate::RefreshUI(const OpenData&) {
    // Opened without arguments, the pop may have no id yet; then nothing is drawn.
    auto* game = gameID.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(gameID);
    if (!game) return;
    Group_UpdateGameBaseInfo->InitData(game);
    Group_UpdateGameCondAndProp->Show(*game);
    auto* next = NextLevel(gameID);
    if (!next) return;
    GameOffer::Show(*next, *ImgTxt_Buy, *ImgTxt_DownLoadTime);
    // The shortage of coins is shown only when it is all that stands in the way; with an unmet
    // condition, more coins would not help.
    const bool isShort = CheckCondition(false) && !CheckConsum(false);
    ImgTxt_NotEnoughTip->GetNode().SetActive(isShort);
    if (isShort) ImgTxt_NotEnoughTip->SetTxt(GoodsID::ID_Coin, next->Price);
    // The price is that of the next level, but the limit for the ad comes from the row of the
    // present one. Going from 2 to 3, the price is read from row 3 and VideoFixCoin from row 2.
    // Without that row the ad button stays hidden.
    auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(gameID, next->Level - 1);
    UIBtn_ADFillCoin->GetNode().SetActive(
        isShort && level && GamePurchase::CanAdPayRest(GoodsID::ID_Coin, next->Price, level->VideoFixCoin));
}

bool Pop_StoreGameUpdate::CheckCondition(bool showMsg) const {
    std::string why;
    if (GameDataMgr::_LiveGameUserData->CheckGameCanUpLevel(gameID, &why)) return true;
    if (showMsg) UIMgr::ShowMessageCenter(why);
    return false;
}

bool Pop_StoreGameUpdate::CheckConsum(bool showMsg) const {
    return GameOffer::CanPay(NextLevel(gameID), showMsg);
}

const GameLVsItem* Pop_StoreGameUpdate::NextLevel(const std::string& gameId) {
    auto& table = *GameDataMgr::LiveGameCfgs;
    const int64_t level = GameDataMgr::_LiveGameUserData->GetGameLevel(gameId) + 1,
                  max = table.GetMaxLevel(gameId);
    // The comma logs the error and then yields the null that is returned. With a maximum of 5, a
    // game at level 5 asks for 6 and ends here.
    if (level > max)
        return Log::e(Format("id为:{0}的游戏最大等级为:{1} 但是现在想要升级到第{2}级", gameId, max, level)),
               nullptr;
    return table.GetTargetLevelData(gameId, level);
}

void Pop_StoreGameUpdate::UpLevelAGame(const std::string& gameId, int64_t level) {
    // Payment is already made when this runs. If the level cannot be set, neither sound, message
    // nor event follows.
    if (!GameDataMgr::_LiveGameUserData->SetAGameLevel(gameId, level, TimeHelper::GetServerTime())) return;
    MAudioMgr::Instance()->PlayBought();
    UIMgr::ShowMessageCenter("升级成功");
    MEventCentre::Broadcast(MEventType::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{gameId, int32_t(level)});
}

void Pop_StoreGameUpdate::OnUIBtn_BuyClick() {
    if (!CheckCondition(true) || !CheckConsum(true)) return;
    auto* next = NextLevel(gameID);
    // The level is raised only if the coins were really taken. The pop closes either way, whereas
    // a failed check above leaves it open.
    if (GameDataMgr::_InBagItemUserData->ReleaseItem(GoodsID::ID_Coin, next->Price))
        UpLevelAGame(gameID, next->Level);
    Close();
}

void Pop_StoreGameUpdate::OnUIBtn_ADFillCoinClick() {
    auto* next = NextLevel(gameID);
    if (!next) return;
    // Id, level and price are copied when the ad starts, so a change of gameID meanwhile does not
    // matter. For a step from 3 to 4 the callback holds 4 and goes on only if the game is still at
    // 3, which also keeps one ad from raising it twice.
    AdsPlayMgr::Reward().Play(
        [gameId = gameID, level = next->Level, price = next->Price] {
            // Bought plainly in the meantime: there is nothing left to pay for.
            if (GameDataMgr::_LiveGameUserData->GetGameLevel(gameId) != level - 1) return;
            // PayWithAd() has to succeed before the level is touched.
            if (GameOffer::PayWithAd(price)) UpLevelAGame(gameId, level);
        },
        "补足差价-硬币", "", {this, &Pop_StoreGameUpdate::Close});
}

}  // namespace Game
