/*
 * Launches the main scene and steps it frame by frame, from the loading of bundles to the rooms,
 * through a restart, and along the ways that end early. The steps of the rooms are replaced by
 * ones that only write down their names, so a test can read how far the road went and in which
 * order. Launch has to come before Play, which waits for the start window and then loads the data
 * and starts the game.
 */
#include <gmock/gmock.h>

#include <thread>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Asset.h"
#include "Scripts/Framework/DeviceBridge.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

// The names of the steps taken, one on each line. The steps outlive no test but this text does, so
// the fixture empties it at the start.
std::string taken;

/// The steps of the rooms that are not part of these tests.
void JoinAll() {
    // The pointer is captured by value; it points to a literal and stays valid for as long as the
    // step is kept.
    for (const char* step : {"ReceiveEventPop.Init", "UIMgr.Init", "NotificationMgr.Init", "MStatistics.Init",
                             "Window_Start.Open", "GameObserverMgr.Init", "GuideManager.Init",
                             "View_Studio.Open", "View_LiveRoom.Open", "Window_Main.Open", "ReddotMgr.Clear",
                             "ViewMgr.Clear", "UIMgr.Clear", "TopNotificationMgr.Clear"})
        StartRoad::Join({{step, [step] { taken += std::string(step) + "\n"; }}});
}

struct StartTest : DataTest {
    // Replaces the list with a copy of itself, so that what JoinAll adds is dropped again when the
    // fixture ends.
    Instead<StartRoad::Steps> road{StartRoad::Actions(), StartRoad::Actions()};
    // Calls back at once, because the work that waits for the screen to be covered would otherwise
    // never run.
    Instead<decltype(Neighbours::PlayTransition)> play{Neighbours::PlayTransition,
                                                       [](Delegate<> onFadeIn) { onFadeIn(); }};
    Instead<decltype(Neighbours::HideTransition)> hide{Neighbours::HideTransition, [] {}};
    Engine::Scene scene;
    GameMgr* game = nullptr;

