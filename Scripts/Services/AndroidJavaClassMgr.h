#pragma once
#include "Phone/NativeBridge.h"
#include "Scripts/Framework/DeviceBridge.h"

namespace K_SDK {

/// The bridge to the phone's native side: every call to the device ends here. Where the game does not run on
/// the phone, nothing is called, and each question has the neutral answer of DeviceBridge.
class AndroidJavaClassMgr : public DeviceBridge {
public:
    static AndroidJavaClassMgr& Instance();

    /// Inside a developer's tool, which has no providers of accounts and no cloud: both are played.
    static bool IsEditor();
    RuntimePlatform GetRuntimePlatform() override;
    std::string GetSystemLanguage() override;
    bool CanReach(const std::string& url) override;

    std::string GetCurrentActivity();
    std::string GetCurApplication() { return Ask("getCurApplication").Text(); }
    std::string GetPackageName() override;
    std::string GetPackageName2() { return Ask("packageName", {Activity}).Text(); }
    std::string GetAppVer() override { return Ask("appVer", {Activity}).Text(); }
    std::string GetAppVersionCode() override;
    std::string GetUUID() override { return Ask("GetUUID").Text(); }
    std::string GetInternalPath() override { return Ask("GetInternalPath", {Activity}).Text(); }
    std::string GetPermisions() override { return Ask("getPermisions").Text(); }
    bool IsDev();

    void ShowLoading(const std::string& title, const std::string& message);
    void HideLoading() { Ask("hideProgressDialog"); }
    void ShowAlert(const std::string& title, const std::string& message, const std::string& first,
                   const std::string& second) override;
    /// `protocol` names links and their addresses: "A,B;a,b". Consent comes as KSDK::PrivacyCall.
    void ShowPrivacy(const std::string& title, const std::string& content, const std::string& protocol,
                     const std::string& button);
    void ShowPrivacyWeb(const std::string& url) { Ask("ShowWeb", {url}); }

    void RequestPermissions(const std::string& names) override { Ask("requestPermissions", {names}); }
    bool IsMessageNotificationServiceOpen() override;
    void OpenNotification() override { Ask("OpenNotificationSetting", {Activity}); }
    void CopyTextToClipboard(const std::string& text) override {
        Ask("CopyTextToClipboard", {Activity, text});
    }
    void InitSelfCrash() override { Ask("InitSelfCrash"); }
    void TestCrash() override { Ask("TestCrash"); }
    void ExitGame() override { Ask("exitGame"); }

private:
    static constexpr const char* Activity = Phone::NativeBridge::Activity;
    /// Calls the maker's own native class.
    static Phone::NativeValue Ask(const char* method, Phone::NativeArguments arguments = {});
};

}  // namespace K_SDK
