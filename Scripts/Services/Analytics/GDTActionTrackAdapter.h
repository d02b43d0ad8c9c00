/*
 * Turns each report into one call of a native method, with its values packed in a fixed order.
 * Call() carries them all to the same native class, keeps no state and hands back no result.
 */
#pragma once
#include "Phone/NativeValue.h"

namespace K_SDK {

/// Tells the ad network which of its ads brought a player, and what became of them. The game itself reports
/// no more than its start.
class GDTActionTrackAdapter {
    using Text = const std::string&;

public:
    /// With the channel's ids; without them the phone tells the developer.
    static void Init();
    // The debug flag goes no further than this signature: the native side gets the id, the key and
    // the channel.
    static void initGDTAction(Text appId, Text secretKey, Text channel, bool isDebug);

    // The method's name and the order of the values are an agreement with the native class that
    // the compiler can't check, here and in the reports below; change both sides together.
    static void registerEventByMethod(Text method) { Call("onRegister", {method}); }
    static void loginEventByMethod(Text method) { Call("onLogin", {method}); }
    static void reportBindSocialAccountEventByMethod(Text type) { Call("onBindAccount", {type}); }
    static void reportFinishQuestActionWithQuestID(Text questID, Text type, Text name, int32_t number,
                                                   Text desc) {
        // Whole numbers are widened to int64_t before they are packed, which loses nothing.
        Call("onQuestFinish", {questID, type, name, int64_t(number), desc});
    }
    static void reportCreateRoleActionWithRole(Text role) { Call("onCreateRole", {role}); }
    static void reportUpgradeLevelActionWithLevel(int32_t level) { Call("onUpdateLevel", {int64_t(level)}); }
    static void reportViewContentActionWithContentType(Text type, Text name, Text contentID) {
        Call("onViewContent", {type, name, contentID});
    }
    static void reportAddingToCartActionWithContentType(Text type, Text name, Text contentID,
                                                        int32_t number) {
        Call("onAddToCart", {type, name, contentID, int64_t(number)});
    }
    static void reportCheckoutActionWithContentType(Text type, Text name, Text contentID, int32_t number,
                                                    bool isVirtualCurrency, Text virtualCurrencyType,
                                                    Text realCurrencyType) {
        // The flag goes over as a bool, and both currency names are sent whichever way it is set.
        Call("onCheckout", {type, name, contentID, int64_t(number), isVirtualCurrency, virtualCurrencyType,
                            realCurrencyType});
    }
    /// Of the amount only the whole part counts.
    static void reportPurchaseActionWithContentType(Text type, Text name, Text contentID, int32_t number,
                                                    Text channel, Text realCurrency, double amount) {
        // The inner cast cuts toward zero: 12.99 is sent as 12, and 0.99 as 0. The amount must fit
        // an int32_t, since the cast is undefined beyond that.
        Call("onPurchase",
             {type, name, contentID, int64_t(number), channel, realCurrency, int64_t(int32_t(amount))});
    }
    static void reportAddPaymentChannelActionWithChannel(Text channel) {
        Call("onAddPaymentChannel", {channel});
    }
    // Widening keeps the float's own rounding: 4.5 arrives exactly, 4.8 as about 4.8000002.
    static void reportRateActionWithRate(float rate) { Call("onRateApp", {double(rate)}); }
    static void reportShareActionWithChannel(Text channel) { Call("onShare", {channel}); }

private:
    // Takes the list by value, so the braces in the reports build it in place and it can be moved
    // on to the bridge.
    static void Call(const char* method, std::vector<Phone::NativeValue> values);
};

/// The same on Apple's phones, where nobody listens.
struct GDTActionTrackAdapterIOS {
    // The open parameter lists take any number and type of arguments, so calls compile whatever
    // they pass, except a bare braced list, whose type can't be deduced. The caller still
    // evaluates its arguments, so side effects in them take place.
    static void p_gdt_initGDTAction(auto&&...) {}
    static void p_gdt_registerEventByMethod(auto&&...) {}
    static void p_gdt_loginEventByMethod(auto&&...) {}
    static void p_gdt_reportBindSocialAccountEventByMethod(auto&&...) {}
    static void p_gdt_reportFinishQuestActionWithQuestID(auto&&...) {}
    static void p_gdt_reportCreateRoleActionWithRole(auto&&...) {}
    static void p_gdt_reportUpgradeLevelActionWithLevel(auto&&...) {}
    static void p_gdt_reportViewContentActionWithContentType(auto&&...) {}
    static void p_gdt_reportAddingToCartActionWithContentType(auto&&...) {}
    static void p_gdt_reportCheckoutActionWithContentType(auto&&...) {}
    static void p_gdt_reportPurchaseActionWithContentType(auto&&...) {}
    static void p_gdt_reportAddPaymentChannelActionWithChannel(auto&&...) {}
    static void p_gdt_reportRateActionWithRate(auto&&...) {}
    static void p_gdt_reportShareActionWithChannel(auto&&...) {}
};

}  // namespace K_SDK
