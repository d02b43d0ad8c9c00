#pragma once
#include "Phone/NativeValue.h"

namespace K_SDK {

/// The way to the analytics service. It drops what comes before its start. The game reports through
/// MStatistics.
class AnalyticsGA {
public:
    /// The service's own name for this phone.
    static std::string GetDeviceId();

    static void Event(const std::string& eventId);
    static void OnEvent(const std::string& actionId, const Phone::NativeMap& parameters);
    static void SetLevel(int32_t level);

    static void OnChargeRequest(const std::string& orderId, const std::string& iapId, double currencyAmount,
                                const std::string& currencyType, double virtualCurrencyAmount,
                                const std::string& paymentType);
    /// The service knows all but the order from its request.
    static void purchaseEvent(const std::string& orderId, const std::string& type,
                              const std::string& contentName, const std::string& contentID,
                              int32_t contentNumber, const std::string& paymentChannel,
                              double currency_amount);

    static void OnBegin(const std::string& missionId);
    static void OnCompleted(const std::string& missionId);
    static void OnFailed(const std::string& missionId, const std::string& failedCause);
};

}  // namespace K_SDK
