/*
 * Checks when random events come: callers at the door, visitors and special tasks. The tables hold
 * one event of each kind, so the drawn id is known beforehand. NoPersonRandomEventObServer starts
 * with the broadcast that the game is ready, then draws events into the records and announces
 * them, which the Heard members count. Play and StayAway move its waits along.
 */
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

struct VisitorTest : ObserverTest {
    RandomEventUserData& events = New(GameDataMgr::_RandomEventUserData);
    // Refers into the record just stored in GameDataMgr, so that record must not be replaced
    // during a test.
    DailyRandomEventUserDataArgs& today =
        (GameDataMgr::_DailyUserData = std::make_shared<DailyUserData>())->_DailyRandomEventUserDataArgs;
    Heard<> atTheDoor{MEventType::OnNewNoPersonRandomEvent_NoArgs};
    Heard<> visitor{MEventType::OnNewBodyRandomEvent_NoArgs};
    Heard<> task{MEventType::OnSpecialRandomEventCome_NoArgs};
    Heard<> taskDone{MEventType::OnSpecialRandomEventComplete_NoArgs};

    VisitorTest() {
        Table(
            GameDataMgr::GameSettings,
            R"([{"Common": [{"NobodyEventInterval": 60, "BodyEventInterval": 60, "SpecialEventInterval": 30}]}])");
        auto& table = Table(GameDataMgr::RandomEventCfgs,
                            R"([{"ID": "door", "Type": "NoBodyEvent"}, {"ID": "visit", "Type": "BodyEvent"},
                                {"ID": "task", "Type": "SpecialEvent", "KeepTime": 20}])");
        // These counts are what is left for today: plenty of each event, but a single special
        // task.
        for (auto* event : table.DesList()) today._RandomEventDailyCount[event->ID] = 9;
        today.specialEventCount = 1;
    }
    void Open() { MEventCentre::Broadcast(MEventType::OnGameInited_NoArgs); }
};

TEST_F(VisitorTest, TheNextComesAWhileAfterThePlayerDealtWithTheLast) {
    NoPersonRandomEventObServer door;
    EXPECT_EQ(atTheDoor.times, 0) << "nobody comes before the rooms are open";
    Open();
    EXPECT_EQ(events.noBodyEventID, "door");
    EXPECT_EQ(events.bodyEventID, "visit");
    Play(100);
    // Still one after 100 seconds, as the next wait of 60 begins only when the caller has been
    // dealt with.
    EXPECT_EQ(atTheDoor.times, 1);
    door.ClearNoBodyEvent();
    Play(50);
    EXPECT_EQ(atTheDoor.times, 1);
    StayAway(10);
    Play(10);
    // 50 seconds were too few; with 10 away and 10 more played, 70 have passed.
    EXPECT_EQ(atTheDoor.times, 2);
}

TEST_F(VisitorTest, WhoStillWaitsKnocksAgain) {
    events.SetNoBodyEventID("door");
    events.SetBodyEventID("visit");
    NoPersonRandomEventObServer door;
    Open();
    EXPECT_EQ(atTheDoor.times, 0);
    // The waiting visitor is announced again on opening, the caller at the door is not.
    EXPECT_EQ(visitor.times, 1);
}

TEST_F(VisitorTest, AnEventThatTheGameNoLongerKnowsMakesRoomForTheNext) {
    events.noBodyEventID = events.bodyEventID = events.specialEventID = "gone";
    events.isStartSpecialEvent = true;
    NoPersonRandomEventObServer door;
    Open();
    // Just past the 30 seconds for a task and well short of the 60 for the others: unknown ids are
    // replaced without a full wait.
    Play(32);
    EXPECT_EQ(events.noBodyEventID, "door");
    EXPECT_EQ(events.bodyEventID, "visit");
    EXPECT_EQ(events.specialEventID, "task");
    EXPECT_FALSE(events.isStartSpecialEvent);
}

TEST_F(VisitorTest, ATaskComesRunsAndIsDone) {
    NoPersonRandomEventObServer door;
    Open();
    Play(32);
    EXPECT_EQ(task.times, 1);
    events.StartSpecialEvent();
    // Called after the record has changed, here and after the end, so that the observer takes up
    // the new state.
    door.CheckSpecialRandomEventNeedCD();
    Play(15);
    EXPECT_EQ(taskDone.times, 0);
    // The task lasts 20 seconds: 15 are too few, 25 enough.
    Play(10);
    EXPECT_EQ(taskDone.times, 1);
    events.EndSpecialEvent();
    door.CheckSpecialRandomEventNeedCD();
    Play(100);
    EXPECT_EQ(task.times, 1) << "that was the only one of today";
}

}  // namespace
}  // namespace Game
