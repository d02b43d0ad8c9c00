/*
 * Tries out the services around the game by hand: purchases, ads, privacy pages, notifications and
 * the tracking of player events. Start has to come first, as it keeps the text that messages
 * appear in, initialises KSDK and registers the callbacks. After that each button makes one call
 * with fixed sample values. Results arrive later through callbacks, which write to the log, to the
 * text through Show, or to both.
 */
#include "Scripts/Develope/SdkTest.h"

#include "Engine/Core/Json.h"
#include "Engine/UI/Text.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/LocalNotification.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Ads/AdManager.h"
#include "Scripts/Services/Analytics/BDTrackAdapter.h"
#include "Scripts/Services/Analytics/GDTActionTrackAdapter.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/Purchases/IAPManager.h"

namespace K_SDK {

void Test::Show(const std::string& message) {
    // Callbacks can ask for a message while no text is set; it is then dropped.
    if (m_Text) m_Text->SetText(message);
}

void Test::Start(Engine::Ref<Engine::Text> text) {
    // Set before the callbacks are registered, so that even an early one has a place to write to.
    m_Text = text;
    KSDK::Instance()->Init();
    // Hears of purchases that are delivered outside a running BuyProduct call. Results that are
    // not bought are passed over, so a failure leaves no trace here.
    IAPManager::Instance->SetOnExtraGameData([](bool isBought, const IAPResult& result) {
        if (!isBought) return;
        Log::i(Format("-----补单----购买成功! {0}", result.ID));
        Show(Format("商品:{0}--补单--购买成功!", result.ID));
    });
    LocalNotification::OnNotificationClick = [](int32_t id) {
        Log::i(Format("============OnNotificationClick======================:{0}", id));
        Show(Format("这是点击通知的ID:{0}", id));
    };
    // The closing of a reward video is heard in two ways, by this callback and by the event below.
    // Both set the same message, so it does not matter which comes first or whether both come.
    AdManager::OnRewardClose = [] { Show("激励视频关闭了"); };
    EventCenter::SetEvent(text, EventCenterName::RewardClose, [] { Show("激励视频关闭了"); });
    Log::i("AppVersionCode:" + Tools::GetAppVersionCode());
    Log::i("=========Test.Start()==============");
    EventCenter::AddEvent(text, EventCenterName::PlayVideoName, [](const std::any& name) {
        // An argument that is not a string gives null, and the line is logged with an empty name
        // instead of throwing.
        auto* label = std::any_cast<std::string>(&name);
        Log::i(Format("=========================播放 {0} 广告", label ? *label : ""));
    });
}

// ---- purchases

void Test::Btn_Buy() {
    Log::i("AppVersionCode:" + Tools::GetAppVersionCode());
    // The result comes through the callback, not from the call. A purchase that is cancelled or
    // fails changes nothing on the screen.
    IAPManager::Instance->BuyProduct(1, [](bool isBought, const IAPResult& result) {
        if (!isBought) return;
        Log::i("购买成功!");
        Show(Format("商品:{0}购买成功!", result.ID));
    });
}

void Test::Btn_BuySubscription() {
    // Uses product 2, the same ID that GetSubscriptionInfo asks for, so the two have to change
    // together.
    IAPManager::Instance->BuyProduct(2, [](bool isBought, const IAPResult&) {
        if (isBought) Log::i("购买成功!");
    });
}

void Test::GetSubscriptionInfo() {
    // Without information on the subscription the pointer is null and nothing is logged.
    if (auto* info = IAPManager::Instance->GetSubscriptionInfoByID(2)) Log::i(Engine::WriteJson(*info));
}

// ---- ads

void Test::Btn_ShowBanner() {
    AdManager::Instance->ShowBannerAd();
}
void Test::Btn_HideBanner() {
    AdManager::Instance->HideBannerAd();
    Show("隐藏底部广告");
}
void Test::Btn_ShowInter() {
    // Asks for readiness first and shows the ad for the same type; an ad that is not ready leaves
    // only a line in the log.
    if (AdManager::Instance->IsInterAdOk(ADTYPE::A_Auto))
        AdManager::Instance->ShowInterstitialAd(ADTYPE::A_Auto);
    else
        Log::i("插页广告未准备好");
}
void Test::Btn_ShowCubeAd() {
    AdManager::Instance->ShowClueAd();
}
void Test::Btn_HideCubeAd() {
    AdManager::Instance->HideClueAd();
}
void Test::Btn_ShowRewardAd() {
    if (AdManager::Instance->IsRewardAdOk(ADTYPE::A_Auto))
        AdManager::Instance->ShowRewardAd([] { Show("服务器配置广告->发放了奖励"); }, ADTYPE::A_Config);
}
void Test::Btn_VungleRewardAd() {
    // Readiness and display both name this one network, so another network's ad does not stand in.
    // If none is ready, the press has no effect and no message.
    if (!AdManager::Instance->IsRewardAdOk(ADTYPE::A_VungleAd)) return;
    Log::i("-----ad----");
    AdManager::Instance->ShowRewardAd([] { Log::i("发放奖励物品"); }, ADTYPE::A_VungleAd);
}
void Test::Btn_ShowFeedAd() {
    AdManager::Instance->ShowExpressFeedAd(ADTYPE::A_Auto);
}
void Test::Btn_HideFeedAd() {
    AdManager::Instance->HideExpressFeedAd();
}

// ---- pages and notifications

void Test::ShowPrivacy() {
    KSDK::Instance()->ShowPrivacy(
        nullptr, [] { Log::i("你同意了用户协议!"); }, false);
}
void Test::ShowWeb(const std::string& Url) {
    KSDK::ShowWeb(Url);
}
void Test::Btn_IsNotificationOpen() {
    Show(Tools::IsNotificationOpen() ? "通知打开了" : "通知未打开");
}
void Test::Btn_OpenNotificationSetting() {
    Tools::OpenNotificationSetting();
}

// ---- what ad networks hear of the player

void Test::Btn_loginEvent() {
    BDTrackAdapter::loginEventByMethod("teacher_login");
}
void Test::Btn_updateLevelEvent() {
    // Raised before it is sent, so every press reports a level one higher than the press before.
    BDTrackAdapter::updateLevelEventWithLevel(++level);
}
void Test::Btn_questEvent() {
    BDTrackAdapter::questEventWithQuestID("questid_1", "questtype_type", "questname_name", 1, "first_quest");
}
void Test::Btn_checkoutEvent() {
    BDTrackAdapter::checkoutEvent("buy_hp", "hp", "hp_1", 1, 1);
}
void Test::Btn_purchaseEvent() {
    BDTrackAdapter::purchaseEvent("buy_hp", "hp", "hp_1", 1, "watch_ad", 1);
}
void Test::Btn_EventV3() {
    BDTrackAdapter::EventV3("test_eventid", {{"lookvideo1", std::string("testvalue")}});
}

// The index picks a call by its place in the table: 0 initialises the adapter, 1 registers, 13
// shares. Inserting a call in the middle would shift the ones after it and make existing buttons
// send something else.
void Test::Btn_GDTActionTrack(int32_t index) {
    using Track = GDTActionTrackAdapter;
    // Static, so the lambdas below can use them without a capture; with one they could not turn
    // into plain function pointers.
    static constexpr const char *Skin = "皮肤", *Name = "皮肤1号", *ContentId = "sk0001";
    static constexpr void (*calls[])() = {
        [] { Track::Init(); },
        [] { Track::registerEventByMethod("APP"); },
        [] { Track::loginEventByMethod("APPLogin"); },
        [] { Track::reportBindSocialAccountEventByMethod("QQ"); },
        [] { Track::reportFinishQuestActionWithQuestID("1_1001", "Level", "Level1", 2, "第二节点"); },
        [] { Track::reportCreateRoleActionWithRole("CreateRole001"); },
        [] { Track::reportUpgradeLevelActionWithLevel(1); },
        [] { Track::reportViewContentActionWithContentType(Skin, Name, ContentId); },
        [] { Track::reportAddingToCartActionWithContentType(Skin, Name, ContentId, 1); },
        [] { Track::reportCheckoutActionWithContentType(Skin, Name, ContentId, 1, true, "金币", "USD"); },
        [] { Track::reportPurchaseActionWithContentType(Skin, Name, ContentId, 1, "微信", "USD", 1); },
        [] { Track::reportAddPaymentChannelActionWithChannel("支付宝"); },
        [] { Track::reportRateActionWithRate(4.5f); },
        [] { Track::reportShareActionWithChannel("QQ"); },
    };
    // The table has 14 calls, so 0 to 13 are valid; -1 or 14 does nothing.
    if (index >= 0 && index < int32_t(std::size(calls))) calls[index]();
}

}  // namespace K_SDK
