/*
 * Runs the services around the game against a simulated phone and server: leaving, network,
 * privacy, identity checks, updates, backups and new tables. A typical test sets up the phone or
 * the server, acts through a service or a tap, lets time pass with Wait and then reads dialogs,
 * bridge calls, requests or files. PopsTest starts them from the start screen with the version
 * known, and CloudChoiceTest adds saves from the cloud that await an answer. Much of the state is
 * static, so tests swap it through Instead or set it back by hand.
 */
#include <gmock/gmock.h>

#include "Engine/Run/Input.h"
#include "Engine/System/Browser.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Records/Saves/SaveText.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/CheckNewConfig.h"
#include "Scripts/Services/Cloud/BackupInfo.h"
#include "Scripts/Services/Cloud/Pop_CloudNewData.h"
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"
#include "Scripts/Services/KSDK.h"
#include "Scripts/Services/KSDK_Factory.h"
#include "Scripts/Services/Login/Authentication.h"
#include "Scripts/Services/Login/Pop_Login.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/Services/Neighbours.h"
#include "Scripts/Services/Pop_VersionUpdate.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RunningGame.h"

namespace Game {
namespace {

using Kestrum::Core::BuildSetting;
using testing::ElementsAre;

TEST(Services, StartOnce) {
    RunningGame game;
    std::string started;
    // The current steps are passed both as the place to replace and as the value, so the two steps
    // joined below come on top of those already there.
    Instead<StartRoad::Steps> steps{StartRoad::Actions(), StartRoad::Actions()};
    StartRoad::Join({{"AdManager.Create", [&] { started += "ads "; }},
                     {"AdManager.ExitGame", [&] { started += "exit "; }}});
    // Init() is called twice, yet "ads " may appear just once in started. The Escape key then
    // leads to the joined ExitGame step.
    KSDK::Instance()->Init();
    KSDK::Instance()->Init();
    EXPECT_EQ(KSDK::ChannelName(), "TapTap");
    game.application.GetScene().Get<Engine::Input>().KeyUp(Engine::Key::Escape);
    game.player.Wait(1);
    EXPECT_EQ(started, "ads exit ");
    EXPECT_EQ(game.phone.bridge.Calls().back().method, "InitSelfCrash");
}

// The first Escape asks whether to leave, and the second takes the question back instead of
// opening another one.
TEST(Services, LeaveOnlyWhenThePlayerIsSure) {
    RunningGame game;
    KSDK::Instance()->Init();
    auto goBack = [&] {
        game.application.GetScene().Get<Engine::Input>().KeyUp(Engine::Key::Escape);
        game.player.Wait(0.1f);
    };
    goBack();
    ASSERT_EQ(game.phone.dialogs.All().size(), 1u);
    EXPECT_EQ(game.phone.dialogs.Top()->title, "退出游戏");
    goBack();
    EXPECT_TRUE(game.phone.dialogs.Empty()) << "back to the game";
}

// An open dialog counts as being away, just like a window put aside. The game may hear "back "
// only when neither is left, and it must not hear "away " twice in between.
TEST(Services, KnowThePlayerIsBackWhenNothingElseIsOpen) {
    RunningGame game;
    game.PassGates();
    game.WaitFor("Window_Start");
    std::string heard;
    Instead pause(Neighbours::OnApplicationPause, [&](bool paused) { heard += paused ? "away " : "back "; });
    game.phone.dialogs.Show({.kind = Phone::PendingDialog::Kind::Login, .buttons = {"OK"}});
    game.player.Wait(0.1f);
    game.application.Leave(true);  // the window too is put away for a while
    game.application.Leave(false);
    // The window has come back, but the dialog is still open, so nothing was added.
    EXPECT_EQ(heard, "away ");
    game.phone.dialogs.Press(0);
    game.player.Wait(0.1f);
    EXPECT_EQ(heard, "away back ");
}

TEST(Services, MissTheNetworkOnce) {
    RunningGame game;
    // Network and language are set before KSDK::Instance() is called, so that its first look at
    // the phone already finds them.
    game.phone.device.network = false;
    game.phone.device.language = Phone::SystemLanguage::Japanese;
    KSDK::Instance();
    game.player.Wait(3.1f);
    EXPECT_FALSE(GetServerTime::HaveNetWork);
    // The missing network is noticed but not shown until StartNetWorkCheck is set. From then on
    // ten seconds pass, and still only one dialog may be open.
    EXPECT_TRUE(game.phone.dialogs.Empty());
    KSDK::Instance()->StartNetWorkCheck = true;
    game.player.Wait(10);
    ASSERT_EQ(game.phone.dialogs.All().size(), 1u);
    EXPECT_EQ(game.phone.dialogs.Top()->title, "ネットワークエラー");
    game.phone.dialogs.Press(0);
    game.player.Wait(0.1f);
    EXPECT_THAT(game.phone.bridge.Calls(),
                testing::Contains(testing::Field(&Phone::NativeCall::method, "exitGame")));
    // The flag is static and would outlast this game, so it is put back for the tests that follow.
    KSDK_Factory::alertIsShow = false;
}

// The dialog depends on the language unless isAllLanguage is true. Once the player has agreed,
// asking again opens nothing and calls back at once.
TEST(Services, AskForPrivacyOnce) {
    RunningGame game;
    int accepted = 0;
    PrivacyData data;
    data.Protocols["A"] = "http://a";
    // Returns whether a dialog is open. The service receives a pointer to data and a callback that
    // refers to accepted, so both are declared outside and live as long as the test.
    auto ask = [&](bool isAllLanguage) {
        KSDK::Instance()->ShowPrivacy(
            &data, [&] { accepted++; }, isAllLanguage);
        return !game.phone.dialogs.Empty();
    };
    game.phone.device.language = Phone::SystemLanguage::English;
    EXPECT_FALSE(ask(false));
    EXPECT_TRUE(ask(true));
    // Each protocol reaches the phone as its name and address, joined by a semicolon.
    EXPECT_EQ(game.phone.bridge.Calls().back().arguments.at(2).Text(), "A;http://a");
    game.phone.dialogs.Press(0);
    // The press alone calls nobody; the answer is delivered when the game runs on.
    EXPECT_EQ(accepted, 0);
    game.player.Wait(0.1f);
    EXPECT_EQ(accepted, 1);
    EXPECT_FALSE(ask(true));
    EXPECT_EQ(accepted, 2);
}

TEST(Services, HaveNeutralAnswersOffThePhone) {
    RunningGame game;
    auto& bridge = AndroidJavaClassMgr::Instance();
    EXPECT_EQ(bridge.GetAppVersionCode(), "105");
    EXPECT_FALSE(bridge.IsMessageNotificationServiceOpen());
    // Without a phone platform the texts are empty, while the question about notifications is
    // answered with yes, although it was no on the phone a moment ago.
    game.phone.device.platform = Phone::RuntimePlatform::None;
    for (auto& text :
         {bridge.GetPackageName(), bridge.GetPackageName2(), bridge.GetAppVer(), bridge.GetAppVersionCode(),
          bridge.GetUUID(), bridge.GetInternalPath(), bridge.GetPermisions(), bridge.GetCurrentActivity()})
        EXPECT_EQ(text, "");
    EXPECT_TRUE(bridge.IsMessageNotificationServiceOpen());
}

TEST(Services, ATestAsksTheRelaysTestService) {
    RunningGame game;
    // A copy is changed, so the asset itself keeps its settings. Find returns the address of the
    // copy, which must therefore outlive the requests.
    AuthenticationAsset asset = *AuthenticationAsset::Find();
    asset.isTest = true;
    Instead settings(AuthenticationAsset::Find, [&] { return &asset; });
    std::vector<int32_t> answers;
    auto keep = [&](const ResponseData& answer) { answers.push_back(answer.status); };
    Authentication::GetIdCard("某一一", "110000190101010001", "100000000000000001", keep, "case01");
    Authentication::QueryIdCard("300000000000000001", keep, "case06");
    Authentication::Loginout("100000000000000001", "1fhcfeqmw91wf7fxyk3jkr2m5a57cc5favy37x", 0, "case07");
    // Loginout takes no callback. Its arrival can only be seen in the server's play reports, so
    // the wait needs both conditions.
    game.WaitUntil([&] { return answers.size() == 2 && !game.server.PlayReports().empty(); }, "the answers");
    EXPECT_THAT(answers, testing::UnorderedElementsAre(0, 2));
    // With isTest set the paths begin with /test, and the case given as the last argument becomes
    // their end.
    EXPECT_THAT(game.server.Requests(), testing::IsSupersetOf({"POST /test/authentication/check/case01",
                                                               "GET /test/authentication/query/case06",
                                                               "POST /test/collection/loginout/case07"}));
}

// Takes in damaged answers without failing; -1 stands for a number that could not be read. The
// result counts only if errcode is 0: with 2001 the status 0 and the "p" in the text are ignored.
// Data of the wrong type leaves the code readable but not the status. errmsg holds the raw text in
// each case, even after success.
TEST(Services, ReadWhatTheRelayAnswers) {
    struct Case {
        const char* text;
        int32_t code, status;
        const char* pi;
    };
    for (auto& [text, code, status, pi] :
         {Case{R"({"errcode":0,"data":{"result":{"status":1,"pi":""}}})", 0, 1, ""},
          Case{R"({"errcode":0,"data":{"result":{"pi":"p"}}})", 0, -1, "p"},
          Case{R"({"errcode":2001,"data":{"result":{"status":0,"pi":"p"}}})", 2001, -1, ""},
          Case{R"({"errcode":0,"data":""})", 0, -1, ""}, Case{R"({"error":0})", -1, -1, ""},
          Case{"<html>", -1, -1, ""}}) {
        ResponseData answer = Authentication::GetResult(text);
        EXPECT_EQ(answer.errcode, code) << text;
        EXPECT_EQ(answer.status, status) << text;
        EXPECT_EQ(answer.pi, pi) << text;
        EXPECT_EQ(answer.errmsg, text);
    }
}

struct PopsTest : testing::Test {
    RunningGame game;
    PopsTest() {
        game.PassGates();
        game.WaitFor("Window_Start");
        // The tests below write through the pointer readedVersionInfo, so it must not be null.
        game.WaitUntil([] { return bool(UpdateVersionHelper::readedVersionInfo); }, "the version");
    }
};

TEST_F(PopsTest, NewVersionsAreOfferedOnceAndOldOnesExpire) {
    struct Case {
        bool update;
        float version;
        // Counted from the server's time; 0 leaves expirationTime at its default, which means no
        // expiry.
        int64_t expiresIn;
        bool offered, expired;
    };
    for (auto& [update, version, expiresIn, offered, expired] : {
             Case{true, 106, 0, true, false},
             Case{false, 106, 0, false, false},
             Case{true, 105, -10, false, false},
             Case{true, 0, -10, false, false},
             Case{true, 105.5, -10, false, true},
             Case{true, 106, -10, true, true},
             Case{true, 106, 100, true, false},
         }) {
        // Cleared in each round, as it records that the pop has been shown and would otherwise
        // carry over to the next case.
        UpdateVersionHelper::hasWatchedUpdateVersionPop = false;
        UpdateVersionHelper::readedVersionInfo = std::make_unique<GetVersionInfo>();
        auto& info = *UpdateVersionHelper::readedVersionInfo;
        info.update = update;
        info.version = version;
        if (expiresIn != 0) info.expirationTime = GetServerTime::Now() + expiresIn;
        EXPECT_EQ(UpdateVersionHelper::CheckVersionIsExpirationTime(), expired) << version;
        UpdateVersionHelper::OpenPopIfNewVersionIsReady();
        EXPECT_EQ(UpdateVersionHelper::hasWatchedUpdateVersionPop, offered) << version;
    }
}

// Both a real line break and a written backslash with n divide the content. The first line becomes
// the heading and the others become rows, so "Only this" has no row at all. A forced update has no
// close button and stays open even after UIBtn_Get.
TEST_F(PopsTest, AnUpdateTellsWhatIsNew) {
    std::vector<std::string> opened;
    Engine::Browser::SetOpener([&](const std::string& url) {
        opened.push_back(url);
        return true;
    });
    auto show = [&](const char* content, bool forced) {
        auto& info = *UpdateVersionHelper::readedVersionInfo;
        // The whole object is assigned, so fields that are not named here fall back to their
        // defaults and nothing is left from the previous show.
        info = {.forced = forced, .title = "A\\nB", .content = content, .url = "https://store"};
        UpdateVersionHelper::OpenUpdateVersionPop();
        game.player.Wait(0.3f);
    };
    show("Spring\\nNew clothes\nNew rooms", true);
    EXPECT_EQ(game.player.Read("KKTxt_Title"), "A\nB");
    EXPECT_EQ(game.player.Read("KKTxt_UpdateTitle"), "Spring");
    EXPECT_EQ(game.player.Read("ChangeInfo_Templete"), "New rooms");
    EXPECT_FALSE(game.player.Sees("Pop_VersionUpdate/UIBtn_Close"));
    game.player.Tap("UIBtn_Get");
    EXPECT_TRUE(game.player.Sees("Pop_VersionUpdate"));
    show("Only this", false);
    EXPECT_FALSE(game.player.Sees("ChangeInfo_Templete"));
    game.player.Tap("UIBtn_Get");
    EXPECT_FALSE(game.player.Sees("Pop_VersionUpdate"));
    EXPECT_THAT(opened, ElementsAre("https://store", "https://store"));
    // The opener refers to the local list opened, so it has to be taken out before the test ends.
    Engine::Browser::SetOpener(nullptr);
}

TEST_F(PopsTest, AGuestWhoLogsInCanLetItBe) {
    game.server.SetFault("/cos", Backend::Fault::Refuse);
    Pop_Login::Open();
    game.player.Wait(0.3f);
    EXPECT_FALSE(game.player.Sees("Pop_Login/Btn_Guest")) << "the player is one already";
    game.player.Tap("Pop_Login/Btn_WeChat");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_1");
    game.WaitFor("Pop_GetCloudDataFail");
    game.player.Wait(0.2f);
    // The failure lies on top of the login, so it is closed first. Each pop must be gone at once
    // after its own button.
    for (auto* pop : {"Pop_GetCloudDataFail", "Pop_Login"}) {
        game.player.Tap(std::string(pop) + "/UIBtn_Close");
        EXPECT_FALSE(game.player.Sees(pop));
        game.player.Wait(0.3f);
    }
}

// A failed backup must leave the day's chance open, while a successful one takes the button away
// until the next day.
TEST_F(PopsTest, OneBackupADay) {
    // The game may have left the calendar behind, which backups follow.
    constexpr int64_t Day = 24 * 60 * 60;
    Instead ahead(TimeHelper::ahead, 3 * Day);
    auto& bag = *(GameDataMgr::_InBagItemUserData = std::make_shared<InBagItemUserData>());
    bag.OnLoadFailAndNew();
    // The account is put together by hand, which spares the test a login and the cloud check that
    // comes with it.
    UserInfo::SetUnionID("me");
    UserInfo::GetUserInfo()->logintype = LoginType::WeChat;
    Pop_CloudUpData::Open();
    game.player.Wait(0.3f);
    EXPECT_EQ(game.player.Read("m_BackTime"), "还未备份");
    game.server.SetFault("/obj", Backend::Fault::Refuse);
    // The button has to vanish with the tap, so that no second upload can start. The phone's
    // dialog stays until the upload has ended, and the short wait lets the pop show the result.
    auto backUp = [&] {
        game.player.Tap("m_BackBtn");
        EXPECT_FALSE(game.player.Sees("m_BackBtn"));
        game.WaitUntil([&] { return game.phone.dialogs.Empty(); }, "the upload");
        game.player.Wait(0.1f);
    };
    backUp();
    EXPECT_EQ(game.player.Read("uiFloatText"), "存档备份失败!");
    // The mark of a begun backup is taken back after the failure; otherwise it would look as if
    // one were still under way.
    EXPECT_EQ(Pop_CloudUpData::GetBeginBackInfo(), "");
    game.server.SetFault("/obj", Backend::Fault::None);
    backUp();
    EXPECT_NE(game.player.Read("m_BackTime"), "还未备份");
    EXPECT_TRUE(game.player.Sees("m_TipText"));
    EXPECT_FALSE(game.player.Sees("m_BackBtn"));
    // After an upload the cloud holds the saves of this phone, so the check counts as done.
    EXPECT_TRUE(UserInfo::hasCheckCloudData());
    Instead isShifted(TimeHelper::isDev, true);
    // Moves the calendar on by one day, and the pop opened after that offers a backup again.
    Instead tomorrow(TimeHelper::offset, Day);
    Pop_CloudUpData::Open();
    game.player.Wait(0.3f);
    EXPECT_TRUE(game.player.Sees("m_BackBtn"));
    // The bag was set by hand in a static pointer and is let go here; the reference bag is invalid
    // from now on.
    GameDataMgr::_InBagItemUserData = nullptr;
}

/// The pop that asks which saves to take, after those of the cloud have come.
struct CloudChoiceTest : PopsTest {
    // The base class is built first, so game.storage can already be used here.
    std::filesystem::path folder = game.storage / "kestrum/VCData";

