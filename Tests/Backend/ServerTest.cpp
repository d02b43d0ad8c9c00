/*
 * Tests the backend server over real HTTP and UDP on this machine. Each test gets a server of its
 * own in a temporary folder, already started by the fixture. Relay signs and seals requests for
 * the real-name services, while Object signs requests for cloud saves with the parts of a
 * credential fetched beforehand. Settings and faults are changed while the server runs, and a held
 * clock makes answers that depend on time exact. Answers are mostly checked as text, cut out with
 * Between.
 */
#include "Backend/Server.h"

#include <gtest/gtest.h>

#include <pugixml.hpp>

#include "Backend/Pages.h"
#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"
#include "Engine/System/SystemClock.h"
#include "Engine/System/Udp.h"
#include "Tests/Backend/FetchCredential.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Engine;
using Backend::Fault;

namespace {

/// The text between two others, or nothing.
std::string Between(const std::string& text, const std::string& before, const std::string& after) {
    // Without the first marker the result is empty. Without the second, the count wraps to a huge
    // number and substr gives all the rest, so a cut-off answer still yields text.
    const size_t start = text.find(before);
    if (start == text.npos) return "";
    return text.substr(start + before.size(),
                       text.find(after, start + before.size()) - start - before.size());
}

struct ServerTest : testing::Test {
    TemporaryFolder folder;
    // Declared after the folder, so it is destroyed before the folder that it keeps its files in.
    Backend::Server server{{.folder = folder.path}};
    // The client's copy of the keys. A test may spoil it to sign wrongly without touching the
    // server's.
    Backend::Keys keys;

    ServerTest() { server.Start(); }

    Http::Response Get(const std::string& path) { return Fetch({.url = server.Url() + path}); }

    // ---- real names

    std::string Relay(const std::string& method, const std::string& path, const std::string& content) {
        // A request without content has a wholly empty body, not an empty "data" field, and that
        // is also what gets signed.
        const std::string body =
            content.empty()
                ? ""
                : "{\"data\":\"" +
                      Ciphers::ToBase64(Ciphers::Seal(Ciphers::FromHex(keys.secretKey), content)) + "\"}";
        // The added space gives Between an end marker when the value stands last in the path.
        const std::string ai = Between(path + " ", "?ai=", " ");
        // The hash covers the secret, then names and values joined without separators, in
        // alphabetical order, then the body. For "?ai=me" the part after the secret begins
        // "aimeappId". The timestamp must equal the one in the headers.
        const std::string sign =
            Ciphers::ToHex(Ciphers::Sha256(keys.secretKey + (ai.empty() ? "" : "ai" + ai) + "appId" +
                                           keys.appId + "bizId" + keys.bizId + "timestamps1000123" + body));
        return Fetch({.url = server.Url() + path,
                      .method = method,
                      .headers = {{"Content-Type", "application/json;charset=utf-8"},
                                  {"appId", keys.appId},
                                  {"bizId", keys.bizId},
                                  {"timestamps", "1000123"},
                                  {"sign", sign}},
                      .body = body})
            .body;
    }
    std::string CheckPerson(const std::string& name, const std::string& number) {
        // The name and number are pasted in unescaped, so they must hold no quotes or backslashes.
        // The ai is always "me", which the later queries rely on.
        return Relay("POST", "/idcard/authentication/check",
                     R"({"name":")" + name + R"(","idNum":")" + number + R"(","ai":"me"})");
    }

    // ---- cloud saves

    Http::Response Object(const std::string& credential, const std::string& method, const std::string& path,
                          const std::string& body = "") {
        // Credentials are read straight from the JSON text. An empty credential gives empty
        // headers and an empty key, which serves as the request of a stranger.
        const std::string key = Between(credential, "\"secretkey\":\"", "\"");
        return Fetch({.url = server.Url() + path,
                      .method = method,
                      .headers = {{"secretid", Between(credential, "\"secretid\":\"", "\"")},
                                  {"token", Between(credential, "\"token\":\"", "\"")},
                                  {"sign", Ciphers::ToHex(Ciphers::Sha256(key + method + path +
                                                                          Ciphers::Sha256(body)))}},
                      .body = body});
    }
};

// Born on 7 March 1990. The weighted sum of the first 17 digits is 154, a multiple of 11, which
// calls for the final check digit 1.
constexpr const char* Adult = "110101199003070011";
// Stops right before the player's id, so it serves both as the start of a good answer and as
// Between's left marker.
constexpr const char* Fine = R"({"errcode":0,"errmsg":"ok","data":{"result":{"status":0,"pi":")";

}  // namespace

