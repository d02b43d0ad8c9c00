#pragma once
#include <string>

#include "Engine/System/Network.h"
#include "Scripts/Game.h"

namespace K_SDK {

enum class RuntimePlatform { None, Android, IPhone, WebGL, OSX, Windows };

/// What the framework asks of the device. These are the answers where there is no phone; the bridge to the
/// phone's native side overrides them.
class DeviceBridge {
public:
    virtual ~DeviceBridge() = default;
    /// The bridge in use.
    static DeviceBridge& Instance() { return *current; }
    /// Takes another one, which must outlive the game; null takes the answers given here.
    static void Install(DeviceBridge* bridge);

    virtual RuntimePlatform GetRuntimePlatform() { return RuntimePlatform::None; }
    /// "zh-Hans", "en" …
    virtual std::string GetSystemLanguage() { return ""; }
    /// Whether the device could reach the address at all.
    virtual bool CanReach(const std::string& url) { return Engine::Network::CanReach(url); }
    virtual std::string GetPackageName() { return ""; }
    virtual std::string GetAppVer() { return ""; }
    virtual std::string GetAppVersionCode() { return ""; }
    virtual std::string GetUUID() { return ""; }
    virtual std::string GetInternalPath() { return ""; }
    /// The runtime permissions that the game asks for, with commas between them.
    virtual std::string GetPermisions() { return ""; }
    virtual void RequestPermissions(const std::string&) {}
    virtual bool IsMessageNotificationServiceOpen() { return true; }
    virtual void OpenNotification() {}
    /// Answers "1" or "2" to OnAlertCallBack, later.
    virtual void ShowAlert(const std::string&, const std::string&, const std::string&, const std::string&) {}
    virtual void CopyTextToClipboard(const std::string&) {}
    virtual void InitSelfCrash() {}
    virtual void TestCrash() {}
    virtual void ExitGame() {}

    /// Who waits for the answer of the latest alert.
    Delegate<const std::string&> OnAlertCallBack;

private:
    static DeviceBridge* current;
};

}  // namespace K_SDK
