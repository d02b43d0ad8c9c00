/*
 * Checks prices against the player's bag, takes them out of it and puts them into words. Checking
 * and paying share PayConsome, which asks the bag first and releases goods only when told to pay.
 * The list forms work through their prices one at a time on top of the single forms.
 */
#include "Scripts/Rules/ConsumeHelper.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

PayConsumeResult ConsumeHelper::PayConsome(const IGoods& consumeInfo, bool pay) {
    auto& bag = Loaded(GameDataMgr::_InBagItemUserData);
    PayConsumeResult result;
    // The check fills NeedCount before anything is released. When paying, ReleaseItem then has the
    // last word on PaySuc.
    result.PaySuc = bag.CheckConsum(consumeInfo, &result.NeedCount);
    if (result.PaySuc && pay)
        result.PaySuc =
            bag.ReleaseItem(consumeInfo.GetGoodsID(), EngineExtensions::ToLong(consumeInfo.GetGoodsCount()));
    return result;
}

bool ConsumeHelper::CheckConsume(const IGoods& consume) {
    return PayConsome(consume, false).PaySuc;
}

bool ConsumeHelper::CheckConsume(const ListOf<IGoods>& consumes, std::vector<const IGoods*>* notMeet) {
    std::vector<const IGoods*> missing;
    for (auto* consume : consumes)
        if (!CheckConsume(*consume)) missing.push_back(consume);
    bool canPay = missing.empty();
    // The caller's list is replaced, not added to, so it comes back empty when everything can be
    // paid.
    if (notMeet) *notMeet = std::move(missing);
    return canPay;
}

bool ConsumeHelper::PayConsomes(const ListOf<IGoods>& consumes,
                                std::unordered_map<const IGoods*, PayConsumeResult>* results) {
    if (results) results->clear();
    bool isPaid = true;
    for (auto* consume : consumes) {
        // Paid before the result is joined with &&, so that a failed price does not keep the later
        // ones from being paid.
        auto result = PayConsome(*consume, true);
        isPaid = isPaid && result.PaySuc;
        if (results) results->emplace(consume, result);
    }
    return isPaid;
}

std::string ConsumeHelper::ConvertToString(const ListOf<IGoods>& consumes) {
    std::string text;
    for (auto* consume : consumes) {
        auto* row = GameDataMgr::InBagItemCfgs->GetConfig(consume->GetGoodsID());
        // One unknown ID drops the whole text, and the single form then falls back to its default
        // value.
        if (!row) {
            Log::w("转换文本失败 id=" + consume->GetGoodsID() + " , count = " + consume->GetGoodsCount());
            return "";
        }
        // Text that is still empty marks the first price, which gets the heading; the later ones
        // get a separator.
        text += ExtendMethods::_ToLanguage(text.empty() ? "需要:" : "、");
        text += ExtendMethods::_ToLanguage(row->NameID) + "x" + consume->GetGoodsCount();
    }
    return text;
}

std::string ConsumeHelper::ConvertToString(const IGoods& consume, const std::string& defaultValue) {
    std::string text = ConvertToString(std::vector<const IGoods*>{&consume});
    return text.empty() ? defaultValue : text;
}

bool ConsumeHelper::IsNull(const IGoods& goods) {
    // Compared as text, without reading a number: only an empty count or exactly "0" costs
    // nothing.
    std::string count = goods.GetGoodsCount();
    return count.empty() || count == "0";
}

}  // namespace Game
