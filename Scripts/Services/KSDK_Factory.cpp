/*
 * Prepares what the phone is to show and sends it there: the consent dialog, web pages and the
 * alert for a missing network; it also starts the crash reporter. Texts are picked by language or
 * put together here, then handed to AndroidJavaClassMgr, Tools or the bridge. The player's answers
 * come back through callbacks, not as return values. Two static flags, alertIsShow and isInit,
 * limit the alert and the reporter's start to one time in a run.
 */
#include "Scripts/Services/KSDK_Factory.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/KSDK.h"

namespace K_SDK {
namespace {

constexpr const char* CrashReporter = "com.kestrum.bugly.BuglyAgent";

struct NetworkAlert {
    const char *title, *message, *button;
};

constexpr NetworkAlert Chinese{
    "网络错误", "请打开网络后重启游戏，独立游戏不易，广告是我们唯一的收入来源，还请支持与理解，谢谢！",
    "退出游戏"};
constexpr NetworkAlert Japanese{
    "ネットワークエラー",
    "ネットを開けってゲームを再開してください、ゲームの開発をサポートしてありがとうございます。", "クローズ"};
constexpr NetworkAlert English{
    "Network error",
    "Please enable network and try again, indie game development is not easy, please understand and support "
    "us!",
    "Exit"};

// Used when the caller brings no data of its own. It is built anew for each request, so the links
// follow the address that is current then.
PrivacyData DefaultPrivacy() {
    PrivacyData data{.Title = "欢迎使用我们的游戏",
                     .Content = "点击接受并继续,即表示您确认您已经查看并接受我们的",
                     .BtnText = "接受并继续"};
    const std::string& site = Game::Addresses::Current().maker;
    data.Protocols["《用户协议》"] = site + "/terms_cn.html";
    data.Protocols["《隐私政策》"] = site + "/privacy_cn.html";
    return data;
}

/// "A,B;a,b" for the links A and B to a and b.
std::string ProtocolText(const PrivacyData& data) {
    // Both lists follow the order of the map, so the first name belongs to the first address and
    // so on. A comma or semicolon inside a name would upset that pairing.
    std::string names, addresses;
    for (auto& [name, url] : data.Protocols) {
        names += (names.empty() ? "" : ",") + name;
        addresses += (addresses.empty() ? "" : ",") + url;
    }
    return names.empty() ? "" : names + ";" + addresses;
}

}  // namespace

void KSDK_Factory::ShowPrivacy(const PrivacyData* privacyData, const Delegate<>& onAccept,
                               bool isAllLanguage) {
    // These players get neither the dialog nor the callback, so a caller that waits for onAccept
    // must ask for all languages.
    if (!Tools::IsChinese() && !isAllLanguage) return;
    if (Storage::Preferences().GetInt("GamePrivacyOk") == 1) {
        Log::w("Privacy 显示过了");
        return onAccept();
    }
    PrivacyData data = privacyData ? *privacyData : DefaultPrivacy();
    AndroidJavaClassMgr::Instance().ShowPrivacy(data.Title, data.Content, ProtocolText(data), data.BtnText);
}

void KSDK_Factory::ShowWebView(const std::string& url) {
    AndroidJavaClassMgr::Instance().ShowPrivacyWeb(url);
}

void KSDK_Factory::CheckAndShowNetworkError() {
    // The network check stands first and so runs on every round, even while StartNetWorkCheck is
    // off.
    if (GetServerTime::CheckNetWork() || !KSDK::Instance()->StartNetWorkCheck) return;
    // Sets the flag and yields its former value: the first time offline gives false and goes on,
    // the second gives true and returns. The flag stays set when the network comes back.
    if (std::exchange(alertIsShow, true)) return;
    int32_t language = GetNowLanguage();
    const NetworkAlert& alert = language == 1 ? Chinese : language == 6 ? Japanese : English;
    Tools::ShowNativeAlert(alert.title, alert.message, alert.button, "", [] { Tools::ExitGame(); });
}

// Only the Android id is used; the other id and the debug flag have no effect here.
void KSDK_Factory::InitBugly(const std::string& androidAppId, const std::string&, bool) {
    Tools::GetDeviceID();
    BuglyAgent2::InitWithAppId(androidAppId);
    Log::i("=== Bugly Init appID:" + androidAppId);
}

int32_t KSDK_Factory::GetNowLanguage() {
    std::string language = DeviceBridge::Instance().GetSystemLanguage();
    // Chinese is matched by its beginning, so "zh" and "zh-CN" both give 1, while Japanese has to
    // be exactly "ja".
    if (language.starts_with("zh")) return 1;
    return language == "ja" ? 6 : 2;
}

void BuglyAgent2::InitWithAppId(const std::string& appId) {
    // An empty id leaves isInit false, so a later call with a real id still starts the reporter.
    if (isInit || appId.empty()) return;
    auto& bridge = Phone::SimulatedPhone::Current().bridge;
    bridge.Call(CrashReporter, "InitWithAppId",
                {AndroidJavaClassMgr::Instance().GetCurrentActivity(), appId});
    isInit = true;
}

void BuglyAgent2::testJavaCrash() {
    Phone::SimulatedPhone::Current().bridge.Call(CrashReporter, "testJavaCrash");
}

}  // namespace K_SDK
