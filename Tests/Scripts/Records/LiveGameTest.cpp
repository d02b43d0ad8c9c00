/*
 * Checks the games a streamer owns and the live run with them: buying, levels, proficiency,
 * trophies, and the gifts that bombs destroy. LiveGameTest loads one game with two levels and one
 * with none, and Buy starts the download that most tests build on. LiveTest adds a live of that
 * game on top of the same tables. Several tests write broken values straight into the records,
 * since a damaged save must neither crash nor overflow.
 */
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using Status = EStoreGameStatus;

struct LiveGameTest : DataTest {
    // The second Score is lower than the first on purpose: the trophy test needs a step that is
    // reached behind one that is missed.
    LiveGameCfgs& table = Table(GameDataMgr::LiveGameCfgs, R"([
        {"ID": "Chess", "Type": "PC", "Score": ["100", "50", "200"], "GameLVs": [
            {"Level": 1, "HotRecovery": 9, "UpgradeTime": 101, "GiftMultiple": "1.5", "BlowUpGoldRatio": "0.5"},
            {"Level": 2, "HotRecovery": 1, "UpgradeTime": 60}]},
        {"ID": "Go", "Type": "Mobile"}])");
    LiveGameUserData& games = New(GameDataMgr::_LiveGameUserData);

    LiveGameTest() {
        Table(GameDataMgr::LiveRoomEquipCfgs, R"([
            {"ID": "R1", "DecType": "Router"}, {"ID": "R2", "DecType": "Router"},
            {"ID": "Fan", "DecType": "Pet", "Affects": [{"Type": "PerIncreaseAud", "Value": ["1.5"]},
                                                        {"Type": "PerIncreaseAud", "Value": ["2"]}]}])");
        Table(GameDataMgr::LiveStyleCfgs, R"([{"ID": "S1"}, {"ID": "S2", "IsDeafault": 1}])");
        Table(GameDataMgr::ProficiencyCfgs, R"([
            {"Level": 1, "StartValue": 0, "EndValue": 100}, {"Level": 2, "StartValue": 100, "EndValue": 200},
            {"Level": 3, "StartValue": 201, "EndValue": 300, "ConsumeInfo": ["goods_coin:5"]},
            {"Level": 4, "StartValue": 301, "EndValue": 400}])");
        New(GameDataMgr::_LiveRoomEquipUserData);
        // Shortens downloads by 10 percent. 101 seconds do not divide evenly by that, which brings
        // out the rounding.
        New(GameDataMgr::_LiveRoomUserData).reduceDownLoadGameTime = 10;
    }
    // Gives a reference into the list of games. Do not count on it after the list has grown; the
    // test that adds a second game no longer uses it by then.
    LiveGameUserDataArgs& Buy() {
        games.AddANewGame("Chess", 1000);
        return games.liveGameUserDatas.back();
    }
};

TEST_F(LiveGameTest, IsBoughtDownloadedAndRaised) {
    EXPECT_EQ(games.GetGameStatus("unknown"), Status::Lock);
    EXPECT_EQ(games.GetGameStatus("Chess"), Status::NotBuy);
    auto& game = Buy();
    // 10 percent of 101 is 10.1, which is rounded up to 11, so the download ends at 1090.
    EXPECT_EQ(game.EndTimeStamp, 1000 + 101 - 11) << "what is saved is rounded up";
    EXPECT_TRUE(game.CheckHaveStyle("S2"));
    EXPECT_FALSE(games.AddANewGame("Chess", 1)) << "already on its way";
    // A game that is still being downloaded cannot be raised. The status is set by hand below, as
    // no download runs here.
    EXPECT_FALSE(games.SetAGameLevel("Chess", 2, 1));
    std::string why;
    EXPECT_FALSE(games.CheckGameCanUpLevel("Chess", &why));
    EXPECT_EQ(why, "当前状态不可升级");
    game.Status = Status::AreadyHave;
    EXPECT_TRUE(games.CheckGameCanUpLevel("Chess", &why));
    EXPECT_TRUE(games.SetAGameLevel("Chess", 2, 2000));
    // HotRecovery adds up over the levels: 9 from the first and 1 from the second.
    EXPECT_EQ(game.hot, 10);
    EXPECT_FALSE(games.CheckGameCanUpLevel("Chess", &why));
    EXPECT_EQ(why, "已满级");
    game.Level = -3;
    EXPECT_EQ(games.GetGameLevel("Chess"), 0) << "a damaged save: the next level is the first";
    // No row of the table has this ID, so both the level and the lookup of its config are
    // unusable.
    games.liveGameUserDatas.push_back({.GameId = "gone", .Level = -1, .Status = Status::AreadyHave});
    EXPECT_FALSE(games.CheckGameCanUpLevel("gone", &why)) << "a damaged save of a game that is no more";
    GameDataMgr::_LiveRoomEquipUserData->liveRoomEquipUserDatas = {{"R1"}, {"R2"}};
    EXPECT_EQ(games.GetDownLoadSpeed(), 16);
}

