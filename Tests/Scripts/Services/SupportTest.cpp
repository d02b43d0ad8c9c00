/*
 * Drives the crash report window of a started game and follows its upload to the folder where the
 * test server keeps what it receives. The fixture brings the game to the start window with the
 * server time known. From there Upload and Answer press the button and read the closing message,
 * while Uploads and Packed look at what arrived. The last test goes round the window and packs a
 * full set of saves directly.
 */
#include <gmock/gmock.h>

#include "Engine/System/Files.h"
#include "Engine/System/Zip.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Time/GetServerTime.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Services/Cloud/CosArgs.h"
#include "Scripts/Services/Cloud/ZipUserData.h"
#include "Scripts/Services/Support/Pop_ReportCrash.h"
#include "Scripts/Services/Support/Reporter.h"
#include "Tests/Scripts/Instead.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RunningGame.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

namespace fs = std::filesystem;

struct SupportTest : testing::Test {
    RunningGame game;

    SupportTest() {
        game.PassGates();
        game.WaitFor("Window_Start");
        game.WaitUntil([] { return GetServerTime::IsGetServerTime; }, "the time");
        game.player.Wait(5);
    }
    /// What the upload says at its end.
    std::string Upload() {
        game.player.Tap("UIBtn_Upload");
        return Answer();
    }
    // Waits until the last dialog has gone, then a moment longer for the floating text. It is
    // separate from Upload so that a test can do something between the tap and the answer.
    std::string Answer() {
        game.WaitUntil([&] { return game.phone.dialogs.Empty(); }, "the upload");
        game.player.Wait(0.1f);
        return game.player.Read("uiFloatText");
    }
    std::vector<fs::path> Uploads() const {
        fs::path folder = game.storage / "services/obj/local/vella/crashlog" / Tools::GetDeviceID();
        // Given an error code, the iterator starts at its end when the folder does not exist.
        // Before the first upload the list is therefore empty and nothing is thrown.
        std::error_code missing;
        std::vector<fs::path> files;
        for (auto& file : fs::directory_iterator(folder, missing)) files.push_back(file.path());
        return files;
    }
    /// What the first of them holds.
    std::vector<std::string> Packed() const {
        // With no upload, at(0) throws and the test fails here. The folder is listed in no fixed
        // order, so the first file is a definite one only while there is just one.
        Engine::ZipReader archive(Uploads().at(0));
        std::vector<std::string> names;
        for (auto& entry : archive.Entries()) names.push_back(entry.name);
        return names;
    }
};

TEST_F(SupportTest, TwentyQuickTapsOnAHiddenSpotOpenTheReport) {
    auto tap = [&](int times) {
        while (times-- > 0) game.player.Tap("Window_Start/ReportButton");
    };
    // Nineteen taps, a pause and one more make twenty, yet nothing opens, because the late tap
    // counts as the first of a new row. The next nineteen complete that row.
    tap(19);
    game.player.Wait(2.2f);
    tap(1);
    EXPECT_FALSE(game.player.Sees("Pop_ReportCrash")) << "too slow: it counts from one again";
    tap(19);
    game.player.Wait(0.4f);
    EXPECT_EQ(game.player.Read("VerText"), "Ver:1.0.5_105");
    game.player.Tap("UIBtn_Uid");
    EXPECT_EQ(game.phone.device.clipboard, Tools::GetDeviceID());

    Engine::WriteLog(Engine::LogKind::Warning, "something strange");
    game.player.Tap("UIBtn_Reporter");
    game.player.Wait(0.2f);
    EXPECT_THAT(game.player.Tree(), testing::HasSubstr("something strange"));
    game.player.Tap("ReporterWindow/UIBtn_Close");
    game.player.Tap("Pop_ReportCrash/UIBtn_Close");
    EXPECT_FALSE(game.player.Sees("ReporterWindow") || game.player.Sees("Pop_ReportCrash"));
}

