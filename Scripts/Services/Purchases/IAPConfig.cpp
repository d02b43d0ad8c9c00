/*
 * Picks the subscriptions out of the product table and finds the product that matches a gift of
 * coins.
 */
#include "Scripts/Services/Purchases/IAPConfig.h"

#include "Engine/Core/ParseNumber.h"
#include "Scripts/Services/Purchases/IAPManager.h"

namespace K_SDK {

std::vector<const IAPItem*> IAPConfig::GetSubscriptionItems() const {
    // These point into iAPConfig, so they hold only while that vector is neither changed nor
    // destroyed.
    std::vector<const IAPItem*> items;
    for (auto& item : iAPConfig)
        if (item.ProductType == int32_t(IAPProductType::Subscription)) items.push_back(&item);
    return items;
}

int32_t GiftInfo::ProductId() const {
    auto& products = IAPManager::Instance->IAP_Config;
    if (propType == "golds" && products)
        for (auto& item : products->iAPConfig)
            if (item.BuyNum == Engine::ParseNumber<int32_t>(value).value_or(0)) return item.ID;
    return -1;
}

}  // namespace K_SDK
