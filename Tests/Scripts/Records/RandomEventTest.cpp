/*
 * Checks which random event may be drawn, how often it may come in a day, and how timed events
 * run. The table sorts out rows by their conditions, by the counts left in today's record and by
 * the event that came last, so the tests steer a draw through these and don't depend on chance.
 * Conditions are answered by a replacement that meets only "now", and the clock is held.
 */
#include "Engine/System/SystemClock.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

struct RandomEventTest : DataTest {
    Engine::SystemClock::Held clock{0, 1700000000};
    RandomEventCfgs& table = Table(GameDataMgr::RandomEventCfgs, R"([
        {"ID": "door_1", "Type": "NoBodyEvent"}, {"ID": "door_2", "Type": "NoBodyEvent"},
        {"ID": "First5TimesEvent_1", "Type": "NoBodyEvent", "Unlock": [{"Type": "later"}]},
        {"ID": "visit_1", "Type": "BodyEvent", "Invalid": [{"Type": "now"}, {"Type": "later"}],
         "Options": [{"ID": "yes", "Result": [{"ID": "good"}]}, {"ID": "no"}]},
        {"ID": "visit_2", "Type": "BodyEvent", "Invalid": [{"Type": "now"}]},
        {"ID": "task", "Type": "SpecialEvent", "KeepTime": 600}])");
    RandomEventUserData& events = New(GameDataMgr::_RandomEventUserData);
    DailyRandomEventUserDataArgs& today =
        (GameDataMgr::_DailyUserData = std::make_shared<DailyUserData>())->_DailyRandomEventUserDataArgs;
    Instead<decltype(Neighbours::IsMeetCondition)> meet{
        Neighbours::IsMeetCondition,
        [](const ICondition& condition) { return condition.GetConditionType() == "now"; }};

    RandomEventTest() {
        // The count is what is left for today, not what has been used; at 0 an event drops out of
        // the draw.
        for (auto* event : table.DesList()) today._RandomEventDailyCount[event->ID] = 2;
        today.specialEventCount = 1;
    }
};

TEST_F(RandomEventTest, TheFirstOnesComeBeforeAllOthers) {
    // The doors have no conditions, yet they must wait: the locked First5TimesEvent row holds them
    // back.
    EXPECT_EQ(table.RandomByWeightGetANoBodyRandomEventCfg(), nullptr) << "nothing else until it can come";
    Instead all(Neighbours::IsMeetCondition, [](const ICondition&) { return true; });
    EXPECT_EQ(table.RandomByWeightGetANoBodyRandomEventCfg()->ID, "First5TimesEvent_1");
    events.SetNoBodyEventID("First5TimesEvent_1");
    events.SetNoBodyEventID("First5TimesEvent_1");
    EXPECT_EQ(events.firstTimesEvent.size(), 1u);

    events.SetNoBodyEventID("door_1");
    // door_1 came last, so it is passed over as long as door_2 can be drawn. Twenty draws make a
    // lucky pass unlikely.
    for (int i = 0; i < 20; i++) EXPECT_EQ(table.RandomByWeightGetANoBodyRandomEventCfg()->ID, "door_2");
    today._RandomEventDailyCount["door_2"] = 0;
    EXPECT_EQ(table.RandomByWeightGetANoBodyRandomEventCfg()->ID, "door_1") << "the same again when alone";
    // This uses door_1 up: its count went from 2 to 1 at the first call and goes to 0 now.
    events.SetNoBodyEventID("door_1");
    EXPECT_EQ(table.RandomByWeightGetANoBodyRandomEventCfg(), nullptr) << "no more today";
}

TEST_F(RandomEventTest, AnEventEndsWhenAllSaysSo) {
    // An event is ruled out only when all its Invalid conditions are met. For visit_1 "later" is
    // not met, so it stays; visit_2 has only "now" and falls out, which makes the draw certain.
    EXPECT_EQ(table.RandomByWeightGetABodyRandomEventCfg()->ID, "visit_1");
    EXPECT_EQ(table.RandomByWeightGetAResult("visit_1", "yes")->ID, "good");
    EXPECT_EQ(table.RandomByWeightGetAResult("visit_1", "no"), nullptr);
    EXPECT_EQ(table.RandomByWeightGetAResult("visit_1", "maybe"), nullptr);
    EXPECT_EQ(table.RandomByWeightGetACfg("OtherEvent", ""), nullptr);
}

TEST_F(RandomEventTest, ATaskRunsForItsTime) {
    Heard<> received(MEventType::OnSpecialRandomEventReceive_NoArgs);
    // No event has been set yet, so there is nothing to start.
    events.StartSpecialEvent();
    EXPECT_FALSE(events.isStartSpecialEvent);
    events.SetSpecialEventID("task");
    events.specialEventAwardOrPunishment.push_back({.id = "goods_coin", .amount = "5"});
    events.StartSpecialEvent();
    EXPECT_EQ(events.specialEndTime, 1700000600);
    EXPECT_EQ(Reloaded(events)->specialEventAwardOrPunishment.front().amount, "5");
    // Ending clears the end time and the awards but remembers the ID. By now one use is gone from
    // both counts: 1 to 0 for special events, 2 to 1 for "task".
    events.EndSpecialEvent();
    EXPECT_EQ(received.times, 1);
    EXPECT_EQ(events.specialEndTime, 0);
    EXPECT_TRUE(events.specialEventAwardOrPunishment.empty());
    EXPECT_EQ(events.lastSpecialBodyEventId, "task");
    EXPECT_EQ(today.specialEventCount, 0);
    EXPECT_EQ(today._RandomEventDailyCount["task"], 1);
}

TEST_F(RandomEventTest, TheFirstLookStartsTheWait) {
    EXPECT_EQ(events.GetBodyEventRemainTime(), 0);
    EXPECT_EQ(events.nextBodyEventTime, 1700000000);
    events.SetBodyEventNextTime(1700000030);
    clock.Advance(10);
    EXPECT_EQ(events.GetBodyEventRemainTime(), 20);
    // The time set is now 80 seconds past; the answer is 0, not -80.
    clock.Advance(100);
    EXPECT_EQ(events.GetBodyEventRemainTime(), 0);
}

}  // namespace
}  // namespace Game
