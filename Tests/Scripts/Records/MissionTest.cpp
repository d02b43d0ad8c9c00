/*
 * Checks achievements, the pool of daily missions and the chain of tutorial missions. Goals come
 * from tables, progress from the records, and a claim is paid out once. The tests catch the calls
 * that show messages or start and complete a quest, and compare their text and order. Older
 * progress kept as single preferences is read too.
 */
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/KeyValueTools.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

TEST_F(DataTest, ADayHasOnlyMissionsThatFit) {
    auto& table = Table(GameDataMgr::DailyMissionCfgs, R"([
        {"ID": "any"}, {"ID": "open", "UnlockConditionType": "yes"}, {"ID": "shut", "UnlockConditionType": "no"},
        {"ID": "over", "InvalidConditionType": "yes"}, {"ID": "on", "InvalidConditionType": "no"}])");
    // A missing condition type would get false here. "any" is in the pool all the same, so an
    // empty unlock condition counts as met without this answer.
    Instead meet(Neighbours::IsMeetCondition,
                 [](const ICondition& condition) { return condition.GetConditionType() == "yes"; });
    std::string pool;
    for (auto* row : table.GetUnlockMissionsPool()) pool += row->ID + " ";
    // "shut" is not unlocked yet, and "over" is unlocked but no longer valid.
    EXPECT_EQ(pool, "any open on ");
}

struct AchievementTest : DataTest {
    // The goals of the CompleteAchievement chain are out of order on purpose: the next one is
    // found by its value and not by its row.
    AchievementCfgs& table = Table(GameDataMgr::AchievementCfgs, R"([
        {"ID": "ten", "ActionType": "CompleteAchievement", "Value1": "10"},
        {"ID": "five", "ActionType": "CompleteAchievement", "Value1": "5"},
        {"ID": "twenty", "ActionType": "CompleteAchievement", "Value1": "20"},
        {"ID": "him", "ActionType": "MenAsWomen"}, {"ID": "her", "ActionType": "WomenAsMen"},
        {"ID": "live", "Value1": "3", "Awards": [{"GoodsID": "goods_coin", "GoodsCount": 7}]}])");
    AchievementUserData& achievements = New(GameDataMgr::_AchievementUserData);
    std::vector<std::string> messages;
    Instead<decltype(Neighbours::ShowMessage)> show{
        Neighbours::ShowMessage, [this](const std::string& message) { messages.push_back(message); }};
};

TEST_F(AchievementTest, AwardsAreGivenOnce) {
    Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin"}])");
    auto& bag = New(GameDataMgr::_InBagItemUserData);
    Heard<OnCommonStringArgs> claimed(MEventType::OnAchievementClaimAwardArgs);
    auto* live = achievements.Find("live");
    // 2 of 3 is not enough. The claim fails and tells the player so.
    live->ProgressValue = 2;
    EXPECT_FALSE(live->ClaimAwards());
    live->ProgressValue = 8;
    EXPECT_TRUE(live->ClaimAwards());
    // The claim cuts 8 down to the target of 3.
    EXPECT_EQ(live->ProgressValue, 3);
    live->ProgressValue = 0;
    // Reaching the goal is remembered apart from the number, so progress that falls back to 0 does
    // not undo it. The award stays claimed as well, and the bag gets its 7 coins once.
    EXPECT_TRUE(live->CheckProgress()) << "reached for good";
    EXPECT_FALSE(live->ClaimAwards());
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 7);
    EXPECT_EQ(claimed.times, 1);
    EXPECT_EQ(messages, (std::vector<std::string>{"未完成", "Common_Resource_1003", "已领取"}));
    // A record without a row in the table has no award to give.
    EXPECT_FALSE(AchievementUserDataArgs{.ID = "unknown"}.ClaimAwards());
    EXPECT_TRUE(Reloaded(achievements)->Find("live")->HasClaimAward);
}

TEST_F(AchievementTest, TheChainShowsItsNextGoal) {
    auto reach = [&](const char* id, bool claim) {
        auto* progress = achievements.Find(id);
        progress->HasMeetCondition = true;
        progress->HasClaimAward = claim;
    };
    EXPECT_EQ(table.GetCompleteCfg()->ID, "five");
    reach("five", true);
    reach("ten", false);
    // "ten" is reached but not claimed, so it stays in view until the player takes the award.
    EXPECT_EQ(table.GetCompleteCfg()->ID, "ten");
    reach("ten", true);
    reach("twenty", true);
    // With the whole chain claimed there is no next goal, and the last one stays.
    EXPECT_EQ(table.GetCompleteCfg()->ID, "twenty");

    auto& streamer = New(GameDataMgr::_CharacterUserData);
    // "live" is for everybody. Male and Female see one of the pair "him" and "her" besides, Unisex
    // sees both. The chain is not among them.
    for (auto [sex, count] : {std::pair(ESex::Male, 2u), {ESex::Female, 2u}, {ESex::Unisex, 3u}}) {
        streamer.Sex = sex;
        EXPECT_EQ(table.GetAllNormalAchievementCfgsItem().size(), count);
    }
}