TEST_F(LiveGameTest, ProficiencyStopsAtTheNextLevelThatCosts) {
    auto& game = Buy();
    game.Proficiency = 30;
    games.AddProficiency("Chess", 10000);
    // From 30 it takes 70 to fill the first level and 100 to fill the second. The third runs from
    // 201 to 300, a width of 99, and has a price, so the count stops at 299 and the rest of the
    // 10000 is lost.
    EXPECT_EQ(game.Proficiency, 30 + 70 + 100 + 99);
    game.Proficiency = 300;
    EXPECT_TRUE(games.CheckGameCanUpStage("Chess"));
    // 100 ends level 1 and begins level 2; the first row that fits wins.
    game.Proficiency = 100;
    EXPECT_EQ(games.GetProficiencyLevel("Chess"), 1) << "a shared border belongs to the first";
    // Past the last EndValue there is no level, and 0 says so.
    EXPECT_EQ(GameDataMgr::ProficiencyCfgs->GetLevel(401), 0);

    // Unsorted and with 500 twice, so neither the order nor unique values may be relied on.
    auto& styles = Table(GameDataMgr::ProficiencyUnlockStyleCfgs, R"([{"UnlockStyleValue": 2000},
        {"UnlockStyleValue": 500}, {"UnlockStyleValue": 0}, {"UnlockStyleValue": 500}])");
    EXPECT_EQ(styles.GetTotalUnlockStyleCount(700), 4);
    game.Proficiency = 500;
    // At exactly 500 the rows with 0 and 500 are reached, three in all, so the next goal is 2000.
    EXPECT_EQ(styles.GetTargetUnlockStyleValue("Chess"), 2000);
    EXPECT_EQ(styles.GetCanUnlockStyleCount("Chess"), 3);
}

TEST_F(LiveGameTest, TrophiesCountUpToTheFirstStepMissed) {
    auto& game = Buy();
    // 60 is enough for the second step of 50 but not for the first of 100, so nothing counts.
    game.LiveScore = 60;
    EXPECT_EQ(games.GetGameTrophyCount("Chess"), 0);
    // Reaches 100 and 50 and misses 200, which makes two.
    game.LiveScore = 150;
    EXPECT_EQ(games.GetTotalGameTrophyCount(), 2);
    games.extraTrophyAmount = INT32_MAX;
    // One more would overflow int32_t. The amount stays as it was and the log tells of it.
    games.AddExtraTrophyAmount(1);
    EXPECT_EQ(games.extraTrophyAmount, INT32_MAX);
    EXPECT_TRUE(Logged("数据 溢出"));
    // INT32_MIN has no positive counterpart in 32 bits, so subtracting it would overflow as well.
    // The amount must not change.
    games.ReleaseTrophyAmount(INT32_MIN);
    EXPECT_EQ(games.extraTrophyAmount, INT32_MAX);

    games.SetLiveInWeather("Chess", EDayAndNight::Night, EWeather::Snow);
    // The same weather twice is kept once, as the size after reloading shows.
    games.SetLiveInWeather("Chess", EDayAndNight::Night, EWeather::Snow);
    auto again = Reloaded(games);
    EXPECT_TRUE(again->CheckIsInWeatherLive("Chess", EDayAndNight::Night, EWeather::Snow));
    EXPECT_FALSE(again->CheckIsInWeatherLive("Chess", EDayAndNight::Day, EWeather::Snow));
    EXPECT_EQ(again->liveGameUserDatas.front().LiveInWeather[EDayAndNight::Night].size(), 1u);
}

TEST_F(LiveGameTest, TheStoreComparesLevels) {
    auto lines = table.GetVerChangeInfo("Chess", 2);
    // Level 2 is the highest, so there is no value after it. At level 0 it is the other way round:
    // nothing before, and level 1 after.
    EXPECT_EQ(lines[0].last, "");
    EXPECT_EQ(table.GetVerChangeInfo("Chess", 0)[0].pre, "");
    EXPECT_NE(table.GetVerChangeInfo("Chess", 0)[0].last, "");
    // Empties the log, so that the counts below hold just the lines of the call before them.
    log.Take();
    EXPECT_EQ(table.GetTargetLevelData("unknown", 1), nullptr);
    // An unknown game is reported with two lines, a missing level of a known game with one.
    EXPECT_EQ(log.Take().size(), 2u);
    EXPECT_EQ(table.GetTargetLevelData("Chess", 3), nullptr);
    EXPECT_EQ(log.Take().size(), 1u);

    // Unsorted, with an entry that has no colon and with 50 twice. A value below the lowest step
    // gives white, a step counts from its own value on, and of two equal steps the later one wins.
    Table(GameDataMgr::GameSettings, R"([{"ID": "1", "Common": [
        {"HotColor": ["50:#B", "10:#A", "odd", "50:#C"], "AudConvCoinPct": 2500}]}])");
    EXPECT_EQ(LiveGameCfgs::GetHotColorHtml(9), "#FFFFFF");
    EXPECT_EQ(LiveGameCfgs::GetHotColorHtml(10), "#A");
    EXPECT_EQ(LiveGameCfgs::GetHotColorHtml(60), "#C");
    // The table holds ten-thousandths: 2500 becomes 0.25.
    EXPECT_EQ(GameDataMgr::GameSettings->GetAudConvCoinsPct(), 0.25f);
}

