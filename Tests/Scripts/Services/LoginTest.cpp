/*
 * Plays the login on the start screen from the player's side and watches what becomes of the saves
 * on disk. Most tests wait for Window_Start, hand LoginGame a callback that merely sets hasBegun,
 * then tap buttons, answer the phone's dialogs and let the simulated server refuse or err. The way
 * through the cloud is also tested in its parts: CosAdapter moves the archive, ZipUserData unpacks
 * it and SaveExchange puts the unpacked saves in place of those under kestrum/VCData. A fault has
 * to be set before the tap or call that should meet it.
 */
#include <gmock/gmock.h>

#include "Engine/System/Ciphers.h"
#include "Engine/System/Files.h"
#include "Engine/System/Zip.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/CosAdapter.h"
#include "Scripts/Services/Cloud/ZipUserData.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Tests/Scripts/RunningGame.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

namespace fs = std::filesystem;
using testing::UnorderedElementsAre;

/// A player who has passed the gates long ago stands before the start screen.
struct LoginTest : testing::Test {
    RunningGame game;
    bool hasBegun = false;

    LoginTest() { game.PassGates(); }
    void StandBeforeTheStart() {
        game.WaitFor("Window_Start");
        // A tap on start is refused while the time or the version is missing, as the last test
        // shows, so both must have arrived before a test goes on.
        game.WaitUntil(
            [] { return GetServerTime::IsGetServerTime && UpdateVersionHelper::readedVersionInfo; },
            "time and version");
    }
    /// Waits for the buttons, and for the end of the road instead of the game behind it.
    void WaitForLogin() {
        game.player.Wait(5.5f);
        LoginGame::ShowLoginBtn([] { return true; }, [this] { hasBegun = true; }, false);
    }
    // The name may contain a folder, such as "Backup/DiaryUserData".
    fs::path Save(const char* name) const { return game.storage / "kestrum/VCData" / name; }
    void WriteSave(const char* name, const std::string& text) const {
        Engine::Files::Write(Save(name), text);
    }
    // A missing file reads as "", just like an empty one, so a test that cares about the
    // difference has to ask fs::exists.
    std::string ReadSave(const char* name) const { return Engine::Files::Read(Save(name)).value_or(""); }

    // Turns a call with a callback into one that returns its result. The callback writes into a
    // local variable, so the function must not return before the answer is there. By then the
    // dialog that covers the waiting has to be gone as well.
    CosResult Ask(void (CosAdapter::*what)(const CosArgs&, CosAdapter::Callback), const CosArgs& args) {
        std::optional<CosResult> answer;
        (*CosAdapter::Instance().*what)(args, [&](const CosResult& result) { answer = result; });
        game.WaitUntil([&] { return answer.has_value(); }, "the cloud");
        EXPECT_TRUE(game.phone.dialogs.Empty());
        return *answer;
    }
    // The openID is the md5 of the name, the same value a login stores as UnionID.
    // Account("desktop-player") therefore reaches the very save that a tap on Btn_WeChat will find
    // in the cloud.
    CosArgs Account(const char* name) const {
        return {.type = CosArgs::Type::Data,
                .openID = Tools::md5(name),
                .projectName = CosArgs::ProjectName::vella,
                .putDir = {"kestrum/VCData"}};
    }
};

// A guest needs no dialog and no server: hasBegun is true right after the tap, and no account is
// left behind. The buttons may be shown again until a CharacterUserData file exists.
TEST_F(LoginTest, AGuestStartsAtOnceAndHasNoAccount) {
    StandBeforeTheStart();
    WaitForLogin();
    EXPECT_FALSE(game.player.Sees("Btn_Apple"));
    game.player.Tap("Btn_Guest");
    EXPECT_TRUE(hasBegun);
    EXPECT_FALSE(UserInfo::hasData());
    EXPECT_TRUE(LoginGame::CanShowLoginBtn());
    WriteSave("CharacterUserData", "{}");
    EXPECT_FALSE(LoginGame::CanShowLoginBtn()) << "someone with a character only taps";
}

// A folder that is not empty stands where the AppUserData file belongs, so the account cannot be
// written during the login. The login must still succeed and stay in memory, and a later Save()
// must bring it to disk once the place is free.
TEST_F(LoginTest, AFullDiskForgetsNoLogin) {
    StandBeforeTheStart();
    WaitForLogin();
    fs::create_directories(Save("AppUserData") / "in the way");
    game.player.Tap("Btn_WeChat");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_1");
    game.WaitUntil([&] { return hasBegun; }, "the login");
    EXPECT_TRUE(UserInfo::GetUserInfo()->IsAccountLogin());
    // Takes the folder and what is in it; fs::remove would fail on a folder that is not empty.
    fs::remove_all(Save("AppUserData"));
    UserInfo::GetUserInfo()->Save();
    EXPECT_EQ(UserInfo::GetUserInfo(true)->logintype, LoginType::WeChat);
}

