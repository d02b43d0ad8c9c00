/*
 * Tests the comments that run through the room: how many come, how they share the tracks, what a
 * tap on them does and how they behave when the live pauses, hurries or ends. Most tests open the
 * rooms, start a live and spawn a comment of a chosen type and duration, then play until a known
 * moment of its run. Bad comments are tied to the live's energy and to its count of ignored ones,
 * so both are checked with them. The last test runs the automatic dealing alone, with a small
 * class in place of the real comments.
 */
#include <gmock/gmock.h>

#include "Engine/Room/TouchSelection.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/Records/StudioUserData.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

using CommentsTest = LiveRoomTest;

TEST_F(CommentsTest, RunThroughTheRoomDuringALive) {
    game.OpenRooms();
    Play(3);
    EXPECT_TRUE(Room().Barrages->liveStreamingBarrages.empty());
    StartLive();
    Play(12);
    size_t shown = Room().Barrages->liveStreamingBarrages.size();
    EXPECT_GE(shown, 3u);
    EXPECT_LE(shown, 6u);
    Play(130);
    ASSERT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    // Long enough for the comments that were still on their way to leave the picture.
    Play(11);
    EXPECT_TRUE(Room().Barrages->liveStreamingBarrages.empty());
    EXPECT_GE(Live().notDealBadBarragesCount, 5) << "those nobody dealt with are counted";
}

TEST_F(CommentsTest, ABadOneIsTappedAwayOnceForEnergy) {
    game.OpenRooms();
    StartLive();
    // The tapped round has to come first: the count below is 0 after it and 1 after the ignored
    // one. The other way round it would be 1 both times.
    for (bool tapped : {true, false}) {
        const int64_t before = energy;
        auto line = Room().Barrages->SpawnBarrage(EBarrageType::Bad, 10);
        Play(3);
        if (tapped) {
            game.player.Tap("kkImgClickArea");
            EXPECT_TRUE(line->isDeal);
            // A second call must not pay again; the energy stays at one more than before.
            line->Deal();
            EXPECT_EQ(energy, before + 1);
        }
        Play(2.5f);
        // 5.5 of its 10 s have passed: the tapped one is gone, the other still runs.
        EXPECT_EQ(line->GetNode().IsActiveInTree(), !tapped);
        Play(6);
        EXPECT_FALSE(line->GetNode().IsActiveInTree());
        EXPECT_EQ(Live().notDealBadBarragesCount, !tapped);
    }
}

TEST_F(CommentsTest, OrdinaryOnesLetTheFingerThrough) {
    game.OpenRooms();
    // Brings touches to the things in the room; the fixture does not add it, so tests that tap
    // past the comments do.
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    StartLive();
    auto line = Room().Barrages->SpawnBarrage(EBarrageType::Normal, 10);
    Play(5);
    // TapAt counts a hundred to one world unit: a centre at x 1.5 is tapped at 150.
    Vec2 place = line->GetNode().WorldRect().Center() * 100;
    const int64_t skipped = Live().SpeedTime;
    game.player.TapAt(place);
    EXPECT_GT(Live().SpeedTime, skipped) << "the tap speeds the live up";
    EXPECT_FALSE(line->isDeal);
}

TEST_F(CommentsTest, UseEveryTrackBeforeOneComesAgain) {
    game.OpenRooms();
    StartLive();
    std::vector<std::string> tracks;
    for (int i = 0; i < 12; i++)
        tracks.push_back(Room().Barrages->SpawnBarrage(EBarrageType::Normal, 10)->GetNode().Parent()->name);
    // Twelve comments make three rounds on four tracks, and four different names in a round mean
    // that each track was used once.
    for (size_t round = 0; round < 12; round += 4)
        EXPECT_EQ(std::set(tracks.begin() + long(round), tracks.begin() + long(round) + 4).size(), 4u);
    // Catches what the rounds cannot see: A B C D followed by D A B C fills both rounds but uses D
    // twice in a row.
    EXPECT_EQ(std::ranges::adjacent_find(tracks), tracks.end());
}

TEST_F(CommentsTest, CanBeReadAlsoWhileTheFingerHurries) {
    game.OpenRooms();
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    StartLive();
    int seen = 0, covered = 0;
    for (int tap = 0; tap < 80; tap++) {
        // Filled up before every tap, so that the hurry does not end for lack of energy.
        Live().NowEnergy = 20;
        game.player.TapAt({0, -420});
        Play(0.3f);
        auto& lines = Room().Barrages->liveStreamingBarrages;
        // Compares a comment only with those before it, so a pair counts once per look. seen grows
        // by one for each comment shown; with 660 seen, at most 109 overlapping pairs are allowed.
        for (size_t i = 0; i < lines.size(); i++, seen++)
            for (size_t j = 0; j < i; j++)
                covered += lines[i]->GetNode().WorldRect().Overlaps(lines[j]->GetNode().WorldRect());
    }
    EXPECT_GT(seen, 600) << "they come faster";
    EXPECT_LT(covered, seen / 6);
}