// ---- a live

struct LiveTest : LiveGameTest {
    LiveUserData& live = New(GameDataMgr::_LiveUserData);
    // A fixed price of 10 makes each hit on a gift take 10, which keeps the sums below easy to
    // follow.
    Instead<decltype(Neighbours::GetNowGiftsBuffPrice)> tenCoins{Neighbours::GetNowGiftsBuffPrice,
                                                                 [](const std::string&) { return 10; }};

    LiveTest() {
        Buy();
        live.GameID = "Chess";
    }
};

TEST_F(LiveTest, BombsDestroyAShareOfTheGifts) {
    EXPECT_FALSE(live.GetAGift(1)) << "no live has ever run";
    // No gifts at all must give 0 and not a division by zero.
    EXPECT_EQ(live.GetNowBombPriceRatio(), 0);
    live.RandomRmoveTargetAmountGift(5);
    // Four gifts of 15, of which the last is already taken.
    for (int id = 1; id <= 4; id++) live.AddANewGift(id, "Rose", 15, id == 4);
    EXPECT_FALSE(live.AddANewGift(4, "Rose", 1, false));
    live.RmoveTargetGift(1);
    EXPECT_EQ(live.GetGiftDataByInstanceId(1)->Price, 5);
    live.RmoveTargetGift(1);
    EXPECT_EQ(live.GetGiftDataByInstanceId(1), nullptr);
    // Two hits of 10 are booked as 20, though the gift was worth 15. The total is therefore 65,
    // the 45 that are left and the 20 that are gone.
    EXPECT_EQ((*live.RemoveLiveGiftsUserDataArges)[1].Price, 20) << "each step counts in full";

    // Asks for far more than there is, but hits stop after two. If both strike one gift, 30 are
    // left and the total is 70; if they strike two gifts, 25 are left and it is 65. A third hit
    // would give at least 0.65.
    live.RandomRmoveTargetAmountGift(100);
    EXPECT_EQ(live.GetGiftDataByInstanceId(4)->Price, 15) << "what was taken is safe";
    // 20 of 65 are gone; 30 of 65 after one more, 40 of 70 or 65 after two.
    EXPECT_GE(live.GetNowBombPriceRatio(), 0.5f);
    EXPECT_LT(live.GetNowBombPriceRatio(), 0.65f);
    live.RmoveTargetGift(99);
}

TEST_F(LiveTest, BombsHitGiftsOfOneNumberInADamagedSave) {
    // The taken gift of 1000 keeps the destroyed share small, so the limit on it does not end the
    // removal early. Both gifts numbered 1 have to go without an endless loop.
    live.LiveGiftsUserDataArges = {{1, "Rose", 5, false}, {1, "Rose", 5, false}, {2, "Rose", 1000, true}};
    live.RandomRmoveTargetAmountGift(5);
    EXPECT_EQ(live.LiveGiftsUserDataArges->size(), 1u);
}

TEST_F(LiveTest, EndsAndLeavesItsLists) {
    // The list is optional: one that was never made must come back as none, not as an empty list.
    EXPECT_FALSE(Reloaded(live)->LiveGiftsUserDataArges) << "none is not empty";
    live.AddANewGift(1, "Rose", 15, false);
    live.AddANewBombData(7, 1234);
    live.StartTime = 5;
    live.LiveCount = 3;
    // Clears the start time and asks for a rating, but keeps the gifts and bombs as well as the
    // count of lives.
    live.ReSet();
    auto again = Reloaded(live);
    EXPECT_TRUE(again->IsRating);
    EXPECT_EQ(again->StartTime, 0);
    EXPECT_EQ(again->LiveCount, 3);
    EXPECT_EQ(again->GetGiftDataByInstanceId(1)->GiftId, "Rose");
    EXPECT_EQ(again->GetBombDataByInstanceId(7)->SpawnTime, 1234);
}

TEST_F(LiveTest, EveryEffectOfTheRoomBringsViewers) {
    GameDataMgr::_LiveRoomEquipUserData->liveRoomEquipUserDatas = {{"Fan"}, {"gone"}};
    live.SetPerMinIncreaseAud();
    // Both effects of "Fan" count, 1.5 + 2. "gone" has no row in the table and adds nothing.
    EXPECT_EQ(live.PerMinAudInc, 3.5f);
}

}  // namespace
}  // namespace Game