// PhoneButton_2 refuses and PhoneButton_1 agrees. After a refusal the same button must open the
// dialog anew, and the second round must end with a complete account and the cloud already asked.
TEST_F(LoginTest, ARefusedLoginCanBeTriedAgain) {
    StandBeforeTheStart();
    WaitForLogin();
    game.player.Tap("Btn_WeChat");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_2");
    game.player.Wait(0.1f);
    EXPECT_EQ(game.player.Read("uiFloatText"), "登录失败");
    game.player.Tap("Btn_WeChat");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_1");
    game.WaitUntil([&] { return hasBegun; }, "the login");
    EXPECT_EQ(UserInfo::UnionID(), Tools::md5("desktop-player"));
    EXPECT_EQ(UserInfo::GetUserInfo(true)->logintype, LoginType::WeChat);
    EXPECT_TRUE(UserInfo::hasCheckCloudData());
    EXPECT_FALSE(LoginGame::CanShowLoginBtn());
}

// The account is granted here, but the cloud cannot be reached. Closing the pop does not begin the
// game by itself; the player has to choose the guest's way, and the check of the cloud stays open.
TEST_F(LoginTest, WithoutAnAnswerThePlayerBeginsAsAGuest) {
    StandBeforeTheStart();
    WaitForLogin();
    game.server.SetFault("/cos", Backend::Fault::Refuse);
    game.player.Tap("Btn_WeChat");
    game.player.Wait(0.1f);
    game.player.Tap("PhoneButton_1");
    game.WaitFor("Pop_GetCloudDataFail");
    game.player.Wait(0.2f);
    game.player.Tap("Pop_GetCloudDataFail/UIBtn_Close");
    EXPECT_FALSE(game.player.Sees("Pop_GetCloudDataFail"));
    EXPECT_FALSE(hasBegun);
    game.player.Tap("Btn_Guest");
    EXPECT_TRUE(hasBegun);
    EXPECT_FALSE(UserInfo::hasCheckCloudData()) << "the save in the cloud can still be taken later";
}

// Uploads the saves of an old phone, changes those on disk and logs in. On the way the login meets
// a refused request, a failed download and a damaged archive before the good one arrives.
TEST_F(LoginTest, TheSaveFromTheCloudComesFirst) {
    // Logging is forced on so that the search for secrets at the end has lines to look through.
    Log::SetForceOpenLog(true);
    StandBeforeTheStart();
    WriteSave("DiaryUserData", "from the old phone");
    WriteSave("Backup/DiaryUserData", "a day before");
    EXPECT_EQ(Ask(&CosAdapter::PutData, Account("desktop-player")).msg, "存档上传成功");
    WriteSave("DiaryUserData", "of the new phone");
    // With the backup gone and the diary changed, the download has to prove both that it replaces
    // files and that it brings back missing ones.
    fs::remove(Save("Backup/DiaryUserData"));
    WaitForLogin();

    auto login = [&] {
        game.player.Tap("Btn_WeChat");
        game.player.Wait(0.1f);
    };
    auto stored =
        game.storage / ("services/obj/local/vella/data/" + Tools::md5("desktop-player") + "/clouddata.zip");
    // The good archive is kept in memory, because the stored one is spoilt now and put back later.
    std::string whole = Engine::Files::Read(stored).value();
    Engine::Files::Write(stored, "no archive");
    game.server.SetFault("/cos", Backend::Fault::Refuse);
    game.server.SetFault("/obj", Backend::Fault::Error);
    login();
    game.player.Tap("PhoneButton_1");
    // The order follows the requests of a login. The first pop comes from "/cos"; with that
    // mended, the retry gets as far as "/obj" and fails there. With both mended, the next retry
    // downloads "no archive", which cannot be unpacked.
    for (const char* mended : {"/cos", "/obj"}) {
        game.WaitFor("Pop_GetCloudDataFail");
        game.player.Wait(0.2f);
        game.player.Tap("m_CopyBtn");
        EXPECT_EQ(game.phone.device.clipboard, UserInfo::UnionID());
        game.server.SetFault(mended, Backend::Fault::None);
        game.player.Tap("UIBtn_ReTry");
    }
    // A save that comes damaged leaves the player where they were, and they can try again.
    game.WaitUntil([&] { return game.phone.dialogs.Empty(); }, "the damaged download");
    game.player.Wait(0.1f);
    EXPECT_EQ(game.player.Read("uiFloatText"), "下载存档失败");
    EXPECT_EQ(ReadSave("DiaryUserData"), "of the new phone");
    EXPECT_FALSE(hasBegun);
    Engine::Files::Write(stored, whole);
    // No phone button is pressed this time: the account was granted in the first round, and the
    // tap leads on to the cloud.
    login();
    game.WaitUntil([&] { return hasBegun; }, "the download");
    EXPECT_EQ(ReadSave("DiaryUserData"), "from the old phone");
    EXPECT_EQ(ReadSave("Backup/DiaryUserData"), "a day before");
    // The saves that were replaced are put aside in a folder below backOld. Its name is not known
    // here, so the first entry is taken.
    auto old = fs::directory_iterator(game.storage / "backOld")->path();
    EXPECT_EQ(Engine::Files::Read(old / "VCData/DiaryUserData"), "of the new phone");

    // The switch belongs to Log and not to this game, so it is set back by hand.
    Log::SetForceOpenLog(false);
    for (auto& line : game.log.Take())
        for (auto* secret : {"desktop-player", "\"credential\":\"", "\"secretkey\":\""})
            EXPECT_THAT(line, testing::Not(testing::HasSubstr(secret)));
}

