/*
 * Shows the price and download time of an offer and settles its coins with the bag, telling the
 * player in a message when that fails.
 */
#include "Scripts/Store/GameOffer.h"

#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/GamePurchase.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/UI/Cells/PriceText.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {

void GameOffer::Show(const GameLVsItem& offer, CustomImageText& price, CustomImageText& downloadTime) {
    price.SetText(PriceText(offer.Price));
    downloadTime.GetNode().SetActive(offer.UpgradeTime > 0);
    if (offer.UpgradeTime <= 0) return;
    // Below 1 there is no saving to speak of, so another text is chosen. The time itself goes in
    // uncut, with the saving beside it.
    const int64_t saved = GameDataMgr::_LiveGameUserData->GetReduceDownLoadTime();
    downloadTime.SetText(
        Format(ExtendMethods::_ToLanguage(saved < 1 ? "StoreGame_UI_1011" : "StoreGame_UI_1038"),
               TimerMgr::FormatTime(int32_t(offer.UpgradeTime)), saved));
}

bool GameOffer::CanPay(const GameLVsItem* offer, bool showMsg) {
    // A missing offer counts as one that can't be paid, with the same message.
    if (offer && GameDataMgr::_InBagItemUserData->CheckConsum(GoodsID::ID_Coin, offer->Price)) return true;
    if (showMsg) UIMgr::ShowMessageCenter("金币不足");
    return false;
}

bool GameOffer::PayWithAd(int64_t price) {
    // May be less than the price; only this part leaves the bag, as the ad stands for the rest.
    const int64_t coins = GamePurchase::AmountBesideAd(GoodsID::ID_Coin, price);
    if (GameDataMgr::_InBagItemUserData->ReleaseItem(GoodsID::ID_Coin, coins)) return true;
    UIMgr::ShowMessageCenter("金币扣除失败");
    return false;
}

}  // namespace Game
