/*
 * Checks the studio's staff: hiring and raising them, the time left of their shifts, their pay,
 * and the boxes of goods that depend on their level. The fixture gives a table of two staff and a
 * held clock, so times are whole seconds counted from Begin. Seconds with the manager present
 * count twice for a shift, so a visit changes the remaining time of shifts already running. A
 * staff member needs a record from SetStaffLevelData before training or pay has any effect.
 */
#include "Engine/System/SystemClock.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/SmallGameTaskAwardCfg.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using Status = EStudioTrainStatus;

struct StudioTest : DataTest {
    static constexpr int64_t Begin = 1700000000;
    Engine::SystemClock::Held clock{0, double(Begin)};
    StudioStaffCfgs& table = Table(GameDataMgr::StudioStaffCfgs, R"([
        {"ID": "broker", "JobType": "Broker",
         "StudioStaffLvs": [{"Level": 1, "IsStage": 1, "TrainAward": 10, "TrainTime": 100},
                            {"Level": 2, "TrainAward": 20, "TrainTime": 90},
                            {"Level": 3, "IsStage": 1, "TrainAward": 40, "TrainTime": 80}],
         "StaffAffects": [{"Level": 1, "AffectType": "one"}, {"Level": 2, "AffectType": "two"}],
         "StaffConsumes": [{"Level": 2, "GoodsID": "badge", "GoodsCount": 3}]},
        {"ID": "robot", "JobType": "Robot", "StudioStaffLvs": [{"Level": 1, "TrainAward": 1}]}])");
    StudioUserData& studio = New(GameDataMgr::_StudioUserData);

    // A visit of the manager is capped at 500 seconds by this setting.
    StudioTest() { Table(GameDataMgr::GameSettings, R"([{"Common": [{"StaffManagerStorageTime": 500}]}])"); }
};

TEST_F(StudioTest, LevelsHireAndBringOnlyTheirOwnEffects) {
    std::string effects;
    Instead trigger(Neighbours::TriggerAffect,
                    [&](const IAffect& affect) { effects += affect.GetAffectType(); });
    Heard<OnStaffLvChangedArgs> changed(MEventType::OnStaffLvChangedArgs);
    EXPECT_EQ(studio.GetStudioStaffStatus("broker"), Status::None);
    // Setting a level for somebody without a record hires them.
    studio.SetStaffLevelData("broker", 0, 1);
    EXPECT_EQ(studio.GetStudioStaffStatus("broker"), Status::NotTrain);
    EXPECT_TRUE(studio.GetStaffUserDataById("broker")->CheckIsInUpLevelCD()) << "to the last second";
    studio.SetStaffLevelData("broker", 60, 2);
    // The table has no level 4 for the broker and no row for "nobody", so neither call triggers an
    // effect or raises the event.
    studio.SetStaffLevelData("broker", 60, 4);
    studio.SetStaffLevelData("nobody", 60, 1);
    // Level 2 brings "two" alone; repeating the effects of the levels below would give
    // "oneonetwo".
    EXPECT_EQ(effects, "onetwo");
    EXPECT_EQ(changed.times, 2);
    EXPECT_EQ(changed.last->prevLevel, 1);
    EXPECT_EQ(studio.GetStaffUserDataById("broker")->NextUpLevelTime, Begin + 60);

    studio.StudioStaffUserDataArgs.push_back({.StaffID = "gone", .Level = 7});
    EXPECT_EQ(studio.GetStaffAllLevel(), 2) << "without those whom the table has forgotten";
    EXPECT_EQ(Reloaded(studio)->GetStaffLevel("broker"), 2);
}

