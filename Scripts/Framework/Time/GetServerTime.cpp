/*
 * Keeps a clock that starts from the device's time and moves to network time once two sources
 * agree. An attempt asks two web pages and one time server; their callbacks age the earlier
 * answers, store the new one and call CheckTime. Agreement sets base and acceptedAfter, from which
 * Now counts on by the program's running time. Disagreement empties the three slots and starts
 * another attempt a second later.
 */
#include "Scripts/Framework/Time/GetServerTime.h"

#include <cmath>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Framework/Time/NTPTimeClient.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"

namespace K_SDK {
namespace {

int64_t SecondsRunning() {
    return int64_t(Engine::SystemClock::Running());
}

/// Sources may answer minutes apart. Each time one does, the answers so far are made as old as they are.
void Age(std::initializer_list<int64_t*> answers) {
    // Must run before a new answer is stored, or that answer would be aged too. If a page answered
    // at second 10 and the time server at second 40, the page's time grows by 30 before the two
    // are compared. Empty slots stay 0.
    static int64_t last = 0;
    int64_t passed = SecondsRunning() - std::exchange(last, SecondsRunning());
    for (int64_t* answer : answers)
        if (*answer > 0) *answer += passed;
}

void InASecond(void (*action)()) {
    DelayCallAction::Instance()->DelayStart(1, action);
}

}  // namespace

void GetServerTime::DataStandardTime() {
    // The flag is set by the same step that tests it, so a second call leaves clock and attempt
    // alone.
    if (std::exchange(isInit, true)) return;
    isTrusted = false;
    base = LocalTime();
    PinOffset();
    auto local = DateTimeExtension::ToDateTime(base, true);
    Engine::WriteLog(Engine::LogKind::Info, Format("==本地时间:== {0}   [{1}] 时区:{2} ({3}小时)", base,
                                                   local ? local->ToString() : "", zone, zone / 3600));
    StartTimeAttempt();
}

void GetServerTime::PinOffset() {
    zone = Storage::Preferences().GetInt("utcOffset");
    if (zone > 0) return;
    // Cuts the offset to whole hours: 19800 seconds (5:30) become 18000.
    zone = int32_t(DateTimeExtension::DeviceOffset(LocalTime()) / 3600 * 3600);
    Storage::Preferences().SetSoon("utcOffset", std::to_string(zone));
}

int64_t GetServerTime::Now() {
    return base + SecondsRunning() - acceptedAfter;
}

int64_t GetServerTime::LocalTime() {
    return int64_t(std::nearbyint(Engine::SystemClock::Wall()));
}

bool GetServerTime::HaveNetWork1() {
    return DeviceBridge::Instance().CanReach(Addresses::Current().maker);
}

std::string GetServerTime::ErrorCode() {
    return Format("{0}_{1}_{2}", ServerTimeErrorCode1, ServerTimeErrorCode2, disagreement);
}

void GetServerTime::StartTimeAttempt() {
    DelayCallAction::Instance()->StartRoutine(Attempt());
}

Routine GetServerTime::Attempt() {
    while (!HaveNetWork1()) co_await NextFrame();
    isReachable = true;
    // Each call takes the next page of the rotation, so the two answers come from different pages.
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
    // A retry also moves on to the next page, so one silent page does not hold up the attempt.
    if (result.code != 0) return InASecond(&GetHttpTime);
    Log::i(Format("==={0} : {1}", result.url, result.reqTime));
    Age({&firstPage, &secondPage, &timeServer});
    // The answer takes the first free slot. When both are full it is dropped.
    if (firstPage == 0)
        firstPage = result.reqTime;
    else if (secondPage == 0)
        secondPage = result.reqTime;
    CheckTime();
}

void GetServerTime::OnNtpTime(const ReqTimeResult& result) {
    if (result.code != 0) return InASecond(&GetNtpTime);
    Age({&firstPage, &secondPage, &timeServer});
    timeServer = result.reqTime;
    CheckTime();
}

void GetServerTime::CheckTime() {
    // Answers that arrive after acceptance no longer move the clock.
    if (isTrusted) return;
    struct {
        int64_t first, second;
        const char* trigger;
    } pairs[] = {
        {firstPage, secondPage, "HTTP时间对比异常"},
        {firstPage, timeServer, "HTTP_NTP时间对比异常"},
        {secondPage, timeServer, "HTTP_NTP时间对比异常"},
    };
    bool mismatch = false;
    for (auto& pair : pairs) {
        // Sources without an answer are passed over. With a single answer no pair is compared, and
        // the method waits for the next.
        if (pair.first <= 0 || pair.second <= 0) continue;
        // The first agreeing pair wins, even after an earlier pair failed. With pages at 1000 and
        // 5000 and the server at 1010, pair 1 is reported, then pair 2 agrees and base becomes
        // 1000.
        if (std::abs(pair.first - pair.second) <= 99) {
            base = pair.first;
            // Belongs to base: Now subtracts it, so that only the time since acceptance is added.
            acceptedAfter = SecondsRunning();
            return SetGetTime();
        }
        Neighbours::OnEvent("服务器时间异常", {{"触发条件", pair.trigger}});
        disagreement = int32_t(&pair - pairs) + 1;
        mismatch = true;
    }
    if (!mismatch) return;
    firstPage = secondPage = timeServer = 0;
    InASecond(&StartTimeAttempt);
}

void GetServerTime::SetGetTime() {
    isTrusted = true;
    Tools::InstallDay();
}

void GetServerTime::Reset() {
    isReachable = isTrusted = isInit = false;
    base = firstPage = secondPage = timeServer = acceptedAfter = 0;
    // Clears only the value in memory. The stored "utcOffset" stays, and PinOffset reads it again.
    zone = 0;
    disagreement = -1;
}

}  // namespace K_SDK
