/*
 * Feeds events to the observers that count towards achievements, daily missions and tutorial
 * missions, and checks the progress they reach. The first part uses a bare goal that only adds up
 * numbers, to show which events an action counts and what it reads from the records at its start.
 * The second part uses the real observers, which write the progress into the user data, and shows
 * how each treats its target, completion and a change of mission. Events reach the observers
 * through MEventCentre, so an observer has to exist before the event is sent.
 */
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/AchievementObserver.h"
#include "Scripts/Rules/Observers/DailyMissionObserver.h"
#include "Scripts/Rules/Observers/TutorialMissionObservers.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

/// Writes down what it is told.
struct Goal : BaseActionConditionObsever {
    int64_t progress = 0;

    // The base gets the address of the row, so the row has to stay in place while the goal is at
    // work; Progress sees to that by borrowing it for the whole run.
    explicit Goal(const AchievementCfgsItem& row) : BaseActionConditionObsever(row.ActionType, &row) {}
    // The goal never calls itself complete, so numbers can run past the target of 1 that Row sets.
    bool CheckProgress() override { return false; }
    void AdProgress(int64_t ad) override { progress += ad; }
    void SetProgress(int64_t count) override { progress = count; }
    bool HasLocalData() override { return true; }
};

AchievementCfgsItem Row(const char* action, const char* value2 = "", const char* value3 = "") {
    return {.ActionType = action, .Value1 = "1", .Value2 = value2, .Value3 = value3};
}

struct GoalTest : DataTest {
    using Event = MEventType;

    /// What the goal comes to while these things happen.
    static int64_t Progress(const AchievementCfgsItem& row, const std::function<void()>& happens) {
        // The events are sent twice, once between Init and DisInit and once after. Only the first
        // round may count; a listener left behind by DisInit would show as a changed number in the
        // second. What happens therefore has to be repeatable.
        Goal goal(row);
        goal.Init();
        happens();
        goal.DisInit();
        int64_t counted = goal.progress;
        happens();
        EXPECT_EQ(goal.progress, counted) << "it has ended";
        return counted;
    }
    template <class... Payload>
    static void Tell(Event event, const Payload&... payload) {
        MEventCentre::Broadcast(event, payload...);
    }
};

TEST_F(GoalTest, CountsWhatTheGoalIsAbout) {
    // Only gains count: 10 to 60 gives 50 coins and the fall from 60 to 20 takes nothing away. The
    // third event is for fans, so GetMoney comes to 50 and GetFans to 7.
    auto coins = [] {
        Tell(Event::OnBagGoodsItemCountChangedArgs, OnBagGoodsItemCountChangedArgs{"goods_coin", 10, 60});
        Tell(Event::OnBagGoodsItemCountChangedArgs, OnBagGoodsItemCountChangedArgs{"goods_coin", 60, 20});
        Tell(Event::OnBagGoodsItemCountChangedArgs, OnBagGoodsItemCountChangedArgs{"goods_fans", 0, 7});
    };
    // Reaching level 1 is the purchase, and a higher level is an update. So there is one purchase,
    // two updates in all, and one update for game a.
    auto games = [] {
        Tell(Event::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{"a", 1});
        Tell(Event::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{"a", 2});
        Tell(Event::OnPurchaseGameLvUp, OnPurchaseGameLvUpArgs{"b", 2});
    };
    // Two lives start, one of them with a friend, and only a is told as complete. LiveGameComplete
    // still comes to 1 for b, because it counts the start of a live; CompleteLiveTimes counts the
    // end.
    auto lives = [] {
        Tell(Event::OnLiveStartArgs, OnLiveStartArgs{"a", "friend", "style"});
        Tell(Event::OnLiveStartArgs, OnLiveStartArgs{"b", "", "style"});
        Tell(Event::OnGameLiveComplete, OnGeneralArgs("a"));
    };
    // The award carries its amount as text: 120 is added as a number, and a text that is no number
    // adds nothing.
    auto outings = [] {
        Tell(Event::GoOutActivityComplete, OnGeneralArgs("park"));
        Tell(Event::GoOutActivityComplete, OnGeneralArgs("beach"));
        Tell(Event::OnClaimLiveRoomPlaceAwardArgs, OnCommonStringArgs{"120"});
        Tell(Event::OnClaimLiveRoomPlaceAwardArgs, OnCommonStringArgs{"none"});
    };
    struct Case {
        AchievementCfgsItem row;
        std::function<void()> happens;
        int64_t progress;
    };
    for (auto& [row, happens, progress] : std::vector<Case>{{Row("GetMoney"), coins, 50},
                                                            {Row("GetFans"), coins, 7},
                                                            {Row("PurchaseGameTimes"), games, 1},
                                                            {Row("UpdateGameTimes"), games, 2},
                                                            {Row("UpdateTargetGameTimes", "a"), games, 1},
                                                            {Row("LiveTimes"), lives, 2},
                                                            {Row("LiveWithFriendTimes"), lives, 1},
                                                            {Row("LiveGameComplete", "b"), lives, 1},
                                                            {Row("CompleteLiveTimes"), lives, 1},
                                                            {Row("GoOutActivity", "park"), outings, 1},
                                                            {Row("GoOutActivityTimes"), outings, 2},
                                                            {Row("GetLiveRoomPlaceAward"), outings, 120}})
        EXPECT_EQ(Progress(row, happens), progress) << row.ActionType;
}

