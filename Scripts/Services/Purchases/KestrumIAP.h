#pragma once
#include "Scripts/Framework/Singleton.h"

namespace K_SDK {

/// An order as the phone's shop takes it.
struct KestrumPayParams {
    std::string productId, productName, productDesc, price, buyNum, coinNum, serverId, serverName, roleId,
        roleName, roleLevel, payNotifyUrl, vip, extension;

    DESCRIBE(KestrumPayParams, Engine::Plain, productId, productName, productDesc, price, buyNum, coinNum,
             serverId, serverName, roleId, roleName, roleLevel, payNotifyUrl, vip, extension)
};

/// The maker's own shop on the phone: it asks the player to pay, and tells how that went.
class KestrumIAP : public MonoSingleton<KestrumIAP> {
public:
    static constexpr std::string_view PathInHierarchy = "KestrumIAP";
    /// Whether it was paid, and the product's number.
    using Callback = Delegate<bool, const std::string&>;

    /// Tells the shop whose account the money goes to. The account stands in the settings.
    static void init();
    static void BuyProduct(int32_t s_ID, const std::string& productId, int32_t s_price,
                           const std::string& des, Callback callBackAction);
    static void Buy(const KestrumPayParams& param, Callback paySuccess);

    void OnPaySuc(const std::string& resultInfo);

private:
    void Created() override;
    static inline Callback payCallBack;
};

}  // namespace K_SDK
