#pragma once
#include <string>

namespace Game {

/// Hands the reports of MStatistics to the analytics service, with a line in the log for each.
class MStatisticsHelper {
public:
    static void OnEvent(const std::string& id, const std::string& key, const std::string& value);
    static void OnEvent(const std::string& id);

    /// The level of the player's career never falls: only a higher one is sent.
    static void OnLevel(int32_t level);
    /// Sends the highest one again.
    static void OnForceNowLevel();

    static void OnMission_Begin(const std::string& id);
    static void OnMission_Complete(const std::string& id);

    /// An ad is reported as a purchase for one yuan. Returns the id of its order.
    static std::string OnChargeRequest(const std::string& contentID);
    static void OnChargeSuccess(const std::string& orderID, const std::string& contentID);
};

}  // namespace Game
