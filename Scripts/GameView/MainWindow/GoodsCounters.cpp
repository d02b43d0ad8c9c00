/*
 * Keeps the counters of coins, fans and books in step with the bag. They share GoodsCounter and
 * differ in their goods id, by which each picks its own changes out of the bag's events.
 * FlyToCounter uses the same ids to find where won goods fly.
 */
#include "Scripts/GameView/MainWindow/GoodsCounters.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"

namespace Game {
FOUND_BY_NAME(GoodsCounter)
FOUND_BY_NAME(FBtn_Coin)
FOUND_BY_NAME(FBtn_Fans)
FOUND_BY_NAME(FBtn_ExpBook)

void GoodsCounter::Enabled() {
    BaseFuncButton::Enabled();
    // Changes made while the counter was disabled were not heard, so it reads the bag once here.
    Refresh();
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &GoodsCounter::OnBagItemCountChanged);
}

void GoodsCounter::Disabled() {
    BaseFuncButton::Disabled();
    MEventCentre::RemoveListener(this);
}

void GoodsCounter::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    if (args.id == goodsId) Refresh();
}

void GoodsCounter::Refresh() {
    std::string amount = std::to_string(GameDataMgr::_InBagItemUserData->GetAmountById(goodsId));
    // A new roll begins at the number that the last one has come to.
    roll.Kill();
    // The first amount has no earlier number to roll from and is written directly. Later the text
    // on show is the start: with 120 on show and 150 in the bag, it rolls from 120 to 150.
    if (std::exchange(_Synced, true))
        roll = ExtendMethods::_TweenTextNumber(number, number->GetText(), amount);
    else
        number->SetText(amount);
}

void FlyToCounter(const std::string& goodsId, const Ref<Node>& startTran) {
    auto coins = FBtn_Coin::Instance;
    auto fans = FBtn_Fans::Instance;
    auto books = FBtn_ExpBook::Instance;
    // Goods without a counter, or whose counter has no instance now, fly nowhere.
    if (coins && goodsId == GoodsID::ID_Coin) coins->FlyCoinToUI(startTran);
    if (fans && goodsId == GoodsID::ID_Fans) fans->FlyFansToUI(startTran);
    if (books && goodsId == GoodsID::ID_ExpBook) books->FlyExpBookToUI(startTran);
}

}  // namespace Game