    CloudChoiceTest() {
        Engine::Files::Write(folder / "Mine", "x");
        UserInfo theirs;
        // Time and fans of the last backup, divided by a colon. The pop shows the second part,
        // hence "7" in FanNum.
        theirs.sucBakInfo = "1700000000:7";
        Engine::Files::Write(game.storage / "come/VCData/AppUserData", theirs.WriteText());
        Engine::Files::Write(game.storage / "come/VCData/Theirs", "x");
        // Offer() only announces the folder. The saves in use stay as they are until the player
        // chooses.
        SaveExchange::Offer(game.storage / "come");
        Pop_CloudNewData::Open();
        game.player.Wait(0.3f);
        EXPECT_EQ(game.player.Read("FanNum"), "7");
    }
    bool Has(const char* file) const { return std::filesystem::exists(folder / file); }
};

// Declining drops the offer: Theirs must not turn up among the saves.
TEST_F(CloudChoiceTest, TheSavesHereCanBeKept) {
    game.player.Tap("UIBtn_KeepLocal");
    EXPECT_FALSE(game.player.Sees("Pop_CloudNewData"));
    EXPECT_TRUE(Has("Mine") && Has("AppUserData"));
    EXPECT_FALSE(Has("Theirs"));
}

TEST_F(CloudChoiceTest, WithoutAnAnswerTheSavesHereAreKept) {
    // What is played while the pop asks outlives a kill.
    TempUserData().Set("PlayedMeanwhile", "yes");
    GameDataSaveHelper::Finish();
    // Recover() runs while the pop is still open, so there is an offer but no answer. It must
    // decide for the saves here and keep what was written in the meantime.
    SLTools::Recover();
    EXPECT_THAT(SaveText::Decipher(SaveFile("TempUserData").Read(SaveFile::Copy::Main)),
                testing::HasSubstr("PlayedMeanwhile"));
    EXPECT_TRUE(Has("Mine"));
    EXPECT_FALSE(Has("Theirs"));
}

TEST_F(CloudChoiceTest, ThoseOfTheCloudStayOnceTaken) {
    game.player.Tap("UIBtn_UseCloud");
    EXPECT_EQ(Pop_CloudUpData::GetSucBackInfo(), "1700000000:7");
    // The choice is final: recovering afterwards must not bring the old saves back. The backup
    // mark above already comes from the account that arrived with the cloud's saves.
    SLTools::Recover();
    EXPECT_TRUE(Has("Theirs"));
    EXPECT_FALSE(Has("Mine"));
}

// The _time in the downloaded index decides. An older one and an unreadable index both leave the
// packed tables in force; only the much later 4000000000 makes the downloaded ones count. That
// number does not fit into a signed 32-bit integer.
TEST_F(PopsTest, DownloadedTablesCountWhileThePackedOnesAreNoNewer) {
    EXPECT_TRUE(Neighbours::IsLocalNew());
    for (auto& [index, isLocalNew] :
         {std::pair(R"({"_time": 1700000000})", true), std::pair("no index", true),
          std::pair(R"({"_time": 4000000000})", false)}) {
        Engine::Files::Write(ConfigTable::roPath() + "configfiles.json", index);
        // The index is read in Init(), so each new file needs another call.
        CheckNewConfig::Instance().Init();
        EXPECT_EQ(Neighbours::IsLocalNew(), isLocalNew) << index;
    }
}

// Changes one price in a table on the server and takes it into the running game. The first attempt
// fails on a file name and the second on an unreadable answer, until a retry succeeds.
TEST_F(PopsTest, ADeveloperGoesOnWithNewPrices) {
    EXPECT_THAT(game.server.Requests(), testing::Not(testing::Contains(testing::HasSubstr("/WebTest"))))
        << "a release asks nothing";
    Instead code(BuildSetting::developerCode, 417);
    // The file holds the same number as developerCode, and InitSetting() is called once both are
    // in place.
    Engine::Files::Write(game.storage / "sbc", "417");
    BuildSetting::InitSetting();

    auto packed = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(ABNames::gamedatas, "CostumeCfgs");
    std::string table(packed->text);
    const CostumeCfgsItem* hair = GameDataMgr::CostumeCfgs->GetListCopy().front();
    int64_t oldPrice = hair->Price;
    // "Price": with its quotes and colon has 8 characters, so the position is that of the value.
    // It is replaced up to the next comma or brace, whatever its length. The first price in the
    // text belongs to the first row, the one hair points to.
    size_t price = table.find("\"Price\":") + 8;
    table.replace(price, table.find_first_of(",}", price) - price, "4711");
    auto tables = game.storage / "services/tables";
    Engine::Files::Write(tables / "CostumeCfgs.json", table);
    // The first to come leads out of the folder.
    Engine::Files::Write(tables / "x\\y.json", "{}");

    StartRoad::Take("CheckNewConfig.Check");
    game.WaitFor("Pop_NewConfig");
    game.player.Wait(0.4f);
    game.player.Tap("UIBtn_Down");
    game.WaitFor("UIBtn_Retry");
    EXPECT_EQ(game.player.Read("_Text"), "更新失败");
    game.player.Tap("Pop_NewConfig/UIBtn_Close");
    std::filesystem::remove(tables / "x\\y.json");
    // Ends the first attempt, so that the next Take() starts a new check.
    CheckNewConfig::Dispose();

    StartRoad::Take("CheckNewConfig.Check");
    game.WaitFor("Pop_NewConfig");
    game.player.Wait(0.4f);
    game.server.SetFault("/WebTest/vellacst/Cos", Backend::Fault::BadBody);
    game.player.Tap("UIBtn_Down");
    game.WaitFor("UIBtn_Retry");
    // Mended before the tap, so that the retry asks a server that answers properly.
    game.server.SetFault("/WebTest/vellacst/Cos", Backend::Fault::None);
    game.player.Wait(0.3f);
    game.player.Tap("UIBtn_Retry");
    game.WaitFor("UIBtn_Reload");
    game.player.Wait(0.3f);
    game.player.Tap("UIBtn_Reload");
    game.WaitUntil([&] { return !game.player.Sees("Pop_NewConfig"); }, "the new tables");
    // Looked up anew by ID, since hair still points to the old row. That row has to stay alive and
    // unchanged after the reload, because records keep such pointers.
    EXPECT_EQ(GameDataMgr::CostumeCfgs->GetConfig(hair->ID)->Price, 4711);
    EXPECT_EQ(hair->Price, oldPrice) << "records still point to the old rows";
    CheckNewConfig::Dispose();
    BuildSetting::developerCode = 0;
    // Run again with 0, so that what InitSetting() set up for the developer does not reach later
    // tests.
    BuildSetting::InitSetting();
}

// Of a finished and a begun backup the later time wins, and with equal times the begun one: 100:1
// and 100:2 give 2, while 100:1 and 99:2 give 1. A text without exactly two parts, such as "100"
// or "1:2:3", counts as no backup.
TEST(BackupInfo, TheNewerOneCounts) {
    struct Case {
        // A null fans means that no backup is expected; the comparison below writes it as "-".
        const char *done, *begun, *fans;
    };
    for (auto& [done, begun, fans] :
         {Case{"", "", nullptr}, Case{"100:1", "", "1"}, Case{"", "90:2", "2"}, Case{"100:1", "101:2", "2"},
          Case{"100:1", "100:2", "2"}, Case{"100:1", "99:2", "1"}, Case{"100", "", nullptr},
          Case{"1:2:3", "", nullptr}}) {
        UserInfo account;
        account.sucBakInfo = done;
        account.beginBakInfo = begun;
        auto latest = BackupInfo::Latest(account);
        EXPECT_EQ(latest ? latest->fans : "-", fans ? fans : "-") << done << " " << begun;
    }
}

}  // namespace
}  // namespace Game