TEST_F(SupportTest, SavesAndCrashLogsReachTheServerOnceAnHour) {
    Engine::Files::Write(game.storage / "kestrum/VCData/DiaryUserData", "x");
    Engine::Files::Write(game.storage / "kestrum/CrashLog/crash-1.txt", "here");
    Pop_ReportCrash::Open();
    game.player.Wait(0.4f);
    // The refusal comes first to show that a failed upload does not start the hour of waiting;
    // only the success after it does, as the third try shows.
    game.server.SetFault("/obj", Backend::Fault::Refuse);
    EXPECT_EQ(Upload(), "存档上传失败");
    game.server.SetFault("/obj", Backend::Fault::None);
    EXPECT_EQ(Upload(), "上传成功") << "a failed one may be tried again at once";
    ASSERT_EQ(Uploads().size(), 1u);
    EXPECT_THAT(Packed(), testing::IsSupersetOf({"CrashLog/crash-1.txt", "VCData/DiaryUserData"}));
    // A successful upload also clears the crash logs from the device.
    EXPECT_FALSE(fs::exists(game.storage / "kestrum/CrashLog"));
    EXPECT_EQ(Upload(), "请稍后再试");
    Instead later(TimeHelper::isDev, true);
    // The offset is in seconds, so 3600 moves the game's time one hour on without any waiting.
    Instead anHour(TimeHelper::offset, 3600);
    EXPECT_EQ(Upload(), "上传成功");
}

TEST_F(SupportTest, AnUploadAlwaysEndsWithAnAnswer) {
    Pop_ReportCrash::Open();
    game.player.Wait(0.4f);
    fs::path saves = game.storage / "kestrum/VCData";
    fs::create_directories(saves);
    // The link points to nothing: the folder lists a name whose contents cannot be read, which
    // makes the packing fail. It has to go before the next upload, or that would fail as well.
    fs::create_symlink("nowhere", saves / "Dead");
    EXPECT_EQ(Upload(), "本地存档压缩失败");
    fs::remove(saves / "Dead");
    // The thread that saves may be at work, and the trusted clock may ask the time at the same place.
    Engine::Files::Write(saves / "DiaryUserData.new7", "half of it");
    // Tapped directly rather than through Upload, so that the second request is sent while the
    // upload is still under way.
    game.player.Tap("UIBtn_Upload");
    HttpRequest::Request(Addresses::Current().maker + "/api/time_json.php", {});
    EXPECT_EQ(Answer(), "上传成功");
    EXPECT_THAT(Packed(), testing::Each(testing::Not(testing::HasSubstr(".new"))));
}

TEST(Uploads, HoldALongCareerWithItsBackups) {
    SLTools::Reset();
    PlayedGame game;
    Belongings{.name = "小雨", .things = {"all"}}.Give();
    SLTools::SaveAll();
    fs::path saves = game.storage / "kestrum/VCData";
    // Both rounds copy from the top folder, and the check for regular files passes over Backup
    // itself. Each save ends up in the archive folder three times.
    for (auto* backup : {"Backup", "Backup/BackupC"})
        for (auto& file : fs::directory_iterator(saves))
            if (file.is_regular_file())
                Engine::Files::Copy(file.path(), saves / backup / file.path().filename());
    // Stays empty until the callback has run, which keeps "not finished" apart from "failed".
    std::optional<bool> isPacked;
    ZipUserData::ZipCloudData({.putDir = {"kestrum/VCData"}}, [&](bool ok) { isPacked = ok; });
    game.player.patience = std::chrono::milliseconds(1);
    K_SDK::Loom::Initialize();
    game.player.WaitUntil([&] { return isPacked.has_value(); }, 100);
    EXPECT_TRUE(*isPacked);
    // Room for what the years bring.
    EXPECT_LT(fs::file_size(ZipUserData::putCloudDataPath()), 500'000);
}

}  // namespace
}  // namespace Game
