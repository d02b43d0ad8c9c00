#pragma once
#include "Scripts/Game.h"
#include "Scripts/Services/Purchases/IAPConfig.h"

namespace K_SDK {

/// A shop that a channel brings along. It names products by their number, as text.
struct IIAP {
    using Answer = Delegate<bool, const std::string&>;

    virtual ~IIAP() = default;
    virtual void Init(const IAPConfig* products) = 0;
    /// Who hears of purchases that nobody waits for any more.
    virtual void SetExtraGameData(Answer onLatePurchase) = 0;
    virtual void BuyProduct(const IAPItem& product, Answer onResult) = 0;
    virtual void GiftExchange(const std::string& code, Delegate<const GiftInfo*> onResult) = 0;
};

}  // namespace K_SDK
