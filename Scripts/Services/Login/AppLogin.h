#pragma once
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Services/Login/UserInfo.h"

namespace K_SDK {

enum class AppLoginState { LoginNone, LoginSuc, LoginFail, Logining };
DESCRIBE_ENUM(AppLoginState, LoginNone, LoginSuc, LoginFail, Logining)

/// Logs the player in: as a guest, or with an account of another program on the phone.
class AppLogin : public MonoSingleton<AppLogin> {
public:
    static constexpr std::string_view PathInHierarchy = "K_SDK/AppLogin";
    using Callback = Delegate<AppLoginState, std::shared_ptr<UserInfo>>;

    /// Makes it a moment after the program has started.
    static void CreateSoon();

    /// Tells the callback that the login goes on, and later how it went. For a player who has an account
    /// nothing more follows.
    void OnLogin(LoginType type, Callback callBack);
    /// What the phone says about the account.
    void NativeLoginCallBack(const std::string& json);

    /// The account in use.
    std::shared_ptr<UserInfo> userInfo;
    AppLoginState loginStata = AppLoginState::LoginNone;

    void OnSingletonInit() override;

private:
    void Answer(AppLoginState state, std::shared_ptr<UserInfo> account = nullptr);
    Callback OnLoginCall;
};

}  // namespace K_SDK
