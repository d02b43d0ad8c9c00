/*
 * Checks several small records and tables: mixed names, unlocked features, loose values kept as
 * text, the game's clock and the level of the cannon. The tests set up the global tables and
 * records they need, and several read a record back to see what was kept. In the clock test the
 * order of the starts matters, since each one builds on the time kept by the one before.
 */
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/KeyValueTools.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Tables/Live/LiveFansQACfgs.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/WritableServerTime.h"

namespace Game {
namespace {

struct SmallRecordsTest : DataTest {};

TEST_F(SmallRecordsTest, NamesMixTwoRows) {
    auto& names = Table(GameDataMgr::NickNameCfgs, R"([{"ID": "1", "LastName": "A", "FirstName": "a"},
                                                       {"ID": "2", "LastName": "B", "FirstName": "b"}])");
    for (int i = 0; i < 20; i++) {
        std::string name = names.RandomName();
        EXPECT_TRUE(name == "Ab" || name == "Ba") << name;
    }
    // A name needs the last name of one row and the first name of another, so a single row gives
    // none.
    EXPECT_EQ(Table(GameDataMgr::NickNameCfgs, R"([{"ID": "1", "LastName": "A"}])").RandomName(), "");
}

TEST_F(SmallRecordsTest, AFeatureIsUnlockedOnce) {
    auto& unlocks = New(GameDataMgr::_SystemUnlockUserData);
    Heard<OnCommonStringArgs> unlocked(MEventType::OnSystemUnlockArgs);
    unlocks.SetSystemUnlock("ButtonCondition_1001");
    unlocks.SetSystemUnlock("ButtonCondition_1001");
    EXPECT_EQ(unlocked.times, 1);
    EXPECT_TRUE(Reloaded(unlocks)->CheckSystemIsUnlock("ButtonCondition_1001"));
    EXPECT_TRUE(Table(GameDataMgr::MoreGameUrlCfgs, "[]").GetAllMoreGameUrlItems().empty());
    EXPECT_TRUE(Logged("未配置更多游戏信息"));
}

TEST_F(SmallRecordsTest, LooseValuesAreTexts) {
    auto& values = New(GameDataMgr::_TempUserData);
    EXPECT_EQ(values.Get("GoOutTrafficLevel", "1"), "1");
    values.Set("GoOutTrafficLevel", int64_t(3));
    values.Set("IsShowComic", true);
    EXPECT_EQ(Reloaded(values)->Get("GoOutTrafficLevel", "1"), "3");
    EXPECT_EQ(values.Get("IsShowComic", "False"), "True");

    // A key that exists wins over the default even if its text is no number, so the answer is 0;
    // only the missing key gives 7.
    KeyValueTools::SetString("text", "abc");
    EXPECT_EQ(KeyValueTools::GetInt("text", 7), 0) << "there, but no number";
    EXPECT_EQ(KeyValueTools::GetInt("none", 7), 7);
    EXPECT_EQ(KeyValueTools::GetString<SystemUnlockCfgsItem>("text"), nullptr);
    KeyValueTools::SetString("object", SystemUnlockCfgsItem{.ID = "x"});
    EXPECT_EQ(KeyValueTools::GetString<SystemUnlockCfgsItem>("object")->ID, "x");
}

TEST_F(SmallRecordsTest, TheGamesClockNeverGoesBack) {
    constexpr int64_t Day = 86400, evening = 1700000000;
    Engine::SystemClock::Held device(0);
    Instead clock(WritableServerTime::NTPServerTime, evening + 3 * Day);
    New(GameDataMgr::_TempUserData).KeepTime();
    // Plays one start of the game: the server time is set, the record is saved and read back, and
    // AfterLoaded comes before KeepTime. The result is the game's time counted from evening.
    auto startAt = [&](int64_t time) {
        auto& record = GameDataMgr::_TempUserData;
        WritableServerTime::NTPServerTime = time;
        record = Reloaded(*record);
        record->AfterLoaded();
        record->KeepTime();
        return TimeHelper::GetServerTime() - evening;
    };
    EXPECT_EQ(startAt(evening + 3 * Day - 600), 3 * Day) << "a clock that was set right costs no day";
    EXPECT_EQ(startAt(evening + 3 * Day), 3 * Day + 600) << "from here on time passes as ever";
    // The clock reads evening - 3600, and the 600 seconds made up earlier still count, which gives
    // -3000. Whole days are added until the result is not before the time last kept, 3 * Day +
    // 600: three days fall short, four give 4 * Day - 3000.
    EXPECT_EQ(startAt(evening - 3600), 4 * Day - 3000) << "at the same hour of the next day";
    EXPECT_EQ(startAt(evening), 4 * Day + 600);
    EXPECT_EQ(TimeHelper::CalendarTime(), evening);
    New(GameDataMgr::_TempUserData);
    EXPECT_EQ(TimeHelper::GetServerTime(), evening) << "another player's clock";
}

TEST_F(SmallRecordsTest, TheCannonFollowsTheWinsOfAllDuels) {
    Table(GameDataMgr::LiveCannonCfgs, R"([{"ID": "0"}, {"ID": "1"}, {"ID": "2"}])");
    auto& cannon = New(GameDataMgr::_LiveCannonUserData);
    std::string levels;
    // Wins over all duels so far: 1/1, 2/2, 3/3, 3/4 and 3/5 are above a half, and the level
    // climbs to 2, the last row of the table. 3/6 is a half and takes it to 1, 3/7 to 0, where it
    // stays.
    for (bool won : {true, true, true, false, false, false, false, false}) {
        cannon.AddPlayCount();
        if (won) cannon.AddWinCount();
        cannon.SetDiffLevel();
        levels += std::to_string(cannon.diffLevel);
    }
    EXPECT_EQ(levels, "12222100") << "up while more than half are won, down at a half";
    EXPECT_EQ(Table(GameDataMgr::LiveFansQACfgs, R"([{"ID": "a"}, {"ID": "b"}])").RandomGetACfg(3).size(),
              2u);
}

}  // namespace
}  // namespace Game
