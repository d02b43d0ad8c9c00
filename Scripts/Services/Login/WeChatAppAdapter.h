#pragma once
#include "Scripts/Framework/Singleton.h"

namespace K_SDK {

/// The ids of the game at the providers of accounts, from the resource "AppLoginAsset".
struct AppLoginAsset {
    std::string WxAppID, WxappSecret, WxAppID_TapTap, WxappSecret_TapTap;
    std::vector<std::string> applink;
    std::string universalLink;

    DESCRIBE(AppLoginAsset, Engine::Plain, WxAppID, WxappSecret, WxAppID_TapTap, WxappSecret_TapTap, applink,
             universalLink)
};

/// The way to the messenger on the phone, through which players log in.
class WeChatAppAdapter : public MonoSingleton<WeChatAppAdapter> {
public:
    static constexpr std::string_view PathInHierarchy = "K_SDK/WeChatAppAdapter";

    void Init();
    /// The answer comes to OnCall: {"unionid":"…","logintype":"wechat"}.
    void WeChatLogin();
    Delegate<const std::string&> OnCall;

private:
    void NativeLoginCallBack(const std::string& answer);
    bool isInit = false;
};

}  // namespace K_SDK