// A guide stops it there.
TEST_F(CommentsTest, OneThatDartsInIsInThePictureAfterHalfASecond) {
    game.OpenRooms();
    StartLive();
    // Puts one comment on each of the four tracks, so the bad one has to come in where another
    // runs already.
    for (int track = 0; track < 4; track++) Room().Barrages->SpawnBarrage(EBarrageType::Normal, 10);
    Play(0.5f);
    auto line = Room().Barrages->SpawnBarrage(EBarrageType::Bad, 1);
    Play(0.5f);
    // The middle of the button counts, not the whole comment, since that is what the player has to
    // hit.
    const Rect button = line->UIBtn_Barrage->GetNode().WorldRect();
    EXPECT_TRUE(Engine::Camera::Main()->GetView().Visible().Contains(button.Center()));
}

TEST_F(CommentsTest, StandStillWhileAGuideSpeaks) {
    game.OpenRooms();
    StartLive();
    Play(6);
    // A copy, so that the comparison after the pause is with the earlier list and not with itself.
    auto shown = Room().Barrages->liveStreamingBarrages;
    ASSERT_FALSE(shown.empty());
    float before = shown[0]->GetNode().LocalPosition().x;
    LiveHelper::PauseLive();
    Play(30);
    EXPECT_EQ(Room().Barrages->liveStreamingBarrages, shown);
    EXPECT_EQ(shown[0]->GetNode().LocalPosition().x, before);
    LiveHelper::RecoverLive();
    Play(2);
    EXPECT_LE(Room().Barrages->liveStreamingBarrages.size(), shown.size() + 1) << "no burst afterwards";
}

TEST_F(CommentsTest, RushWhenTheLiveIsEndedAtOnce) {
    game.OpenRooms();
    StartLive();
    // Spawned before the end, to show that ending the live deals with a bad comment itself: it is
    // neither counted as ignored nor pays energy.
    auto bad = Room().Barrages->SpawnBarrage(EBarrageType::Bad, 10);
    Play(2);
    LiveHelper::EndImmediately();
    EXPECT_TRUE(bad->isDeal);
    Play(3);
    EXPECT_GE(Room().Barrages->liveStreamingBarrages.size(), 15u);
    EXPECT_EQ(energy, 0) << "the live is over: it can use none";
    Play(6);
    EXPECT_TRUE(Room().Barrages->liveStreamingBarrages.empty());
    EXPECT_EQ(Live().notDealBadBarragesCount, 0);
}

TEST_F(CommentsTest, TheRoomManagerDealsWithOneAtATime) {
    // Stands in for the comments: Deal returns true only if something was waiting, and takes one
    // off.
    struct Manager : AutoDeal {
        int dealt = 0, waiting = 0;
        Manager() : AutoDeal(EAffectType::AutoDealBarrages) {}
        bool Deal() override { return waiting > 0 && (waiting--, dealt++, true); }
    };
    auto& manager = game.scene.Root().AddChild("Desk").Add<Manager>();
    manager.waiting = 3;
    manager.SetDealInterval();
    manager.StartDeal();
    Play(10);
    EXPECT_EQ(manager.dealt, 0) << "nobody is hired";

    GameDataMgr::_StudioUserData->SetStaffLevelData("Staff_RoomManager", 0, 1);
    // Set again after the hiring, because the earlier call found nobody and so no interval to work
    // with.
    manager.SetDealInterval();
    manager.StartDeal();
    const auto pace = float(AffectHelper::GetAffectTotal(EAffectType::AutoDealBarrages));
    Play(pace * 0.9f);
    EXPECT_EQ(manager.dealt, 0);
    // 0.9 and 0.3 make 1.2 intervals, enough for one.
    Play(pace * 0.3f);
    EXPECT_EQ(manager.dealt, 1);
    Play(pace * 3);
    // 4.2 intervals have passed, but only three were waiting, so the fourth turn found nothing.
    EXPECT_EQ(manager.dealt, 3);
    manager.waiting = 1;
    // That unused turn is not lost: the new one is dealt with as it appears, without a further
    // interval.
    Play(1);
    EXPECT_EQ(manager.dealt, 4) << "he has been waiting for it";
}

}  // namespace
}  // namespace Game