// Separates the kinds of failure. Fail means that nothing usable was found or that the archive
// could not be made; NetWorkError stands for missing account data and for a server that errs.
TEST_F(LoginTest, TheCloudSaysWhatWentWrong) {
    StandBeforeTheStart();
    auto answer = [&](auto what, const CosArgs& args) {
        CosResult result = Ask(what, args);
        return std::pair(result.type, result.msg);
    };
    using enum CosResult::Type;
    WriteSave("DiaryUserData", "x");
    // Counted before the three calls without an account. The number must be the same afterwards,
    // which shows that they were turned down before anything was sent.
    size_t requests = game.server.Requests().size();
    EXPECT_EQ(answer(&CosAdapter::HeadData, {}),
              std::pair(NetWorkError, std::string("用户信息不正确,不能查询云存档")));
    EXPECT_EQ(answer(&CosAdapter::GetData, {}),
              std::pair(NetWorkError, std::string("用户信息不正确,不能下载云存档")));
    EXPECT_EQ(answer(&CosAdapter::PutData, {}),
              std::pair(NetWorkError, std::string("用户信息不正确,不能上传云存档")));
    EXPECT_EQ(game.server.Requests().size(), requests);
    EXPECT_EQ(answer(&CosAdapter::HeadData, Account("a")), std::pair(Fail, std::string("未查询到存档")));
    EXPECT_EQ(answer(&CosAdapter::GetData, Account("a")), std::pair(Fail, std::string("下载存档失败")));

    // As large as an upload may be, and a little larger.
    std::string noise = Engine::Ciphers::RandomBytes(1'020'000);
    WriteSave("Noise", noise);
    EXPECT_EQ(answer(&CosAdapter::PutData, Account("a")), std::pair(Suc, std::string("存档上传成功")));
    WriteSave("Noise", noise + noise.substr(0, 5000));
    EXPECT_EQ(answer(&CosAdapter::PutData, Account("a")), std::pair(Fail, std::string("本地存档压缩失败")));
    for (auto& [path, fault] :
         {std::pair("/cos", Backend::Fault::Error), std::pair("/api/time_json", Backend::Fault::Refuse)}) {
        game.server.SetFault(path, fault);
        EXPECT_EQ(answer(&CosAdapter::HeadData, Account("a")),
                  std::pair(NetWorkError, std::string("网络错误")));
    }
}

TEST_F(LoginTest, ThePhoneTellsInThePlayersLanguageWhatItWaitsFor) {
    StandBeforeTheStart();
    LanguageMgr::Instance().ChangeLanguage(MultiLanguageType::German);
    // The dialog is looked at directly after the call, with no time passing, because it goes away
    // with the answer. Nobody needs that answer, so the callback is empty.
    CosAdapter::Instance()->HeadData(Account("a"), {});
    EXPECT_EQ(game.phone.dialogs.Top()->title, "Einen Moment");
    EXPECT_EQ(game.phone.dialogs.Top()->text[0].text, "Verbinden ...");
}

