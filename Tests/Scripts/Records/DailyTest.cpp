/*
 * Checks how the daily limits, missions, gifts, duels and friend invitations are used up and
 * filled again when a day passes. The fixture loads small config tables, sets the server clock to
 * noon and creates the daily record. Nothing is filled until OpenRooms sends the event that the
 * game has started, so a test that needs limits calls it first. Pass then moves the clock and has
 * the power part look for a new day.
 */
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/Tables/People/SoloCharacterCfgs.h"
#include "Scripts/Tables/People/SoloSettingCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

struct DailyTest : DataTest {
    // Cuts the time down to the start of a UTC day and adds twelve hours. 1700006400 is already a
    // multiple of 86400, so Noon is 1700049600. Six hours can be added without leaving that UTC
    // day.
    static constexpr int64_t Noon = 1700006400 - 1700006400 % 86400 + 43200, Day = 86400;
    Instead<int64_t> clock{WritableServerTime::NTPServerTime, Noon};
    Instead<bool> isTrusted{WritableServerTime::IsGetServerTime, true};
    DailyUserData* daily;

    DailyTest() {
        Table(GameDataMgr::GameSettings, R"([{"ID": "1", "Energy": [{"AdAddPowerTimes": 5}],
            "LiveGift": [{"DoubleAwardTimes": 4, "DoubleStorageTime": 1000}],
            "Common": [{"ImmediatelyEndTimes": 3, "SpecialEventDailyCount": 2}]}])");
        Table(GameDataMgr::SoloSettingCfgs,
              R"([{"ID": "1", "RemoveSoloCDTimes": 2, "SoloEnemyDefaultLevel": 7}])");
        Table(GameDataMgr::SoloCharacterCfgs, R"([{"ID": "1", "LeveRange": ["1", "8"], "NeedWinTimes": 2}])");
        Table(GameDataMgr::PKSettingCfgs, R"([{"ID": "1", "DailyPKTimes": 6, "AdAddPKTimesLimit": 1}])");
        Table(GameDataMgr::RandomEventCfgs, R"([{"ID": "Visit", "DailyLimit": 2}])");
        Table(GameDataMgr::DailyMissionTypeCfgs,
              R"([{"ID": "a", "MustAppearCount": 2}, {"ID": "b", "Weight": 5},
            {"ID": "c", "Weight": 5}, {"ID": "d", "MustAppearCount": 3}])");
        SetMissions(4);
        New(GameDataMgr::_LivePlatformUserData);
        daily = &New(GameDataMgr::_DailyUserData);
    }
    // The body of a destructor runs before the members are destroyed, so the timers are disposed
    // of while clock and isTrusted still exist.
    ~DailyTest() override { TimerMgr::Dispose(); }

    // The row "all" asks for as many missions as the day is to have beside it, so its Value1 sets
    // the size of the draw. Static, since the constructor and a running test both use it to
    // replace the table.
    static void SetMissions(int wanted) {
        Table(GameDataMgr::DailyMissionCfgs, Format(R"([{"ID": "all", "ActionType": "CompleteDailyMission",
            "Value1": {0}}, {"ID": "a1", "TypeID": "a", "Value1": 10}, {"ID": "a2", "TypeID": "a"},
            {"ID": "a3", "TypeID": "a"}, {"ID": "b1", "TypeID": "b"}, {"ID": "b2", "TypeID": "b"},
            {"ID": "c1", "TypeID": "c"}])",
                                                    wanted));
    }
    void OpenRooms() { MEventCentre::Broadcast(MEventType::OnGameInited_NoArgs); }
    // Takes negative seconds to turn the clock back, and 0 to check again without moving it.
    void Pass(int64_t seconds) {
        WritableServerTime::NTPServerTime += seconds;
        daily->_PowerDailyUserDataArgs.CheckPassDay();
    }
};

TEST_F(DailyTest, BeginsWithTheRoomsAndFillsUpOnceAfterManyDays) {
    auto& power = daily->_PowerDailyUserDataArgs;
    EXPECT_EQ(power.nextDayStamp, 0) << "nothing passes before the rooms are open";
    OpenRooms();
    EXPECT_EQ(power.remainADPowerTime, 5);
    EXPECT_EQ(daily->_DailySoloUserDataArgs.curLevel, 7);
    EXPECT_TRUE(daily->_DailyRandomEventUserDataArgs.CheckIsHaveRemainTime("Visit"));
    int64_t first = power.nextDayStamp;

    // Asks for more than the 5 that are left; the count stops at 0 and does not go negative.
    power.ReleasetAdAddPowerTimes(9);
    Pass(Day / 4);
    EXPECT_EQ(power.remainADPowerTime, 0);
    WritableServerTime::IsGetServerTime = false;
    // The three days go by unseen while the clock is not trusted. They are made up for at the next
    // check with a trusted clock.
    Pass(3 * Day);
    EXPECT_EQ(power.remainADPowerTime, 0) << "only the trusted clock counts";
    WritableServerTime::IsGetServerTime = true;
    Pass(0);
    EXPECT_EQ(power.remainADPowerTime, 5);
    // The stamp moves on by whole days from its old value and not from the time of the check, so
    // the hour at which a day begins stays the same.
    EXPECT_EQ(power.nextDayStamp, first + 3 * Day);

    power.ReleasetAdAddPowerTimes(1);
    // The clock is now two days earlier, but the stamp stays in the future. Were it moved back
    // too, turning the clock to and fro would fill the limits again.
    Pass(-2 * Day);
    EXPECT_EQ(power.remainADPowerTime, 4) << "a clock that goes back brings no new day";
    EXPECT_EQ(Reloaded(*daily)->_PowerDailyUserDataArgs.nextDayStamp, first + 3 * Day);
}

