#include "Tools/Economy/Career.h"

#include <gmock/gmock.h>

namespace {

using namespace testing;
using Economy::Career;
using Economy::Milestone;

class EconomyTest : public Test {
protected:
    static Career Play(const Economy::Habits& habits, int days) {
        static const Tables::Book book("Assets/gamedatas");
        Career career(book, habits);
        while (days-- > 0) career.PlayDay();
        return career;
    }
    static double Minutes(const Career& career, const char* id) {
        const Milestone* milestone = career.GetDiary().Find(id);
        return milestone ? milestone->minutes : 1e9;
    }
};

TEST_F(EconomyTest, TheFirstEveningIsFullOfNews) {
    EXPECT_LT(Play(Economy::Casual, 1).GetDiary().LongestWait(8, 40), 8);
}

TEST_F(EconomyTest, FeaturesOpenInTheOrderOfTheirGuides) {
    for (const auto& habits : {Economy::Casual, Economy::Keen}) {
        const Career career = Play(habits, 5);
        double last = 0;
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

TEST_F(EconomyTest, AMonthHasNoWalls) {
    const Career casual = Play(Economy::Casual, 30);
    EXPECT_LT(casual.GetDiary().LongestWait(40, casual.MinutesPlayed()), 45);  // a day of play
    EXPECT_THAT(casual.Missing(), Contains("PC_Game_1012")) << "something is left to wish for";
    const Career keen = Play(Economy::Keen, 30);
    EXPECT_LT(keen.GetDiary().LongestWait(40, keen.MinutesPlayed()), 150);
}

TEST_F(EconomyTest, EverythingCanBeReached) {
    // Left out: what the played career never tries, as changing its sex or going back to the easiest
    // platform.
    EXPECT_THAT(Play(Economy::Keen, 60).Missing(),
                IsSubsetOf({"Achievement_1028", "Achievement_1045", "Achievement_1046", "Achievement_1047",
                            "Achievement_1048"}));
}

}  // namespace
