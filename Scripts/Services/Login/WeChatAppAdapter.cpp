/*
 * Passes a login request to the messenger's Java class and hands the answer to OnCall. Init has to
 * come first: it reads the ids, subscribes to the answer and starts the native side, and until
 * then WeChatLogin goes no further than the log.
 */
#include "Scripts/Services/Login/WeChatAppAdapter.h"

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/Masked.h"

namespace K_SDK {
namespace {

constexpr const char* javaClass = "com.kestrum.wechatsdk.WeChatSDK";

Phone::NativeBridge& Bridge() {
    return Phone::SimulatedPhone::Current().bridge;
}

}  // namespace

void WeChatAppAdapter::Init() {
    Log::i("==WeChatAppAdapter Init");
    auto asset = Game::LoadResource<AppLoginAsset>("AppLoginAsset");
    if (!asset) return Log::e("微信登录配置文件[AppLoginAsset]错误");
    bool isTapTap = Tools::GetChannelID() == ChannelID::C_TapTap;
    // Listening begins before the native side is started, so that an early answer already finds
    // its listener.
    Bridge().Listen(std::string(PathInHierarchy), "NativeLoginCallBack",
                    {this, &WeChatAppAdapter::NativeLoginCallBack});
    Bridge().Call(javaClass, "init",
                  {isTapTap ? asset->WxAppID_TapTap : asset->WxAppID,
                   isTapTap ? asset->WxappSecret_TapTap : asset->WxappSecret});
    isInit = Platform::IsRuntimeAndroid();
}

void WeChatAppAdapter::WeChatLogin() {
    if (!isInit) return Log::i("==WeChatAppAdapter Is Not Init");
    Bridge().Call(javaClass, "weChatLogin");
}

void WeChatAppAdapter::NativeLoginCallBack(const std::string& answer) {
    // The answer carries the account's id, so the log gets only its first three and last two
    // characters.
    Log::i("==WeChat NativeLoginCallBack " + Game::Masked(answer));
    OnCall(answer);
}

}  // namespace K_SDK