TEST_F(DailyTest, ADayHasMissionsOfEachKind) {
    Heard<OnDailyMissionResetArgs> drawn(MEventType::OnDailyMissionResetArgs);
    OpenRooms();
    EXPECT_EQ(drawn.times, 1);
    auto& missions = daily->_DailyMissionUserDataArgs;
    auto list = missions.GetMissions();
    // The row "all" and the 4 missions it asks for. Type a must appear twice, and the other two
    // places go to b and c. Type d must appear three times but has no missions, so it adds none.
    ASSERT_EQ(list.size(), 5u);
    EXPECT_EQ(list[0]->ID, "all");
    std::map<char, int> kinds;
    for (size_t i = 1; i < list.size(); i++) kinds[list[i]->ID[0]]++;
    EXPECT_EQ(kinds, (std::map<char, int>{{'a', 2}, {'b', 1}, {'c', 1}})) << "one more of each kind at most";

    // Nine are wanted but the pool holds six besides "all". The shortage is logged and the list
    // still has five entries.
    SetMissions(9);
    missions.OnPassDay();
    EXPECT_EQ(missions._ExcuteMissions.size(), 5u);
    EXPECT_TRUE(Logged("任务池中的数量 6 不满足 9 的数量"));
}

TEST_F(DailyTest, AMissionPaysOnce) {
    // Filled by hand without opening the rooms, so the test knows which missions there are. a1
    // stands at 9 of 10; a2 has no Value1 and so no target to divide by.
    daily->_DailyMissionUserDataArgs._ExcuteMissions = {{"a1", {"a1", 9}}, {"a2", {"a2"}}};
    auto& mission = *daily->_DailyMissionUserDataArgs.FindMission("a1");
    std::string told;
    Instead tell(Neighbours::ShowMessage, [&](const std::string& message) { told += message + "|"; });
    int given = 0;
    Instead give(Neighbours::GiveMissionAwards, [&](const std::string&) {
        given++;
        return std::vector<AwardOrPunishmentInfo>();
    });
    EXPECT_EQ(mission.GetProgress(), 0.9f);
    EXPECT_EQ(daily->_DailyMissionUserDataArgs.FindMission("a2")->GetProgress(), 1)
        << "nothing to do is done";
    EXPECT_FALSE(mission.ClaimAwards());
    mission.ProgressValue = 10;
    EXPECT_TRUE(mission.ClaimAwards());
    EXPECT_FALSE(mission.ClaimAwards());
    // A bar follows each message, so three bars mean that the successful claim showed one as well.
    EXPECT_EQ(told, "未完成||已领取|");
    EXPECT_EQ(given, 1);
}

TEST_F(DailyTest, CountsWhatIsUsed) {
    OpenRooms();
    auto& gifts = daily->_DoubleGiftDailyUserDataArgs;
    gifts.AddDoubleGiftKeepTime(600);
    gifts.AddDoubleGiftKeepTime(600);
    // 600 + 600 would be 1200, but DoubleStorageTime cuts it to 1000.
    EXPECT_NEAR(gifts.GetDoubleKeepTimeRemainTime(), 1000, 2) << "no more than can be kept";

    auto& duels = daily->_DailySoloUserDataArgs;
    // Starts at level 7 and needs 2 wins a level. Two wins lead to 8, the top of the range, and
    // the other three stay in the count there, past the 2 that would otherwise raise the level.
    for (int wins = 0; wins < 5; wins++) duels.AddSoloWinCount(1);
    EXPECT_EQ(duels.curLevel, 8) << "there is nobody stronger";
    EXPECT_EQ(duels.curLevelSoloWinCount, 3);
    // Asking for 3 of 2 fails and takes nothing, so the next line can still have both.
    EXPECT_FALSE(duels.ReleaseSoloRemoveCDCount(3));
    EXPECT_TRUE(duels.ReleaseSoloRemoveCDCount(2));

    auto& friends = daily->_DailyFriendUserDataArgs;
    for (int i = 0; i < 3; i++) friends.InviteFriend("Amy");
    friends.UseInviteFriend("Amy");
    EXPECT_FALSE(friends.CheckCanInvate("Amy"));
    friends.OnPassDay();
    EXPECT_TRUE(friends.CheckCanInvate("Amy"));
    // Three invitations of one friend share one entry, and the new day keeps it.
    EXPECT_EQ(friends.friendCompensationInfos.size(), 1u);
}

}  // namespace
}  // namespace Game