    // The data manager is shared by all tests. Records and tables of an earlier one have to go, or
    // this launch would find them already loaded.
    StartTest() {
        taken.clear();
        GameDataMgr::Instance().Clear();
        GameDataMgr::Instance().ForgetConfig();
    }
    // Runs before the members are destroyed, so the scene and the replaced transitions still stand
    // while saving and timers are brought to an end.
    ~StartTest() override {
        GameDataSaveHelper::Finish();
        TimerMgr::Dispose();
    }
    void Launch() {
        // The steps must be on the road before the scene is instantiated, since that is what
        // creates the GameMgr that walks it.
        JoinAll();
        Engine::Resources::Load<Engine::Template>("MainScene")->Instantiate(scene.Root());
        game = GameMgr::Instance().Get();
    }
    template <class F>
    bool WaitUntil(F condition) {
        // At most 3000 frames, or 50 seconds of game time. The short sleep gives other threads
        // real time to finish their loading. The condition is asked once more at the end, so
        // running out of frames returns false.
        for (int frame = 0; frame < 3000 && !condition(); frame++) {
            scene.Step(1.f / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    static bool Reached(const char* step) { return taken.find(step) != std::string::npos; }
    void Play() {
        ASSERT_TRUE(WaitUntil([] { return Reached("Window_Start.Open"); }));
        bool isPlaying = false;
        // The routine gets its pointers as parameters, which live in its own frame, and Play waits
        // for the flag on its stack.
        auto begin = [](GameMgr* game, bool* isPlaying) -> Routine {
            co_await game->LoadData();
            co_await game->StartGame();
            *isPlaying = true;
        };
        game->StartRoutine(begin(game, &isPlaying));
        ASSERT_TRUE(WaitUntil([&] { return isPlaying; }));
    }
};

TEST_F(StartTest, LeadsIntoTheRoomsAndBackAgain) {
    // Someone else is loading a bundle already.
    scene.Get<Engine::Routines>().Start(AssetBundleMgr::Instance().Init());
    // Asks again after every step until the bundle is really loading, so that the launch meets a
    // load already under way.
    while (!AssetBundleMgr::Instance().IsLoading(ABNames::sounds)) {
        scene.Step(0.1f);
        AssetBundleMgr::Instance().LoadABAsync(ABNames::sounds);
    }
    Launch();
    GameMgr::OnApplicationPause(true);  // also before there is anything to save
    Play();
    EXPECT_EQ(taken,
              "ReceiveEventPop.Init\nUIMgr.Init\nNotificationMgr.Init\nMStatistics.Init\nWindow_Start.Open\n"
              "GameObserverMgr.Init\nGuideManager.Init\nView_Studio.Open\nView_LiveRoom.Open\n"
              "Window_Main.Open\n");
    EXPECT_TRUE(GameMgr::IsGameInied);
    // The count runs one step behind: eleven steps of a second give 10, and after the restart six
    // steps lead from 500 to 505.
    for (int second = 0; second < 11; second++) scene.Step(1);
    EXPECT_EQ(GameMgr::GameTotalTime(), 10);

    // The files are replaced before the restart, by ones of an earlier day: that is what comes back.
    GameDataSaveHelper::Finish();
    GameDataMgr::_TempUserData->Set("GameTotalTime", 500);
    SLTools::Save(GameDataMgr::_TempUserData.get());
    DailyUserData earlier;
    earlier._DailySoloUserDataArgs.totalSoloWinCount = 42;
    // Lies before the clock set below, so the day of this record is over when it is loaded: the
    // daily counts are renewed, while the total of 42 wins has to survive.
    earlier._DailySoloUserDataArgs.nextDayStamp = 1600000000;
    SLTools::Save(&earlier);
    LiveUserData restored;
    restored.HighestScore = 7;
    SLTools::Save(&restored);
    Instead trusted(WritableServerTime::IsGetServerTime, true);
    Instead clock(WritableServerTime::NTPServerTime, int64_t(1800000000));
    auto tables = GameDataMgr::LanguageCfgs;
    LiveHelper::isStartEndImmediately = true;
    SoloHelper::Instance().isBattle = false;
    taken.clear();
    game->ReStart();
    // No frame has passed since ReStart, so the clearing happens within that call. Its order comes
    // from the road and not from JoinAll, which joins UIMgr.Clear before TopNotificationMgr.Clear.
    EXPECT_EQ(taken.substr(0, taken.find("ReceiveEventPop.Init")),
              "ReddotMgr.Clear\nViewMgr.Clear\nTopNotificationMgr.Clear\nUIMgr.Clear\n");
    ASSERT_TRUE(WaitUntil([] { return Reached("Window_Start.Open"); }));
    EXPECT_FALSE(LiveHelper::isStartEndImmediately) << "the timer that would end the rush is gone";
    EXPECT_TRUE(SoloHelper::Instance().isBattle) << "a rival waits for the player of before";
    // At this point the start screen is open and the records are not loaded again. A pause must
    // not write the old ones over the restored files.
    GameMgr::OnApplicationPause(true);
    GameDataSaveHelper::Finish();
    Play();
    EXPECT_EQ(GameDataMgr::_LiveUserData->HighestScore, 7) << "leaving the start screen saves no old live";
    EXPECT_EQ(GameDataMgr::LanguageCfgs, tables) << "tables are read once";
    EXPECT_EQ(GameMgr::GameTotalTime(), 500);
    auto& duels = GameDataMgr::_DailyUserData->_DailySoloUserDataArgs;
    EXPECT_EQ(duels.totalSoloWinCount, 42) << "the new day came to this record, not to the one before";
    EXPECT_GT(duels._SoloRemoveCDCount, 0);
    EXPECT_TRUE(GameMgr::IsGameInied);
    for (int second = 0; second < 6; second++) scene.Step(1);
    EXPECT_EQ(GameMgr::GameTotalTime(), 505) << "one timer, not two";
}

// The identifiers in the saved record do not match this player, so loading has to stop there: no
// later record is made, the transition is lifted exactly once and the listener hears of it.
TEST_F(StartTest, ARecordOfSomeoneElseEndsTheRoad) {
    Engine::Files::Write(SLTools::persistentDataPath() + "/LiveRoomUserData",
                         R"({"deviceId": "other", "unionId": "other", "tkID": "other"})");
    int lifted = 0, noticed = 0;
    Instead lift(Neighbours::HideTransition, [&] { lifted++; });
    MEventCentre::AddListener(MEventType::OnUserDataSignError, CallBack<>([&] { noticed++; }));
    Launch();
    EXPECT_TRUE(WaitUntil([] { return Reached("Window_Start.Open"); }));
    // Started alone rather than through Play, which would wait for a game that never begins.
    scene.Get<Engine::Routines>().Start(GameDataMgr::Instance().InitUserData());
    for (int i = 0; i < 10; i++) scene.Step(0.1f);
    EXPECT_FALSE(GameDataMgr::Instance().IsInitUserData);
    EXPECT_EQ(GameDataMgr::_InBagItemUserData, nullptr);
    EXPECT_EQ(lifted, 1);
    EXPECT_GE(noticed, 1);
}

/// A device that keeps what it is to tell the player.
struct TellingDevice : DeviceBridge {
    std::string alert;
    // Takes the place of the device for as long as the object lives, so it must be created before
    // Launch to catch the notice.
    TellingDevice() { Install(this); }
    ~TellingDevice() override { Install(nullptr); }
    void ShowAlert(const std::string&, const std::string& message, const std::string&,
                   const std::string&) override {
        alert = message;
    }
};

TEST_F(StartTest, AMissingBundleEndsTheRoadWithANotice) {
    TellingDevice device;
    // The test's storage holds no bundles, so the load fails and the notice names the one that was
    // wanted.
    Instead nowhere(Kestrum::Asset::AssetUtility::Folder(), storage.path);
    Launch();
    EXPECT_TRUE(WaitUntil([&] { return !device.alert.empty(); }));
    EXPECT_THAT(device.alert, testing::HasSubstr("material_shader"));
    EXPECT_FALSE(Reached("Window_Start.Open"));
}

TEST_F(StartTest, ADamagedTableEndsTheRoadBeforeItCostsTheSaves) {
    TellingDevice device;
    Engine::Files::Write(ConfigTable::roPath() + "configfiles.json", R"({"_time": 99999999999, "data": []})");
    // The text breaks off inside a string and cannot be parsed. The road has to end before the
    // start window, from where the saves would be loaded.
    Engine::Files::Write(ConfigTable::roPath() + "DailyMissionCfgs.json", R"({"datas": [{"ID": "Mis)");
    Launch();
    EXPECT_TRUE(WaitUntil([&] { return !device.alert.empty(); }));
    EXPECT_THAT(device.alert, testing::HasSubstr("Config Data"));
    EXPECT_FALSE(Reached("Window_Start.Open"));
}

TEST_F(StartTest, SplashAdsComeByChance) {
    struct Case {
        const char* percent;
        double draw;
        bool shows;
    };
    // The draw is held against the percentage: at 50 a draw of 0.4 shows the ad and 0.6 does not.
    // Zero, negative or empty never shows it, even at a draw of 0, and 150 shows it even at a draw
    // of 1.
    for (auto& [percent, draw, shows] :
         {Case{"", 0, false}, Case{"0", 0, false}, Case{"-5", 0, false}, Case{"50", 0.4, true},
          Case{"50", 0.6, false}, Case{"150", 1, true}}) {
        Random::Held held({draw});
        Storage::Preferences().Set("SplashAdNum", std::string(percent));
        Node& node = scene.Root().AddChild("start");
        // The decision is made as the component is added, so preference and draw have to be set
        // before. The node is destroyed at once to give the next case a fresh one.
        node.Add<GameMgr>();
        EXPECT_EQ(Neighbours::IsShowSplashAd, shows) << percent << " " << draw;
        node.DestroyNow();
    }
}

}  // namespace
}  // namespace Game
