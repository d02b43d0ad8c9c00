/*
 * Checks that a claim shuts out a second one on the same folder for as long as it lives, and that
 * a place that cannot be written gives a std::system_error.
 */
#include "Engine/System/Claim.h"

#include <gtest/gtest.h>

#include <optional>
#include <system_error>

#include "Engine/System/Files.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Engine;

TEST(Claim, OneAtATimeHasAFolder) {
    const TemporaryFolder folder;
    std::optional<Claim> first(folder / "saves");
    try {
        Claim second(folder / "saves");
        ADD_FAILURE() << "both have it";
    } catch (const std::system_error& taken) {
        EXPECT_EQ(taken.code(), std::errc::resource_unavailable_try_again);
    }
    // Destroying the first claim frees the folder; otherwise the next line would throw.
    first.reset();
    Claim afterwards(folder / "saves");
}

TEST(Claim, TellsWhereNothingCanBeWritten) {
    const TemporaryFolder folder;
    Files::Write(folder / "file", "");
    EXPECT_THROW(Claim claim(folder / "file"), std::system_error);
    EXPECT_THROW(Claim claim("/proc/nowhere"), std::system_error);
}
