/*
 * Checks when the hint hand shows during a live and what it points at. The fixture starts a live
 * without gifts of its own, and each test then sets the energy, spawns a comment or gift and plays
 * some seconds on. Shows and IsAt read the result from the hand in the scene.
 */
#include <gtest/gtest.h>

#include "Scripts/Guide/GuideFingerContent.h"
#include "Scripts/UI/Neighbours.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

/// A new streamer's live.
struct FingerTest : LiveRoomTest {
    FingerTest() {
        game.OpenRooms();
        StartLive();
        // Gifts now come only through ForceSpawnAGift. One that came by itself would give the hand
        // a target the test does not expect.
        Room().Gifts->isSpawnGift = false;
    }
    GuideHandTips& Hand() { return *game.scene.Root().GetBelow<GuideHandTips>(); }
    bool Shows() { return Hand().IsHandleTipShow(); }
    // Measured at the node with the animator below the tips, which is the part that moves to the
    // target.
    Vec2 Place() { return Hand().GetNode().GetBelow<Engine::Animator>()->GetNode().WorldPosition().XY(); }
    bool IsAt(const Node& target) { return Engine::Length(Place() - target.WorldRect().Center()) < 0.1f; }
    Ref<Group_LiveStreamingBarrage> BadComment() {
        auto comment = Room().Barrages->SpawnBarrage(EBarrageType::Bad, 10);
        Play(4);
        return comment;
    }
};

TEST_F(FingerTest, TapsTheRoomInTheFirstSeconds) {
    Play(2);
    EXPECT_TRUE(Shows());
    {
        // The replacement holds until the end of this block; after it the hand must come back by
        // itself.
        Instead guide(Neighbours::IsHandTipShown, [] { return true; });
        Play(1.2f);
        EXPECT_FALSE(Shows()) << "a guide's own hand comes first";
    }
    Play(1.2f);
    EXPECT_TRUE(Shows());
    // 11.4 seconds have now been played since the start, and the tapping is over.
    Play(7);
    EXPECT_FALSE(Shows());
}

TEST_F(FingerTest, PointsAtWhatBringsEnergyOnceThereIsNone) {
    // Past the first seconds, so a hand seen from here on has to do with energy.
    Play(12);
    auto comment = BadComment();
    EXPECT_FALSE(Shows()) << "there is energy";
    Live().NowEnergy = 0;
    Play(0.2f);
    ASSERT_TRUE(Shows());
    EXPECT_TRUE(IsAt(comment->UIBtn_Barrage->GetNode()));
    comment->Deal();
    Room().Gifts->ForceSpawnAGift(false);
    Play(1);
    EXPECT_TRUE(Shows());
    EXPECT_FALSE(IsAt(comment->UIBtn_Barrage->GetNode()));
    Live().NowEnergy = 10;
    Play(0.2f);
    EXPECT_FALSE(Shows());
}

TEST_F(FingerTest, PointsAtWhatBringsEnergyFromTheFirstSecondOn) {
    Live().NowEnergy = 0;
    Room().Gifts->ForceSpawnAGift(false);
    Play(3);
    EXPECT_TRUE(Shows());
}

TEST_F(FingerTest, ShowsWhatTheEnergyOfAGuidedGameIsGoodFor) {
    Play(12);
    // The replaced answer holds only while this lambda runs. What is checked after it has to rest
    // on what was noted during the game.
    auto playGame = [&](bool isGuided) {
        Instead guide(Neighbours::IsInteractGameOfGuide, [isGuided] { return isGuided; });
        MEventCentre::Broadcast(MEventType::OnStartLiveInteractArgs, OnCommonStringArgs{"LiveAQ"});
        Neighbours::HintAfterInteractGame();
        Play(2);
    };
    playGame(false);
    EXPECT_FALSE(Shows());
    Live().NowEnergy = 0;
    Room().Gifts->ForceSpawnAGift(false);
    Play(1);
    EXPECT_TRUE(Shows());
    Live().NowEnergy = 10;
    playGame(true);
    Play(0.5f);
    EXPECT_TRUE(Shows());
    const Vec2 room = game.player.Find("addSpeedClickPoint")->WorldPosition().XY();
    EXPECT_LT(Engine::Length(Place() - room), 0.1f) << "it has left the gift";
    Play(11);
    EXPECT_FALSE(Shows());
}

TEST_F(FingerTest, LeavesTheLastSecondsAndOldHandsAlone) {
    Live().NowEnergy = 0;
    // Leaves 25 seconds of the live. Without energy and with a gift in the room, the hand would
    // otherwise show.
    Live().SpeedTime = Live().LiveTime - 25;
    Room().Gifts->ForceSpawnAGift(false);
    Play(2);
    EXPECT_FALSE(Shows());

    LiveHelper::ResetCurLive();
    // With this many fans the streamer is no longer new, and even the first seconds bring no hand.
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", 5000);
    StartLive();
    Play(3);
    EXPECT_FALSE(Shows());
}

}  // namespace
}  // namespace Game
