/*
 * Forwards reports to the phone's analytics service, and drops them where there is no phone.
 * Reports go through Tell(), which asks Service() anew each time, so no pointer is kept that could
 * outlive its phone.
 */
#include "Scripts/Services/Analytics/AnalyticsGA.h"

#include "Phone/SimulatedPhone.h"

namespace K_SDK {
namespace {

/// None where there is no phone, as for records on their own.
Phone::Analytics* Service() {
    return Phone::SimulatedPhone::Exists() ? &Phone::SimulatedPhone::Current().analytics : nullptr;
}

// P comes from the reporting method and A from the values. As the two are deduced apart, a value
// need only convert to its parameter's type, not match it.
template <class... P, class... A>
void Tell(void (Phone::Analytics::*report)(P...), A&&... values) {
    if (auto* service = Service()) (service->*report)(std::forward<A>(values)...);
}

}  // namespace

using Phone::Analytics;

std::string AnalyticsGA::GetDeviceId() {
    auto* service = Service();
    // Without a phone the id is empty, so it can't tell players apart there.
    return service ? service->DeviceId() : "";
}

void AnalyticsGA::Event(const std::string& eventId) {
    OnEvent(eventId, {});
}
void AnalyticsGA::OnEvent(const std::string& actionId, const Phone::NativeMap& parameters) {
    Tell(&Analytics::Event, actionId, parameters);
}
void AnalyticsGA::SetLevel(int32_t level) {
    Tell(&Analytics::SetLevel, level);
}

void AnalyticsGA::OnChargeRequest(const std::string& orderId, const std::string& iapId, double currencyAmount,
                                  const std::string& currencyType, double virtualCurrencyAmount,
                                  const std::string& paymentType) {
    Tell(&Analytics::ChargeRequest, orderId, iapId, currencyAmount, currencyType, virtualCurrencyAmount,
         paymentType);
}
void AnalyticsGA::purchaseEvent(const std::string& orderId, const std::string&, const std::string&,
                                const std::string&, int32_t, const std::string&, double) {
    // The order id has to be the one given to OnChargeRequest(), as nothing else sent here ties
    // the success to its request.
    Tell(&Analytics::ChargeSuccess, orderId);
}

// The same missionId has to come back in OnCompleted() or OnFailed(), which send nothing else to
// tell which mission ended.
void AnalyticsGA::OnBegin(const std::string& missionId) {
    Tell(&Analytics::MissionBegun, missionId);
}
void AnalyticsGA::OnCompleted(const std::string& missionId) {
    Tell(&Analytics::MissionCompleted, missionId);
}
void AnalyticsGA::OnFailed(const std::string& missionId, const std::string& failedCause) {
    Tell(&Analytics::MissionFailed, missionId, failedCause);
}

}  // namespace K_SDK
