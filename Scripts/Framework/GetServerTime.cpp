/*
 * Starts a clock from the device's time and corrects it once from the network. DataStandardTime
 * begins an attempt, which waits for a connection, then sends two HTTP requests and one NTP
 * request. Their answers land in HttpTime1, HttpTime2 and ntpTime, and CheckTime compares the
 * filled pairs after each one. Agreement moves the clock and sets IsGetServerTime, which ends the
 * search; disagreement empties the slots and starts another attempt a second later.
 */
#include "Scripts/Framework/GetServerTime.h"

#include <cmath>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Addresses.h"
#include "Scripts/Framework/DateTimeExtension.h"
#include "Scripts/Framework/DelayCallAction.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/NTPTimeClient.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Framework/Tools.h"

namespace K_SDK {
namespace {

int64_t SecondsRunning() {
    return int64_t(Engine::SystemClock::Running());
}

void InASecond(void (*action)()) {
    DelayCallAction::Instance()->DelayStart(1, action);
}

}  // namespace

void GetServerTime::DataStandardTime() {
    if (std::exchange(isInit, true)) return;
    IsGetServerTime = false;
    NTPServerTime = LocalTime();
    PinOffset();
    auto local = DateTimeExtension::ToDateTime(NTPServerTime, true);
    Engine::WriteLog(Engine::LogKind::Info,
                     Format("==本地时间:== {0}   [{1}] 时区:{2} ({3}小时)", NTPServerTime,
                            local ? local->ToString() : "", UTC_Offset, UTC_Offset / 3600));
    StartTimeAttempt();
}

void GetServerTime::PinOffset() {
    UTC_Offset = Storage::Preferences().GetInt("utcOffset");
    if (UTC_Offset > 0) return;
    // Only whole hours are kept: 20700 seconds ahead of UTC become 18000.
    UTC_Offset = int32_t(DateTimeExtension::DeviceOffset(LocalTime()) / 3600 * 3600);
    Storage::Preferences().Set("utcOffset", int64_t(UTC_Offset));
}

int64_t GetServerTime::Now() {
    // After acceptance this is the accepted time plus the seconds run since: 1000 accepted after
    // 20 seconds reads 1030 once the program has run for 50.
    return NTPServerTime + SecondsRunning() - acceptedAfter;
}

int64_t GetServerTime::LocalTime() {
    return int64_t(std::nearbyint(Engine::SystemClock::Wall()));
}

bool GetServerTime::HaveNetWork1() {
    return DeviceBridge::Instance().CanReach(Addresses::Current().maker);
}

std::string GetServerTime::ErrorCode() {
    return Format("{0}_{1}_{2}", ServerTimeErrorCode1, ServerTimeErrorCode2, ServerTimeErrorCode3);
}

void GetServerTime::StartTimeAttempt() {
    DelayCallAction::Instance()->StartRoutine(Attempt());
}

Routine GetServerTime::Attempt() {
    while (!HaveNetWork1()) co_await NextFrame();
    HaveNetWork = true;
    GetHttpTime();
    GetHttpTime();
    GetNtpTime();
}

void GetServerTime::GetHttpTime() {
    HttpTimeClient::GetHttpTimeAsync(&OnHttpTime);
}

void GetServerTime::GetNtpTime() {
    NTPTimeClient::GetTimeAsync(&OnNtpTime);
}

void GetServerTime::OnHttpTime(const ReqTimeResult& result) {
    // Only the failed request is repeated; the other slots stay as they are.
    if (result.code != 0) return InASecond(&GetHttpTime);
    Log::i(Format("==={0} : {1}", result.url, result.reqTime));
    // Both requests share this callback, so the slots fill in order of arrival, with 0 marking a
    // free one.
    if (HttpTime1 == 0)
        HttpTime1 = result.reqTime;
    else if (HttpTime2 == 0)
        HttpTime2 = result.reqTime;
    CheckTime();
}

void GetServerTime::OnNtpTime(const ReqTimeResult& result) {
    if (result.code != 0) return InASecond(&GetNtpTime);
    ntpTime = result.reqTime;
    CheckTime();
}

void GetServerTime::CheckTime() {
    // An answer that arrives after acceptance must not move the clock again.
    if (IsGetServerTime) return;
    struct {
        int64_t first, second;
        const char* trigger;
    } pairs[] = {
        {HttpTime1, HttpTime2, "HTTP时间对比异常"},
        {HttpTime1, ntpTime, "HTTP_NTP时间对比异常"},
        {HttpTime2, ntpTime, "HTTP_NTP时间对比异常"},
    };
    bool mismatch = false;
    for (auto& pair : pairs) {
        if (pair.first <= 0 || pair.second <= 0) continue;
        // A gap of 99 still passes: 1000 and 1099 set the clock to 1000. With 1000 and 1100 in the
        // HTTP slots the first pair fails, which gives error code 1.
        if (std::abs(pair.first - pair.second) <= 99) {
            NTPServerTime = pair.first;
            acceptedAfter = SecondsRunning();
            return SetGetTime();
        }
        Neighbours::OnEvent("服务器时间异常", {{"触发条件", pair.trigger}});
        ServerTimeErrorCode3 = int32_t(&pair - pairs) + 1;
        mismatch = true;
    }
    // No pair is complete yet, so what has arrived is kept for the next answer.
    if (!mismatch) return;
    HttpTime1 = HttpTime2 = ntpTime = 0;
    InASecond(&StartTimeAttempt);
}

void GetServerTime::SetGetTime() {
    IsGetServerTime = true;
    Tools::InstallDay();
}

void GetServerTime::Reset() {
    HaveNetWork = IsGetServerTime = isInit = false;
    NTPServerTime = HttpTime1 = HttpTime2 = ntpTime = acceptedAfter = 0;
    UTC_Offset = 0;
    ServerTimeErrorCode3 = -1;
}

}  // namespace K_SDK
