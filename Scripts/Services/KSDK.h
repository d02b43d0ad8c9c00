#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

struct PrivacyData;

/// The door to the phone's services. It lives as long as the process on the node "K_SDK", keeps an eye on the
/// network, leads the back key to the exit, and takes the native side's answers.
class KSDK : public Component {
public:
    /// Made when first asked for; none, with a warning, without a scene.
    static Ref<KSDK> Instance();

    /// Starts the services, once. Only for a player who has accepted the agreement.
    void Init();
    bool IsSdkInit = false;
    /// Tells the player when there is no network.
    bool StartNetWorkCheck = false;

    static const std::string& ChannelName();
    static bool CheckSupportASTC();

    /// Opens a page in the phone's web view. A path such as "/terms_cn.html" is one of the maker's pages.
    static void ShowWeb(const std::string& url);
    static void ShowPrivacyWeb(const std::string& url) { ShowWeb(url); }
    void ShowPrivacy(const PrivacyData* data, Delegate<> onAccept, bool isAllLanguage);
    /// Unpacks on a worker.
    void UnZip(const std::string& zipPath, const std::string& folder, Delegate<bool> onResult);
    /// Asks the player whether to leave, once the ads, which know how, have been started.
    static void ExitGame();
    static void InitBugly(const std::string& androidAppId, const std::string& iosAppId, bool isDebug);

    /// Who waits for the player's consent, and for the end of an unpacking.
    Delegate<> OnPrivacyCall;
    Delegate<bool> OnUnZipCallBack;

private:
    void Created() override;
    void Started() override;
    void Update() override;
    Routine WatchNetwork();

    // What the native side answers.
    void AlertCallBack(const std::string& button);
    void PrivacyCall(const std::string&);
    void IdafCallBack(const std::string& id);
    void UnZipCallBack(const std::string& result);
};

}  // namespace K_SDK
