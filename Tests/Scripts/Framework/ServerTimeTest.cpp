/*
 * Checks how two page answers and one time server answer are weighed into an accepted time, and
 * how that time then runs on independently of the device's wall clock. The first tests feed in
 * values through WritableServerTime or raw texts; the later ones send real requests to a local
 * server and step the scene until the callbacks have come. The accepted time, the addresses and
 * the event slot are shared by all tests, so the fixture puts them back when a test ends.
 */
#include <gtest/gtest.h>

#include "Backend/Server.h"
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Time/NTPTimeClient.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/DownRequest.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {
using Trusted = K_SDK::GetServerTime;

struct ServerTimeTest : testing::Test {
    TemporaryStorage storage;
    KeptLog log;
    // Holds the wall time and the seconds run so far; Advance moves time on, while SetWall changes
    // the wall time alone.
    Engine::SystemClock::Held clock{2000000000, 5};
    Engine::Scene scene;
    std::string reports;

    ServerTimeTest() {
        Trusted::Reset();
        // Keeps the trigger of each reported event, so tests can compare the whole sequence as one
        // text.
        Neighbours::OnEvent = [this](const std::string&, const auto& parameters) {
            reports += parameters.at("触发条件") + " ";
        };
    }
    ~ServerTimeTest() override {
        Trusted::Reset();
        Addresses::Current() = {};
        // The handler above points to this fixture and must be replaced before the fixture is
        // gone.
        Neighbours::OnEvent = [](const auto&, const auto&) {};
    }
    // Puts in all three answers as if they had arrived together and has them judged once; 0 stands
    // for no answer.
    void Check(int64_t first, int64_t second, int64_t ntp) {
        WritableServerTime::HttpTime1 = first;
        WritableServerTime::HttpTime2 = second;
        WritableServerTime::ntpTime = ntp;
        Trusted::CheckTime();
    }
};

TEST_F(ServerTimeTest, TwoOfThreeMustAgree) {
    // Pages agree when less than 100 seconds apart: 99 passes, 100 does not. The first page of an
    // agreeing pair gives the accepted time. The code names the last comparison that failed: 1 for
    // the two pages, 2 for the first page and the time server, 3 for the second page and the time
    // server; -1 means none failed. A negative time counts as no answer.
    struct {
        int64_t first, second, ntp, accepted;
        int errorCode;
    } cases[] = {
        {1000000000, 1000000099, 0, 1000000000, -1},
        {1000000000, 1000000100, 0, 0, 1},
        {1000000000, 1000001000, 1000000000, 1000000000, 1},
        {1000000000, 0, 1000000200, 0, 2},
        {1000000000, 1000001000, 1000001001, 1000001000, 2},
        {1000000000, 1000001000, 1000002000, 0, 3},
        {1000000000, 0, 0, 0, -1},
        {1000000000, 0, -5, 0, -1},
    };
    for (auto& each : cases) {
        Trusted::Reset();
        Check(each.first, each.second, each.ntp);
        EXPECT_EQ(Trusted::IsGetServerTime, each.accepted != 0);
        EXPECT_EQ(Trusted::NTPServerTime, each.accepted);
        EXPECT_EQ(Trusted::ServerTimeErrorCode3, each.errorCode);
        // If a comparison failed and nothing was accepted, the answers are cleared to be fetched
        // again. A single answer without a partner is kept and waits.
        bool asksAnew = each.accepted == 0 && each.errorCode > 0;
        EXPECT_EQ(Trusted::HttpTime1, asksAnew ? 0 : each.first);
    }
    EXPECT_EQ(reports,
              "HTTP时间对比异常 HTTP时间对比异常 HTTP_NTP时间对比异常 HTTP时间对比异常 HTTP_NTP时间对比异常 "
              "HTTP时间对比异常 HTTP_NTP时间对比异常 HTTP_NTP时间对比异常 ");
}

TEST_F(ServerTimeTest, AnAcceptedTimeCountsFromItsArrival) {
    // Before anything is known, only the 5 seconds run so far are returned. DataStandardTime then
    // adds the device's wall time.
    EXPECT_EQ(TimeHelper::GetServerTime(), 5);
    Trusted::DataStandardTime();
    EXPECT_EQ(TimeHelper::GetServerTime(), 2000000005);
    clock.Advance(3 * 3600);  // the network comes late
    Check(1900000000, 0, 1900000001);
    EXPECT_EQ(TimeHelper::GetServerTime(), 1900000000);
    // Changing the device's clock must not move an accepted time; only the 10.9 seconds run since
    // then count, cut to 10.
    clock.SetWall(5);
    clock.Advance(10.9);
    EXPECT_EQ(TimeHelper::GetServerTime(), 1900000010);
    // Once a time is accepted, later answers no longer change it.
    Check(1, 1, 1);
    TimeHelper::isDev = true;
    // The offset counts only while isDev is set: 1900000010 + 86400 = 1900086410.
    TimeHelper::offset = 86400;
    EXPECT_EQ(TimeHelper::GetServerTime(), 1900086410);
    TimeHelper::isDev = false;
    EXPECT_EQ(TimeHelper::GetServerTime(), 1900000010);
}

TEST_F(ServerTimeTest, AnswersMayComeMinutesApart) {
    clock.Advance(60);
    WritableServerTime::HearPage(1900000000);
    clock.Advance(300);
    // The raw answers are 301 seconds apart, but the page's time has run on for 300 since it
    // arrived. So 1900000300 is compared with 1900000301, and they agree.
    WritableServerTime::HearTimeServer(1900000301);
    EXPECT_EQ(reports, "");
    EXPECT_TRUE(Trusted::IsGetServerTime);
    EXPECT_EQ(TimeHelper::GetServerTime(), 1900000300);
}

TEST_F(ServerTimeTest, TheFirstZoneStays) {
    // A positive stored offset wins over the device's zone; zero or a negative one is replaced. In
    // TZ the sign is reversed, so JST-9 lies nine hours east. Only whole hours count: 5:30 gives
    // 18000, and 3:30 west gives -10800.
    for (auto [stored, zone, expected] : {std::tuple(28800, "EST5", 28800),
                                          {0, "JST-9", 32400},
                                          {0, "IST-5:30", 18000},
                                          {-3600, "NST3:30", -10800}}) {
        setenv("TZ", zone, 1);
        // The C library takes up a changed TZ here.
        tzset();
        Trusted::Reset();
        K_SDK::Storage::Preferences().Set("utcOffset", int64_t(stored));
        Trusted::DataStandardTime();
        EXPECT_EQ(Trusted::UTC_Offset, expected);
        EXPECT_EQ(K_SDK::Storage::Preferences().GetInt("utcOffset"), expected);
    }
    unsetenv("TZ");
    tzset();
}

TEST(TimeSourcesTest, ReadWhatThePagesShow) {
    struct {
        // The page number chooses the format. Times of 13 digits are milliseconds and lose the
        // last three digits; too short or too large numbers give 0. On page 1 the first t decides,
        // even when it is empty.
        size_t page;
        const char* text;
        int64_t time;
    } cases[] = {
        {0, R"({"serverTime":1608421234567})", 1608421234},
        {0, R"({"serverTime":"160842"})", 0},
        {0, R"([1608421234])", 0},
        {1, "<root><s>1</s><t>1608421234</t><t>1</t></root>", 1608421234},
        {1, "<root><t/><t>1608421234</t></root>", 0},
        {1, "1608421234", 0},
        {2, R"({"currentTime":1608421234})", 1608421234},
        {3, R"({"data":{"t":"1608421234567"}})", 1608421234},
        {3, R"({"data":"1608421234567"})", 0},
        {4, "0=1608421234567", 1608421234},
        {4, "0=160842=1234567890", 0},
        {4, "1608421234", 0},
        {5, R"({"time":9999999999})", 0},
    };
    for (auto& each : cases)
        EXPECT_EQ(HttpTimeClient::ParseText(each.page, each.text), each.time) << each.text;
    // Deep nesting must be refused with 0 and not exhaust the stack of a recursive parser.
    std::string deep(60000, '[');
    EXPECT_EQ(HttpTimeClient::ParseText(0, "{\"serverTime\":" + deep + std::string(deep.size(), ']') + "}"),
              0);

    std::string answer(48, '\0');
    // The length is given because the text contains zero bytes, at which a plain literal would
    // end.
    answer.replace(40, 8, std::string("\xE3\xB0\xD6\xA2\x80\0\0\0", 8));  // 3820017314.5 since 1900
    // 1900 lies 2208988800 seconds before 1970: 3820017314 - 2208988800 = 1611028514, and the half
    // second is dropped.
    EXPECT_EQ(NTPTimeClient::ReadAnswer(answer), 1611028514);
    EXPECT_LT(NTPTimeClient::ReadAnswer("short"), 0);
}

/// The real thing, against the local server.
struct ServedTimeTest : ServerTimeTest {
    Backend::Server server{{.folder = storage / "services"}};

    ServedTimeTest() {
        server.Start();
        Addresses::Current() = Addresses::AllOn(server.Url(), server.TimePort());
        Loom::Initialize();
    }
    template <class F>
    bool StepUntil(F isDone) {
        // At most 2000 rounds, which is 100 seconds of scene time but about two real seconds or
        // more. The sleep gives the network real time to answer. The result tells whether the
        // condition came true.
        for (int i = 0; i < 2000 && !isDone(); i++) {
            scene.Step(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return isDone();
    }
};

TEST_F(ServedTimeTest, TheClockFollowsTheServersAndNotTheDevice) {
    // The server runs 100 days behind the device, and two pages fail in different ways; the
    // remaining sources must still settle on the server's time.
    server.Change([](auto& settings) { settings.clockAhead = -86400 * 100; });
    server.SetFault("/time/shop", Backend::Fault::Error);
    server.SetFault("/time/market", Backend::Fault::BadBody);
    Trusted::DataStandardTime();
    EXPECT_TRUE(StepUntil([] { return Trusted::IsGetServerTime; }));
    EXPECT_EQ(TimeHelper::GetServerTime(), 2000000000 - 86400 * 100);
    EXPECT_EQ(Tools::InstallDay(), 0);
}

TEST_F(ServedTimeTest, SixPagesTakeTurns) {
    std::vector<std::string> asked;
    for (int i = 0; i < 7; i++) {
        bool answered = false;
        HttpTimeClient::GetHttpTimeAsync([&](const ReqTimeResult& result) {
            EXPECT_EQ(result.code, 0) << result.msg;
            EXPECT_EQ(result.reqTime, 2000000000);
            // The query may differ between requests, so only the address before it is compared.
            asked.push_back(result.url.substr(0, result.url.find('?')));
            answered = true;
        });
        // Waiting here lets each request finish before the next one starts.
        StepUntil([&] { return answered; });
    }
    EXPECT_EQ(asked.front(), asked.back());
    EXPECT_EQ(std::set<std::string>(asked.begin(), asked.end()).size(), 6u);
}

TEST_F(ServedTimeTest, ASilentPageIsGivenUp) {
    server.SetFault("/", Backend::Fault::Hang);
    std::optional<int32_t> code;
    HttpTimeClient::GetHttpTimeAsync([&](const ReqTimeResult& result) { code = result.code; });
    // The client must give up by itself on a page that never answers; five rounds allow at least
    // ten real seconds for that.
    for (int i = 0; i < 5; i++) StepUntil([&] { return code.has_value(); });
    EXPECT_EQ(code, 1);
}

TEST_F(ServedTimeTest, AskingTheTimeServersReportsOnce) {
    // The first address has no listener, so the second must answer. The list is built before the
    // assignment, so the old entry can still be read.
    Addresses::Current().timeServers = {"127.0.0.1:1", Addresses::Current().timeServers[0]};
    std::vector<ReqTimeResult> results;
    ReqTimeCallback keep = [&](const ReqTimeResult& result) { results.push_back(result); };
    NTPTimeClient::GetTimeAsync(keep);
    StepUntil([&] { return results.size() == 1; });
    EXPECT_EQ(results.at(0).reqTime, 2000000000);
    Addresses::Current().timeServers = {"127.0.0.1:1"};
    NTPTimeClient::GetTimeAsync(keep);
    StepUntil([&] { return results.size() == 2; });
    // Had the first call reported twice, its second result would stand here in place of the
    // failure.
    EXPECT_EQ(results.at(1).code, 1);
    EXPECT_EQ(results.at(1).url, "All Error");
}

struct HttpRequestTest : ServedTimeTest {
    std::string heard;
    // Writes the name, + or - for success, r if a response came along, and a space: "b+r ".
    HttpRequest::Callback Hear(const char* who) {
        return [this, who](bool ok, const HttpRequest::Response* response) {
            heard += std::string(who) + (ok ? "+" : "-") + (response ? "r " : " ");
        };
    }
    std::string Wait(size_t length) {
        StepUntil([&] { return heard.size() >= length; });
        // The extra steps give an unwanted late callback the chance to show up before the text is
        // taken.
        for (int i = 0; i < 20; i++) scene.Step(0.01f);
        return std::exchange(heard, {});
    }
};

TEST_F(HttpRequestTest, OnlyTheNewerOfTwoGetsIsHeard) {
    std::string url = server.Url() + "/time/shop";
    HttpRequest::Get(url, Hear("a"));
    HttpRequest::Get(url, Hear("b"));
    EXPECT_EQ(Wait(4), "b+r ");
    HttpRequest::Get(url, Hear("c"));
    // A Request also silences an earlier Get of the same address.
    HttpRequest::Request(url, Hear("d"));
    EXPECT_EQ(Wait(4), "d+r ");
}

TEST_F(HttpRequestTest, FailuresComeAsAnswers) {
    HttpRequest::Get(server.Url() + "/none", Hear("get"));
    EXPECT_EQ(Wait(5), "get- ");
    HttpRequest::Request(server.Url() + "/none", Hear("old"));
    // For a missing page Request passes the response along, while Get passes null.
    EXPECT_EQ(Wait(6), "old-r ");
    HttpRequest::Post("http://127.0.0.1:1/", "{}", Hear("post"));
    EXPECT_EQ(Wait(6), "post- ");
    HttpRequest::Post_WWW(server.Url(), HttpRequest::Headers{}, Hear("empty"));
    EXPECT_EQ(Wait(7), "empty- ");
}

TEST_F(HttpRequestTest, DownloadsOneFileAfterTheOther) {
    auto say = [&](const char* what) {
        return [this, what](bool ok) { heard += std::string(what) + (ok ? "+ " : "- "); };
    };
    DownRequest::Down(server.Url() + "/time/shop", storage / "stopped", say("never"));
    // The stopped download must not call back any more, and later ones must still run.
    DownRequest::StopDown();
    DownRequest::Down(server.Url() + "/none", storage / "none", say("a"));
    DownRequest::Down(server.Url() + "/api/time_json.php", storage / "new/time", say("b"));
    DownRequest::Down(server.Url() + "/api/time_json.php", storage / "twice", say("c"));
    // The failure of a does not hold up b. The third download asks for the same address as b while
    // that is still pending; it is dropped without a callback or a file.
    EXPECT_EQ(Wait(6), "a- b+ ");
    EXPECT_EQ(FileUtil::ReadFile("new/time"), R"({"time":2000000000})");
    EXPECT_FALSE(std::filesystem::exists(storage / "none") || std::filesystem::exists(storage / "twice"));
}

TEST_F(HttpRequestTest, ReadsTheMakersTime) {
    std::vector<int32_t> times;
    Delegate<int32_t> keep = [&](int32_t time) { times.push_back(time); };
    HttpRequest::GetKestrumTime(keep);
    StepUntil([&] { return times.size() == 1; });
    server.SetFault("/api", Backend::Fault::BadBody);
    HttpRequest::GetKestrumTime(keep);
    StepUntil([&] { return times.size() == 2; });
    // An unreadable answer is reported as 0, so the callback comes either way.
    EXPECT_EQ(times, (std::vector<int32_t>{2000000000, 0}));
}

}  // namespace
}  // namespace Game
