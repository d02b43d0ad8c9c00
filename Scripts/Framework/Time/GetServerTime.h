#pragma once
#include <cstdint>
#include <string>

#include "Scripts/Framework/Time/HttpTimeClient.h"

namespace K_SDK {

/// The trusted clock. It follows the device's at first; as soon as two sources in the network agree, it goes
/// on from their time and no longer cares how the device's clock is set. Until then it keeps asking.
///
/// Everyone may read it and nobody else sets it. Game rules read the time from TimeHelper.
class GetServerTime {
    friend struct WritableServerTime;  // tests set the clock through it
    static inline bool isReachable = false, isTrusted = false, isInit = false;
    static inline int64_t base = 0, firstPage = 0, secondPage = 0, timeServer = 0;
    /// How long the program ran before the accepted time arrived.
    static inline int64_t acceptedAfter = 0;
    static inline int32_t zone = 0, disagreement = -1;

public:
    /// Whether the network could be reached when it was last looked for.
    static constexpr const bool& HaveNetWork = isReachable;
    /// Where the clock began to count, in Unix seconds.
    static constexpr const int64_t& NTPServerTime = base;
    /// A time of the network is accepted.
    static constexpr const bool& IsGetServerTime = isTrusted;
    /// The time zone that days are counted in, as seconds ahead of UTC. Kept from the first start on.
    static constexpr const int32_t& UTC_Offset = zone;
    static constexpr int32_t ServerTimeErrorCode1 = -1, ServerTimeErrorCode2 = -1;
    /// Which two last disagreed: 1 both pages, 2 the first page and the time server, 3 the second and that.
    static constexpr const int32_t& ServerTimeErrorCode3 = disagreement;
    /// What the current attempt has brought so far; 0 is nothing yet.
    static constexpr const int64_t &HttpTime1 = firstPage, &HttpTime2 = secondPage, &ntpTime = timeServer;

    /// Begins with the device's time and looks for a better one. Once per run.
    static void DataStandardTime();
    /// The trusted Unix seconds now.
    static int64_t Now();

    static int64_t LocalTime();
    static bool HaveNetWork1();
    /// Looks for the network, and remembers.
    static bool CheckNetWork() { return isReachable = HaveNetWork1(); }
    static std::string ErrorCode();

    static void StartTimeAttempt();
    static void GetHttpTime();
    static void GetNtpTime();
    /// Accepts the time when two sources lie within 99 seconds. When those that answered disagree, all are
    /// dropped and asked again.
    static void CheckTime();
    static void SetGetTime();

    /// As at the start of the program, for tests.
    static void Reset();

private:
    static Routine Attempt();
    static void OnHttpTime(const ReqTimeResult& result);
    static void OnNtpTime(const ReqTimeResult& result);
    static void PinOffset();
};

}  // namespace K_SDK