TEST_F(StudioTest, SecondsUnderTheManagerCountTwice) {
    struct Case {
        int64_t managerFrom, managerTo, left;
    };
    // A shift of 100 seconds, 60 of them gone.
    const Case cases[] = {{-50, 0, 40},  {50, 200, 30}, {10, 30, 20},
                          {-10, 25, 15}, {-10, 200, 0}, {70, 90, 40}};
    studio.SetStaffLevelData("broker", 0, 1);
    studio.Train("broker", 100, false);
    clock.Advance(60);
    for (auto& [from, to, left] : cases) {
        studio.mgrSpeedStartTime = Begin + from;
        studio.mgrSpeedEndTime = Begin + to;
        EXPECT_EQ(studio.GetTrainRemainTime("broker"), left) << from << " to " << to;
    }
    clock.Advance(40);
    EXPECT_EQ(studio.GetTrainRemainTime("broker"), 0);
    EXPECT_EQ(studio.GetTrainRemainTime("nobody"), 0);
}

TEST_F(StudioTest, TheManagerStaysNoLongerThanAllowed) {
    studio.AddMgrAddSpeedTime(300);
    clock.Advance(100);
    // 200 of the first 300 seconds are left and 400 more make 600, which the cap cuts to 500. The
    // visit is still going on, so its start stays.
    studio.AddMgrAddSpeedTime(400);
    EXPECT_EQ(studio.GetRemainMgrAddSpeedTime(), 500);
    EXPECT_EQ(studio.mgrSpeedStartTime, Begin);
    clock.Advance(600);
    // The old visit ended at Begin + 600 and it is now Begin + 700, so the start moves to the
    // present.
    studio.AddMgrAddSpeedTime(900);
    EXPECT_EQ(studio.GetRemainMgrAddSpeedTime(), 500);
    EXPECT_EQ(studio.mgrSpeedStartTime, Begin + 700) << "a new visit";
}

TEST_F(StudioTest, ANewVisitKeepsWhatTheLastOneHasGained) {
    studio.SetStaffLevelData("broker", 0, 1);
    studio.Train("broker", 1000, false);
    studio.GetStaffUserDataById("broker")->StudioTrainStatus = Status::Training;
    studio.AddMgrAddSpeedTime(300);
    clock.Advance(400);
    // 1000 less 400 passed and 300 gained under the manager.
    EXPECT_EQ(studio.GetTrainRemainTime("broker"), 300);
    // Start and end of the visit are stored once for the studio, and this call replaces them. What
    // the first visit gained must stay with the shift, or the time left would jump from 300 to
    // 600.
    studio.AddMgrAddSpeedTime(300);
    EXPECT_EQ(studio.GetTrainRemainTime("broker"), 300);
    clock.Advance(100);
    EXPECT_EQ(studio.GetTrainRemainTime("broker"), 100);
}

TEST_F(StudioTest, AShiftIsPaidAtThePresentLevel) {
    Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_ExpBook"}])");
    auto& bag = New(GameDataMgr::_InBagItemUserData);
    Heard<OnStaffTrainArgs> trained(MEventType::OnStaffTrainArgs);
    // Without a staff record this only logs, so the one event counted below comes from the second
    // call.
    studio.Train("broker", 10, true);
    EXPECT_TRUE(Logged("未查询到id为:broker的工作室员工用户数据"));
    studio.SetStaffLevelData("broker", 0, 2);
    studio.SetStaffLevelData("robot", 0, 1);
    // The last argument puts the start 5 seconds back, which leaves 5 of the 10.
    studio.Train("broker", 10, true, Begin - 5);
    EXPECT_EQ(trained.times, 1);
    EXPECT_EQ(studio.GetTrainRemainTime("broker"), 5);
    // Each call pays the 20 of level 2 into the bag, 40 in all, whatever the flag. Only one of the
    // two also adds its 20 to totalNotShowAward.
    EXPECT_TRUE(studio.GetStaffWorkAward("broker", true));
    EXPECT_TRUE(studio.GetStaffWorkAward("broker", false));
    EXPECT_FALSE(studio.GetStaffWorkAward("nobody", true));
    EXPECT_EQ(bag.GetAmountById("goods_ExpBook"), 40);
    EXPECT_EQ(studio.totalNotShowAward, 20);
    // 20 from the broker at level 2 and 1 from the robot.
    EXPECT_EQ(studio.GetNowStudioTotalPerProduceExpBook(), 21);

    studio.ChangeStudioToNotTrain("broker");
    studio.GetStaffUserDataById("robot")->StudioTrainStatus = Status::TrainEnd;
    EXPECT_EQ(studio.GetDataByTrainStatus({Status::TrainEnd}).front()->StaffID, "robot");
    studio.ChangeStudioToNotTrain("robot");
    EXPECT_EQ(studio.GetDataByTrainStatus({Status::NotTrain}).size(), 2u);
}

