/*
 * Plays simulated careers with different habits on the shipped tables and checks the pace of the
 * game: when features open, how many days bring nothing new, and whether everything can be
 * reached. Play runs a career for some days, and the tests then question it and its diary, with
 * Minutes giving the time of a milestone. The limits depend on the tables, so a change of data
 * alone can make these tests fail.
 */
#include "Tools/Economy/Career.h"

#include <gmock/gmock.h>

#include "Tools/Economy/Cells.h"

namespace {

using namespace testing;
using Economy::Career;
using Economy::Milestone;

class EconomyTest : public Test {
protected:
    static Career Play(const Economy::Habits& habits, int days, unsigned luck = 1) {
        // The tables are read once, at the first call, and stay alive longer than the careers
        // returned. With 0 days the career comes back unplayed, for a test that steps through the
        // days itself.
        static const Tables::Book book("Assets/gamedatas");
        Career career(book, habits, luck);
        while (days-- > 0) career.PlayDay();
        return career;
    }
    static double Minutes(const Career& career, const char* id) {
        const Milestone* milestone = career.GetDiary().Find(id);
        // A milestone that was never reached counts as extremely late. In the test of the order,
        // the next feature that did open then fails for coming before it.
        return milestone ? milestone->minutes : 1e9;
    }
};

TEST_F(EconomyTest, TheFirstEveningIsLongAndFullOfNews) {
    const Career newcomer = Play(Economy::Newcomer, 1);
    EXPECT_GT(newcomer.MinutesPlayed(), 80) << "without a single ad";
    EXPECT_LT(newcomer.GetDiary().LongestWait(8, newcomer.MinutesPlayed()), 8);
}

TEST_F(EconomyTest, FeaturesOpenInTheOrderOfTheirGuides) {
    for (const auto& habits : {Economy::Casual, Economy::Keen}) {
        const Career career = Play(habits, 5);
        double last = 0;
        // Each feature may open in the same minute as the one before it, but not earlier.
        for (const char* feature : {"ButtonCondition_1009", "ButtonCondition_1002", "ButtonCondition_1006",
                                    "ButtonCondition_1005", "ButtonCondition_1003", "ViewStudioCondition"}) {
            EXPECT_GE(Minutes(career, feature), last) << feature << " for a " << habits.name << " player";
            last = Minutes(career, feature);
        }
        // The guides wait at the counter for what they show.
        EXPECT_LT(Minutes(career, "Friend_1001") - Minutes(career, "ButtonCondition_1005"), 2);
        EXPECT_LT(Minutes(career, "Staff_RoomManager") - Minutes(career, "ViewStudioCondition"), 5);
    }
}

TEST_F(EconomyTest, ThereIsSomethingToReachEachDay) {
    const auto idleDays = [](const Career& career, int days) {
        int idle = 0;
        // Days count from 1, and a day is idle when the diary has no entry on it.
        for (int day = 1; day <= days; ++day) idle += career.GetDiary().CountOn(day) == 0;
        return idle;
    };
    const Career casual = Play(Economy::Casual, 30), keen = Play(Economy::Keen, 42);
    EXPECT_EQ(idleDays(casual, 30), 0);
    EXPECT_THAT(casual.Missing(), Contains("PC_Game_1012")) << "something is left to wish for";
    constexpr int Careers = 8;
    int idle = 0;
    // The limit holds for the sum of all careers: 8 times 42 days may have 24 idle ones. A single
    // unlucky career may therefore have more than three.
    for (unsigned luck = 1; luck <= Careers; ++luck) idle += idleDays(Play(Economy::Keen, 42, luck), 42);
    EXPECT_LE(idle, 3 * Careers) << "now and then somebody saves up for something big";
    // No more than a few days bring.
    EXPECT_LT(keen.Has("goods_Potential"), 60000);
    EXPECT_LT(keen.Has("goods_ExpBook"), 200000);
}

TEST_F(EconomyTest, EachDayItsMissionsCanBeDone) {
    for (const auto& habits : {Economy::Casual, Economy::Keen}) {
        // Starts with no day played, so that the missions can be checked after each single day and
        // not just at the end.
        Career career = Play(habits, 0);
        for (int day = 1; day <= 40; ++day) {
            career.PlayDay();
            EXPECT_THAT(career.MissionsLeft(), IsEmpty())
                << "on day " << day << " of a " << habits.name << " player";
        }
    }
}

TEST_F(EconomyTest, AWorkerWhoFellBehindCanStillRise) {
    const Tables::Book book("Assets/gamedatas");
    const auto& staff = book.Rows("StudioStaffCfgs");
    int highest = 0;
    for (const auto& worker : staff) highest += worker.data["StudioStaffLvs"].size();
    // The levels that all workers but the first can have together. With three workers of 10 levels
    // each, highest is 30 and others is 20.
    const int others = highest - staff.front().data["StudioStaffLvs"].size();
    for (const auto& price : staff.front().data["StaffConsumes"]) {
        // Once the games of the studio bring what a stage costs, they go on with it.
        const std::string goods = Economy::Text(price, "GoodsID");
        bool hasCome = false;
        for (const auto& row : book.Rows("SmallGameTaskAwardCfg")) {
            const bool comes = std::ranges::any_of(row.data["TaskBox"], [&](const auto& award) {
                return Economy::Text(award, "GoodsID") == goods;
            });
            const double from = Economy::At(row.data["StaffLevelRange"], 0);
            // Describes the first worker stuck at the level of this price while the others are at
            // their top. With others at 20 and a price at level 4, rows that start below 24
            // matter. Rows before the first one that brings the goods are excused, so the order of
            // the rows counts.
            const bool isWanted = hasCome && from < others + Economy::Number(price, "Level");
            EXPECT_TRUE(comes || !isWanted) << goods << " with " << from << " levels of staff";
            hasCome |= comes;
        }
        EXPECT_TRUE(hasCome) << goods;
    }
}

TEST_F(EconomyTest, EverythingCanBeReached) {
    // Left out: what the played career never tries, as changing its sex.
    EXPECT_THAT(Play(Economy::Keen, 60).Missing(),
                IsSubsetOf({"Achievement_1045", "Achievement_1046", "Achievement_1047", "Achievement_1048"}));
}

}  // namespace
