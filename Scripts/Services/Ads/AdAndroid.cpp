/*
 * Creates the bridge to a network's native Android class and passes method calls to it by name.
 */
#include "Scripts/Services/Ads/AdAndroid.h"

#include "Phone/SimulatedPhone.h"

namespace K_SDK {

std::shared_ptr<IAdInterface> AdAndroid::Init(const std::string& jsonConfig,
                                              const std::string& androidJavaClass) {
    if (Phone::SimulatedPhone::Current().device.platform != Phone::RuntimePlatform::Android) return nullptr;
    auto bridge = std::make_shared<AdAndroid>(androidJavaClass);
    // Sent before the bridge is handed out, so callers get one that has already been given its
    // settings.
    bridge->Ask("init", {jsonConfig});
    return bridge;
}

Phone::NativeValue AdAndroid::Ask(const char* method, std::vector<Phone::NativeValue> arguments) {
    return Phone::SimulatedPhone::Current().bridge.Call(javaClass, method, std::move(arguments));
}

}  // namespace K_SDK
