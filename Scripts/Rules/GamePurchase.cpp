/*
 * Runs a purchase as a chain: conditions, price, handing over, payment. The first three can each
 * stop it before anything is paid, and the two checks can tell the player why. It also works out
 * how a price is split between the player's goods and an ad.
 */
#include "Scripts/Rules/GamePurchase.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"

namespace Game {

bool GamePurchase::IsMeetCondition(const ListOf<ICondition>& conditions, bool showMessage) {
    std::vector<const ICondition*> notMeets;
    if (ConditionHelper::IsMeetCondition(conditions, &notMeets)) return true;
    // Only the first unmet condition is told. front() relies on the list having an entry whenever
    // the check fails.
    if (showMessage) Neighbours::ShowMessage(ConditionHelper::ConvertToString(*notMeets.front(), true));
    return false;
}

bool GamePurchase::IsMeetConsume(const ListOf<IGoods>& consume, bool showMessage) {
    for (auto* goods : consume) {
        if (goods->GetGoodsID().empty()) Log::e("==购买时,发生配置消耗条件ID为空");
        if (ConsumeHelper::CheckConsume(*goods)) continue;
        // The first price that falls short ends the check, so the player gets one message at most.
        if (showMessage)
            Neighbours::ShowMessage(goods->GetGoodsID() == GoodsID::ID_Coin
                                        ? "Store_Tip_1004"
                                        : ConsumeHelper::ConvertToString(*goods));
        return false;
    }
    return true;
}

bool GamePurchase::Purchase(const ListOf<IGoods>& goods, const ListOf<ICondition>& conditions,
                            const Claim& ClaimGoods) {
    if (!IsMeetCondition(conditions) || !IsMeetConsume(goods)) return false;
    // The claim runs before the payment, so a refusal costs nothing.
    if (ClaimGoods && !ClaimGoods()) return false;
    // The thing is already handed over here, so a failed payment is logged and the purchase still
    // counts.
    if (!ConsumeHelper::PayConsomes(goods)) Log::e("已经确认可以支付代价，但是实际支付时无法完成操作");
    return true;
}

bool GamePurchase::CanAdPayRest(const std::string& goodsId, int64_t price, int64_t percent) {
    // The percentage becomes a fraction: 30 is passed as 0.3.
    return GameDataMgr::_InBagItemUserData->CheckAmountIsReach(goodsId, price, float(percent) / 100);
}

int64_t GamePurchase::AmountBesideAd(const std::string& goodsId, int64_t price) {
    // With a price of 500 and 320 in the bag, the player pays 320; with 800 in the bag, 500.
    return std::min(price, GameDataMgr::_InBagItemUserData->GetAmountById(goodsId));
}

}  // namespace Game
