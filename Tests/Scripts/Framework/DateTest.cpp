/*
 * Checks how stamps become dates and how days, weeks and clock texts are worked out from the
 * server's time. The results can depend on three things shared by the whole process: the device's
 * time zone, the server time with its offset, and the system clock. DeviceZone sets the first, and
 * the fixture resets the second and holds the third, so each case starts from known values.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Tools.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

/// The device's time zone, as its user sets it.
struct DeviceZone {
    // In TZ strings the sign is reversed: "CST-8" lies eight hours east of UTC. The C library
    // takes up the change at tzset.
    explicit DeviceZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    ~DeviceZone() {
        unsetenv("TZ");
        tzset();
    }
};

using Kind = DateTime::Kind;
using Extension = DateTimeExtension;

TEST(DateTimeTest, ConvertsStamps) {
    DeviceZone china("CST-8");
    // A tick is 100 nanoseconds, so a millisecond has 10000.
    auto at = [](int64_t milliseconds) {
        return DateTime{DataTimeExtensionConst::TiksUtc1970 + milliseconds * 10000, Kind::Utc};
    };
    // Seconds are cut towards zero, so 1999 ms gives 1 and -500 ms gives 0; true asks for
    // milliseconds.
    EXPECT_EQ(Extension::ToTimestamp(at(1999)), 1);
    EXPECT_EQ(Extension::ToTimestamp(at(1999), true), 1999);
    EXPECT_EQ(Extension::ToTimestamp(at(-500)), 0);
    EXPECT_EQ(Extension::ToTimestamp(at(-500), true), -500);
    EXPECT_EQ(Extension::ToDateTime(0, false)->ToString(), "1970-01-01 00:00:00");
    // True gives the device's local time, eight hours ahead here.
    EXPECT_EQ(Extension::ToDateTime(0, true)->ToString(), "1970-01-01 08:00:00");
    EXPECT_EQ(Extension::ToTimestamp(DateTime::On(1970, 1, 1, 8, 0, 1)), 1);
    KeptLog log;
    EXPECT_FALSE(Extension::ToDateTime("12ab", false));
    EXPECT_TRUE(log.Take().empty());
    // Digits alone are not enough: this many seconds lies beyond the year 9999, so the result is
    // empty and, unlike for "12ab", a line is logged.
    EXPECT_FALSE(Extension::ToDateTime("400000000000", false));
    EXPECT_EQ(log.Take(), std::vector<std::string>{"时间戳转本地时间错误:400000000000"});
    EXPECT_EQ(Extension::ToDateTime("1704038405", false)->ToString("yyyyMMddHHmmss|d.M.yy"),
              "20231231160005|31.12.2023");
}

struct ToolsTimeTest : testing::Test {
    TemporaryStorage storage;
    // Time stands still until a test calls Advance.
    Engine::SystemClock::Held clock{0};

    ToolsTimeTest() { GetServerTime::Reset(); }
    ~ToolsTimeTest() override { GetServerTime::Reset(); }
    void SetNow(int64_t now, int32_t offset) {
        WritableServerTime::NTPServerTime = now;
        WritableServerTime::UTC_Offset = offset;
    }
};

TEST_F(ToolsTimeTest, DaysTurnAtMidnightOfTheCountedZone) {
    DeviceZone china("CST-8");
    const int64_t beforeMidnight = 1704124799;  // Monday 2024-01-01 23:59:59 in China
    SetNow(beforeMidnight, 28800);
    int32_t day = Tools::GetTotalDay();
    // GetDayFormTimeStamp adds no offset itself, so the stamp is shifted by the 28800 seconds
    // first.
    EXPECT_EQ(day, Tools::GetDayFormTimeStamp(beforeMidnight + 28800));
    // Midnight is one second away, and the result is the second after it, hence 2.
    EXPECT_EQ(Tools::GetNow24TimeStamp(), beforeMidnight + 2);
    EXPECT_EQ(Tools::GetNow24OverTimeStamp(), 2);
    // One second to Tuesday and six days to Monday, without the extra second of GetNow24TimeStamp.
    EXPECT_EQ(Tools::GetNextWeekMondayTime(), beforeMidnight + 1 + 6 * 86400);
    EXPECT_EQ(Tools::InstallDay(), 0);
    clock.Advance(1);
    EXPECT_EQ(Tools::GetTotalDay(), day + 1);
    // One second has passed, but midnight lay in it: calendar days count, not spans of 24 hours.
    EXPECT_EQ(Tools::InstallDay(), 1);
    EXPECT_EQ(Tools::GetNow24TimeStamp(), beforeMidnight + 1 + 86400 + 1);
}

TEST_F(ToolsTimeTest, TheEndOfTheDayIsAlwaysStillToCome) {
    // In each case the device's zone differs from the counted offset, as with 19800 seconds
    // against 18000 in the first. The end of the day must still lie ahead, by at most a day and a
    // second.
    struct {
        const char* zone;
        int64_t now;
        int32_t offset;
    } cases[] = {
        {"IST-5:30", 1704134700, 18000},                   // a zone of half an hour: Kolkata, 18:45 UTC
        {"CET-1CEST,M3.5.0,M10.5.0/3", 1720564200, 3600},  // summer time: Berlin in July, 22:30 UTC
        {"NZST-12", 1704124800, 0},                        // a journey east
    };
    for (auto& each : cases) {
        DeviceZone zone(each.zone);
        SetNow(each.now, each.offset);
        EXPECT_GT(Tools::GetNow24TimeStamp(), each.now) << each.zone;
        EXPECT_LE(Tools::GetNow24TimeStamp(), each.now + 86401) << each.zone;
        // Seven days in a row cover every weekday, Monday included.
        for (int day = 0; day < 7; day++) {
            SetNow(each.now + day * 86400, each.offset);
            EXPECT_GT(Tools::GetNextWeekMondayTime(), Tools::GetNowTimeStamp()) << each.zone;
        }
    }
}

TEST(ToolsClockTest, WritesClocks) {
    // Hours appear from 3600 seconds on or when asked for. Whole days are dropped, so 86461 reads
    // as 61 seconds, and negative times count as 0.
    struct {
        int seconds;
        const char *clock, *withHours;
    } cases[] = {
        {0, "00:00", "00:00:00"},     {-5, "00:00", "00:00:00"},         {59, "00:59", "00:00:59"},
        {3605, "1:00:05", "1:00:05"}, {86400 + 61, "01:01", "00:01:01"}, {7200, "2:00:00", "2:00:00"},
    };
    for (auto& each : cases) {
        EXPECT_EQ(Tools::FormatTime1(each.seconds), each.clock);
        EXPECT_EQ(Tools::FormatTime1(each.seconds, true), each.withHours);
    }
    // 93784 is 86400 + 2 * 3600 + 3 * 60 + 4. FormatTime keeps days and sign, which FormatTime1
    // drops.
    EXPECT_EQ(Tools::FormatTime(93784), "1.02:03:04");
    EXPECT_EQ(Tools::FormatTime(-59), "-00:00:59");
}

}  // namespace
}  // namespace Game
