/*
 * Reads a network's settings for the present channel and reports the ads it is asked to show.
 * Setup mistakes raise a native alert, while the three show methods send an event first and then
 * pass the request to the bridge, if there is one.
 */
#include "Scripts/Services/Ads/AdBase.h"

#include <algorithm>

#include "Engine/Assets/Resources.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/KSDK.h"

namespace K_SDK {
namespace {

void Alert(const std::string& message) {
    Tools::ShowNativeAlert("警告", message, "确定");
}

}  // namespace

void AdBase::WarnOfSecond(ADTYPE type) {
    Engine::WriteLog(Engine::LogKind::Warning, "== 已经创建过了:" + ToText(type));
}

void AdBase::CheckID(ADTYPE type, const std::vector<std::string>& ids) {
    if (std::ranges::any_of(ids, &std::string::empty)) Alert("未配置 " + ToText(type) + " 相关ID");
}

std::string AdBase::ReadConfig(const std::string& typeName, std::string_view assetName) {
    const std::string& channel = KSDK::ChannelName();
    std::string path = "KSDK/" + Tools::GetPlatformName() + "/" + channel + "/" + std::string(assetName);
    // The branches that alert fall through to the empty text at the end; only a found asset
    // returns its content.
    if (channel.empty())
        Alert("未发现" + typeName + "配置 对应的渠道名称");
    else if (channel == "IOS")
        Alert("渠道选择错误,当前为安卓渠道,但是你选择的是IOS渠道配置");
    else if (auto asset = Engine::Resources::Load<Engine::TextAsset>(path))
        return std::string(asset->text);
    else
        Alert("没找到广告配置文件: Resources/" + path);
    return "";
}

void AdBase::ShowInterstitialAd(ADTYPE type) {
    // Sent even without a bridge, and with this network's own adType, not the requested type.
    EventCenter::SendEvent(EventCenterName::PlayInterstitialName, ToText(adType));
    if (m_IAd) m_IAd->ShowInterstitialAd(type);
}

void AdBase::ShowRewardAd(ADTYPE type) {
    EventCenter::SendEvent(EventCenterName::PlayVideoName, ToText(adType));
    if (m_IAd) m_IAd->ShowRewardAd(type);
}

void AdBase::ShowFullScreenVideoAd() {
    // Goes out under the same event as an interstitial.
    EventCenter::SendEvent(EventCenterName::PlayInterstitialName, ToText(adType));
    if (m_IAd) m_IAd->ShowFullScreenVideoAd();
}

}  // namespace K_SDK
