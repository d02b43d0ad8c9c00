/*
 * Turns the game's analytics calls into native calls of one class. The public methods pack their
 * arguments in a fixed order and hand them to Report, which passes them to the bridge only after
 * Start. Nothing is queued: what is reported earlier is lost and isn't sent later.
 */
#include "Phone/Analytics.h"

#include "Phone/NativeBridge.h"

namespace Phone {
namespace {

constexpr const char* Class = "GameAnalytics";

}  // namespace

Analytics::Analytics(NativeBridge& bridge, const Device& device) : bridge(bridge), device(device) {
    // Names the methods that Report calls below. A new report needs its name added here too.
    bridge.Offer(Class, {"start", "account", "level", "event", "chargeRequest", "chargeSuccess",
                         "missionBegun", "missionCompleted", "missionFailed"});
}

void Analytics::Start(const std::string& appId, const std::string& channel) {
    // Has to come before the report, or the start itself would be dropped.
    started = true;
    Report("start", {appId, channel});
}

// Doesn't look at started. The reference points into the device, so it follows later changes there
// and is valid only as long as the device is.
const std::string& Analytics::DeviceId() const {
    return device.analyticsId;
}

void Analytics::SetAccount(const std::string& account, bool anonymous, const std::string& gameServer) {
    Report("account", {account, anonymous, gameServer});
}
void Analytics::SetLevel(int level) {
    Report("level", {level});
}
void Analytics::Event(const std::string& event, const NativeMap& parameters) {
    Report("event", {event, parameters});
}
void Analytics::ChargeRequest(const std::string& order, const std::string& product, double currencyAmount,
                              const std::string& currency, double virtualAmount, const std::string& payment) {
    Report("chargeRequest", {order, product, currencyAmount, currency, virtualAmount, payment});
}
void Analytics::ChargeSuccess(const std::string& order) {
    Report("chargeSuccess", {order});
}
void Analytics::MissionBegun(const std::string& mission) {
    Report("missionBegun", {mission});
}
void Analytics::MissionCompleted(const std::string& mission) {
    Report("missionCompleted", {mission});
}
void Analytics::MissionFailed(const std::string& mission, const std::string& cause) {
    Report("missionFailed", {mission, cause});
}

// The one place that checks started, so new reports should go through here and not straight to the
// bridge.
void Analytics::Report(const char* method, std::vector<NativeValue> arguments) {
    if (started) bridge.Call(Class, method, std::move(arguments));
}

}  // namespace Phone
