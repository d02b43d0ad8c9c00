#pragma once
#include <string>

#include "Phone/NativeValue.h"

namespace Phone {

class NativeBridge;
struct Device;

/// The analytics service that the game reports to. Each report counts as a native call of the class
/// "GameAnalytics"; none leaves the machine. Before the start, which waits for the player's consent, reports
/// are dropped.
class Analytics {
public:
    Analytics(NativeBridge& bridge, const Device& device);

    void Start(const std::string& appId, const std::string& channel);
    /// The service's own name for this phone, known before the start too.
    const std::string& DeviceId() const;

    void SetAccount(const std::string& account, bool anonymous, const std::string& gameServer);
    void SetLevel(int level);
    void Event(const std::string& event, const NativeMap& parameters = {});
    void ChargeRequest(const std::string& order, const std::string& product, double currencyAmount,
                       const std::string& currency, double virtualAmount, const std::string& payment);
    void ChargeSuccess(const std::string& order);
    void MissionBegun(const std::string& mission);
    void MissionCompleted(const std::string& mission);
    void MissionFailed(const std::string& mission, const std::string& cause);

private:
    void Report(const char* method, std::vector<NativeValue> arguments);

    NativeBridge& bridge;
    const Device& device;
    bool started = false;
};

}  // namespace Phone
