/*
 * Drives a simulated phone through the same named calls that a game would make and checks what
 * comes back. Calls go into the bridge, dialogs are pressed by button index, and answers arrive
 * only while the phone is updated, so the tests call Update before they look at what was heard.
 * The fixture gives each test its own folder, a local server and a phone that can be restarted on
 * that folder. The last two tests crash a child process and look for its report.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>
#include <thread>

#include "Backend/Server.h"
#include "Engine/Core/Log.h"
#include "Engine/System/Browser.h"
#include "Engine/System/Files.h"
#include "Phone/CrashReporter.h"
#include "Phone/SimulatedPhone.h"
#include "Tests/Backend/FetchCredential.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Phone;
using Engine::Http::Response;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr const char* Utils = "com.kestrum.sdk.AppUtils";
constexpr const char* AdNetwork = "com.kestrum.gdtad.GDT_AD";

struct PhoneTest : testing::Test {
    // Declared before the server and the phone, which keep their files in it, and so destroyed
    // after them.
    TemporaryFolder folder;
    Backend::Server server{{.folder = folder / "server"}};
    std::optional<SimulatedPhone> phone;
    /// Answers, leaving and coming back, in their order.
    std::vector<std::string> heard;

    PhoneTest() {
        server.Start();
        SwitchOn();
    }

    // Also serves as a restart: the old phone is gone before the new one opens the same folder, so
    // what the new one still knows was stored. Listeners on the old bridge go with it, only
    // onPause is set again here.
    void SwitchOn() {
        phone.reset();
        phone.emplace(folder / "phone", server.Url());
        phone->onPause = [this](bool away) { heard.push_back(away ? "leave" : "return"); };
    }

    // Notes the method, a space and the text. An answer without text therefore leaves a trailing
    // space, as in "RewardClose ".
    void Hear(const std::string& object, const std::string& method) {
        phone->bridge.Listen(object, method, [this, method](const std::string& text) {
            heard.push_back(method + " " + text);
        });
    }

    /// Runs frames until it is so; false when it never is.
    template <class Condition>
    bool RunUntil(Condition condition) {
        // The server answers in real time, so each frame sleeps a millisecond, at least five
        // seconds in all before it gives up. Update(0) lets answers in without moving the phone's
        // clock. The condition is asked once more at the end and must bear being repeated.
        for (int frame = 0; frame < 5000 && !condition(); ++frame) {
            phone->Update(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
};

}  // namespace

TEST_F(PhoneTest, AnswersComeInALaterFrameAndInOrder) {
    NativeBridge& bridge = phone->bridge;
    bridge.Offer("Echo", "say", [&](const NativeArguments& arguments) {
        bridge.Answer("Object", "Heard", arguments.at(0).Text());
        return 7;
    });
    bridge.Listen("Object", "Heard", [&](const std::string& text) {
        heard.push_back(text);
        // This call is made while answers are being handed out. Its own answer has to wait for the
        // next Update, so the first one brings "a" and "b" and the second "again".
        if (text == "a") bridge.Call("Echo", "say", {"again"});
    });
    EXPECT_EQ(bridge.Call("Echo", "say", {"a"}).Number(), 7);
    bridge.Call("Echo", "say", {"b"});
    EXPECT_THAT(heard, IsEmpty());
    bridge.Update();
    EXPECT_THAT(heard, ElementsAre("a", "b"));
    bridge.Update();
    EXPECT_THAT(heard, ElementsAre("a", "b", "again"));
    // Nobody offered this method. Calling it is a mistake in the program and throws, rather than
    // giving an empty value.
    EXPECT_THROW(bridge.Call("Echo", "shout"), std::logic_error);
}

TEST_F(PhoneTest, WritesDownEveryCall) {
    // Comes before Start and must leave no trace: the list of calls below begins with the start
    // itself.
    phone->analytics.Event("before the consent");
    phone->analytics.Start("app", "C_TapTap");
    phone->analytics.Event("直播游戏", {{"游戏ID", "PC_Game_1001"}, {"count", 2.5}});
    phone->bridge.Call("com.kestrum.gdtaction.GDT_Action", "onCheckout", {"a\"b", 3, true, 0.5, {}});
    std::vector<std::string> calls;
    for (const NativeCall& call : phone->bridge.Calls()) calls.push_back(call.ToText());
    EXPECT_THAT(calls,
                ElementsAre(R"(GameAnalytics.start("app", "C_TapTap"))",
                            R"(GameAnalytics.event("直播游戏", {"游戏ID": "PC_Game_1001", "count": 2.5}))",
                            R"(com.kestrum.gdtaction.GDT_Action.onCheckout("a\"b", 3, true, 0.5, none))"));
}

TEST_F(PhoneTest, OffThePhoneNothingIsCalledAndNothingComesBack) {
    // On these platforms a call gives an empty text or zero, opens no dialog and is not even
    // written down, while permissions count as granted without anybody having been asked.
    for (const RuntimePlatform platform : {RuntimePlatform::None, RuntimePlatform::Editor}) {
        phone->device.platform = platform;
        EXPECT_EQ(phone->bridge.Call(Utils, "appVer", {NativeBridge::Activity}).Text(), "");
        EXPECT_EQ(phone->bridge.Call(Utils, "versionCode", {NativeBridge::Activity}).Number(), 0);
        phone->bridge.Call(Utils, "ShowAlert", {NativeBridge::Activity, "title", "text", "1", ""});
        EXPECT_TRUE(phone->permissions.IsGranted("android.permission.CAMERA"));
    }
    EXPECT_TRUE(phone->dialogs.Empty());
    EXPECT_TRUE(phone->bridge.Calls().empty());
}

TEST_F(PhoneTest, KnowsItselfAgainAfterARestart) {
    const std::string uuid = phone->bridge.Call(Utils, "GetUUID").Text();
    const std::string analyticsId = phone->analytics.DeviceId();
    phone->permissions.Grant(Permissions::Notifications, true);
    // From here on another phone object answers, so the ids and the permission can only match if
    // they were kept outside the first one.
    SwitchOn();
    EXPECT_EQ(uuid.size(), 32u);
    EXPECT_NE(uuid, analyticsId);
    EXPECT_EQ(phone->bridge.Call(Utils, "GetUUID").Text(), uuid);
    EXPECT_EQ(phone->analytics.DeviceId(), analyticsId);
    EXPECT_TRUE(phone->bridge.Call(Utils, "IsNotificationOpen", {NativeBridge::Activity}).Flag());
}

TEST_F(PhoneTest, OnlyTheLatestAlertAnswers) {
    Hear("K_SDK", "AlertCallBack");
    const auto alert = [&](const char* title, const char* second) {
        phone->bridge.Call(Utils, "ShowAlert", {NativeBridge::Activity, title, "text", "first", second});
    };
    alert("old", "second");
    alert("new", "second");
    EXPECT_EQ(phone->dialogs.Top()->title, "new");
    // Button 1 of the new alert answers with "2", as answers count buttons from one. The next
    // press closes the old alert below it, which stays silent because a later one has taken its
    // place.
    phone->dialogs.Press(1);
    phone->dialogs.Press(0);
    phone->dialogs.Press(0);  // none left
    phone->Update(0);
    EXPECT_THAT(heard, ElementsAre("AlertCallBack 2"));
    alert("one button", "");
    // An empty second label leaves a single button, number 0. Pressing number 1 does nothing and
    // the alert stays.
    phone->dialogs.Press(1);
    EXPECT_FALSE(phone->dialogs.Empty());
}

TEST_F(PhoneTest, ThePrivacyDialogLeadsToItsPages) {
    Hear("K_SDK", "PrivacyCall");
    phone->bridge.Call(
        Utils, "ShowPrivacyDialog",
        {"欢迎", "请阅读",
         "《用户协议》,《隐私政策》;" + server.Url() + "/terms_cn.html," + server.Url() + "/privacy_cn.html",
         "接受"});
    // The message and the two links make three paragraphs. The third argument holds the names,
    // then a semicolon, then their addresses in the same order, so the link at index 2 leads to
    // the second page.
    ASSERT_EQ(phone->dialogs.Top()->text.size(), 3u);
    phone->dialogs.Follow(phone->dialogs.Top()->text[2]);
    ASSERT_TRUE(RunUntil([&] { return phone->dialogs.Top()->title == "隐私政策"; }));
    EXPECT_GT(phone->dialogs.Top()->text.size(), 10u);
    const Paragraph& back = phone->dialogs.Top()->text[phone->dialogs.Top()->text.size() - 2];
    EXPECT_EQ(back.kind, Paragraph::Kind::Link);
    EXPECT_EQ(back.url, server.Url() + "/terms_cn.html");
    // The first press closes the page, the second accepts the dialog beneath it. Only the latter
    // answers, with an empty text.
    phone->dialogs.Press(0);
    phone->dialogs.Press(0);
    phone->Update(0);
    EXPECT_THAT(heard, ElementsAre("PrivacyCall "));
}

TEST_F(PhoneTest, PagesThatItCannotShowGoToTheBrowser) {
    std::vector<std::string> opened;
    Engine::Browser::SetOpener([&](const std::string& url) {
        opened.push_back(url);
        return true;
    });
    // Neither shown as a page nor passed on: the list of opened addresses holds only the later
    // one.
    phone->bridge.Call(Utils, "ShowWeb", {"file:///etc/passwd"});
    EXPECT_TRUE(phone->dialogs.Empty());
    server.SetFault("/terms_cn.html", Backend::Fault::Refuse);
    const std::string url = server.Url() + "/terms_cn.html";
    phone->bridge.Call(Utils, "ShowWeb", {url});
    // When the server refuses, the dialog ends with the address itself as its last paragraph, and
    // button 1 hands that address to the browser.
    ASSERT_TRUE(RunUntil([&] { return phone->dialogs.Top()->text.back().text == url; }));
    phone->dialogs.Press(1);
    EXPECT_THAT(opened, ElementsAre(url));
    // The opener belongs to the whole program and refers to a local list, so it has to go before
    // the test returns.
    Engine::Browser::SetOpener(nullptr);
}

TEST_F(PhoneTest, PermissionsAreAnsweredOneByOne) {
    using Answer = Permissions::Answer;
    // Names that are missing here, such as "a", are granted. None means that no answer ever comes
    // for "c"; the request must still go on to "d".
    phone->permissions.script = {{"b", Answer::Denied}, {"c", Answer::None}, {"d", Answer::DeniedForever}};
    std::vector<std::pair<std::string, Answer>> answers;
    phone->permissions.Request({"a", "b", "c", "d"}, [&](const std::string& name, Answer answer) {
        answers.emplace_back(name, answer);
    });
    EXPECT_THAT(answers, IsEmpty());
    // One frame brings one answer, even though four were asked for at once.
    phone->Update(0);
    EXPECT_EQ(answers.size(), 1u);
    for (int frame = 0; frame < 5; ++frame) phone->Update(0);
    EXPECT_THAT(answers, ElementsAre(std::pair("a", Answer::Granted), std::pair("b", Answer::Denied),
                                     std::pair("d", Answer::DeniedForever)));
    SwitchOn();
    EXPECT_TRUE(phone->permissions.IsGranted("a"));
    EXPECT_FALSE(phone->permissions.IsGranted("b"));
}

TEST_F(PhoneTest, ARewardedAdPaysBeforeItCloses) {
    using Outcome = Ads::Outcome;
    // Plays one ad to its end and returns what was heard. A skipped one is closed after its first
    // second; the ten seconds that follow are enough for an ad that is left to run.
    const auto play = [&](Outcome outcome, bool isSkipped) {
        heard.clear();
        phone->ads.outcome = outcome;
        EXPECT_TRUE(phone->bridge.Call(AdNetwork, "isRewardVideoReady").Flag());
        phone->bridge.Call(AdNetwork, "showRewardVideo");
        EXPECT_FALSE(phone->bridge.Call(AdNetwork, "isRewardVideoReady").Flag()) << "one at a time";
        phone->Update(1);
        if (isSkipped) phone->dialogs.Press(0);
        for (int second = 0; second < 10; ++second) phone->Update(1);
        EXPECT_TRUE(phone->dialogs.Empty());
        return heard;
    };
    for (const char* answer : {"RewardCallBack", "RewardClose", "InterstitialClose", "InitCallBack"}) {
        Hear("NativeCallBack", answer);
    }
    EXPECT_FALSE(phone->bridge.Call(AdNetwork, "isRewardVideoReady").Flag()) << "not before the start";
    phone->bridge.Call(AdNetwork, "init",
                       {R"({"AdAppId":"1","RewardVideoCodeID":"2","InterteristalCodeID":""})"});
    // Lets in whatever init may answer, so that play clears it and it is not taken for part of the
    // first ad.
    phone->Update(0);

    // The game sees the same leaving and returning each time; only the reward and the close
    // differ. The reward can come before the close, after it or not at all, and the close itself
    // may be missing.
    EXPECT_THAT(play(Outcome::Reward, false),
                ElementsAre("leave", "return", "RewardCallBack 1", "RewardClose "));
    EXPECT_THAT(play(Outcome::Reward, true), ElementsAre("leave", "return", "RewardClose "));
    EXPECT_THAT(play(Outcome::CloseWithoutPay, false), ElementsAre("leave", "return", "RewardClose "));
    EXPECT_THAT(play(Outcome::CloseBeforePay, false),
                ElementsAre("leave", "return", "RewardClose ", "RewardCallBack 1"));
    EXPECT_THAT(play(Outcome::NoCloseReported, false), ElementsAre("leave", "return"));

    EXPECT_FALSE(phone->bridge.Call(AdNetwork, "isInterstitialReady").Flag()) << "none was booked";
    phone->device.network = false;
    EXPECT_FALSE(phone->bridge.Call(AdNetwork, "isRewardVideoReady").Flag());
}

TEST_F(PhoneTest, LogsInAndPaysOnlyWithConsent) {
    Hear("K_SDK/WeChatAppAdapter", "NativeLoginCallBack");
    Hear("KestrumIAP", "OnPaySuc");
    // Leaving and coming back would otherwise be heard among the answers.
    phone->onPause = nullptr;
    // Button 0 agrees and button 1 refuses. A refused login answers with an empty text, a refused
    // payment with payResult 1, and it uses up an order number all the same.
    for (const size_t button : {0, 1}) {
        phone->bridge.Call("com.kestrum.wechatsdk.WeChatSDK", "weChatLogin");
        phone->dialogs.Press(button);
        phone->bridge.Call("com.kestrum.paysdk.KestrumIAP", "Pay", {R"({"productId":"3","price":"6"})"});
        phone->dialogs.Press(button);
    }
    phone->Update(0);
    EXPECT_THAT(heard, ElementsAre(R"(NativeLoginCallBack {"unionid":"desktop-player","logintype":"wechat"})",
                                   R"(OnPaySuc {"payResult":0,"productId":3,"orderID":"order-1"})",
                                   "NativeLoginCallBack ",
                                   R"(OnPaySuc {"payResult":1,"productId":3,"orderID":"order-2"})"));
}

TEST_F(PhoneTest, CarriesSavesToTheCloudAndBack) {
    const auto fetchCredential = [&](const std::string& action) {
        std::string credential = FetchCredential(server, action);
        // Takes off the closing brace so that the paths can be added to the same JSON object,
        // which is then closed again.
        credential.pop_back();
        return credential + R"(,"cosPath":"vella/data/me/clouddata.zip","savePathDir":")" +
               (folder / "down/").string() + R"(","savedFileName":"save.zip","updateFilePath":")" +
               (folder / "up.zip").string() + R"("})";
    };
    for (const char* answer : {"NativeCallHeadData", "NativeCallPutData", "NativeCallGetData"}) {
        Hear("K_SDK/CosAdapter", answer);
    }
    const auto ask = [&](const char* method, const std::string& credential) {
        heard.clear();
        phone->bridge.Call("com.kestrum.tencent.qcloud.CosSDK", method, {credential});
        EXPECT_THAT(heard, IsEmpty());
        // Gives the first answer, or "nothing" when none came in time. The check before it makes
        // sure that the call did not answer at once.
        return RunUntil([&] { return !heard.empty(); }) ? heard[0] : "nothing";
    };
    const std::string reading = fetchCredential("get"), writing = fetchCredential("put");
    // The length is given because the text ends in a zero byte, which a plain C string would lose.
    // The save must come back with all five bytes.
    const std::string save("save\0", 5);
    EXPECT_EQ(ask("headData", reading), "NativeCallHeadData false");
    EXPECT_EQ(ask("putData", writing), "NativeCallPutData false") << "there is no file yet";
    Engine::Files::Write(folder / "up.zip", save);
    EXPECT_EQ(ask("putData", writing), "NativeCallPutData true");
    EXPECT_EQ(ask("headData", reading), "NativeCallHeadData true");
    EXPECT_EQ(ask("getData", reading), "NativeCallGetData true");
    EXPECT_EQ(Engine::Files::Read(folder / "down/save.zip"), save);
    EXPECT_EQ(ask("getData", "{}"), "NativeCallGetData false");
}

TEST_F(PhoneTest, TheBackKeyAsksBeforeTheGameEnds) {
    int exits = 0;
    phone->onExit = [&] { ++exits; };
    phone->bridge.Call(AdNetwork, "OnExit");
    // Button 1 stays in the game, button 0 ends it.
    phone->dialogs.Press(1);
    EXPECT_EQ(exits, 0);
    phone->bridge.Call(AdNetwork, "OnExit");
    phone->dialogs.Press(0);
    EXPECT_EQ(exits, 1);
}

TEST_F(PhoneTest, ACrashLeavesAReport) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // The crashing process runs this test anew and would make a folder of its own.
    setenv("CRASH_TEST_FOLDER", (folder / "crashed").c_str(), 0);
    const Engine::Files::Path reports = getenv("CRASH_TEST_FOLDER");
    // The child writes its report into the folder named by the variable, where this process looks
    // for it once the child has died of SIGABRT.
    EXPECT_EXIT(
        {
            phone->device.dataFolder = reports;
            std::filesystem::create_directories(reports / "kestrum");
            phone->bridge.Call(Utils, "InitSelfCrash");
            phone->bridge.Call(Utils, "TestCrash");
        },
        testing::KilledBySignal(SIGABRT), "");
    const std::filesystem::directory_iterator report(reports / "kestrum/CrashLog");
    // An assertion that ends the test, since the next line reads through the iterator and there is
    // nothing to read at its end.
    ASSERT_NE(report, std::filesystem::directory_iterator());
    EXPECT_NE(Engine::Files::Read(report->path())->find("test_phone"), std::string::npos);
}

/// Ends after all else that the program keeps.
struct LastToEnd {
    // Stays false in normal runs, so that the destructor does nothing; only the child of the last
    // test sets it.
    bool crashes = false;
    ~LastToEnd() {
        if (crashes) std::abort();
    }
};
// Objects with a lower priority number are constructed earlier and destroyed later, so this one
// outlives the statics of ordinary priority.
[[gnu::init_priority(200)]] static LastToEnd lastToEnd;

TEST(CrashReporterTest, ACrashAtTheVeryEndLeavesAReportToo) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const TemporaryFolder folder;
    // As above, the child keeps the value it inherits. The name differs from that of the other
    // crash test because a variable that is already set is not overwritten.
    setenv("LATE_CRASH_FOLDER", (folder / "reports").c_str(), 0);
    const Engine::Files::Path reports = getenv("LATE_CRASH_FOLDER");
    // std::exit runs the destructors of statics, and the last of them aborts. The reporter must
    // still be able to write when most of the program is already gone.
    EXPECT_EXIT(
        {
            CrashReporter::Install(reports);
            lastToEnd.crashes = true;
            std::exit(0);
        },
        testing::KilledBySignal(SIGABRT), "");
    EXPECT_TRUE(std::filesystem::exists(reports) && !std::filesystem::is_empty(reports));
}
