/*
 * Loads the product table, sends purchases to the registered shop and turns its answers into
 * results for the game. A requested purchase runs from BuyProduct through the shop to BuyResult
 * and the callback of the request. A late one enters through OnLatePurchase and goes to the
 * handler for such purchases, or waits in buyResultStack until HandOutLatePurchases finds a
 * handler. Gift codes go to the web server or the shop. The table has to be loaded and a shop
 * registered before a purchase can leave this class.
 */
#include "Scripts/Services/Purchases/IAPManager.h"

#include "Engine/Core/ParseNumber.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/NativeLoadingDialog.h"

namespace K_SDK {
namespace {

/// How the server answers a gift code.
struct GiftReply {
    // The default comes from GiftInfo, so that the two cannot drift apart.
    std::string propType = GiftInfo().propType;
    /// The number of a product.
    std::optional<int32_t> num;
    std::string status;
    DESCRIBE(GiftReply, Engine::Plain, propType, num, status)
};

constexpr const char* Refused = "-1";

}  // namespace

// ---- the start

void IAPManager::Create() {
    Node* services = Engine::Scene::Current().Find("K_SDK");
    if (!services) return Log::w("====== new IAPManager error! =========");
    Instance = &services->AddChild("IAPManager").Add<IAPManager>();
    Instance->Init();
}

void IAPManager::Init() {
    // Reset first, so that a run that fails leaves no old table behind and IsInit answers false.
    IAP_Config = nullptr;
    m_IAPtype = IAPTYPE::None;
    m_Inited = false;
    std::string platform = Tools::GetPlatformName();
    std::string folder = "KSDK/IAP/" + KSDK::ChannelName();
    // Only the two phone platforms have a table for each channel; the others share one.
    std::string path =
        platform == "Android" || platform == "IOS" ? folder + "/IAPConfig" : "KSDK/IAP/IAPConfig";
    auto file = Engine::Resources::Load<Engine::TextAsset>(path);
    if (!file)
        return Log::w("===========[Resources/" + folder +
                      "]下没有内购配置文件 [IAPConfig.json] ,跳过内购初始化===================");
    Log::i("==当前加载的内购配置[" + path + "]");
    IAP_Config = JsonUtil::FromJson<IAPConfig>(file->text, path);
    if (!IAP_Config) return Log::e("=============[ 内购 ] 配置文件错误!=================");
    Log::i("==IAPconfig:" + JsonUtil::ToJson(*IAP_Config));
    Log::w("=============[ 内购 ] 配置初始成功=================");
    m_Inited = true;
}

void IAPManager::ReInit() {
    // A table that is already loaded is kept, and with it the pointers to its items; only the flag
    // is set again.
    IAP_Config ? InitIAPSdk() : Init();
}

void IAPManager::RegisterIAP(IAPTYPE iAPtype, std::shared_ptr<IIAP> shop) {
    m_IAPtype = iAPtype;
    iap = std::move(shop);
    // The shop gets a bare pointer to a table that this class goes on owning. It is null when no
    // table was loaded.
    iap->Init(IAP_Config.get());
    iap->SetExtraGameData({this, &IAPManager::OnLatePurchase});
}

bool IAPManager::IsInit() const {
    if (!m_Inited) Log::i("----------------- 内购还未初始化成功 -----------");
    return m_Inited;
}

// ---- purchases

void IAPManager::BuyProduct(int32_t ID, Callback paySuccess) {
    if (!IsInit()) return;
    OnPaySuccess = std::move(paySuccess);
    BuyID = ID;
    const IAPItem* item = GetIAPItemByID(ID);
    if (!item) return;
    m_IsPurchasing = true;
    if (!iap) return;
    iap->BuyProduct(*item, {this, [this, ID](bool isPaid, const std::string& product) {
                                // The shop names the product as text, so the number is compared in
                                // that form. An answer about another product must not reach the
                                // callback of this request.
                                if (product != std::to_string(ID))
                                    return Log::i("===购买的ID和返回的ID不同,不做处理");
                                Log::i("===IAPRegister BuyResult");
                                BuyResult(isPaid, ID);
                            }});
}

void IAPManager::BuyResult(bool IsSucc, int32_t ID) {
    // Comes before the lookup, so that someone who paid is remembered even if the table does not
    // list the product.
    if (IsSucc) SetIsIAPBuy();
    m_IsPurchasing = false;
    const IAPItem* item = GetIAPItemByID(ID);
    if (!item) return Log::w(Format("==配置表中没有对应的商品ID:{0}", ID));
    // With a CN_BuyNum of 60, a paid purchase reports 60 and a failed one 0.
    IAPResult result{ID, IsSucc ? item->CN_BuyNum : 0};
    // The request's own callback comes first, then the handler for late purchases, then the stack,
    // which takes only what was paid for. OnPaySuccess is not cleared after an answer, so the
    // other two are reached only while it is empty.
    if (OnPaySuccess) {
        Log::i(Format("== IAPManager BuyResult productId {0}", ID));
        return OnPaySuccess(IsSucc, result);
    }
    Log::e("== IAPManager OnPaySuccess is  NULL");
    if (OnExtraGameData) return OnExtraGameData(IsSucc, result);
    if (IsSucc) buyResultStack.push_back(ID);
}

// ---- late purchases

void IAPManager::SetOnExtraGameData(Callback handler) {
    if (OnExtraGameData) return Log::i("已经设置过 OnExtraGameData");
    OnExtraGameData = std::move(handler);
}

void IAPManager::OnLatePurchase(bool isPaid, const std::string& product) {
    Log::i("==补单来了-------ID:" + product);
    if (!isPaid) return Log::i("==补单未付款-------ID:" + product);
    auto ID = Engine::ParseNumber<int32_t>(product);
    if (!ID) return Log::i("==补单 ID解析错误-------ID:" + product);
    Log::i(OnExtraGameData ? "==补单--处理补单中-------" : "==补单--等待处理补单中-------");
    // Only the number is stored when there is no handler yet; the product is looked up when it is
    // handed out.
    OnExtraGameData ? ExtraGameData(*ID) : buyResultStack.push_back(*ID);
}

// OnExtraGameData is called here without a check, so callers must make sure that it is set, as
// both do.
void IAPManager::ExtraGameData(int32_t ID) {
    const IAPItem* item = GetIAPItemByID(ID);
    if (!item) return Log::w(Format("==配置表中没有对应的商品ID:{0}", ID));
    Log::w(Format("----补单成功,等待前端处理!----:{0}", ID));
    OnExtraGameData(true, IAPResult{ID, item->CN_BuyNum});
}

// Runs for as long as the component's routines do and hands out at most one purchase every three
// seconds, the latest first: with 3 and then 5 on the stack, 5 goes out in one round and 3 in the
// next.
Routine IAPManager::HandOutLatePurchases() {
    while (true) {
        co_await Seconds(3);
        if (!m_Inited || buyResultStack.empty()) continue;
        if (!OnExtraGameData) {
            Log::i("------你还没设置 补单回调函数--OnExtraGameData-------");
            continue;
        }
        int32_t ID = buyResultStack.back();
        // Taken off before the handler runs, since that may add to the stack and the last entry
        // would then be another one.
        buyResultStack.pop_back();
        ExtraGameData(ID);
    }
}

// ---- the products

std::string IAPManager::GetProdectPrice(int32_t ID) const {
    if (!IsInit() || !IAP_Config) return "";
    if (const IAPItem* item = GetIAPItemByID(ID)) return std::to_string(item->CN_Price);
    Log::e("----------------- 获取商品价格错误!");
    return "";
}

int32_t IAPManager::GetBuyNumByID(int32_t ID) const {
    const IAPItem* last = nullptr;
    if (IAP_Config)
        for (auto& item : IAP_Config->iAPConfig)
            if (item.ID == ID) last = &item;
    if (last) return last->CN_BuyNum;
    Log::w(Format("==配置表中没有对应的商品ID:{0}", ID));
    return -1;
}

bool IAPManager::IsIAPBuy() {
    return Storage::Preferences().GetInt("IAPBuy") > 0;
}
void IAPManager::SetIsIAPBuy() {
    Storage::Preferences().Set("IAPBuy", 1);
    Log::i("====付费用户状态保存=======");
}

// ---- gift codes

void IAPManager::GiftExchange(const std::string& giftCode, Delegate<const GiftInfo*> giftCall) {
    if (!Platform::IsBxm) return KestrumGiftExchange(giftCode, std::move(giftCall));
    if (iap) iap->GiftExchange(giftCode, std::move(giftCall));
}

void IAPManager::KestrumGiftExchange(const std::string& giftCode, Delegate<const GiftInfo*> giftCall) {
    // An empty code is answered at once, without the notice or a request.
    if (giftCode.empty()) return giftCall(nullptr);
    NativeLoadingDialog::ShowLoading("", "Please Wait...");
    std::string url = Addresses::Current().giftCodes +
                      Format("/ruruzoroduriza.php?gameid={0}&exchange=yes", HttpRequest::Escape(giftCode));
    HttpRequest::Get(url, {this, [=, this](bool, const HttpRequest::Response* response) {
                               // Taken down whether or not there is a response, because the notice
                               // covers the whole game.
                               NativeLoadingDialog::HideLoading();
                               // The gift is a temporary that is gone once giftCall returns, so a
                               // receiver that needs it later has to copy it.
                               giftCall(response ? ReadGift(response->body).get() : nullptr);
                           }});
}

std::unique_ptr<GiftInfo> IAPManager::ReadGift(const std::string& answer) const {
    std::string json;
    try {
        json = Tools::Base64Decode(answer);
    } catch (const std::exception& error) {
        Log::w(error.what());
        return nullptr;
    }
    auto reply = JsonUtil::FromJson<GiftReply>(json, "GiftExchange");
    // The number is optional, so that a reply without one is told apart from one that names
    // product 0.
    if (!reply || !reply->num || reply->status == Refused) return nullptr;
    // The server names a product and not an amount, so the value is looked up: a product with a
    // CN_BuyNum of 300 gives the text 300.
    return std::make_unique<GiftInfo>(
        GiftInfo{.value = std::to_string(GetBuyNumByID(*reply->num)), .propType = reply->propType});
}

}  // namespace K_SDK
