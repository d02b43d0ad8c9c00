#pragma once
#include "Scripts/Framework/Time/GetServerTime.h"

namespace K_SDK {

/// The trusted clock for tests that must set it: the same fields, open for writing.
///
///     Instead<int64_t> clock{WritableServerTime::NTPServerTime, 1700000000};
struct WritableServerTime {
    static constexpr int64_t& NTPServerTime = GetServerTime::base;
    static constexpr bool& IsGetServerTime = GetServerTime::isTrusted;
    static constexpr int32_t& UTC_Offset = GetServerTime::zone;
    static constexpr int64_t &HttpTime1 = GetServerTime::firstPage, &HttpTime2 = GetServerTime::secondPage,
                             &ntpTime = GetServerTime::timeServer;
    static void HearPage(int64_t time) { GetServerTime::OnHttpTime({time, "page"}); }
    static void HearTimeServer(int64_t time) { GetServerTime::OnNtpTime({time, "server"}); }
};

}  // namespace K_SDK
