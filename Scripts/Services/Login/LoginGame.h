#pragma once
#include "Scripts/Services/Login/LoginBtns.h"

namespace Game {

/// The login of the start screen. After a login with an account the save in the cloud is looked for and
/// taken, before anything is loaded.
class LoginGame : public Component {
public:
    static inline Ref<LoginGame> Instance;
    /// Whether the game has logins and cloud saves.
    static constexpr bool IsOpenCloud = true;

    /// Login is for players who have neither a character here nor an account.
    static bool CanShowLoginBtn();
    /// `startCall` runs when the player is in and the saves are there.
    static bool ShowLoginBtn(std::function<bool()> check, Delegate<> startCall, bool isFadeOut);

    void LoginCallBack(bool isSuc, std::shared_ptr<UserInfo> userinfo);
    void GetData();

private:
    void Created() override { Instance = this; }
    static void Begin();

    static inline Delegate<> OnLoginCallBack;
    Ref<LoginBtns> _LoginBtns;

    DESCRIBE(LoginGame, Component, _LoginBtns)
};

}  // namespace Game
