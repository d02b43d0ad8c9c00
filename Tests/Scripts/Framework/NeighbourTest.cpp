#include "Scripts/Framework/Neighbour.h"

#include <gmock/gmock.h>

namespace Game {
namespace {

TEST(Neighbour, IsNamedUntilSomeoneJoins) {
    static Neighbour<int(int)> Twice{"Twice", "Calculator"};
    static Neighbour<void()> Rain{"Rain", "Window_Sky", AtTimes()};
    EXPECT_EQ(Twice(2), 0);
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Contains("Twice (Calculator)"));

    auto before = std::exchange(Twice, [](int number) { return 2 * number; });
    EXPECT_EQ(Twice(2), 4);
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Not(testing::Contains("Twice (Calculator)")));

    Twice = before;
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Contains("Twice (Calculator)"));
    EXPECT_THAT(NeighbourBase::Unjoined(), testing::Not(testing::Contains("Rain (Window_Sky)")));
}

}  // namespace
}  // namespace Game
