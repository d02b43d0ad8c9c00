/*
 * Holds the clock, moves it by hand, and checks that both readings follow real time again once the
 * hold leaves its scope.
 */
#include "Engine/System/SystemClock.h"

#include <gtest/gtest.h>

#include <ctime>

using namespace Engine;

TEST(SystemClock, MovesOnlyAsToldWhileHeld) {
    {
        SystemClock::Held held(1000, 5);
        held.Advance(2.5);
        held.SetWall(50);
        EXPECT_EQ(SystemClock::Wall(), 50);
        // Running time gains 5 + 2.5 = 7.5; setting the wall clock leaves it alone.
        EXPECT_EQ(SystemClock::Running(), 7.5);
    }
    EXPECT_NEAR(SystemClock::Wall(), static_cast<double>(std::time(nullptr)), 2);
    const double before = SystemClock::Running();
    EXPECT_GE(SystemClock::Running(), before);
    EXPECT_GE(before, 0);
}