TEST_F(LoginTest, ADamagedDownloadChangesNothing) {
    StandBeforeTheStart();
    WriteSave("DiaryUserData", "mine");
    // Puts an archive where a download would land, unpacks it and accepts it. Accept() runs only
    // if unpacking succeeded, so true means that both steps agreed.
    auto install = [&](const std::function<void(Engine::ZipWriter&)>& fill) {
        Engine::ZipWriter archive(ZipUserData::getCloudDataPath() + ZipUserData::getCloudDataSaveFileName);
        fill(archive);
        archive.Finish();
        std::optional<bool> installed;
        ZipUserData::UnZipCloudData([&](bool ok) { installed = ok; });
        game.WaitUntil([&] { return installed.has_value(); }, "the archive");
        return *installed && SaveExchange::Accept();
    };
    fs::create_directories(ZipUserData::getCloudDataPath());
    // One entry that leads out of the folder spoils the whole archive: the good entry before it
    // must not be installed either.
    EXPECT_FALSE(install([](auto& archive) {
        archive.Add("VCData/DiaryUserData", "theirs", 0);
        archive.Add("../../evil", "x", 0);
    }));
    EXPECT_EQ(ReadSave("DiaryUserData"), "mine");
    EXPECT_FALSE(fs::exists(game.storage / "evil"));
    EXPECT_FALSE(install([](auto& archive) {
        archive.Add("VCData/DiaryUserData", R"({"unionId": "someone else", "deviceId": "theirs"})", 0);
    }));
    // The name begins with VCData but does not lie in that folder, so the archive counts as one
    // without saves.
    EXPECT_FALSE(install([](auto& archive) { archive.Add("VCData.txt", "no saves at all", 0); }));
    EXPECT_EQ(ReadSave("DiaryUserData"), "mine");
    // Accepted saves replace the old ones as a whole and are not mixed with them: DiaryUserData is
    // gone afterwards, and the .DS_Store and .bak entries are left out.
    EXPECT_TRUE(install([](auto& archive) {
        archive.Add("VCData/Backup/X", "1", 0);
        archive.Add("VCData/X", "2", 0);
        archive.Add("VCData/.DS_Store", "", 0);
        archive.Add("VCData/old.zip.bak", "", 0);
    }));
    std::vector<std::string> files;
    for (auto& entry : fs::recursive_directory_iterator(game.storage / "kestrum"))
        if (entry.is_regular_file()) files.push_back(fs::relative(entry, game.storage / "kestrum"));
    // The order in which a directory is walked is unspecified, so the names are compared without
    // regard to it.
    EXPECT_THAT(files, UnorderedElementsAre("VCData/Backup/X", "VCData/X"));
}

// Walks through the reasons in the order in which the start checks them: first the time, then the
// version information, then the expiry. Each stage mends just one of them, so that the next notice
// can show.
TEST_F(LoginTest, EveryRefusalToStartHasItsNotice) {
    WriteSave("CharacterUserData", "{}");
    game.server.SetFault("/", Backend::Fault::Refuse);
    game.WaitFor("Window_Start");
    game.player.TapAt({0, 100});
    EXPECT_FALSE(game.player.Sees("Pop_CommonWarning")) << "too early";
    game.player.Wait(5);

    // Reads the notice and closes it with UIBtn_Tips, which also sends the question again. Some
    // calls below are made for that side effect.
    auto tapAndRead = [&] {
        game.player.Tap("Btn_Start");
        game.player.Wait(0.3f);
        std::string text = game.player.Read("Pop_CommonWarning/KKTxt_Content");
        game.player.Tap("UIBtn_Tips");
        game.player.Wait(0.1f);
        EXPECT_FALSE(game.player.Sees("Pop_CommonWarning"));
        return text;
    };
    EXPECT_EQ(tapAndRead(), "还没有对上时间。请检查网络后再试一次。");
    WritableServerTime::IsGetServerTime = true;
    // Its button asks again, and an error page says nothing about versions.
    game.server.SetFault("/", Backend::Fault::Error);
    // Taken before the tap, since closing the notice is what sends the new request.
    size_t asked = game.server.Requests().size();
    EXPECT_EQ(tapAndRead(), "没有取到版本信息，请检查网络。");
    game.WaitUntil([&] { return game.server.Requests().size() > asked; }, "the question");
    game.player.Wait(0.5f);
    EXPECT_EQ(tapAndRead(), "没有取到版本信息，请检查网络。");
    // An expirationTime of 1000 is long past and 106.5 is newer than the running game, so the
    // version counts as expired. The settings change before the fault is lifted, so that the first
    // good answer already carries them.
    game.server.Change(
        [](auto& settings) { settings.version = {.version = 106.5f, .expirationTime = 1000}; });
    game.server.SetFault("/", Backend::Fault::None);
    tapAndRead();
    game.WaitUntil([] { return bool(UpdateVersionHelper::readedVersionInfo); }, "the version");
    EXPECT_THAT(tapAndRead(), testing::StartsWith("这个版本已经不能使用"));
    EXPECT_FALSE(game.player.Sees("UITransitions"));
}

}  // namespace
}  // namespace Game
