#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"

namespace K_SDK {

enum class IAPProductType { NonConsumable = 0, Consumable = 1, Subscription = 3 };

/// Something that can be bought for money. The shop of this country reads what begins with `CN_`.
struct IAPItem {
    int32_t ID = 0;
    /// The shop's own name for it.
    std::string Product_ID;
    /// By this amount a gift finds its product; `CN_BuyNum` is what the player gets.
    int32_t BuyNum = 0;
    std::string Describe, Price;
    int32_t ProductType = int32_t(IAPProductType::Consumable);
    int32_t SubscriptionTime = 0;
    std::string CN_Product_ID;
    int32_t CN_Price = 0, CN_BuyNum = 0;
    std::string CN_Describe;
    int32_t CN_FirstBuyGiveNum = 0;

    DESCRIBE(IAPItem, Engine::Plain, ID, Product_ID, BuyNum, Describe, Price, ProductType, SubscriptionTime,
             CN_Product_ID, CN_Price, CN_BuyNum, CN_Describe, CN_FirstBuyGiveNum)
};

/// The channel's products.
struct IAPConfig {
    std::vector<IAPItem> iAPConfig;

    std::vector<const IAPItem*> GetSubscriptionItems() const;

    DESCRIBE(IAPConfig, Engine::Plain, iAPConfig)
};

/// What a purchase has brought: the product, and how much of it; 0 when it failed.
struct IAPResult {
    int32_t ID = 0, BuyNum = 0;
};

/// What a gift code has brought.
struct GiftInfo {
    int32_t code = 0;
    std::string value, propType = "golds";

    /// The product with that many goods; -1 when there is none, or when it is something else than coins.
    int32_t ProductId() const;
};

}  // namespace K_SDK