TEST_F(GoalTest, KnowsWhatThePlayerHasAlready) {
    auto& games = New(GameDataMgr::_LiveGameUserData);
    // Game a has the default status and counts as owned; b is in the records too but is NotBuy, so
    // the player owns one game and b is not purchased.
    games.liveGameUserDatas = {{.GameId = "a", .Level = 3},
                               {.GameId = "b", .Status = EStoreGameStatus::NotBuy}};
    GameDataMgr::_LiveRoomEquipUserData = std::make_shared<LiveRoomEquipUserData>();
    GameDataMgr::_LiveRoomEquipUserData->liveRoomEquipUserDatas = {{.EquipID = "lamp"}};
    auto& platforms = New(GameDataMgr::_LivePlatformUserData);
    platforms.AreadySignPlatforms.emplace_back().PlatformId = "heart";
    // The rank has to be at or below the number in the row: rank 3 is within the top 3 but not the
    // top 2.
    platforms.AreadySignPlatforms.back().PlatformRank = 3;
    New(GameDataMgr::_StudioUserData);
    New(GameDataMgr::_TempUserData);
    auto& dress = New(GameDataMgr::_CharacterDressUserData);
    dress.UserDresses = {"his"};
    New(GameDataMgr::_CharacterUserData).Sex = ESex::Male;
    // Nothing is sent here, so every number comes from what the goal reads in Init.
    auto nothing = [] {};
    struct Case {
        AchievementCfgsItem row;
        int64_t progress;
    };
    // UpdateTargetGame gives the level itself, 3 for a, while the purchases give 1 or 0. For the
    // skins the player's sex picks the value: a man is checked against Value3, so his counts there
    // and not as Value2.
    for (auto& [row, progress] : std::vector<Case>{{Row("OwnGamesCount"), 1},
                                                   {Row("UpdateTargetGame", "a"), 3},
                                                   {Row("UpdateTargetGame", "unknown"), 0},
                                                   {Row("PurchaseGame", "b"), 0},
                                                   {Row("PurchaseDec", "lamp"), 1},
                                                   {Row("PlatformTopX", "heart", "3"), 1},
                                                   {Row("PlatformTopX", "heart", "2"), 0},
                                                   {Row("UpTrafficToXLv"), 1},
                                                   {Row("PurchaseStaff", "nobody"), 0},
                                                   {Row("BuyCharacterSkinBySex", "hers", "his"), 1},
                                                   {Row("BuyCharacterSkinBySex", "his", ""), 0}})
        EXPECT_EQ(Progress(row, nothing), progress) << row.ActionType << " " << row.Value2;
}

TEST_F(GoalTest, AManInHerClothesCounts) {
    Table(GameDataMgr::CostumeCfgs, R"([{"ID": "skirt", "Sex": "Female", "Type": "Clothes"},
        {"ID": "bun", "Sex": "Female", "Type": "Hair"}, {"ID": "crop", "Sex": "Male", "Type": "Hair"}])");
    auto& dress = New(GameDataMgr::_CharacterDressUserData);
    New(GameDataMgr::_CharacterUserData).Sex = ESex::Male;
    dress.UserDresses = {"skirt", "bun", "crop"};
    auto change = [&] {
        // The order matters: after crop and skirt the hair is still a man's, and only bun
        // completes the change. The count is 1, though three pieces were put on.
        for (auto* id : {"crop", "skirt", "bun"}) dress.DressCostume(id);
    };
    EXPECT_EQ(Progress(Row("MenAsWomen"), change), 1) << "only from top to toe";
    // The same clothes count for nothing here, because the player is a man.
    EXPECT_EQ(Progress(Row("WomenAsMen"), change), 0);
}