TEST_F(ServerTest, AllClocksTellTheSameTime) {
    const SystemClock::Held held(1'700'000'000.5);
    // Held time plus 60 s is 1700000060.5: services that count in milliseconds say 1700000060500,
    // those in whole seconds drop the half.
    server.Change([](auto& settings) { settings.clockAhead = 60; });
    EXPECT_EQ(Get("/time/shop").body, R"({"serverTime":1700000060500})");
    EXPECT_EQ(Between(Get("/time/video").body, "<root><t>", "</t></root>"), "1700000060");
    EXPECT_EQ(Get("/time/market").body, R"({"currentTime":1700000060500})");
    EXPECT_EQ(Between(Get("/time/gateway").body, R"("data":{"t":")", "\"}}"), "1700000060500");
    EXPECT_EQ(Between(Get("/time/observatory?17").body, "=", "="), "1700000060500");
    EXPECT_EQ(Get("/api/time_json.php?s=1").body, R"({"time":1700000060})");

    // An NTP request is 48 bytes long. The first, 0x1B, says version 3 and client mode; the rest
    // may be zero.
    const std::string answer = Udp::Ask("127.0.0.1", static_cast<std::uint16_t>(server.TimePort()),
                                        "\x1B" + std::string(47, '\0'), std::chrono::seconds(5));
    ASSERT_EQ(answer.size(), 48u);
    // The last eight bytes are the transmit time: 32 bits of seconds and 32 of fraction.
    // 1700000060 + 2208988800 gives the seconds, e8fe6fbc in hex, and one half is 80000000.
    EXPECT_EQ(Ciphers::ToHex(answer.substr(40)), "e8fe6fbc80000000");  // 3908988860.5 seconds since 1900
}

TEST_F(ServerTest, ChecksNamesAndNumbers) {
    const std::string answer = CheckPerson("李明", Adult);
    const std::string playerId = Between(answer, Fine, "\"}}}");
    EXPECT_EQ(playerId.size(), 38u) << answer;
    EXPECT_EQ(CheckPerson("李明", Adult), answer) << "one person, one player";

    for (const char* number : {"", "110101199003070012", "110101199002300017", "990101199003070018",
                               "1101011990030700", "abcdefghijklmnopqr", "110101299003070019"}) {
        EXPECT_NE(Between(CheckPerson("李明", number), "\"errcode\":", ","), "0") << number;
    }
    EXPECT_NE(Between(CheckPerson("", Adult), "\"errcode\":", ","), "0");
    server.Change([](auto& settings) { settings.refusedPeople = {Adult}; });
    EXPECT_NE(CheckPerson("李明", Adult).find(R"("result":{"status":2,"pi":""})"), std::string::npos);
}

TEST_F(ServerTest, AnUnfinishedCheckIsAskedForAgain) {
    // The check and the first query use up the two unfinished answers, so the second query gets
    // the result.
    server.Change([](auto& settings) { settings.checksStillRunning = 2; });
    constexpr const char* Running = R"("result":{"status":1,"pi":""})";
    EXPECT_NE(CheckPerson("李明", Adult).find(Running), std::string::npos);
    EXPECT_NE(Relay("GET", "/idcard/authentication/query?ai=me", "").find(Running), std::string::npos);
    EXPECT_TRUE(Relay("GET", "/idcard/authentication/query?ai=me", "").starts_with(Fine));
    EXPECT_NE(Between(Relay("GET", "/idcard/authentication/query?ai=nobody", ""), "\"errcode\":", ","), "0");
}

TEST_F(ServerTest, BelievesOnlyWhatIsSigned) {
    // Relay both seals and signs with this key. A '0' is still a hex digit, so FromHex can read
    // the result.
    keys.secretKey[0] = '0';
    EXPECT_NE(Between(CheckPerson("李明", Adult), "\"errcode\":", ","), "0");
    keys = {};
    const std::string report =
        R"({"collections":[{"no":1,"si":"0123456789abcdef0123456789abcdef","bt":1,"ot":5,"ct":0,"pi":"me"}]})";
    EXPECT_EQ(Between(Relay("POST", "/behavior/collection/loginout", report), "\"errcode\":", ","), "0");
    ASSERT_EQ(server.PlayReports().size(), 1u);
    EXPECT_TRUE(server.PlayReports()[0].cameIn);
    EXPECT_NE(Fetch({.url = server.Url() + "/behavior/collection/loginout", .method = "POST", .body = report})
                  .body.find("signature"),
              std::string::npos);
    // Still one: the unsigned report was not only answered with an error but also left out of the
    // records.
    EXPECT_EQ(server.PlayReports().size(), 1u);
}

