/*
 * Checks which local notifications the game would schedule, in how many seconds each is due, and
 * what happens when the player follows one. The fixture holds the clock at one evening in one time
 * zone and fills the tables and records the reminders are worked out from; a test then changes
 * records and reads LocalNotificationObserver::Reminders() afresh. The click test puts a lambda in
 * place of the analytics hook. The last test does without this fixture and plays the pop-up that
 * offers coins in a whole PlayedGame.
 */
#include <gmock/gmock.h>

#include "Scripts/Framework/LocalNotification.h"
#include "Scripts/Missions/Pop_OpenNotification.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/AnalyticsNeighbours.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/Observers/LocalNotificationObserver.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

/// An evening in Berlin, 21:00, a week before winter time begins.
struct ReminderTest : ObserverTest {
    static constexpr int64_t Now = 1729450800;
    static constexpr int32_t Hour = 3600;
    // Read before the constructor body sets TZ, so that the destructor can put it back. getenv
    // gives null for an unset variable, and no std::string may be made from null.
    std::string zoneBefore = getenv("TZ") ? getenv("TZ") : "";

    ReminderTest() {
        setenv("TZ", "Europe/Berlin", 1);
        tzset();
        clock.SetWall(Now);
        Table(GameDataMgr::GameSettings, R"([{"ID": "1", "Energy": [{"PowerCD": 150}]}])");
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_power", "MaxNumber": 50}])");
        Table(GameDataMgr::LiveGameCfgs, "[]");
        Table(GameDataMgr::LiveRoomEquipCfgs, "[]");
        New(GameDataMgr::_TempUserData);
        // 50 of at most 50: no stamina reminder is due until a test takes some away.
        New(GameDataMgr::_InBagItemUserData).ForceSetItemAmount("goods_power", 50);
        New(GameDataMgr::_LiveRoomEquipUserData);
        New(GameDataMgr::_LiveGameUserData);
        New(GameDataMgr::_LiveRoomUserData);
        New(GameDataMgr::_LiveUserData);
        New(GameDataMgr::_RandomEventUserData);
        New(GameDataMgr::_StudioUserData);
        // Comes after the tables and records, because a LivePowerObServer works on them as soon as
        // it is constructed.
        GameObserverMgr::Instance().livePower = std::make_shared<LivePowerObServer>();
    }
    ~ReminderTest() override {
        // The manager is a singleton and outlives the fixture; without this the observer would
        // stay on into later tests.
        GameObserverMgr::Instance().livePower = nullptr;
        zoneBefore.empty() ? unsetenv("TZ") : setenv("TZ", zoneBefore.c_str(), 1);
        tzset();
    }

    /// Number and seconds of all but the evenings, which always come.
    static std::string Due() {
        // The ids are equally long, so comparing them as text orders them like numbers. substr(8)
        // keeps the last two digits: notify1002 with 450 seconds becomes "02 450, ".
        std::string due;
        for (auto& [id, seconds] : LocalNotificationObserver::Reminders())
            if (id < "notify1008" || id > "notify1012")
                due += id.substr(8) + " " + std::to_string(seconds) + ", ";
        return due;
    }
};

/// The last two come after the clocks went back, one hour more away.
TEST_F(ReminderTest, EveningsFollowTheCalendar) {
    std::vector<int32_t> seconds;
    for (auto& reminder : LocalNotificationObserver::Reminders()) seconds.push_back(reminder.seconds);
    // From 21:00 it is 23 hours to 20:00 tomorrow. The evenings 7 and 15 days ahead would be 167
    // and 359 hours away, but the extra hour of the change makes them 168 and 360.
    EXPECT_THAT(seconds, testing::ElementsAre(23 * Hour, 71 * Hour, 119 * Hour, 168 * Hour, 360 * Hour));
    EXPECT_EQ(LocalNotificationObserver::GetOrderTime(0, 24, 0), -1);
}

TEST_F(ReminderTest, RemindsOfAllThatWillBeReady) {
    EXPECT_EQ(Due(), "");
    const int64_t now = TimeHelper::GetServerTime();
    // A and B are still on their way and get a reminder each. C is already there and D's time has
    // passed, so neither shows up.
    GameDataMgr::_LiveRoomEquipUserData->liveRoomEquipUserDatas = {
        {"A", EStoreRoomEquipStatus::AreadyBuyNotHave, now + 60},
        {"B", EStoreRoomEquipStatus::AreadyBuyNotHave, now + 90},
        {"C", EStoreRoomEquipStatus::AreadyHave, now + 90},
        {"D", EStoreRoomEquipStatus::AreadyBuyNotHave, now - 1}};
    GameDataMgr::_LiveGameUserData->liveGameUserDatas = {
        {.GameId = "A", .Status = EStoreGameStatus::InUpLevel, .EndTimeStamp = now + 30}};
    auto& room = *GameDataMgr::_LiveRoomUserData;
    // At 7 a minute the limit of 100 is reached after 857.14 seconds, which is rounded up to 858.
    room.perMinAward = 7;
    room.placeAwardLimit = 100;
    auto& events = *GameDataMgr::_RandomEventUserData;
    events.specialEventID = "Task";
    events.specialEndTime = now + 40;
    events.nextBodyEventTime = now + 50;
    // Both share one reminder, due when the later of them is ready: 9 seconds, not 5.
    GameDataMgr::_StudioUserData->StudioStaffUserDataArgs = {{.StaffID = "X", .NextUpLevelTime = now + 5},
                                                             {.StaffID = "Y", .NextUpLevelTime = now + 9}};
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_power", 47);
    // Three points are missing at 150 seconds each, counted from now: 450.
    GameDataMgr::_TempUserData->Set("LastPowerRecoverTime", now);
    EXPECT_EQ(Due(), "02 450, 03 60, 03 90, 04 30, 05 858, 06 40, 07 50, 13 9, ");
}

TEST_F(ReminderTest, WhoComesByAReminderIsCounted) {
    int32_t told = 0;
    Instead analytics(Neighbours::OnClickNotification, [&](int32_t id) { told = id; });
    MLocalNotificationMgr::Instance().Init();
    K_SDK::LocalNotification::OnNotificationClick(1003);
    EXPECT_EQ(told, 1003);
    EXPECT_FALSE(MLocalNotificationMgr::awardsClaimed());
    MLocalNotificationMgr::SetAwardsClaimed(true);
    EXPECT_TRUE(MLocalNotificationMgr::awardsClaimed());
}

TEST(ReminderOfferTest, PaysOnceForComingBackWithRemindersAllowed) {
    PlayedGame game;
    auto coins = [] { return GameDataMgr::_InBagItemUserData->GetAmountById("goods_coin"); };
    int64_t before = coins();
    // Closing the pop-up pays nothing, the first visit to the settings pays 500, and the second
    // adds nothing, so the total stays at 500.
    for (bool goesToSettings : {false, true, true}) {
        Pop_OpenNotification::Open();
        game.player.WaitFor("Pop_OpenNotification");
        game.player.Wait(0.4f);
        // The amount is shown only as long as the reward has not been paid.
        EXPECT_EQ(game.player.Sees("KKTxt_GoodAmount"), coins() == before);
        game.player.Tap(goesToSettings ? "UIBtn_Get" : "UIBtn_Close");
        game.player.Wait(0.1f);
        MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
        game.player.WaitUntilGone("Pop_OpenNotification");
        EXPECT_EQ(coins() - before, goesToSettings ? 500 : 0);
    }
}

}  // namespace
}  // namespace Game
