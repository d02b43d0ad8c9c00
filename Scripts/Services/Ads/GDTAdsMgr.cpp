/*
 * Starts this build's ad network from its settings and passes the player's actions on to its
 * native class. Without settings Init() returns before m_IAd is set, and OnEvent() sends nothing
 * as long as that is null.
 */
#include "Scripts/Services/Ads/GDTAdsMgr.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Services/Ads/AdAndroid.h"

namespace K_SDK {
namespace {

constexpr const char* NativeClass = "com.kestrum.gdtad.GDT_AD";

}  // namespace

void GDTAdsMgr::Init() {
    std::string json;
    auto settings = GetConfig<GDTAdAsset>("GDTAdAsset", json);
    if (!settings) return;
    CheckID(adType, {settings->AdAppId});
    if (!Neighbours::IsShowSplashAd) {
        // The network is started with the text, not the struct, so the text has to be written anew
        // after the change.
        settings->SplashCodeID.clear();
        json = JsonUtil::ToJson(*settings);
    }
    m_IAd = AdAndroid::Init(json, NativeClass);
}

void GDTAdsMgr::OnEvent(const std::string& actionId, const Phone::NativeMap& parameters) {
    if (!m_IAd) return;
    Phone::NativeArguments arguments{actionId};
    std::string line = "==[GDTDataDetector] Android    Event:" + actionId;
    if (!parameters.empty()) {
        arguments.push_back(parameters);
        line += "  parameters:" + arguments.back().ToText();
    }
    Phone::SimulatedPhone::Current().bridge.Call(NativeClass, "OnEvent", std::move(arguments));
    Log::i(line);
}

}  // namespace K_SDK
