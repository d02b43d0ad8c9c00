/*
 * Checks how rivals are placed in a platform's ranking, what signing a platform changes, and how
 * the platform tables answer at their edges. The fixture writes small tables, so each expected
 * rank can be worked out by hand from RankMin, RankMax and RankOffset. The clock is held, which
 * makes cooldowns exact numbers of seconds. Signing and cooldowns meet in one record, which is
 * finally saved and read back.
 */
#include "Engine/System/SystemClock.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Scripts/Tables/People/PKTalkCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct PlatformTest : DataTest {
    Engine::SystemClock::Held clock{0, 1700000000};
    LivePlatformCfgs& table = Table(GameDataMgr::LivePlatformCfgs, R"([
        {"ID": "small", "Anchor": [
            {"RankMin": 1, "RankMax": 10, "RankOffset": -1, "PKAward": [{"GoodsID": "b"}, {"GoodsID": "a"}]},
            {"RankMin": 11, "RankMax": 100, "RankOffset": -20, "PKAward": [{"GoodsID": "a"}]},
            {"RankMin": 101, "RankMax": 1000, "RankOffset": -300, "PKAward": [{"GoodsID": "c"}]}]},
        {"ID": "large", "Anchor": [{"RankMin": 1, "RankMax": 10000, "RankOffset": -1000}]},
        {"ID": "still", "Anchor": [{"RankMin": 1, "RankMax": 50}]},
        {"ID": "gap", "Anchor": [{"RankMin": 20, "RankMax": 50, "RankOffset": -9}]}])");
    LivePlatformUserData& platforms = New(GameDataMgr::_LivePlatformUserData);

    PlatformTest() {
        Table(GameDataMgr::CostumeCfgs, R"([{"ID": "hair", "Type": "Hair", "IsRandomPool": 1}])");
        // A name takes its halves from two rows and a single row gives none, so the same row
        // stands here twice and "Aa" is the only outcome.
        Table(GameDataMgr::NickNameCfgs,
              R"([{"LastName": "A", "FirstName": "a"}, {"LastName": "A", "FirstName": "a"}])");
        Table(GameDataMgr::FriendCfgs, R"([{"ID": "friend", "LiveCD": 60}])");
    }
    static std::vector<int64_t> Ranks(const LivePlatformUserDataArgs::Anchors& anchors) {
        std::vector<int64_t> ranks;
        for (auto& anchor : anchors) ranks.push_back(anchor.Rank);
        return ranks;
    }
};

TEST_F(PlatformTest, RivalsStandAboveThePlayer) {
    struct Case {
        const char* platform;
        int64_t from;
        std::vector<int64_t> rivals;
    };
    // Each step adds the RankOffset of the row that holds the rank just reached: 1000 gives 700,
    // 400 and 100 by -300, then 100 lies in the row before and gives 80 by -20. Where a step would
    // pass rank 1, as 13 - 20 does, the lowest ranks not yet listed fill up the rest. A rank
    // outside the rows, such as 5 in "gap", gets no rivals.
    const Case cases[] = {
        {"small", 1000, {700, 400, 100, 80}}, {"small", 50, {30, 10, 9, 8}},
        {"small", 13, {1, 2, 3, 4}},          {"small", 3, {2, 1, 3, 4}},
        {"small", 1, {1, 2, 3, 4}},           {"large", 10000, {9000, 8000, 7000, 6000}},
        {"gap", 50, {41, 32, 23, 14}},        {"gap", 5, {}},
    };
    for (auto& [platform, from, rivals] : cases) {
        LivePlatformUserDataArgs place(platform);
        EXPECT_EQ(Ranks(place.SpawnEnemy(from, 4)), rivals) << platform << " from " << from;
        EXPECT_TRUE(place.SpawnEnemy(from, 0).empty());
    }
    LivePlatformUserDataArgs place("small");
    EXPECT_EQ(Ranks(place.Top10), (std::vector<int64_t>{10, 9, 8, 7, 6, 5, 4, 3, 2, 1}));
    EXPECT_EQ(place.Top10.front().Name, "Aa");
    EXPECT_EQ(place.Top10.front().CostumeIDs, std::vector<std::string>{"hair"});
    EXPECT_EQ(place.GetTop10Data(0), nullptr);
    EXPECT_EQ(place.GetTop10Data(11), nullptr);
    // "still" has no RankOffset, so the walk can't leave its rank and has to stop after one
    // anchor.
    EXPECT_EQ(LivePlatformUserDataArgs("still").Top10.size(), 1u) << "and not for ever";
}

TEST_F(PlatformTest, ANewContractRestsAllFriends) {
    std::vector<int32_t> steps;
    Instead level(Neighbours::OnLevel, [&](int32_t step) { steps.push_back(step); });
    Heard<OnCommonStringArgs> contract(MEventType::OnSignNewPlatformArgs);
    EXPECT_TRUE(platforms.CheckHavePlatformCanSign());
    EXPECT_EQ(platforms.GetCurSignPlatformCfg(), nullptr);
    platforms.SignPlatform("small");
    platforms.SetFriendCD("friend");
    EXPECT_EQ(platforms.GetFriendRemainCD("friend"), 60);
    // 90 seconds are more than the 60 of LiveCD; the remainder stops at 0 and doesn't become -30.
    clock.Advance(90);
    EXPECT_EQ(platforms.GetFriendRemainCD("friend"), 0);
    platforms.SetFriendCD("stranger");
    EXPECT_EQ(platforms.GetFriendRemainCD("stranger"), 0);
    platforms.SetFriendCD("friend");

    // Neither the platform already signed nor an unknown ID is a new contract, so the event isn't
    // raised again and the cooldown stays.
    platforms.SignPlatform("small");
    platforms.SignPlatform("unknown");
    EXPECT_EQ(contract.times, 1);
    EXPECT_EQ(platforms.GetFriendRemainCD("friend"), 60);
    platforms.SignPlatform("large");
    EXPECT_EQ(platforms.GetFriendRemainCD("friend"), 0);
    EXPECT_EQ(steps, std::vector<int32_t>{28});
    EXPECT_FALSE(platforms.CanSignPlatform("large"));

    auto reloaded = Reloaded(platforms);
    // A new contract starts at the largest RankMax, here 10000. The record of "small" outlives the
    // change, with its first rival one step of -300 above rank 1000.
    EXPECT_EQ(reloaded->GetCurSignPlatformUserData()->PlatformRank, 10000);
    EXPECT_EQ(Ranks(reloaded->GetPlatformUserDataByID("small")->CurRankEnemy).front(), 700);
}

TEST_F(PlatformTest, TablesAnswerForRanksAndLines) {
    // Goods come in table order and once each: "a" in the second row adds nothing.
    EXPECT_EQ(table.GetDataByID("small")->GetPlatformCanGetAward(),
              (std::vector<std::string>{"b", "a", "c"}));
    EXPECT_EQ(table.GetDataByID("small")->GetAnchorCfgByRank(1001), nullptr);
    auto& talk = Table(GameDataMgr::PKTalkCfgs, R"([{"ID": "1", "Type": "StartTalk", "MsgID": "hello"}])");
    EXPECT_EQ(talk.RandomGetAStartTalk(), "hello");
    EXPECT_EQ(talk.RandomGetAGameCardTalk(), "");
}

}  // namespace
}  // namespace Game