TEST_F(GoalTest, AnUnknownActionIsToldAndNeverCounts) {
    // Dance is no name of an action and fails when the text is converted. Nil can be converted but
    // has no rule behind it, so it gives another message. Neither stops the goal from being built
    // and ended.
    EXPECT_EQ(Progress(Row("Dance"), [] {}), 0);
    EXPECT_TRUE(Logged("在转化 EActionConditionType 时遇到错误，填写的配置 = Dance"));
    EXPECT_EQ(Progress(Row("Nil"), [] {}), 0);
    EXPECT_TRUE(Logged("没有对应的行为条件Nil"));
}

// ---- what is made of the numbers

struct DailyGoalTest : DataTest {
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);
    DailyUserData& daily = New(GameDataMgr::_DailyUserData);

    DailyGoalTest() {
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_coin"}, {"ID": "goods_fans"}])");
        Table(GameDataMgr::DailyMissionCfgs, R"([
            {"ID": "coins", "ActionType": "GetMoney", "Value1": 300,
             "Awards": [{"AwardType": "AddInBagItemGoods", "Value": ["goods_fans", "5"]}]},
            {"ID": "fans", "ActionType": "GetFans", "Value1": 10},
            {"ID": "all", "ActionType": "CompleteDailyMission", "Value1": 2}])");
        // The id gone has no row in the table, so the observer has to cope with a saved mission
        // that no longer exists there. The fans row is the other way round: it is in the table but
        // not among today's missions.
        for (auto* id : {"coins", "gone", "all"}) Today()._ExcuteMissions[id] = {id};
    }
    DailyMissionUserDataArgs& Today() { return daily._DailyMissionUserDataArgs; }
    // The result of FindMission is used without a check, so the id has to be one of today's
    // missions.
    int64_t Progress(const char* id) { return Today().FindMission(id)->ProgressValue; }
};

TEST_F(DailyGoalTest, ProgressEndsAtTheTarget) {
    DailyMissionObserver missions;
    Heard<OnMissionProgressUpdateArgs> moved(MEventType::OnMissionProgressUpdateArgs);
    {
        // The replacement lasts to the end of this block; after it the guides count as complete
        // again and the same observer starts to count.
        Instead notYet(Neighbours::IsGuideComplete, [](std::string_view) { return false; });
        bag.AddItem("goods_coin", 50);
        EXPECT_EQ(Progress("coins"), 0) << "who still learns has no missions";
    }
    bag.AddItem("goods_coin", 500);
    // A gain of 500 is cut to the target of 300.
    EXPECT_EQ(Progress("coins"), 300);
    EXPECT_TRUE(moved.last->IsComplete);
    bag.AddItem("goods_coin", 500);
    // The mission was complete after the first message, so the second 500 is not told again.
    EXPECT_EQ(moved.times, 1);
}

TEST_F(DailyGoalTest, ANewDayHasNewMissionsAndTheirAwards) {
    DailyMissionObserver missions;
    // The size has to be right before the first award is read, so this check ends the test when it
    // fails.
    ASSERT_EQ(missions.GetTargetMissionAward("coins").size(), 1u);
    EXPECT_EQ(missions.GetTargetMissionAward("coins")[0].amount, "5");
    Today()._ExcuteMissions.clear();
    Today()._ExcuteMissions["fans"] = {"fans"};
    // The event carries the address of the part of the day that was reset. This one is not the
    // missions, so the observer keeps watching the old ones and the 4 fans are lost to the new
    // mission.
    MEventCentre::Broadcast(MEventType::OnDailyMissionResetArgs,
                            OnDailyMissionResetArgs{&daily._DailyPKUserDataArgs});
    bag.AddItem("goods_fans", 4);
    EXPECT_EQ(Progress("fans"), 0) << "that was another part of the day";
    // Now the address is that of the missions, and the observer takes up the new set. The next 4
    // fans give 4 and not 8, as nothing is made up for.
    MEventCentre::Broadcast(MEventType::OnDailyMissionResetArgs, OnDailyMissionResetArgs{&Today()});
    bag.AddItem("goods_fans", 4);
    EXPECT_EQ(Progress("fans"), 4);
    EXPECT_TRUE(missions.GetTargetMissionAward("coins").empty());
}

