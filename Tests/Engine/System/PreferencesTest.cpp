/*
 * Checks that settings pass from one Preferences object to the next through their file, where a
 * second object plays the next start of the program. Set, Remove and Clear store before they
 * return and report whether that worked; SetSoon changes only the memory until Store is called.
 * Values count in memory even when the disk refuses them.
 */
#include "Engine/System/Preferences.h"

#include <gtest/gtest.h>

#include "Engine/System/Files.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Engine;
namespace fs = std::filesystem;

TEST(Preferences, AreOnTheDiskWhenTheCallReturns) {
    const TemporaryFolder folder;
    Preferences preferences(folder / "preferences");
    EXPECT_TRUE(preferences.Set("name", "小明\n\"quoted\""));
    EXPECT_TRUE(preferences.Set("big", std::int64_t{1} << 62));
    // Made while the first object still lives, so it can know the values only from the disk.
    const Preferences next(folder / "preferences");
    EXPECT_EQ(next.GetText("name"), "小明\n\"quoted\"");
    EXPECT_EQ(next.GetLong("big"), std::int64_t{1} << 62);
    EXPECT_EQ(fs::status(folder / "preferences").permissions(), fs::perms(0600));

    EXPECT_TRUE(preferences.Remove("name"));
    EXPECT_EQ(Preferences(folder / "preferences").Find("name"), std::nullopt);
    EXPECT_TRUE(preferences.Clear());
    EXPECT_EQ(Preferences(folder / "preferences").Find("big"), std::nullopt);
}

TEST(Preferences, WhatIsSetForSoonCountsAtOnceAndIsStoredLater) {
    const TemporaryFolder folder;
    Preferences preferences(folder / "preferences");
    preferences.SetSoon("sound", "closed");
    EXPECT_EQ(preferences.GetText("sound"), "closed");
    EXPECT_FALSE(fs::exists(folder / "preferences")) << "nobody waits for the disk";
    EXPECT_TRUE(preferences.Store());
    EXPECT_EQ(Preferences(folder / "preferences").GetText("sound"), "closed");
}

TEST(Preferences, NumbersAreDecimalTextAndAnythingElseGivesTheDefault) {
    const TemporaryFolder folder;
    Preferences preferences(folder / "preferences");
    preferences.Set("number", 42);
    EXPECT_EQ(preferences.GetText("number"), "42");
    // A text counts as a whole or not at all: 12x does not give 12. The last one is a proper
    // number but too large for 32 bits.
    for (const char* text : {"", "abc", "12x", "1.5", " 1", "99999999999"}) {
        preferences.Set("number", text);
        EXPECT_EQ(preferences.GetInt("number", 7), 7) << text;
    }
    preferences.Set("number", "-3");
    EXPECT_EQ(preferences.GetInt("number", 7), -3);
    EXPECT_EQ(preferences.GetInt("absent", 7), 7);
}

TEST(Preferences, OutliveATornFile) {
    const TemporaryFolder folder;
    {
        Preferences preferences(folder / "preferences");
        preferences.Set("device", "one");
        preferences.Set("later", "two");
    }
    // Replaces the whole file with half a text, so the value expected below has to come from
    // somewhere other than this file.
    Files::Write(folder / "preferences", "{\"device\": \"o");
    Preferences preferences(folder / "preferences");
    EXPECT_EQ(preferences.GetText("device"), "one");
    // Storing again must not lose what was recovered, which the next object checks on the disk.
    preferences.Set("more", "three");
    EXPECT_EQ(Preferences(folder / "preferences").GetText("device"), "one");
}

TEST(Preferences, TellWhenTheDiskRefusesAndTryAgain) {
    const TemporaryFolder folder;
    // A file in this place keeps the folder of the preferences from being made. The constructor
    // must accept that; only Set reports it.
    Files::Write(folder / "place", "a file where a folder should be");
    Preferences preferences(folder / "place/preferences");
    EXPECT_FALSE(preferences.Set("key", "value"));
    EXPECT_EQ(preferences.GetText("key"), "value");
    fs::remove(folder / "place");
    // The value is the same as the one in memory, yet it has to be written, because the earlier
    // attempt failed.
    EXPECT_TRUE(preferences.Set("key", "value"));
    EXPECT_EQ(Preferences(folder / "place/preferences").GetText("key"), "value");
}
