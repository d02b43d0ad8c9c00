#pragma once
#include <functional>

#include "Engine/Scene/Drawable.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// The buttons to log in with, on the start screen and in the login pop.
class LoginBtns : public Component {
public:
    using Callback = Delegate<bool, std::shared_ptr<UserInfo>>;

    /// Tells whether the player got in, and with which account. Fading in takes a second, during which the
    /// buttons don't act.
    void ShowLoginBtn(Callback onLoginCallBack, bool isFadeOut);
    /// A login only begins when the check agrees.
    void ShowLoginBtn(Callback onLoginCallBack, bool isFadeOut, std::function<bool()> check);

private:
    void Created() override;
    void Started() override;
    void Login(K_SDK::LoginType type);
    void OnWeChatClick() { Login(K_SDK::LoginType::WeChat); }
    void OnAppleClick() { Login(K_SDK::LoginType::Apple); }
    void OnGuestClick() { Login(K_SDK::LoginType::Guest); }

    Ref<Engine::CanvasGroup> m_CanvasGroup;
    Ref<UIButton> Btn_Apple, Btn_WeChat, Btn_Guest;
    Callback onLoginCallBack;
    std::function<bool()> check;

    DESCRIBE(LoginBtns, Component, m_CanvasGroup, Btn_Apple, Btn_WeChat, Btn_Guest)
};

}  // namespace Game
