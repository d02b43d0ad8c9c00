/*
 * Answers the game's questions about the device and passes its wishes to native code. Most calls
 * go through Ask to one native class, while platform, language and reachability are read from
 * SimulatedPhone directly. Where an answer makes sense only on Android, the platform is tested
 * before the bridge is called.
 */
#include "Scripts/Services/AndroidJavaClassMgr.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/BuildSetting.h"

namespace K_SDK {

using Phone::SimulatedPhone;

AndroidJavaClassMgr& AndroidJavaClassMgr::Instance() {
    // Made on the first call and kept until the program ends; C++ guards this against two threads
    // arriving at once.
    static AndroidJavaClassMgr instance;
    return instance;
}

Phone::NativeValue AndroidJavaClassMgr::Ask(const char* method, Phone::NativeArguments arguments) {
    return SimulatedPhone::Current().bridge.Call("com.kestrum.sdk.AppUtils", method, std::move(arguments));
}

bool AndroidJavaClassMgr::IsEditor() {
    return SimulatedPhone::Current().device.platform == Phone::RuntimePlatform::Editor;
}

RuntimePlatform AndroidJavaClassMgr::GetRuntimePlatform() {
    // Only Android counts as a phone: the editor and any other platform give None.
    bool isPhone = SimulatedPhone::Current().device.platform == Phone::RuntimePlatform::Android;
    return isPhone ? RuntimePlatform::Android : RuntimePlatform::None;
}

std::string AndroidJavaClassMgr::GetSystemLanguage() {
    switch (SimulatedPhone::Current().device.language) {
        case Phone::SystemLanguage::Chinese:
            return "zh";
        case Phone::SystemLanguage::ChineseSimplified:
            return "zh-Hans";
        case Phone::SystemLanguage::ChineseTraditional:
            return "zh-Hant";
        case Phone::SystemLanguage::Japanese:
            return "ja";
        case Phone::SystemLanguage::English:
            return "en";
        case Phone::SystemLanguage::Other:
            // Leaves the switch for the empty text below. With no default label, a compiler can
            // warn when a new language is not handled.
            break;
    }
    return "";
}

bool AndroidJavaClassMgr::CanReach(const std::string& url) {
    return SimulatedPhone::Current().CanReach(url);
}

std::string AndroidJavaClassMgr::GetCurrentActivity() {
    // The current activity belongs to the engine's player class, not to the one that Ask calls.
    return SimulatedPhone::Current().bridge.Call("com.kestrum.engine.Player", "currentActivity").Text();
}

std::string AndroidJavaClassMgr::GetPackageName() {
    return SimulatedPhone::Current().bridge.Call(Activity, "getPackageName").Text();
}

std::string AndroidJavaClassMgr::GetAppVersionCode() {
    // Without this the caller would get a number's text where there is no version to ask for.
    if (GetRuntimePlatform() != RuntimePlatform::Android) return "";
    return std::to_string(Ask("versionCode", {Activity}).Number());
}

bool AndroidJavaClassMgr::IsDev() {
    return Kestrum::Core::BuildSetting::IsDB();
}

void AndroidJavaClassMgr::ShowLoading(const std::string& title, const std::string& message) {
    Ask("showProgressDialog", {title, message});
}

void AndroidJavaClassMgr::ShowAlert(const std::string& title, const std::string& message,
                                    const std::string& first, const std::string& second) {
    // The order of the arguments is that of the native method, and some methods want the activity
    // first while others, like the privacy dialog, don't.
    Ask("ShowAlert", {Activity, title, message, first, second});
}

void AndroidJavaClassMgr::ShowPrivacy(const std::string& title, const std::string& content,
                                      const std::string& protocol, const std::string& button) {
    Ask("ShowPrivacyDialog", {title, content, protocol, button});
}

bool AndroidJavaClassMgr::IsMessageNotificationServiceOpen() {
    // Off the phone the left side is already true, so nothing is asked and notifications count as
    // open.
    return GetRuntimePlatform() != RuntimePlatform::Android || Ask("IsNotificationOpen", {Activity}).Flag();
}

}  // namespace K_SDK