TEST_F(StudioTest, StaffIsFoundByJobAndLevel) {
    EXPECT_EQ(table.GetDataByType(EStudioEquipType::Robot)->ID, "robot");
    EXPECT_EQ(table.GetDataByType(EStudioEquipType::Business), nullptr);
    EXPECT_EQ(table.GetTargetLevelNeedUpStageCount("broker", 0), 0);
    // Levels 1 and 3 carry IsStage and level 2 does not, so there are two stages up to level 3.
    EXPECT_EQ(table.GetTargetLevelNeedUpStageCount("broker", 3), 2);
    EXPECT_EQ(table.GetTargetLevelConsume("broker", 2).front()->GetGoodsCount(), "3");
    EXPECT_TRUE(table.GetTargetIDLevelCondition("nobody", 1).empty());
    EXPECT_EQ(table.GetDataById("broker")->ConvertJobDutyToString(), "StaffShowcase_UI_1013");
    EXPECT_EQ(table.GetDataById("robot")->ConvertJobDutyToString(), "");
    EXPECT_TRUE(Logged("未处理的员工类型:Robot in ConvertJobDutyToString"));
}

TEST_F(StudioTest, BoxesHoldOneThingForEachPlace) {
    auto& boxes = Table(GameDataMgr::SmallGameTaskAwardCfg, R"([
        {"ID": "1", "StaffLevelRange": [0, 1], "TaskBox": []},
        {"ID": "2", "StaffLevelRange": [1, 9], "TaskBox": [
            {"BoxType": 1, "BoxAwardSlot": 1, "GoodsID": "a", "Amount": "FormatPlaceAward:1.5"},
            {"BoxType": 1, "BoxAwardSlot": 2, "GoodsID": "b", "Amount": "FormatExpBook:0.25"},
            {"BoxType": 1, "BoxAwardSlot": 3, "GoodsID": "c", "Amount": "FormatCoins:9"},
            {"BoxType": 2, "BoxAwardSlot": 1, "GoodsID": "d", "Amount": "3"},
            {"BoxType": 2, "BoxAwardSlot": 1, "GoodsID": "d", "Amount": "3"},
            {"BoxType": 2, "BoxAwardSlot": 2, "GoodsID": "e", "Amount": "3", "UnlockConditionType": "never"},
            {"BoxType": 2, "BoxAwardSlot": 3, "GoodsID": "f", "Amount": "0"}]}])");
    Instead unmet(Neighbours::IsMeetCondition, [](const ICondition&) { return false; });
    GameDataMgr::_LiveRoomUserData = std::make_shared<LiveRoomUserData>();
    GameDataMgr::_LiveRoomUserData->perMinAward = 101;
    EXPECT_TRUE(boxes.GetAwards(1).empty()) << "nobody works there";
    // Level 1 lies on the edge of both ranges, [0, 1] and [1, 9]. The second row has to answer,
    // since the first has no goods to give.
    studio.SetStaffLevelData("broker", 0, 1);
    auto goods = boxes.GetAwards(1);
    // The entry with "FormatCoins" gives nothing, so three places yield two goods. The second
    // amount is 10 * 0.25 = 2.5, rounded up to 3.
    ASSERT_EQ(goods.size(), 2u);
    EXPECT_EQ(goods[0].GoodsCount, 152) << "151.5 rounded up";
    EXPECT_EQ(goods[1].GoodsCount, 3);
    // Both entries for place 1 are alike, so it doesn't matter which is taken. Place 2 hangs on a
    // condition that isn't met and place 3 has an amount of 0, so neither yields goods.
    goods = boxes.GetAwards(2);
    ASSERT_EQ(goods.size(), 1u);
    EXPECT_EQ(goods[0].GoodsID, "d");
}

}  // namespace
}  // namespace Game
