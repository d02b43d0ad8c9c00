/*
 * Leads a login from the request to its result and reports each state to one stored callback.
 * OnLogin announces Logining, then either succeeds at once or hands over to WeChat, whose answer
 * arrives as JSON in NativeLoginCallBack. Every state passes through Answer. The account in
 * userInfo is loaded when the singleton is made, and must be there before a login starts.
 */
#include "Scripts/Services/Login/AppLogin.h"

#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/Login/WeChatAppAdapter.h"
#include "Scripts/Services/Masked.h"

namespace K_SDK {
namespace {

struct NativeAccount {
    std::string unionid, logintype;
    DESCRIBE(NativeAccount, Engine::Plain, unionid, logintype)
};

}  // namespace

void AppLogin::CreateSoon() {
    DelayCallAction::Instance()->DelayStart(0.5f, [] { AppLogin::Instance(); });
}

void AppLogin::OnSingletonInit() {
    userInfo = UserInfo::GetUserInfo();
    Log::i("AppLogin Init");
    auto adapter = WeChatAppAdapter::Instance();
    // Connected before Init, so that no answer can come while nobody listens.
    adapter->OnCall = {this, &AppLogin::NativeLoginCallBack};
    adapter->Init();
}

void AppLogin::OnLogin(LoginType type, Callback callBack) {
    OnLoginCall = std::move(callBack);
    Answer(AppLoginState::Logining);
    if (UserInfo::hasData()) return;
    if (AndroidJavaClassMgr::IsEditor()) {
        userInfo = UserInfo::CreateTemp();
        userInfo->logintype = type;
        userInfo->Save();
    } else if (type == LoginType::WeChat && userInfo->logintype != type) {
        // The result follows later through NativeLoginCallBack. An account that already has the
        // WeChat type skips this and succeeds below.
        return WeChatAppAdapter::Instance()->WeChatLogin();
    } else if (type == LoginType::Apple && userInfo->logintype != type) {
        return;  // only the other phone platform knows such accounts
    }
    Answer(AppLoginState::LoginSuc, userInfo);
}

void AppLogin::NativeLoginCallBack(const std::string& json) {
    Log::i("==AppLogin NativeLoginCallBack " + Game::Masked(json));
    NativeAccount account;
    // Unreadable JSON and a missing unionid both end here, before the account is touched.
    if (!Engine::ReadJson(json, account) || account.unionid.empty()) return Answer(AppLoginState::LoginFail);
    UserInfo::SetUnionID(Tools::md5(account.unionid));
    // Any other logintype leaves the account's type as it was.
    if (account.logintype == "apple") userInfo->logintype = LoginType::Apple;
    if (account.logintype == "wechat") userInfo->logintype = LoginType::WeChat;
    userInfo->Save();
    // Sent after saving and before the callback, so listeners have the new account by the time the
    // caller hears of success.
    EventCenter::SendEvent(EventCenterName::UserInfo, userInfo);
    Answer(AppLoginState::LoginSuc, userInfo);
}

void AppLogin::Answer(AppLoginState state, std::shared_ptr<UserInfo> account) {
    loginStata = state;
    // Calls a copy, because the callback may start another login, which would replace OnLoginCall
    // while it is running. The state is set first, so the callback already reads the new one.
    auto callBack = OnLoginCall;
    callBack(state, std::move(account));
}

}  // namespace K_SDK
