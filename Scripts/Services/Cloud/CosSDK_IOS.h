#pragma once

namespace K_SDK {

/// The cloud storage and the logins of Apple's phones, of which this build knows none.
struct CosSDK_IOS {
    static void p_HeadData(auto&&...) {}
    static void p_GetData(auto&&...) {}
    static void p_PutData(auto&&...) {}
    static void p_showProgressDialog(auto&&...) {}
    static void p_hideProgressDialog(auto&&...) {}
    static void p_weChatInit(auto&&...) {}
    static void p_weChatLogin(auto&&...) {}
    static void p_AppleLogin(auto&&...) {}
    static void p_weChatShare(auto&&...) {}
};

}  // namespace K_SDK