TEST_F(AchievementTest, OldProgressIsFoundInThePreferences) {
    // Has to be written before the first Find, which takes the old value over. No ID is set in it,
    // yet the entry found has one.
    KeyValueTools::SetString("live", AchievementUserDataArgs{.ProgressValue = 2});
    KeyValueTools::SetString("him", std::string("{damaged"));
    EXPECT_EQ(achievements.Find("live")->ProgressValue, 2);
    EXPECT_EQ(achievements.Find("live")->ID, "live");
    ASSERT_NE(achievements.Find("him"), nullptr);
    // Text that cannot be parsed is like no progress: the entry exists and begins at 0.
    EXPECT_EQ(achievements.Find("him")->ProgressValue, 0);
    EXPECT_EQ(achievements.Find("unknown"), nullptr);
}

struct TutorialTest : DataTest {
    // The order of the members matters. Creating the record at the end already starts the first
    // mission, so the table and both replaced functions have to be there before it, and told
    // before them.
    std::string told;
    Instead<decltype(Neighbours::OnMission_SideQuest_Start)> start{
        Neighbours::OnMission_SideQuest_Start,
        [this](const std::string& id, int64_t order) { told += "+" + id + std::to_string(order); }};
    Instead<decltype(Neighbours::OnMission_SideQuest_Complete)> complete{
        Neighbours::OnMission_SideQuest_Complete,
        [this](const std::string& id, int64_t order) { told += "-" + id + std::to_string(order); }};
    TutorialMissionCfgs& table = Table(GameDataMgr::TutorialMissionCfgs, R"([
        {"ID": "b", "Order": 2, "Value1": "4"}, {"ID": "d", "Order": 4}, {"ID": "a", "Order": 1, "Value1": "1"}])");
    TutorialMissionUserData& tutorial = New(GameDataMgr::_TutorialMissionUserData);
};

TEST_F(TutorialTest, LeadsFromTheFirstToTheLast) {
    Heard<OnTutorialMissionUpdateProgressArgs> moved(MEventType::OnTutorialMissionUpdateProgress);
    // Takes the start that came with the record and empties told for the steps below.
    EXPECT_EQ(std::exchange(told, ""), "+a1");
    // There is nothing before the first mission, and no mission has the order 0. Neither call
    // moves or announces anything.
    tutorial.PrevMission();
    tutorial.SetMiSSion(0);
    EXPECT_EQ(moved.times, 0);
    EXPECT_FALSE(tutorial.HasDone());
    tutorial.SetActionProgress(1);
    EXPECT_TRUE(tutorial.HasDone());
    EXPECT_TRUE(tutorial.NextMission());
    EXPECT_EQ(moved.last->Max, 4);
    // Goes on although b has made no progress towards 4: NextMission does not ask HasDone.
    EXPECT_TRUE(tutorial.NextMission());
    EXPECT_EQ(told, "-a1+b2-b2+d4") << "a gap in the order is passed over";
    EXPECT_TRUE(Logged("Config order not match,result.Order=4,request order=3"));
    EXPECT_TRUE(tutorial.HasDone()) << "without a target";
    EXPECT_FALSE(tutorial.NextMission());
    // The order stays at the last mission, but the chain is over: no mission is current, and so
    // none is done.
    EXPECT_EQ(tutorial.CurrentMissionOrder, 4);
    EXPECT_FALSE(tutorial.HasMission() || tutorial.HasDone());
    EXPECT_EQ(moved.times, 2);
    tutorial.PrevMission();
    // Goes back by one to 3, even though no row has that order. The number is kept both in the
    // record and in the preferences.
    EXPECT_EQ(Reloaded(tutorial)->CurrentMissionOrder, 3);
    EXPECT_EQ(KeyValueTools::GetInt("TutorialMCurrentMissionOrder", 0), 3);
    EXPECT_EQ(table.GetMissionByOrder(0), nullptr);
}

}  // namespace
}  // namespace Game