TEST_F(DataTest, AnAchievementStaysReachedThoughTheNumberFalls) {
    Table(GameDataMgr::AchievementCfgs, R"([{"ID": "friends", "ActionType": "OwnFriendCount", "Value1": "2"},
                                            {"ID": "coins", "ActionType": "GetMoney", "Value1": "10"}])");
    auto& achievements = New(GameDataMgr::_AchievementUserData);
    AchievementObserver observer;
    Heard<OnAchievementProgressUpdateArgs> moved(MEventType::OnAchievementProgressUpdateArgs);
    // The observers stand in the order of the table rows, so 0 is friends and 1 is coins.
    auto& friends = *observer.GetObservers()[0];
    friends.SetProgress(5);
    EXPECT_EQ(achievements.Find("friends")->ProgressValue, 2);
    // The 5 was cut to the target of 2. The lower number is written down as it is, but the
    // achievement stays complete.
    friends.SetProgress(1);
    EXPECT_EQ(achievements.Find("friends")->ProgressValue, 1);
    EXPECT_TRUE(moved.last->IsComplete);
    auto& coins = *observer.GetObservers()[1];
    for (int times = 0; times < 3; times++) coins.AdProgress(25);
    // Five calls have given three messages: adding to coins that are far past their target of 10
    // is not told each time.
    EXPECT_EQ(moved.times, 3);
}

struct TutorialGoalTest : DataTest {
    TutorialMissionCfgs& table = Table(GameDataMgr::TutorialMissionCfgs, R"([
        {"ID": "one", "Order": 1, "ActionType": "LiveGameComplete", "Value1": "1", "Value2": "game"},
        {"ID": "two", "Order": 2, "ActionType": "LiveGameComplete", "Value1": "1", "Value2": "game"},
        {"ID": "coins", "Order": 3, "ActionType": "GetMoney", "Value1": "10"}])");
    TutorialMissionUserData& tutorial = New(GameDataMgr::_TutorialMissionUserData);
    LiveUserData& live = *(GameDataMgr::_LiveUserData = std::make_shared<LiveUserData>());
};

TEST_F(TutorialGoalTest, ALiveCountsForOneMission) {
    live.GameID = "game";
    // The live is already running, so no start event will come; the observer finds it in the
    // record when it is built and completes mission one.
    TutorialMissionObservers missions;
    EXPECT_TRUE(tutorial.HasDone()) << "it was under way when the mission came";
    // The live now bears the id of the mission it was counted for, and that keeps it from counting
    // for mission two as well.
    EXPECT_EQ(live.isTutorialID, "one");
    tutorial.NextMission();
    // NextMission moves only the record; this call makes the observer follow it. The steps belong
    // together in this order.
    missions.ObserveCurrentMission();
    EXPECT_FALSE(tutorial.HasDone());
    // An empty id stands for a new live that has not been counted yet, so its start completes
    // mission two.
    live.isTutorialID.clear();
    MEventCentre::Broadcast(MEventType::OnLiveStartArgs, OnLiveStartArgs{"game", "", ""});
    EXPECT_TRUE(tutorial.HasDone());
}

TEST_F(TutorialGoalTest, TheChainCanBeWalkedBackFromItsEnd) {
    TutorialMissionObservers missions;
    auto win = [] {
        MEventCentre::Broadcast(MEventType::OnBagGoodsItemCountChangedArgs,
                                OnBagGoodsItemCountChangedArgs{"goods_coin", 0, 25});
    };
    tutorial.SetMiSSion(3);
    missions.ObserveCurrentMission();
    win();
    // Unlike a daily mission, the tutorial keeps the full number: 25 is stored against a target of
    // 10.
    EXPECT_EQ(tutorial.ActionProgress, 25) << "only the screen shows less";
    tutorial.NextMission();
    missions.ObserveCurrentMission();
    // Past the last mission there is nothing to watch: the action is Nil, and the next gain leaves
    // the progress at 0.
    EXPECT_EQ(missions.GetActionType(), EActionConditionType::Nil);
    win();
    EXPECT_EQ(tutorial.ActionProgress, 0);
    // Going back from the end makes coins the current mission again, and once observed it can be
    // completed a second time.
    tutorial.PrevMission();
    missions.ObserveCurrentMission();
    win();
    EXPECT_TRUE(tutorial.HasDone());
}

}  // namespace
}  // namespace Game
