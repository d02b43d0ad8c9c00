/*
 * Shows the login buttons and turns a tap on one of them into a call of the stored callback.
 * ShowLoginBtn has to come before the first tap, because it stores that callback and, in its
 * longer form, the condition that Login asks first. A player who is already logged in is answered
 * at once; for others AppLogin does the work and Login passes on how it ended.
 */
#include "Scripts/Services/Login/LoginBtns.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Services/Login/AppLogin.h"

namespace Game {
FOUND_BY_NAME(LoginBtns)

void LoginBtns::Created() {
    m_CanvasGroup->SetAlpha(0);
    m_CanvasGroup->GetNode().SetActive(false);
    ExtendMethods::SetOnClick(Btn_Apple, {this, &LoginBtns::OnAppleClick});
    ExtendMethods::SetOnClick(Btn_WeChat, {this, &LoginBtns::OnWeChatClick});
    ExtendMethods::SetOnClick(Btn_Guest, {this, &LoginBtns::OnGuestClick});
}

void LoginBtns::Started() {
    Btn_Apple->GetNode().SetActive(Platform::IsiOS);
}

// The condition also stays in force for later calls of the shorter form, which doesn't touch it.
void LoginBtns::ShowLoginBtn(Callback callback, bool isFadeOut, std::function<bool()> wanted) {
    check = std::move(wanted);
    ShowLoginBtn(std::move(callback), isFadeOut);
}

void LoginBtns::ShowLoginBtn(Callback callback, bool isFadeOut) {
    onLoginCallBack = std::move(callback);
    m_CanvasGroup->GetNode().SetActive(true);
    m_CanvasGroup->SetAlpha(isFadeOut ? 0 : 1);
    // During the fade the group takes no touches, and the end of the tween lets them through.
    // Without a fade they work at once.
    m_CanvasGroup->blocksRaycasts = !isFadeOut;
    if (isFadeOut)
        Engine::Tween::Alpha(*m_CanvasGroup, 1, 1).OnComplete({this, [this] {
                                                                   m_CanvasGroup->blocksRaycasts = true;
                                                               }});
}

void LoginBtns::Login(LoginType type) {
    if (check && !check()) return;
    // Whoever has logged in already, but did not get the save from the cloud, tries that again; or begins
    // without it, as a guest would.
    if (auto account = UserInfo::GetUserInfo(); account->IsAccountLogin())
        return onLoginCallBack(true, type == LoginType::Guest ? nullptr : account);
    AppLogin::Instance()->OnLogin(type,
                                  {this, [this](AppLoginState state, std::shared_ptr<UserInfo> account) {
                                       // Only these two states end the login. On another state the
                                       // callback isn't called.
                                       if (state == AppLoginState::LoginSuc) onLoginCallBack(true, account);
                                       if (state == AppLoginState::LoginFail) onLoginCallBack(false, nullptr);
                                   }});
}

}  // namespace Game