TEST_F(ServerTest, TakesNoMoreThanItCanHold) {
    const auto status = [&](const char* header, const char* value, size_t size) {
        return Fetch({.url = server.Url() + "/cos/tmpkey",
                      .method = "POST",
                      .headers = {{header, value}},
                      .body = std::string(size, ' ')})
            .status;
    };
    // Spaces are no valid wish, yet the status is 200: this service reports such errors in the
    // body, as err_code.
    EXPECT_EQ(status("X-Plain", "1", 1000), 200);
    // 17 << 20 is 17,825,792 bytes, or 17 MiB.
    EXPECT_EQ(status("X-Plain", "1", 17 << 20), 413);
    // How much these bring shows only when they are read.
    EXPECT_EQ(status("Transfer-Encoding", "chunked", 1000), 411);
    EXPECT_EQ(status("Content-Encoding", "gzip", 1000), 415);
    EXPECT_EQ(status("Content-Length", "", 1000), 411);
}

TEST_F(ServerTest, KeepsSavesForTheirOwner) {
    const std::string path = "/obj/local/vella/data/me/clouddata.zip";
    const std::string reading = FetchCredential(server, "get"), writing = FetchCredential(server, "put");
    // 404 and not 403: the credential is accepted, and only the file is missing.
    EXPECT_EQ(Object(reading, "HEAD", path).status, 404);
    EXPECT_EQ(Object(reading, "PUT", path, "save").status, 403);
    EXPECT_EQ(Object(writing, "PUT", path, "save").status, 200);
    EXPECT_EQ(Object(reading, "HEAD", path).status, 200);
    EXPECT_EQ(Object(reading, "GET", path).body, "save");
    // Another player's folder, a way out of the own one both plain and percent-encoded, and the
    // own folder without a file name.
    for (const char* foreign :
         {"/obj/local/vella/data/you/clouddata.zip", "/obj/local/vella/data/me/../you/x",
          "/obj/local/vella/data/me/%2e%2e/you/x", "/obj/local/vella/data/me"}) {
        EXPECT_EQ(Object(writing, "PUT", foreign, "x").status, 403) << foreign;
    }
    EXPECT_EQ(Object("", "GET", path).status, 403);

    // The same request succeeded above, so only the credential's age can make the difference.
    const SystemClock::Held later(SystemClock::Wall() + 3600);
    EXPECT_EQ(Object(reading, "GET", path).status, 403);
}

TEST_F(ServerTest, RefusesCredentialsThatAreNotGenuine) {
    const SystemClock::Held held(2000);
    EXPECT_EQ(Between(FetchCredential(server, "get", "kestrum:2000:vella/data/me"), "\"err_code\":", "}"),
              "0");
    // The accepted wish with one thing changed at a time: a time 1000 s in the past, another first
    // word, no player, a step upwards and an empty path. The last two lack the separators
    // altogether.
    for (const char* wish :
         {"kestrum:1000:vella/data/me", "other:2000:vella/data/me", "kestrum:2000:vella/data/",
          "kestrum:2000:vella/data/../you", "kestrum:2000:", "kestrum", ""}) {
        EXPECT_EQ(Between(FetchCredential(server, "get", wish), "\"err_code\":", "}"), "3") << wish;
    }
    // The wish made here equals the accepted one, as the clock stands at 2000. Code 2 instead of 3
    // thus concerns the action.
    EXPECT_EQ(Between(FetchCredential(server, "delete"), "\"err_code\":", "}"), "2");
}

TEST_F(ServerTest, AGiftCodePaysOnce) {
    const auto exchange = [&](const std::string& code) {
        return Ciphers::FromBase64(Get("/shop/ruruzoroduriza.php?gameid=" + code + "&exchange=yes").body);
    };
    // What can't be written down is refused, and is not lost.
    const std::filesystem::path list = folder / "spent-gifts.json";
    // A folder that is not empty now bears the list's name, so no file can be written there.
    std::filesystem::create_directories(list / "in the way");
    EXPECT_EQ(Between(exchange("THANKYOU"), "\"status\":\"", "\""), "-1");
    std::filesystem::remove_all(list);
    // The same code still pays, so the failed attempt did not spend it.
    EXPECT_EQ(exchange("THANKYOU"), R"({"propType":"golds","num":2,"status":"1"})");
    server.Stop();
    server.Start();
    EXPECT_EQ(Between(exchange("THANKYOU"), "\"status\":\"", "\""), "-1");
    EXPECT_EQ(Between(exchange("unknown"), "\"status\":\"", "\""), "-1");
}

