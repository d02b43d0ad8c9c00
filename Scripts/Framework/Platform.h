#pragma once
#include <cstdint>
#include <string>

#include "Engine/Core/Describe.h"

namespace K_SDK {

enum class PlatformEnum { BXM, IOS_cn, IOS_GP, Zelp_cn, Other };
DESCRIBE_ENUM(PlatformEnum, BXM, IOS_cn, IOS_GP, Zelp_cn, Other)

/// What this build is made for.
class Platform {
public:
    static constexpr bool IsAndroid = true, IsiOS = false, IsEditor = false, IsWebGL = false;
    static constexpr bool IsBXMQuick = false, IsZelp = false;

    /// Which services are started: the crash reporter, the game's analytics, a second analytics service and
    /// event reporting. The rooms of the services know them by the names below.
    static constexpr bool IsCrashReporter = true, IsGameAnalytics = true, IsSecondAnalytics = false,
                          IsEventReport = false;
    static constexpr bool IsBugly = IsCrashReporter, IsTalkingData = IsGameAnalytics,
                          IsUmeng = IsSecondAnalytics, IsBeacon = IsEventReport;

    static inline bool IsBxm = false, IsZelp_overseas = false;

    static bool IsRuntimeAndroid();
    static bool IsGooglePlay();
    static bool IsDebug();

    static K_SDK::PlatformEnum GetPlatformEnum() { return _platformEnum; }
    static void SetPlatformEnum(K_SDK::PlatformEnum platform);

private:
    static inline K_SDK::PlatformEnum _platformEnum = K_SDK::PlatformEnum::BXM;
};

/// A subscription that the player bought.
struct SubscriptionInfo {
    std::string productId;
    int64_t purchaseDate = 0, expireDate = 0;
    bool is_cancelled = false, is_free_trial = false, is_auto_renewing = false;
};

}  // namespace K_SDK
