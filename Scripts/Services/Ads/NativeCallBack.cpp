/*
 * Turns the messages of the phone's native side into game events. Create() hangs the component
 * under the node K_SDK, Created() registers one listener for each message, and the ad messages
 * then go out through EventCenter, while the two with text only reach the log. Without that node
 * there is no component, and nothing listens.
 */
#include "Scripts/Services/Ads/NativeCallBack.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Events/EventCenter.h"

namespace K_SDK {
namespace {

constexpr const char* ObjectName = "NativeCallBack";

}  // namespace

void NativeCallBack::Create() {
    if (Node* home = Engine::Scene::Current().Find("K_SDK"))
        Instance = &home->AddChild(ObjectName).Add<NativeCallBack>();
}

void NativeCallBack::Created() {
    auto& bridge = Phone::SimulatedPhone::Current().bridge;
    // These names are plain text that the native side has to match, so renaming a method here
    // leaves its string alone.
    bridge.Listen(ObjectName, "RewardCallBack", {this, &NativeCallBack::RewardCallBack});
    bridge.Listen(ObjectName, "RewardClose", {this, &NativeCallBack::RewardClose});
    bridge.Listen(ObjectName, "InterstitialClose", {this, &NativeCallBack::InterstitialClose});
    bridge.Listen(ObjectName, "InitCallBack", {this, &NativeCallBack::InitCallBack});
    bridge.Listen(ObjectName, "AdLog", {this, &NativeCallBack::AdLog});
}

void NativeCallBack::RewardCallBack(const std::string&) {
    EventCenter::SendEvent(EventCenterName::RewardComplete);
}

void NativeCallBack::RewardClose(const std::string&) {
    EventCenter::SendEvent(EventCenterName::RewardClose);
}

void NativeCallBack::InterstitialClose(const std::string&) {
    EventCenter::SendEvent(EventCenterName::InterstitialClose);
}

void NativeCallBack::InitCallBack(const std::string& text) {
    Engine::WriteLog(Engine::LogKind::Info, "===InitCallBack:" + text);
}

void NativeCallBack::AdLog(const std::string& text) {
    Engine::WriteLog(Engine::LogKind::Info, "[NativeLog]" + text);
}

}  // namespace K_SDK
