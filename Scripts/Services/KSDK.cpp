/*
 * Keeps the game's service node and passes requests and answers between game and phone. Instance
 * finds or makes the node, Created registers its handlers with the phone's bridge, and Started
 * begins the network watch; none of this waits for Init, which starts the remaining services.
 * Requests for dialogs and pages go on to KSDK_Factory. Callbacks for consent and unpacking are
 * kept in fields, one of each, so a new request replaces the one before.
 */
#include "Scripts/Services/KSDK.h"

#include "Engine/Run/Input.h"
#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Files/ZipHelper.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Time/TimeMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Services/KSDKSetting.h"
#include "Scripts/Services/KSDK_Factory.h"

namespace K_SDK {
namespace {

constexpr const char* ObjectName = "K_SDK";

/// Logs which ad plays.
void LogAd(EventCenterName name, const char* line) {
    // The pointer form of any_cast gives null for an event that carries something other than a
    // string, and the line is then logged with a blank name instead of throwing. The listener
    // keeps only the pointer to the line, so pass a literal.
    EventCenter::AddEvent(KSDK::Instance(), name, [line](const std::any& ad) {
        auto* text = std::any_cast<std::string>(&ad);
        Log::i(Format(line, text ? *text : ""));
    });
}

}  // namespace

Ref<KSDK> KSDK::Instance() {
    static Ref<KSDK> instance;
    // A call made before there is a scene leaves the reference empty, and the next call tries
    // again.
    if (!instance && Engine::Scene::Exists())
        instance = &MonoSingletonCreator::FindSceneObject(ObjectName, true)->GetOrAdd<KSDK>();
    if (!instance) Log::w(" KSDK is NUll");
    return instance;
}

const std::string& KSDK::ChannelName() {
    return KSDKSetting::GetChannelName();
}

bool KSDK::CheckSupportASTC() {
    return KSDK_Factory::CheckSupportASTC();
}

// The engine draws at most 60 frames a second and keeps the screen awake by itself.
void KSDK::Init() {
    if (IsSdkInit) return;
    Log::i("==KSDK init1");
    Loom::Initialize();
    // Has to come before the DelayStart at the end of this method, which uses this object.
    DelayCallAction::Create();
    GetServerTime::CheckNetWork();
    // Skipped when a positive network time is already there.
    if (GetServerTime::NTPServerTime <= 0) GetServerTime::DataStandardTime();
    StartRoad::Take("AnalyzeInit.Init");
    StartRoad::Take("AdManager.Create");
    StartRoad::Take("IAPManager.Create");
    TimeMgr::Instance();
    Log::i(Format("====渠道: {0} --渠道ID:{1}", ChannelName(), Tools::GetChannelStr()));
    Log::w("====版本:" + Tools::GetAppVersion() + "_" + Tools::GetAppVersionCode());
    LogAd(EventCenterName::PlayVideoName, "KSDK====播放激励 {0} 广告");
    LogAd(EventCenterName::PlayInterstitialName, "KSDK====播放插页 {0} 广告");
    DelayCallAction::Instance()->DelayStart(0.5f, [] { Tools::InitSelfCrash(); });
    // Set last, so it is true only after all the steps above have been taken.
    IsSdkInit = true;
}

void KSDK::ShowWeb(const std::string& url) {
    // The path brings its own slash, so the maker's address has to end without one.
    KSDK_Factory::ShowWebView(url.starts_with("/") ? Addresses::Current().maker + url : url);
}

void KSDK::ShowPrivacy(const PrivacyData* data, Delegate<> onAccept, bool isAllLanguage) {
    // Stored before the dialog is asked for, because a player's tap arrives later through
    // PrivacyCall. The factory gets the callback too, for consent that is already on record.
    OnPrivacyCall = std::move(onAccept);
    KSDK_Factory::ShowPrivacy(data, OnPrivacyCall, isAllLanguage);
}

void KSDK::UnZip(const std::string& zipPath, const std::string& folder, Delegate<bool> onResult) {
    // Copied here, since the next line moves the original away.
    OnUnZipCallBack = onResult;
    ZipHelper::AsyncUnZip(zipPath, folder, std::move(onResult));
}

void KSDK::ExitGame() {
    StartRoad::Take("AdManager.ExitGame");
}

void KSDK::InitBugly(const std::string& androidAppId, const std::string& iosAppId, bool isDebug) {
    KSDK_Factory::InitBugly(androidAppId, iosAppId, isDebug);
}

void KSDK::Created() {
    auto& bridge = Phone::SimulatedPhone::Current().bridge;
    // The native side finds these handlers by node name and method name, so both texts must match
    // what it sends.
    bridge.Listen(ObjectName, "AlertCallBack", {this, &KSDK::AlertCallBack});
    bridge.Listen(ObjectName, "PrivacyCall", {this, &KSDK::PrivacyCall});
    bridge.Listen(ObjectName, "IdafCallBack", {this, &KSDK::IdafCallBack});
    bridge.Listen(ObjectName, "UnZipCallBack", {this, &KSDK::UnZipCallBack});
}

void KSDK::Started() {
    StartRoutine(WatchNetwork());
}

Routine KSDK::WatchNetwork() {
    while (true) {
        // Waits before it looks, so the first check comes three seconds after the start.
        co_await Seconds(3);
        KSDK_Factory::CheckAndShowNetworkError();
    }
}

void KSDK::Update() {
    // What the phone shows takes the key for itself; in developer builds it opens the developer's panel.
    if (!Tools::IsDev() && GetScene().Get<Engine::Input>().WentUp(Engine::Key::Escape) &&
        Phone::SimulatedPhone::Current().dialogs.Empty())
        ExitGame();
}

void KSDK::AlertCallBack(const std::string& button) {
    DeviceBridge::Instance().OnAlertCallBack(button);
}

void KSDK::PrivacyCall(const std::string&) {
    Log::i("=====同意了隐私协议========");
    // The callback runs before the consent is stored: code called from it still reads the old
    // value of GamePrivacyOk. From the next request on, the stored 1 makes the factory skip the
    // dialog.
    OnPrivacyCall();
    Storage::Preferences().Set("GamePrivacyOk", 1);
}

void KSDK::IdafCallBack(const std::string& id) {
    Tools::IOSADFA = id;
}

void KSDK::UnZipCallBack(const std::string& result) {
    // Any text other than "1" counts as a failure.
    OnUnZipCallBack(result == "1");
}

}  // namespace K_SDK
