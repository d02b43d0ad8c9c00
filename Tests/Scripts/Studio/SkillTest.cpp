/*
 * Plays the streamer's card and the pops it opens by tapping buttons as a player would, then
 * compares the saved records with the texts on screen. The constructor opens the card, so each
 * test begins in front of it. Tests that write a level straight into the record open the card
 * again, because it was drawn with the old value.
 */
#include <gtest/gtest.h>

#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"
#include "Scripts/Studio/Streamer/Pop_CharacterUpPropLevel.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

/// A player who looks at the streamer's card.
struct SkillTest : testing::Test {
    // Declared first because the player and both records below are references to what the game
    // sets up.
    PlayedGame game;
    ::Test::Player& player = game.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    CharacterUserData& streamer = *GameDataMgr::_CharacterUserData;

    SkillTest() {
        game.Take({"Rules.Init", "GameObserverMgr.Init"});
        Pop_CharacterInfo::Open();
        player.Wait(0.3f);
    }
    // The wait gives pops time to open or close, so the next tap or check meets a settled screen.
    void Tap(const char* what) {
        player.Tap(what);
        player.Wait(0.3f);
    }
};

TEST_F(SkillTest, RaisesASkillStepByStep) {
    // The 30 pay for exactly two steps: the first takes 10 and leaves 20, the second takes those
    // 20. The third tap finds nothing and leaves the level at 3.
    bag.ForceSetItemAmount("goods_Potential", 30);
    Tap("Mobile/UIBtn_UpLevel");
    Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    EXPECT_EQ(streamer.MobileLevel, 2);
    EXPECT_EQ(bag.GetAmountById("goods_Potential"), 20);
    Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    EXPECT_EQ(streamer.MobileLevel, 3);
    Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    EXPECT_EQ(streamer.MobileLevel, 3) << "nothing is left to pay with";
    Tap("Pop_CharacterUpPropLevel/UIBtn_Close");
    EXPECT_NE(player.Read("Mobile/KKTxt_NameAndLevel").find("Lv.3"), std::string::npos);
    EXPECT_EQ(player.Read("Pop_CharacterInfo/KKTxt_Potential"), "x0");
}

TEST_F(SkillTest, AsksMoreForAStage) {
    streamer.PCLevel = 5;
    bag.ForceSetItemAmount("goods_Potential", 1000);
    Pop_CharacterInfo::Open();
    player.Wait(0.3f);
    Tap("PC/UIBtn_UpStage");
    // There is potential enough but no material yet, so the step is refused as a whole and all
    // 1000 stay. With the material added, the same tap succeeds.
    Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    EXPECT_EQ(streamer.PCLevel, 5);
    EXPECT_EQ(bag.GetAmountById("goods_Potential"), 1000) << "a refusal takes nothing";
    bag.ForceSetItemAmount("Materia_CharProperty_PC", 100);
    Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    EXPECT_EQ(streamer.PCLevel, 6);
}

TEST_F(SkillTest, StopsAtTheHighestLevel) {
    streamer.ConsoleLevel = 20;
    Pop_CharacterInfo::Open();
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("Console/Tran_FullLevel"));
    EXPECT_FALSE(player.Sees("Console/UIBtn_UpLevel"));
    // The card has no button left for this skill, so the pop is opened directly to see its own
    // display of the limit.
    Pop_CharacterUpPropLevel::Open(ECharacterProperty::Console);
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("Tran_MaxLevel"));
    EXPECT_FALSE(player.Sees("Pop_CharacterUpPropLevel/UIBtn_UpLevel"));
}

TEST_F(SkillTest, TakesANewNameForAnAd) {
    Tap("UIBtn_ChangeName");
    player.Tap("Pop_ChangeName/UIBtn_AD");
    // An ad closed early pays nothing: the input field stays hidden until one is watched to the
    // end.
    CloseAd(game);
    EXPECT_FALSE(player.Sees("Pop_ChangeName/Inpt_Name"));
    player.Tap("Pop_ChangeName/UIBtn_AD");
    WatchAd(game);
    Tap("Pop_ChangeName/Inpt_Name");
    // The blank in the middle makes this name a refused one.
    player.Type("小 播");
    Tap("Pop_ChangeName/UIBtn_Sure");
    EXPECT_TRUE(player.Sees("Pop_ChangeName/Inpt_Name")) << "a refused name costs no second ad";
    Tap("Pop_ChangeName/Inpt_Name");
    // Ten characters are typed and the first seven are kept.
    player.Type("一二三四五六七八九十");
    Tap("Pop_ChangeName/UIBtn_Sure");
    EXPECT_EQ(streamer.Name, "一二三四五六七");
    EXPECT_EQ(player.Read("Pop_CharacterInfo/KKTxt_Name"), "一二三四五六七");
    Tap("UIBtn_ChangeName");
    EXPECT_FALSE(player.Sees("Pop_ChangeName/Inpt_Name")) << "the next one costs another ad";
}

TEST_F(SkillTest, PointsAtASkillForAWhile) {
    auto card = PopMgr::Instance()->Find<Pop_CharacterInfo>();
    card->PlayUpLevelFingerGuide(ECharacterProperty::PC);
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Animator_Finger"));
    // Using the button takes the finger away at once. The second time nobody taps, and it has to
    // be gone by itself after 6.2 seconds.
    Tap("PC/UIBtn_UpLevel");
    EXPECT_FALSE(player.Sees("Animator_Finger"));
    card->PlayUpLevelFingerGuide(ECharacterProperty::PC);
    player.Wait(6.2f);
    EXPECT_FALSE(player.Sees("Animator_Finger"));
}

}  // namespace
}  // namespace Game
