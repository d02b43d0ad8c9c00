/*
 * Starts the analytics services in turn and then the crash reporter; one that is passed over does
 * not hold up the next. Only TalkingData and Bugly can start here, each with an id in the settings
 * and its Platform switch on.
 */
#include "Scripts/Services/Analytics/AnalyzeInit.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/Analytics/AnalyzeAsset.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/KSDK_Factory.h"

namespace K_SDK {
namespace {

/// A line about a service that does not start on this channel.
void PassOver(const std::string& why) {
    Log::w("渠道 [" + KSDK::ChannelName() + "] ===" + why);
}

// Gives empty settings where the channel has none, so callers test ids and not a pointer. The
// empty one is static because a reference to it is returned.
const AnalyzeAsset& Settings() {
    static const AnalyzeAsset none;
    auto* asset = AnalyzeAsset::GetConfig();
    return asset ? *asset : none;
}

}  // namespace

void AnalyzeInit::Init() {
    TalkingDataInit::Init();
    UmengInit::Init();
    BeaconAction::Init();
    const std::string& id = Settings().BuglyAppID;
    if (id.empty())
        PassOver("AnalyzeAsset 中未发现 [Bugly] ID 跳过加载");
    else if (Platform::IsBugly)
        KSDK_Factory::InitBugly(id, id, false);
    else
        PassOver("未设置 [Bugly] 宏定义 跳过加载");
}

void TalkingDataInit::Init() {
    const AnalyzeAsset& asset = Settings();
    if (asset.TalkingDataAppId.empty()) return PassOver("AnalyzeAsset 中未发现 TalkingData 未配置跳过加载");
    // The last name that applies wins. With "C_Other", a KSDK channel "demo" and no
    // TalkingDataChannel the result is "demo"; with TalkingDataChannel "shop" it is "shop".
    std::string channel = Tools::GetChannelStr();
    if (channel == "C_Other" || channel == "C_None") channel = KSDK::ChannelName();
    if (!asset.TalkingDataChannel.empty()) channel = asset.TalkingDataChannel;
    if (!Platform::IsTalkingData) return PassOver("未设置 [TalkingData] 宏定义 跳过加载");

    auto& analytics = Phone::SimulatedPhone::Current().analytics;
    // Start() has to come first, as the service drops what reaches it earlier, the account
    // included.
    analytics.Start(asset.TalkingDataAppId, channel);
    Log::i("=== TalkingData Init appID:" + asset.TalkingDataAppId + "     Channel:" + channel);
    analytics.SetAccount(analytics.DeviceId(), true, Tools::GetAppVersion());
    Log::i("=== TalkingData SetGameServer: " + Tools::GetAppVersion() + " ");
}

void UmengInit::Init() {
    auto* asset = AnalyzeAsset::GetConfig();
    // CheckUmeng() also passes a null asset, hence the second test; it stands last so that the
    // check can still raise its alert.
    if (!AnalyzeAsset::CheckUmeng(asset) || !asset) return;
    PassOver("AnalyzeAsset 中未发现 [友盟] 未配置跳过加载");
}

void BeaconAction::Init() {
    auto* asset = BeaconAsset::GetConfig();
    if (!BeaconAsset::CheckBeacon(asset) || !asset) return;
    // Writes into the object that OfChannel() keeps, so whoever gets the settings later sees this
    // version.
    asset->Version = Tools::GetAppVersion();
    PassOver("未发现 [腾讯灯塔统计] 未配置跳过加载");
}

}  // namespace K_SDK
