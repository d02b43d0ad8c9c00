/*
 * Checks that records survive torn files, a blocked disk, foreign owners and a process killed in
 * the middle of a write. A small diary record is saved either directly through SLTools or through
 * SaveData and the thread of GameDataSaveHelper, and is then loaded again from a temporary folder.
 * SLTools::Reset stands between saving and loading so that the load has to go to the disk. The
 * killing tests fork a child that writes without end and then inspect what it left behind. Cloning
 * and the text ciphers are checked last.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <set>
#include <thread>

#include "Engine/Core/Unicode.h"
#include "Engine/System/Files.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/KeyValueTools.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Records/Saves/SecretHelper.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

// isNew and wasLoaded are left out of DESCRIBE, so they tell what happened at this load and never
// come from a file.
struct DiaryUserData : BaseUserData<DiaryUserData> {
    int64_t day = 0;
    std::vector<std::string> lines;
    bool isNew = false, wasLoaded = false;

    void OnLoadFailAndNew() override { isNew = true; }
    void AfterLoaded() override { wasLoaded = true; }
    DESCRIBE(DiaryUserData, UserDataRecord, day, lines)
};

struct SaveTest : testing::Test {
    KeptLog log;
    TemporaryStorage storage;

    SaveTest() { SLTools::Reset(); }
    // Members are destroyed after this body, so the storage still exists during the reset.
    // AccountId is global and would carry a test's account into the next one.
    ~SaveTest() {
        SLTools::Reset();
        Neighbours::AccountId = [] { return std::string(); };
    }

    static std::shared_ptr<DiaryUserData> Load(SaveOwner owner = SaveOwner::ThisPlayer) {
        return SLTools::Load<DiaryUserData>(owner);
    }
    static Engine::Files::Path File(const char* folder = "") {
        return Engine::Files::Path(SLTools::persistentDataPath()) / folder / "DiaryUserData";
    }
    static void SaveDay(DiaryUserData& diary, int64_t day) {
        diary.day = day;
        SLTools::Save(&diary);
    }
};

TEST_F(SaveTest, ComesBackFromTheNewestWholeCopy) {
    auto diary = Load();
    EXPECT_TRUE(diary->isNew && diary->wasLoaded);
    SaveDay(*diary, 1);
    SaveDay(*diary, 2);
    EXPECT_FALSE(Engine::Files::Read(File())->find("day") != std::string::npos)
        << "release saves are enciphered";

    // Saving day 2 kept day 1 as the backup, so a torn main file costs one save.
    Engine::Files::Write(File(), "torn");
    SLTools::Reset();
    diary = Load();
    EXPECT_EQ(diary->day, 1) << "from the first backup";
    // Had this save copied the torn file, the backup would begin with "torn" and not with the byte
    // order mark.
    SaveDay(*diary, 3);
    EXPECT_EQ(Engine::Files::Read(File("Backup"))->substr(0, 3), Engine::ByteOrderMark);
    Engine::Files::Write(File(), "{\"day\": 4");
    SLTools::Reset();
    EXPECT_EQ(Load()->day, 1) << "the copy was left alone while the file was not known to be good";

    // The main file is already cut off. Backup and Backup/BackupC must be unusable too before a
    // load gives up, makes a new record and sets the damaged file aside.
    Engine::Files::Write(File("Backup"), "\xff\xfe");
    std::filesystem::remove(File("Backup/BackupC"));
    SLTools::Reset();
    log.Take();
    std::string told;
    Instead<decltype(Neighbours::ShowMessage)> toast{Neighbours::ShowMessage,
                                                     [&](const std::string& text) { told += text; }};
    EXPECT_TRUE(Load()->isNew);
    EXPECT_EQ(told, "Save_Tip_1001");
    EXPECT_EQ(Engine::Files::Read(storage / "backOld/damaged/DiaryUserData"), "{\"day\": 4");
    EXPECT_NE(std::find(log.lines.begin(), log.lines.end(), "DiaryUserData: 存档与备份均已损坏，已新建存档"),
              log.lines.end());
}

TEST_F(SaveTest, NobodyWaitsForTheDiskToTakeWhatItHas) {
    auto diary = Load();
    SaveDay(*diary, 1);
    // A hard link is a second name for the same file. It stays equivalent while the save isn't
    // replaced, which shows that SaveAll skips an unchanged record. A changed save puts a new file
    // under the old name and leaves the link with the older one.
    std::filesystem::create_hard_link(File(), storage / "written");
    SLTools::SaveAll();
    EXPECT_TRUE(std::filesystem::equivalent(File(), storage / "written"));
    SaveDay(*diary, 2);
    EXPECT_FALSE(std::filesystem::equivalent(File(), storage / "written"));
}

TEST_F(SaveTest, SaysOnceThatThereIsNoRoom) {
    int told = 0;
    Instead<decltype(Neighbours::ShowMessage)> toast{Neighbours::ShowMessage,
                                                     [&](const std::string&) { told++; }};
    Engine::Scene scene;
    Loom::Initialize();
    auto diary = Load();
    // Saves twice so that a repeated message would show, and lets the scene take a step before
    // counting. The exchange returns the count and clears it for the next call.
    auto saveTwice = [&](int64_t day) {
        for (int i = 0; i < 2; i++) SaveDay(*diary, day);
        scene.Step(0.1f);
        return std::exchange(told, 0);
    };
    EXPECT_EQ(saveTwice(1), 0);
    const std::filesystem::path folder = SLTools::persistentDataPath(), away = storage / "away";
    std::filesystem::rename(folder, away);
    Engine::Files::Write(folder, "in the way");
    EXPECT_EQ(saveTwice(2), 1);
    std::filesystem::remove(folder);
    std::filesystem::rename(away, folder);
    EXPECT_EQ(saveTwice(3), 0);
    SLTools::Reset();
    EXPECT_EQ(Load()->day, 3);

    // There may be room for small files only.
    std::filesystem::remove(File());
    // A file can't take the place of a directory that isn't empty, so these two names fail while
    // "Note" gets through. Six failures with successes between them still give one message.
    for (auto* large : {"DiaryUserData", "Novel"})
        std::filesystem::create_directories(folder / large / "in the way");
    for (int i = 0; i < 3; i++)
        for (auto* name : {"DiaryUserData", "Novel", "Note"}) GameDataSaveHelper::WriteNow(name, "{}");
    scene.Step(0.1f);
    EXPECT_EQ(told, 1);
    GameDataSaveHelper::Stop();
}

TEST_F(SaveTest, KnowsItsOwner) {
    struct Case {
        const char* text;
        const char* account;
        bool loads;
    };
    const Case cases[] = {
        {R"({"deviceId": "other", "unionId": "me", "tkID": ""})", "me", true},
        {R"({"deviceId": "", "unionId": "", "tkID": ""})", "me", true},
        {R"({"deviceId": "other", "unionId": "you", "tkID": "x"})", "me", false},
        {R"({"deviceId": "other", "unionId": "", "tkID": ""})", "", false},
    };
    // A matching account is enough even when deviceId is "other", while the account "you" is
    // refused. A refusal gives a new record and raises signError; SaveOwner::Anyone passes over
    // the check.
    for (auto& [text, account, loads] : cases) {
        SLTools::Reset();
        // The lambda stays in AccountId beyond this turn of the loop, so it holds its own copy of
        // the account.
        Neighbours::AccountId = [account = std::string(account)] { return account; };
        // A backup left from an earlier case could otherwise be loaded in place of the text under
        // test.
        std::filesystem::remove_all(File("Backup").parent_path());
        Engine::Files::Write(File(), text);
        EXPECT_EQ(Load()->isNew, !loads) << text;
        EXPECT_EQ(SLTools::signError(), !loads) << text;
        EXPECT_FALSE(Load(SaveOwner::Anyone)->isNew) << "unsigned records are anyone's";
    }
}

TEST_F(SaveTest, TheThreadWritesTheLatestAndDropsNothingAtTheEnd) {
    auto diary = Load();
    diary->day = 1;
    diary->SaveData();
    GameDataSaveHelper::Start();
    // The thread need not write each of these days; what counts is that the last one, 100, is on
    // disk after Finish.
    for (int64_t day = 2; day <= 100; day++) {
        diary->day = day;
        diary->SaveData();
    }
    diary->day = 999;  // after the save: not part of it
    GameDataSaveHelper::Finish();
    SLTools::Reset();
    EXPECT_EQ(Load()->day, 100);

    GameDataSaveHelper::Start();
    GameDataSaveHelper::Stop();
    // The diary still says 999 here, so a save that slipped through after Stop would show as 999
    // instead of 100.
    diary->SaveData();
    GameDataSaveHelper::Finish();
    SLTools::Reset();
    EXPECT_EQ(Load()->day, 100) << "what is saved while stopped is dropped";
}

TEST_F(SaveTest, TheThreadAlsoStoresThePreferencesOfTheRunningGame) {
    KeyValueTools::SetString("BGM", "closed");
    GameDataSaveHelper::Finish();
    EXPECT_EQ(Engine::Preferences(storage / "preferences.json").GetText("BGM"), "closed");
}

TEST_F(SaveTest, RecordsOfOthersAreRefusedWhileTheThreadWrites) {
    Engine::Files::Write(File(), R"({"deviceId": "other", "unionId": "you", "tkID": "x"})");
    DiaryUserData notes;
    // Texts of records are made on one thread while the other refuses a foreign one; no load may
    // take that record for its own. The writer holds notes by reference, so it has to be joined
    // before notes is gone.
    std::thread writer([&notes] {
        for (int i = 0; i < 200; i++) GameDataSaveHelper::WriteNow("Notes", notes.WriteText());
    });
    for (int i = 0; i < 200; i++) EXPECT_TRUE(Load()->isNew);
    writer.join();
}

TEST_F(SaveTest, WhatTheDiskDidNotTakeIsTriedAgain) {
    auto diary = Load();
    // The directory blocks the file's place, so writing fails until it is removed.
    std::filesystem::create_directories(File() / "in the way");
    GameDataSaveHelper::Start();
    diary->day = 7;
    diary->SaveData();
    DiaryUserData urgent;
    urgent.FileName = "Urgent";
    std::filesystem::create_directories(File("Urgent/in the way"));
    SaveDay(urgent, 8);
    // Leaves time for the writes to fail before the way is cleared. Finish must then bring both to
    // disk, the save given to the thread and the direct one.
    std::this_thread::sleep_for(std::chrono::milliseconds(1000));
    for (auto& inTheWay : {File(), File().parent_path() / "Urgent"}) std::filesystem::remove_all(inTheWay);
    GameDataSaveHelper::Finish();
    SLTools::Reset();
    EXPECT_EQ(Load()->day, 7);
    EXPECT_EQ(SLTools::Load<DiaryUserData>("Urgent", SaveOwner::Anyone)->day, 8);
}

TEST_F(SaveTest, TheStartClearsDraftsOfWritersThatWereKilled) {
    const auto folder = File().parent_path();
    // Drafts end in ".new" and a number. "Diary.news" comes close but has no number, so it must
    // stay.
    for (auto& draft :
         {folder / "Diary.new7", folder / "Backup/BackupC/Diary.new12", storage / "device.new0"})
        Engine::Files::Write(draft, "half");
    Engine::Files::Write(folder / "Diary.news", "whole");
    SLTools::Recover();
    std::string files;
    for (auto& entry : std::filesystem::recursive_directory_iterator(storage.path))
        if (entry.is_regular_file()) files += entry.path().filename().string() + " ";
    EXPECT_EQ(files, "Diary.news ");
}

/// Exchanges the saves again and again until it is killed.
void ExchangeForever(const std::filesystem::path& storage) {
    // Never returns, which keeps the forked child out of the test code after the fork.
    for (int round = 0;; round++) {
        for (int i = 0; i < 20; i++)
            Engine::Files::Write(storage / ("come/VCData/" + std::to_string(i)), std::to_string(round));
        SaveExchange::Offer(storage / "come");
        // Odd rounds accept and even ones decline. The cast to void is there because both branches
        // of the operator must agree in type.
        round % 2 ? void(SaveExchange::Accept()) : SaveExchange::Decline();
    }
}

TEST_F(SaveTest, AnExchangeNeitherMixesNorLosesSaves) {
    for (int i = 0; i < 20; i++)
        Engine::Files::Write(storage / ("kestrum/VCData/" + std::to_string(i)), "mine");
    for (int round = 0; round < 40; round++) {
        pid_t child = fork();
        if (child == 0) ExchangeForever(storage.path);
        // The wait grows from 3 ms to 30.3 ms in steps of 0.7 ms, so the kills land at different
        // points of the exchange.
        std::this_thread::sleep_for(std::chrono::microseconds(3000 + 700 * round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        // The child may have died halfway through a move. After Recover the 20 files must share
        // one text, either "mine" or the number of one round: two texts would mean a mixture, and
        // "lost" a missing file.
        SLTools::Recover();
        std::set<std::string> origins;
        for (int i = 0; i < 20; i++)
            origins.insert(
                Engine::Files::Read(storage / ("kestrum/VCData/" + std::to_string(i))).value_or("lost"));
        EXPECT_EQ(origins.size(), 1u);
        EXPECT_FALSE(origins.contains("lost"));
        std::filesystem::remove_all(storage / "come");
    }
}

TEST_F(SaveTest, SurvivesBeingKilledAtAnyMoment) {
    for (int round = 0; round < 20; round++) {
        int channel[2];
        ASSERT_EQ(pipe(channel), 0);
        pid_t child = fork();
        if (child == 0) {
            DiaryUserData diary;
            diary.lines.assign(2000, "今天也要开播");
            for (int64_t day = 1;; day++) {
                // The day is reported only after its save has returned, so a number in the pipe
                // stands for a finished save.
                SaveDay(diary, day);
                if (write(channel[1], &day, sizeof day) < 0) _exit(1);
            }
        }
        // If the parent kept its own writing end open, the loop that empties the pipe would never
        // see its end.
        close(channel[1]);
        int64_t written = 0;
        while (written < 3 && read(channel[0], &written, sizeof written) > 0) {
        }
        std::this_thread::sleep_for(std::chrono::microseconds(700 * round));
        kill(child, SIGKILL);
        // Empties the pipe, so that written ends as the last day reported before the child died.
        while (read(channel[0], &written, sizeof written) > 0) {
        }
        close(channel[0]);
        waitpid(child, nullptr, 0);

        SLTools::Reset();
        auto diary = Load(SaveOwner::Anyone);
        // If 5 was reported last, 4 to 6 are right: 6 may have been saved but not reported, and 4
        // is the backup behind an unusable 5.
        EXPECT_GE(diary->day, written - 1);
        EXPECT_LE(diary->day, written + 1);
        EXPECT_EQ(diary->lines.size(), 2000u);
    }
}

struct Notebook : BaseUserData<Notebook> {
    int64_t page = 3;
    std::shared_ptr<std::vector<std::string>> lines = std::make_shared<std::vector<std::string>>();
    DESCRIBE(Notebook, UserDataRecord, page, lines)
};

TEST(CloneExtend, SharesWhatAFieldPointsTo) {
    Notebook notebook;
    notebook.page = 4;
    auto copy = CloneExtend::Clone(notebook);
    EXPECT_EQ(copy->page, 4);
    // Only the pointer is copied, so a line added through the copy would appear in the original as
    // well.
    EXPECT_EQ(copy->lines, notebook.lines);
}

TEST(SecretHelper, KeepsTheFormatOfOldSaves) {
    KeptLog log;
    // 24 Base64 characters hold 16 bytes, one AES block: even an empty text is padded to a full
    // block.
    EXPECT_EQ(SecretHelper::AESEncrypt("").size(), 24u);
    EXPECT_EQ(SecretHelper::AESDecrypt(SecretHelper::AESEncrypt("开播")), "开播");
    EXPECT_EQ(SecretHelper::AESDecrypt("{\"plain\": 1}"), "");
    EXPECT_EQ(SecretHelper::AesDecrypt_ECB(SecretHelper::AesEncrypt_ECB("a", "0123456789abcdef"),
                                           "0123456789abcdef"),
              "a");
    EXPECT_EQ(SecretHelper::DesDecode(SecretHelper::DesEncode("line", "12345678", "87654321"), "12345678",
                                      "87654321"),
              "line");
    EXPECT_THROW(SecretHelper::Base64Encode(""), std::invalid_argument);
}

}  // namespace
}  // namespace Game