TEST_F(ServerTest, ServesTheDevelopersTables) {
    Files::Write(folder / "tables/Gifts.json", "abc");
    Files::Write(folder / "secret", "");
    const std::string index = Get("/WebTest/vellacst//configfiles.json").body;
    EXPECT_NE(index.find("\"name\": \"Gifts.json\""), std::string::npos);
    // The MD5 of "abc", so the index carries the hash of each table's content.
    EXPECT_NE(index.find("900150983cd24fb0d6963f7d28e17f72"), std::string::npos);
    EXPECT_GT(std::stol(Between(index, "\"_time\": ", ",")), 1'000'000'000);
    EXPECT_EQ(Get("/WebTest/vellacst/Gifts.json").body, "abc");
    // The file does exist beside the tables folder, so the 404 shows that encoded dots don't lead
    // out of it.
    EXPECT_EQ(Get("/WebTest/vellacst/%2e%2e/secret").status, 404);
}

TEST_F(ServerTest, KnowsTheHolidays) {
    // Exactly midnight at UTC+8 and 16:00 on 31 December in UTC, so a year taken from UTC would
    // list the holidays of 2024.
    const SystemClock::Held held(1'735'660'800);  // 2025-01-01 in China, still the old year in Greenwich
    server.Change([](auto& settings) {
        settings.extraHolidays = {"20250131"};
        settings.workingWeekends = {"20250126"};
    });
    // 20250131 stands twice: once in its place among the built-in days and once at the end, where
    // the extra days are added without a check for duplicates.
    EXPECT_EQ(Get("/api/getHolidayDate.php").body,
              R"({"holiday":["20250101","20250128","20250129","20250130","20250131","20250404","20250501",)"
              R"("20250502","20250531","20251001","20251002","20251003","20251006","20250131"],)"
              R"("notrestday":["20250126"]})");
}

TEST_F(ServerTest, FailsAsTold) {
    const std::string path = "/api/vella_getversion_tt.php";
    server.SetFault(path, Fault::Error);
    EXPECT_EQ(Get(path).status, 500);
    server.SetFault(path, Fault::Refuse);
    EXPECT_FALSE(Get(path).Ok());
    EXPECT_FALSE(Fetch({.url = server.Url() + path, .method = "HEAD"}).Ok());
    server.SetFault(path, Fault::BadBody);
    EXPECT_EQ(Get(path).body.find("update"), std::string::npos);

    server.SetFault(path, Fault::Hang);
    // Sent without waiting for answers. With their timeout of 20 s they still hang while the next
    // requests are made, so a server that gave each of them its only worker would fail below.
    for (int i = 0; i < 20; ++i) Http::Send({.url = server.Url() + path, .timeout = 20}, nullptr);
    EXPECT_FALSE(Fetch({.url = server.Url() + path, .timeout = 0.1}).Ok());
    EXPECT_TRUE(Get("/time/shop").Ok()) << "the others still work";
    server.SetFault(path, Fault::None);
    EXPECT_TRUE(Get(path).Ok());
    // A fault set on "/" reaches the longer path too, although that path's own fault was just
    // lifted.
    server.SetFault("/", Fault::Hang);
    EXPECT_FALSE(Fetch({.url = server.Url() + path, .timeout = 0.1}).Ok());
    server.Stop();  // waits for nobody
}

TEST_F(ServerTest, ItsPagesAreWholeAndLinkedToEachOther) {
    // Without this, an empty list would pass the loop below unnoticed.
    ASSERT_GE(Backend::Pages.size(), 6u);
    for (const auto& [path, text] : Backend::Pages) {
        const Http::Response answer = Get(path);
        EXPECT_EQ(answer.body, text);
        EXPECT_EQ(answer.Header("Content-Type"), "text/html;charset=utf-8");
        pugi::xml_document page;
        // The pages are parsed as XML, so they must be well-formed: each tag closed and each
        // ampersand escaped.
        EXPECT_TRUE(page.load_string(answer.body.c_str())) << path;
        for (const auto& link : page.select_nodes("//a/@href")) {
            // Links are appended to the server's address, so they have to be paths that begin with
            // a slash.
            EXPECT_TRUE(Get(link.attribute().value()).Ok()) << path << " -> " << link.attribute().value();
        }
    }
}
