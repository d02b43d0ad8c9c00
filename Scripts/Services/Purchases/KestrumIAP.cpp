/*
 * Orders leave for the phone's shop over the bridge as JSON text, and the outcome comes back later
 * as a message to the node "KestrumIAP". BuyProduct fills in an order and passes it to Buy, which
 * keeps the callback and calls the native "Pay"; OnPaySuc then reads the answer and hands it to
 * that callback. There is a single static place for the callback, so a new order replaces the one
 * kept before.
 */
#include "Scripts/Services/Purchases/KestrumIAP.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/KSDK.h"

namespace K_SDK {
namespace {

/// Whose account the money goes to, from the channel's resource "PayAsset".
struct PayAsset {
    std::string merchantId, signingKey;
    DESCRIBE(PayAsset, Engine::Plain, merchantId, signingKey)
};

// The defaults stand for failure: -1 is not the 0 that counts as paid.
struct PayResult {
    int32_t payResult = -1, productId = -1;
    DESCRIBE(PayResult, Engine::Plain, payResult, productId)
};

void Call(const char* method, Phone::NativeArguments arguments) {
    Phone::SimulatedPhone::Current().bridge.Call("com.kestrum.paysdk.KestrumIAP", method,
                                                 std::move(arguments));
}

}  // namespace

void KestrumIAP::Created() {
    Phone::SimulatedPhone::Current().bridge.Listen(std::string(PathInHierarchy), "OnPaySuc",
                                                   {this, &KestrumIAP::OnPaySuc});
}

void KestrumIAP::init() {
    auto account = LoadResource<PayAsset>("KSDK/IAP/" + KSDK::ChannelName() + "/PayAsset");
    if (!account) return Log::e("==支付配置文件[PayAsset]错误");
    Call("init", {account->merchantId, std::string(), account->signingKey});
}

void KestrumIAP::BuyProduct(int32_t s_ID, const std::string& productId, int32_t s_price,
                            const std::string& des, Callback callBackAction) {
    Log::i(Format("ID:{0},productId:{1},s_price{2}元,des{3}", s_ID, productId, s_price, des));
    // The shop knows the product by productId; s_ID only reaches the log. The price goes out as
    // whole-number text, 6 as "6".
    Buy({.productId = productId,
         .productName = des,
         .productDesc = des,
         .price = std::to_string(s_price),
         .buyNum = "1",
         .coinNum = "1",
         .serverId = "1",
         .serverName = "全平台",
         .roleId = "role_10000001",
         .roleName = "角色1",
         .roleLevel = Storage::Preferences().GetText("LevelNow", "1"),
         .payNotifyUrl = "0",
         .vip = "0",
         .extension = "0"},
        std::move(callBackAction));
}

void KestrumIAP::Buy(const KestrumPayParams& param, Callback paySuccess) {
    // It is Created that listens for "OnPaySuc", so the singleton is fetched before the order goes
    // out.
    Instance();
    // Kept before the call, so that even an immediate answer finds its callback.
    payCallBack = std::move(paySuccess);
    std::string order = JsonUtil::ToJson(param);
    Log::i(order);
    Call("Pay", {order});
    Log::i("------发起支付");
}

void KestrumIAP::OnPaySuc(const std::string& resultInfo) {
    PayResult result;
    // Whatever a failed read left behind is reset, so half an answer can't pass as paid.
    if (!Engine::ReadJson(resultInfo, result)) result = {};
    // An answer with payResult 0 and productId 7 gives true and "7"; an unreadable one gives false
    // and "-1".
    payCallBack(result.payResult == 0, std::to_string(result.productId));
}

}  // namespace K_SDK
