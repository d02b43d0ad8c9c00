#pragma once
#include <memory>

#include "Scripts/Services/Purchases/IIAP.h"

namespace K_SDK {

/// Which shop is at work.
enum class IAPTYPE { None, Free, EngineIAP, KestrumIAP, Brixomar };

/// Sells goods for money and exchanges gift codes. The game offers neither yet: no shop is registered, so a
/// purchase goes no further than here.
///
/// A shop may report a purchase long after its request, when nobody waits any more. Those are kept until
/// someone takes them.
class IAPManager : public Component {
public:
    using Callback = Delegate<bool, const IAPResult&>;

    static inline Ref<IAPManager> Instance;
    /// Below the node of the services.
    static void Create();

    /// Reads the channel's products. Without them nothing can be bought.
    void Init();
    void ReInit();
    void InitIAPSdk() { m_Inited = true; }
    void RegisterIAP(IAPTYPE iAPtype, std::shared_ptr<IIAP> shop);
    bool IsInit() const;
    static IAPTYPE IAPtype() { return Instance ? Instance->m_IAPtype : IAPTYPE::None; }

    void BuyProduct(int32_t ID, Callback paySuccess);
    /// A shop's result. One for an unknown product is dropped.
    void BuyResult(bool IsSucc, int32_t ID);
    /// Nothing can be restored.
    void RestoreTransaction(Delegate<bool> /*restoreCall*/) { m_IsPurchasing = true; }
    /// Exchanges a code; the answer is null for one that is unknown or spent.
    void GiftExchange(const std::string& giftCode, Delegate<const GiftInfo*> giftCall);

    /// Takes purchases that nobody waited for. The first one to come stays.
    void SetOnExtraGameData(Callback handler);

    // ---- the products. Of several with the same number the first counts.
    std::string GetProdectPrice(int32_t ID) const;
    /// How many goods it is; here the last one of that number counts. -1 when there is none.
    int32_t GetBuyNumByID(int32_t ID) const;
    const IAPItem* GetIAPItemByID(int32_t ID) const { return Find(&IAPItem::ID, ID); }
    const IAPItem* GetIAPItemByProductID(const std::string& id) const {
        return Find(&IAPItem::Product_ID, id);
    }
    const IAPItem* GetIAPItemByCnDescribe(const std::string& text) const {
        return Find(&IAPItem::CN_Describe, text);
    }

    // ---- subscriptions, of which there are none
    const IAPItem* GetSubscriptionInfoByID(int32_t) const { return nullptr; }
    bool IsSubscriptionInfoReady() const { return false; }
    std::vector<const IAPItem*> GetSubscriptionItems() const { return {}; }

    /// The player has paid for something, ever.
    static bool IsIAPBuy();
    static void SetIsIAPBuy();

    bool m_Inited = false, m_IsPurchasing = false;
    /// Of the latest request; it stays after its answer.
    Callback OnPaySuccess;
    int32_t BuyID = 0;
    IAPTYPE m_IAPtype = IAPTYPE::Free;
    std::unique_ptr<IAPConfig> IAP_Config;
    std::shared_ptr<IIAP> iap;

private:
    template <class Value>
    const IAPItem* Find(Value IAPItem::*field, const Value& wanted) const {
        if (IAP_Config)
            for (auto& item : IAP_Config->iAPConfig)
                if (item.*field == wanted) return &item;
        return nullptr;
    }
    void Started() override { StartRoutine(HandOutLatePurchases()); }
    Routine HandOutLatePurchases();
    void OnLatePurchase(bool isPaid, const std::string& product);
    void ExtraGameData(int32_t ID);
    void KestrumGiftExchange(const std::string& giftCode, Delegate<const GiftInfo*> giftCall);
    std::unique_ptr<GiftInfo> ReadGift(const std::string& answer) const;

    Callback OnExtraGameData;
    /// The products of purchases that nobody has taken yet.
    static inline std::vector<int32_t> buyResultStack;
};

}  // namespace K_SDK
