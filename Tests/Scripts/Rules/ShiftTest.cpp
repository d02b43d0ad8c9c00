/*
 * Checks how staff shifts are paid and carried on while the player is away and a manager is in
 * charge. A test sets up one employee and the manager's hours as minutes from Begin, moves the
 * clock, and lets a StudioTrainObServer catch up, either by constructing it or by broadcasting the
 * return to the game. Each finished shift pays one book, so the books count the shifts. Time under
 * the manager counts double, which all the expected numbers rest on.
 */
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/Observers/StudioTrainObServer.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

struct ShiftTest : ObserverTest {
    using Status = EStudioTrainStatus;
    static constexpr int64_t Minute = 60;

    StudioUserData& studio = New(GameDataMgr::_StudioUserData);
    InBagItemUserData& bag = New(GameDataMgr::_InBagItemUserData);

    ShiftTest() {
        Table(GameDataMgr::InBagItemCfgs, R"([{"ID": "goods_ExpBook"}])");
        Staff(3600);
    }
    static void Staff(int shift) {
        Table(
            GameDataMgr::StudioStaffCfgs,
            Format(R"([{"ID": "her", "StudioStaffLvs": [{"Level": 1, "TrainAward": 1, "TrainTime": {0}}]}])",
                   shift));
    }
    /// Times in minutes from the beginning.
    StudioStaffUserDataArgs& Hire(Status status, int64_t start, int64_t end) {
        // Replaces the whole list, so a reference returned by an earlier call must not be used any
        // more.
        studio.StudioStaffUserDataArgs = {{.StaffID = "her",
                                           .Level = 1,
                                           .TrainStartTime = Begin + start * Minute,
                                           .TrainEndTime = Begin + end * Minute,
                                           .StudioTrainStatus = status}};
        return studio.StudioStaffUserDataArgs.front();
    }
    void Manager(int64_t from, int64_t to) {
        studio.mgrSpeedStartTime = Begin + from * Minute;
        studio.mgrSpeedEndTime = Begin + to * Minute;
    }
    int64_t Paid() { return bag.GetAmountById("goods_ExpBook"); }
};

TEST_F(ShiftTest, TheManagerKeepsThemGoingWhileThePlayerIsAway) {
    // Begun at 9:30, with the manager there from 10 to 12; the player is back at 12:30.
    auto& her = Hire(Status::Training, -30, 30);
    Manager(0, 120);
    StayAway(150 * Minute);
    // The catching up happens in the constructor, so the clock has to be moved before this line.
    StudioTrainObServer shifts;
    // Half of the 60 minutes is done when the manager comes at 0; the other half takes 15. Further
    // shifts of 30 minutes end at 45, 75 and 105, which makes four.
    EXPECT_EQ(Paid(), 4);
    EXPECT_EQ(studio.totalNotShowAward, 4);
    // The shift begun at 105 is not finished when the manager leaves at 120, so it is neither paid
    // nor followed by another.
    EXPECT_EQ(her.TrainStartTime, Begin + 105 * Minute);
    EXPECT_EQ(her.StudioTrainStatus, Status::Training);
}

TEST_F(ShiftTest, OnlyShiftsUnderTheManagerGoOn) {
    struct Case {
        Status status;
        int64_t start, end, managerFrom, managerTo, paid;
    };
    // The shift that pays ends at 30 under the manager, and its successor is still running when he
    // leaves at 40. The others have no manager, one who comes too late or leaves too early, or no
    // training at all.
    for (auto& [status, start, end, from, to, paid] :
         std::vector<Case>{{Status::Training, 0, 60, 0, 0, 0},
                           {Status::Training, 0, 60, 70, 100, 0},
                           {Status::Training, 0, 300, 10, 100, 0},
                           {Status::Training, 10, 100, 0, 50, 0},
                           {Status::TrainEnd, 0, 60, 0, 40, 1},
                           {Status::NotTrain, 0, 60, 0, 40, 0}}) {
        Hire(status, start, end);
        Manager(from, to);
        // Brings the clock to minute 200 in the first round and leaves it there in the later ones,
        // so each case sees the same present.
        clock.Advance(double(Begin + 200 * Minute - TimeHelper::GetServerTime()));
        int64_t before = Paid();
        StudioTrainObServer shifts;
        EXPECT_EQ(Paid() - before, paid) << start << " to " << end << ", manager " << from << " to " << to;
    }
    studio.StudioStaffUserDataArgs = {{.StaffID = "her", .Level = 1, .StudioTrainStatus = Status::NotTrain}};
    studio.mgrSpeedStartTime = studio.mgrSpeedEndTime = 0;
    int64_t before = Paid();
    StudioTrainObServer shifts;
    EXPECT_EQ(Paid(), before) << "who has just been hired has not worked yet";
}

TEST_F(ShiftTest, ShiftsWithoutLengthEnd) {
    // Half of 1 in whole seconds is 0 as well. Catching up in steps of 0 would never get past the
    // manager's time, so reaching SUCCEED is the actual check.
    for (int seconds : {0, 1}) {
        Staff(seconds);
        Hire(Status::Training, 0, 0);
        Manager(0, 10);
        StayAway(5 * Minute);
        StudioTrainObServer shifts;
        SUCCEED() << seconds;
    }
}

TEST_F(ShiftTest, ComingBackCountsAndPaysEachShift) {
    StudioTrainObServer shifts;
    // Sends newly begun shifts to this observer, which then has to watch them to their end.
    Instead watch(Neighbours::AddAStaffToTrainList,
                  [&](const std::string& id) { shifts.AddAStaffToTrainList(id); });
    Heard<OnStaffTrainArgs> begun(MEventType::OnStaffTrainArgs);
    Staff(90);
    Hire(Status::Training, 0, 1);
    Manager(0, 240);
    StayAway(240 * Minute);
    MEventCentre::Broadcast(MEventType::OnComeBackInGame_NoArgs);
    // 90 seconds shrink to 45 under the manager, and his 240 minutes are 14400 seconds: 320
    // shifts, each followed by the start of another.
    EXPECT_EQ(begun.times, 320);
    EXPECT_EQ(Paid(), 320);
    // Long enough for the last shift to end at normal speed, now without a manager to begin the
    // next.
    Play(100);
    EXPECT_EQ(studio.GetStudioStaffStatus("her"), Status::TrainEnd) << "the last waits for the player";
    EXPECT_EQ(Paid(), 320);
}

}  // namespace
}  // namespace Game
