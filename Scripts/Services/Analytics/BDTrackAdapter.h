#pragma once
#include "Phone/NativeValue.h"
#include "Scripts/Services/Analytics/AnalyzeAsset.h"

namespace K_SDK {

/// A second attribution. This build has none: it only looks whether someone expects it to.
class BDTrackAdapter {
    using Text = const std::string&;

public:
    static void Init() { AnalyzeAsset::CheckBDAction(AnalyzeAsset::GetConfig()); }

    static void InitBDTrack(Text /*sAppID*/, Text /*sAppName*/, bool /*isDebug*/) {}
    static void registerEvent(Text /*method*/) {}
    static void loginEventByMethod(Text /*method*/) {}
    static void updateLevelEventWithLevel(int32_t /*level*/) {}
    static void questEventWithQuestID(Text /*questID*/, Text /*questType*/, Text /*questName*/,
                                      int32_t /*questNumer*/, Text /*description*/) {}
    static void checkoutEvent(Text /*type*/, Text /*contentName*/, Text /*contentID*/,
                              int32_t /*contentNumber*/, double /*currency_amount*/) {}
    static void purchaseEvent(Text /*type*/, Text /*contentName*/, Text /*contentID*/,
                              int32_t /*contentNumber*/, Text /*paymentChannel*/,
                              double /*currency_amount*/) {}
    static void EventV3(Text /*sEventID*/, const Phone::NativeMap& /*param*/) {}
};

struct BDTrackAdapterIOS {};

}  // namespace K_SDK
