#pragma once
#include <cstdint>
#include <string>

#include "Scripts/Framework/HttpTimeClient.h"

namespace K_SDK {

/// The trusted clock. It follows the device's at first; as soon as two sources in the network agree, it goes
/// on from their time and no longer cares how the device's clock is set. Until then it keeps asking.
///
/// Game rules read the time from TimeHelper.
class GetServerTime {
public:
    /// Whether the network could be reached when it was last looked for.
    static inline bool HaveNetWork = false;
    /// Where the clock began to count, in Unix seconds.
    static inline int64_t NTPServerTime = 0;
    /// A time of the network is accepted.
    static inline bool IsGetServerTime = false;
    /// The time zone that days are counted in, as seconds ahead of UTC. Kept from the first start on.
    static inline int32_t UTC_Offset = 0;
    static inline int32_t ServerTimeErrorCode1 = -1, ServerTimeErrorCode2 = -1;
    /// Which two last disagreed: 1 both pages, 2 the first page and the time server, 3 the second and that.
    static inline int32_t ServerTimeErrorCode3 = -1;
    /// What the current attempt has brought so far; 0 is nothing yet.
    static inline int64_t HttpTime1 = 0, HttpTime2 = 0, ntpTime = 0;

    /// Begins with the device's time and looks for a better one. Once per run.
    static void DataStandardTime();
    /// The trusted Unix seconds now.
    static int64_t Now();

    static int64_t LocalTime();
    static bool HaveNetWork1();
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

    static inline bool isInit = false;
    /// How long the program ran before the accepted time arrived.
    static inline int64_t acceptedAfter = 0;
};

}  // namespace K_SDK
