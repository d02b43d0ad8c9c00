#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

/// What the phone's own privacy dialog shows.
struct PrivacyData {
    std::string Title = "title", Content = "content";
    /// The texts of links and where they lead.
    OrderedMap<std::string, std::string> Protocols;
    std::string BtnText = "OK";
};

/// What the service layer can do on the phone without having been started.
struct KSDK_Factory {
    /// The no-network alert was shown; it comes once in a run.
    static inline bool alertIsShow = false;

    /// Asks for consent with the phone's own dialog; KSDK::PrivacyCall hears of it. Consent that was given
    /// already calls back at once. Players who read no Chinese are asked only when all languages are.
    static void ShowPrivacy(const PrivacyData* privacyData, const Delegate<>& onAccept, bool isAllLanguage);
    static void ShowWebView(const std::string& url);
    /// Looks whether there is a network and, when the game insists on one, tells the player that there is
    /// none.
    static void CheckAndShowNetworkError();
    static void InitBugly(const std::string& androidAppId, const std::string& iosAppId, bool isDebug);
    static bool CheckSupportASTC() { return true; }
    /// 1 Chinese, 6 Japanese, 2 all others.
    static int32_t GetNowLanguage();
};

/// The phone's crash reporter.
class BuglyAgent2 {
public:
    /// Once, and not without an id.
    static void InitWithAppId(const std::string& appId);
    static void testJavaCrash();

private:
    static inline bool isInit = false;
};

}  // namespace K_SDK
