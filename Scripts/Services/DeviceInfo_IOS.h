/*
 * Every function here has an empty body or returns a constant, so a call compiles, returns at once
 * and changes nothing.
 */
#pragma once
#include <string>

/// The entry points of the other phone platform. This build does not run there, so they do nothing.
namespace K_SDK {

struct DeviceInfo_IOS {
    static void showLoading(const std::string&, const std::string&) {}
    static void hideLoading() {}
    static void ShowPrivacy(const std::string&, const std::string&, const std::string&, const std::string&) {}
    static void ShowPrivacyWeb(const std::string&) {}
    // Code that checks this first finds notifications switched on and has no cause to call
    // OpenNotification.
    static bool IsMessageNotificationServiceOpen() { return true; }
    static void OpenNotification() {}
    static void K_ShowAlert(const std::string&, const std::string&, const std::string&, const std::string&) {}
    static void K_UnZip(const std::string&, const std::string&) {}
    static void K_CopyTextToClipboard(const std::string&) {}
    // The same text on every device, so it can't tell one from another.
    static std::string K_GetIdfa() { return "000000000000000000000"; }
    static std::string GetBundleVersion_IOS() { return ""; }
    static std::string GetAppInfo() { return ""; }
    static bool p_IsDev() { return true; }
    static void p_CallCrash() {}
    // Returns to its caller, so the code after the call goes on running.
    static void p_exit() {}
};

// No call here leads to an answer: whoever starts a login or a transfer through these must not
// wait for a callback.
struct CosSDK_IOS {
    static void p_HeadData(const std::string&) {}
    static void p_GetData(const std::string&) {}
    static void p_PutData(const std::string&) {}
    static void p_showProgressDialog(const std::string&, const std::string&) {}
    static void p_hideProgressDialog() {}
    static void p_weChatInit(const std::string&) {}
    static void p_weChatLogin() {}
    static void p_AppleLogin() {}
    static void p_weChatShare(const std::string&, const std::string&, const std::string&,
                              const std::string&) {}
};

}  // namespace K_SDK
