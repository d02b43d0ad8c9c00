/*
 * Holds the steps that the first guides share around a live: choosing a game, buying it if needed,
 * starting the live and watching it rush to its end. The routines await the click steps of the
 * guide scripts one after another, each on a popup that the step before is expected to open. The
 * helpers at the end adjust the bag, so that a guided purchase or live does not fail for lack of
 * goods.
 */
#include "Scripts/Guide/BeginnerGuide.h"

#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Live/Preparing/Pop_LivePrepare.h"
#include "Scripts/Live/Preparing/Pop_SelectGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"

namespace Game {

namespace {

Ref<UIButton> ButtonIn(const Ref<Node>& cell) {
    return cell ? cell->GetBelow<UIButton>() : nullptr;
}

}  // namespace

void BeginnerGuide::StopScript() {
    GuideScript::StopScript();
    LiveHelper::RecoverLive();
}

// ---- a live

/// With games of the player's own the way to the store is the last of them.
Ref<UIButton> BeginnerGuide::ToStore() {
    auto choice = PopMgr::Instance()->FindActive<Pop_SelectGame>();
    if (!choice) return nullptr;
    auto cell = choice->GetGoShopCell();
    return cell ? ButtonIn(cell) : choice->UIBtn_GoShop;
}

Routine BeginnerGuide::IPickGame(std::string game, GameRows rows) {
    auto choice = PopMgr::Instance()->FindActive<Pop_SelectGame>();
    if (choice && choice->hasGame(game)) {
        choice->JumpTable(game);
        co_await Seconds(0.1f);
        // The popup may have closed during the pause, so it is checked again before its cell is
        // asked for.
        const Ref<UIButton> own = choice ? ButtonIn(choice->GetCellItemTransform(game)) : nullptr;
        co_await IWaitUntilClickButton(own, rows.own);
        co_return;
    }
    co_await IClick(ToStore, rows.toStore);
    Ref<UIButton> onShelf;
    const float end = GameTime() + SoonSeconds;
    co_await Until([&] {
        auto store = PopMgr::Instance()->FindActive<Pop_LiveStore>();
        // Looked up anew in each check, since popup and cell can appear later than the click. If
        // time runs out, onShelf stays null and the click step below ends by itself.
        if (store) onShelf = ButtonIn(store->GameTab()->GetCellItemTransform(game));
        return onShelf || GameTime() > end;
    });
    // Done before the game is picked, so the coins are there by the time the buy button is tapped.
    if (auto* offer = GameDataMgr::LiveGameCfgs->GetBuyData(game)) MakeUpFor(GoodsID::ID_Coin, offer->Price);
    co_await IWaitUntilClickButton(onShelf, rows.pick);
    co_await IClick(InPop<&Pop_StoreGameDetail::UIBtn_Buy>, rows.buy);
}

Routine BeginnerGuide::IGoLive(std::string_view live, std::string_view start, std::string_view styleResult) {
    co_await IClick(InPop<&Pop_StoreGameDetail::UIBtn_Live>, live);
    co_await Seconds(0.3f);
    co_await IClick(InPop<&Pop_LivePrepare::UIBtn_StreamingStart>, start);
    if (styleResult.empty()) co_return;
    {
        // The block bounds the lifetime of this object: it lasts for the two seconds and is gone
        // before the next click is asked for.
        const Spectacle result;
        co_await Seconds(2);
    }
    co_await IClick(InPop<&Pop_LivePrepare::UIBtn_Left>, styleResult);
}

Routine BeginnerGuide::IWatchRush() {
    constexpr float RushSeconds = 5, ConfettiSeconds = 1.5f;
    GuideManager::SetMask(false);
    co_await Seconds(RushSeconds);
    GuideManager::SetMask(true);
    const Spectacle end;
    co_await Seconds(ConfettiSeconds);
}

void BeginnerGuide::MakeUpFor(const std::string& goods, int64_t price) {
    auto& bag = *GameDataMgr::_InBagItemUserData;
    // Adds just the difference: at a price of 300 and 120 in the bag it adds 180. With 300 or more
    // nothing changes, so no one loses anything.
    if (const int64_t missing = price - bag.GetAmountById(goods); missing > 0) bag.AddItem(goods, missing);
}

void BeginnerGuide::ResetStamina(int64_t spent) {
    auto* row = GameDataMgr::InBagItemCfgs->GetConfig(GoodsID::ID_Power);
    if (row)
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount(GoodsID::ID_Power, row->DefaultAmount - spent);
}

}  // namespace Game
