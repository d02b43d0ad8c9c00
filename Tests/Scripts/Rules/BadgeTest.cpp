/*
 * Marks and clears leaves of the red dot tree and checks what lights up on the screen, what gets
 * saved and which keys are refused. The first tests run on an otherwise empty screen with marks
 * kept in memory; the last one plays in the real rooms with the main window open. All of them go
 * through the one ReddotMgr instance, so each fixture sets it up with Init and empties it with
 * Clear.
 */
#include <gmock/gmock.h>

#include "Engine/Scene/Template.h"
#include "Scripts/Records/RedDotUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Tests/Scripts/GameScreen.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

struct NoListener : IRedDotListener {
    void RegistListener() override {}
};

// Keeps the marks in memory and counts the saves, so a test can tell a change that was written
// from a repeat that was not.
struct CountedMarks : IRedDotData {
    OrderedMap<std::string, std::vector<std::string>> marks;
    int saves = 0;
    OrderedMap<std::string, std::vector<std::string>>& GetRedDotDic() override { return marks; }
    void Save() override { saves++; }
};

/// The tree of the game on an empty screen.
struct BadgeTest : testing::Test {
    GameScreen screen;
    CountedMarks data;
    NoListener listener;
    ReddotMgr& badges = ReddotMgr::Instance();

    BadgeTest() { badges.Init(data, listener); }
    // The destructor body runs before the members are destroyed, so the manager is cleared while
    // data and listener still exist.
    ~BadgeTest() override { badges.Clear(); }

    /// A badge as a template puts it on the screen.
    Ref<RedDot> Show(const std::string& key, const std::string& tag = "") {
        // Key and tag are pasted into the template text as they are, so neither may hold a quote
        // or another character that XML reserves.
        Engine::Template badge(
            "Badge", "<Node><Use template=\"Red_Dot\" key=\"" + key + "\" _tag=\"" + tag + "\"/></Node>");
        return badge.Instantiate(screen.scene.Root()).GetBelow<RedDot>();
    }
    static bool IsLit(const Ref<RedDot>& badge) { return badge->GetNode().Find("target")->IsActive(); }
};

TEST_F(BadgeTest, WhatStandsAboveALitLeafIsLit) {
    using enum RedDotTypes;
    auto root = Show("Mission"), cell = Show("Mission_Task_Complete", "Wash"), other = Show("Friend");
    // Three calls, two saves: Cook is already marked when the third one comes, so nothing changes
    // and nothing is written.
    badges.MarkReddot(Mission_Task_Complete, true, "Wash");
    badges.MarkReddot(Mission_Task_Complete, true, "Cook");
    badges.MarkReddot(Mission_Task_Complete, true, "Cook");
    EXPECT_EQ(data.saves, 2);
    EXPECT_TRUE(IsLit(root) && IsLit(cell));
    EXPECT_FALSE(IsLit(other));

    badges.MarkReddot(Mission_Task_Complete, false, "Wash");
    EXPECT_FALSE(IsLit(cell));
    EXPECT_TRUE(IsLit(root)) << "cooking still waits";
    // Changing the tag makes the badge look up its state at once; no new mark is needed, because
    // Cook is still marked.
    cell->Tag("Cook");
    EXPECT_TRUE(IsLit(cell)) << "it stands for another thing now";
    badges.ClearKey(Mission_Task_Complete);
    EXPECT_FALSE(IsLit(root));
    EXPECT_FALSE(IsLit(cell)) << "a list may go on showing the same thing";
    EXPECT_FALSE(badges.GetKeyState(Root));
    badges.MarkReddot(Mission_Task_Complete, false, "Cook");
    // Four saves have been added since the count of two, though only three calls took marks away,
    // so do not expect one save per call.
    EXPECT_EQ(data.saves, 6) << "clearing saves even what was clear";
}

TEST_F(BadgeTest, OnlyLeavesThatExistAreMarked) {
    // A key with others below it gives logic_error and an unknown key out_of_range. As
    // out_of_range derives from logic_error, only the second check tells the two apart.
    EXPECT_THROW(badges.MarkReddot("Mission", true), std::logic_error);
    EXPECT_THROW(badges.MarkReddot("Mision", true), std::out_of_range);
    EXPECT_THROW(badges.ClearKey("Mission"), std::logic_error);
    EXPECT_EQ(data.saves, 0);
    auto badge = Show("Friend");
    // The badge outlives the tree here: its node is destroyed and a frame passes after Clear, and
    // that has to go well without a tree.
    badges.Clear();
    badge->GetNode().Destroy();
    screen.player.Wait(0.1f);
    EXPECT_THROW(badges.GetKeyState("Friend"), std::logic_error);
}

/// What other code marks is there to be marked.
TEST_F(BadgeTest, TheTreeHasEveryLeafOfTheGame) {
    auto leaves = badges.GetLeafKeys();
    for (auto* key : {"Mission_Achievement_Complete", "Mission_Task_Complete", "Mission_Special",
                      "Friend_Btn", "Platform_Btn_Ranking", "Setting_FansCollection_Item",
                      "LiveStore_Dec__Find", "LiveStore_Game_PC_Com", "LiveStore_Game_Mobile_Com",
                      "LiveStore_Game_Handheld_Com", "LiveStore_Game_Console_Com"})
        EXPECT_THAT(leaves, testing::Contains(key));
    // GetKeyState throws for a key the tree does not have, so a member added to RedDotTypes needs
    // its place in the tree too.
    for (auto& member : Engine::EnumMembers<RedDotTypes>())
        EXPECT_NO_THROW(badges.GetKeyState(RedDotTypes(member.value)));
}

/// What comes while the player plays shows at once, and goes when it is done.
TEST(Badges, OfTheMainWindowFollowTheirLeaves) {
    RoomsInPlay rooms;
    auto& badges = ReddotMgr::Instance();
    badges.MarkReddot("Platform_Btn_Ranking", true, "Something");
    EXPECT_FALSE(rooms.player.Sees("FBtn_Platform/target")) << "a closed feature has its lock there";
    for (auto* feature : {SysID::ID_Friend, SysID::ID_Platform})
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(feature);
    // The mark was set while the feature was closed and is not repeated: unlocking alone has to
    // bring it to the screen.
    EXPECT_TRUE(rooms.player.Sees("FBtn_Platform/target"));
    struct Case {
        const char *leaf, *badge;
    };
    for (auto& [leaf, badge] : std::vector<Case>{{"Mission_Task_Complete", "FBtn_Task/target"},
                                                 {"Mission_Special", "FBtn_Task/target"},
                                                 {"Friend_Btn", "FBtn_Friend/target"},
                                                 {"Platform_Btn_Ranking", "FBtn_Platform/target"},
                                                 {"LiveStore_Dec__Find", "FBtn_Shop/target"},
                                                 {"Setting_FansCollection_Item", "FBtn_Setting/target"}}) {
        // All leaves are cleared before each case, so a lit badge can only come from the leaf just
        // marked. Two of the leaves share the task button and would otherwise hide each other's
        // failure.
        for (auto& key : badges.GetLeafKeys()) badges.ClearKey(key);
        EXPECT_FALSE(rooms.player.Sees(badge)) << leaf;
        badges.MarkReddot(leaf, true, "Something");
        EXPECT_TRUE(rooms.player.Sees(badge)) << leaf;
    }
}

}  // namespace
}  // namespace Game
