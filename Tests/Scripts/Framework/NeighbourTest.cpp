/*
 * Calls slots that answer with a default value while nothing is joined to them, puts replacements
 * in for a scope, and asks which slots are still empty.
 */
#include "Scripts/Framework/Neighbour.h"

#include <gmock/gmock.h>

#include "Scripts/Framework/Neighbours.h"
#include "Tests/Scripts/Instead.h"

namespace Game {
namespace {

TEST(Neighbour, AnswersNeutrallyUntilSomeoneJoins) {
    static constinit Neighbour<int(int)> Twice{"Twice", "Calculator"};
    // AtTimes() makes this slot count as joined although nobody was put in.
    static constinit Neighbour<void()> Rain{"Rain", "Window_Sky", AtTimes()};
    EXPECT_EQ(Twice(2), 0);
    EXPECT_FALSE(Twice.IsJoined());
    EXPECT_TRUE(Rain.IsJoined());
    {
        Instead joined(Twice, [](int number) { return 2 * number; });
        EXPECT_EQ(Twice(2), 4);
        EXPECT_TRUE(Twice.IsJoined());
    }
    EXPECT_EQ(Twice(2), 0);
    EXPECT_FALSE(Twice.IsJoined());
}

TEST(Neighbour, TheGameNamesThoseThatNobodyJoined) {
    const std::string name = "ChannelName (KSDKSetting)";
    Instead joined(Neighbours::ChannelName, [] { return std::string(); });
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Not(testing::Contains(name)));
    // This empty slot covers the lambda until the scope ends; it is destroyed first, so the two
    // undo in reverse order.
    Instead nobody(Neighbours::ChannelName, Neighbour<std::string()>("", ""));
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Contains(name));
}

}  // namespace
}  // namespace Game
