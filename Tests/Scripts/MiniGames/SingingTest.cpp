/*
 * Sings by pressing and releasing while bars glide past a fixed pointer, and checks how much of
 * each bar gets filled. Begin starts the song and keeps its data in song; the tests then wait for
 * a position rather than a time, since Passed measures how far a bar has come. Further tests leave
 * and resume a song, claim its award and check the lengths that are dealt.
 */
#include <gmock/gmock.h>

#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"
#include "Tests/Scripts/MiniGames/LiveWithGames.h"

namespace Game {
namespace {

struct SingingTest : LiveWithGames {
    LiveSingingGameDataArgs* song = nullptr;

    void Begin() {
        song = &Play<LiveSingingGameDataArgs>(EInteractGame::LiveSinging);
        player.Wait(0.8f);
    }
    PerProgressData& Bar(size_t place) { return song->perProgressDatas[place]; }
    /// How far the bar's beginning is beyond the pointer.
    float Passed(size_t bar) {
        // Negative while the bar is still coming: -25 means that it begins 25 before the pointer,
        // 40 that 40 of it have gone by.
        return player.Find("Pop_LiveSinging/pointer")->LocalPosition().x - Bar(bar).pos.x;
    }
    void WaitUntilPassed(size_t bar, float way) {
        player.WaitUntil([&] { return Passed(bar) >= way; }, 30);
    }
    // The finger stays down until Release is called.
    void PressAnywhere() { player.PressAt({120, 200}); }
};

TEST_F(SingingTest, ABarFillsAsLongAsTheFingerIsDown) {
    Begin();
    // A little early, and to its end.
    WaitUntilPassed(0, -25);
    PressAnywhere();
    WaitUntilPassed(0, Bar(0).length + 5);
    ASSERT_EQ(Bar(0).perFillInfoDatas.size(), 1u);
    // The press came 25 early, but the fill starts at the bar's beginning, so it can be exactly as
    // long as the bar.
    EXPECT_EQ(Bar(0).perFillInfoDatas[0].pos.x, 0) << "not from the touch on";
    EXPECT_EQ(Bar(0).GetNowFillLength(), Bar(0).length);
    EXPECT_TRUE(Bar(0).startIsLight && Bar(0).endIsLight && Bar(0).isEnd);
    EXPECT_TRUE(std::ranges::all_of(Bar(0).perSymbosInfos, &PerSymbosInfo::isLight));

    // The finger stays down, which is no new press.
    WaitUntilPassed(1, 30);
    // A finger held over from the last bar fills nothing, and the tip appears until there is a new
    // press.
    EXPECT_EQ(Bar(1).GetNowFillLength(), 0);
    EXPECT_TRUE(player.Sees("KKTxt_Tips"));
    player.Release();

    // Two presses are two stretches.
    for (float from : {50.f, 90.f}) {
        // Holds from 50 to 70 and from 90 to 110, which makes 2 * 20 = 40. The tolerance is for
        // the frames in which press and release take effect. Beginning and end are both missed, so
        // neither lights up.
        WaitUntilPassed(1, from);
        PressAnywhere();
        EXPECT_FALSE(player.Sees("KKTxt_Tips"));
        WaitUntilPassed(1, from + 20);
        player.Release();
    }
    EXPECT_EQ(Bar(1).perFillInfoDatas.size(), 2u);
    EXPECT_NEAR(Bar(1).GetNowFillLength(), 40, 8);
    EXPECT_FALSE(Bar(1).startIsLight || Bar(1).endIsLight);
}

TEST_F(SingingTest, ASongGoesOnWhereItWasLeftAndPaysAtItsEnd) {
    Begin();
    for (size_t bar = 0; bar < song->perProgressDatas.size(); bar++) {
        WaitUntilPassed(bar, 0);
        PressAnywhere();
        if (bar == 1) {
            WaitUntilPassed(1, 40);
            player.Release();
            player.Tap("Pop_LiveSinging/UIBtn_Close");
            // Taken right after closing, to show that neither place nor fill changes until the
            // song is open again.
            const float place = Bar(1).pos.x, filled = Bar(1).GetNowFillLength();
            games->OpenInteractGame();
            player.Wait(0.4f);
            EXPECT_EQ(Bar(1).pos.x, place) << "it waits for the opening";
            EXPECT_EQ(Bar(1).GetNowFillLength(), filled);
            player.Wait(0.3f);
            // The finger was lifted for the close, so the rest of this bar needs a press of its
            // own.
            PressAnywhere();
        }
        player.WaitUntil([&] { return Bar(bar).isEnd; });
        player.Release();
    }
    EXPECT_TRUE(song->isEnd);
    // The bar sung in two parts counts as won too.
    EXPECT_EQ(song->GetWinRate(), 1);
    player.Wait(2.5f);
    const int64_t coins = Amount("goods_coin"), award = song->CalculateAwardCoin();
    player.Tap("UIBtn_ConfirmButton");
    player.WaitUntilGone("Pop_LiveSinging");
    EXPECT_EQ(Amount("goods_coin"), coins + award);
}

// By the table's numbers.
TEST_F(SingingTest, BarsWantToBeHeldForOneToFourSeconds) {
    for (int i = 0; i < 200; i++) {
        // Bars are dealt anew for each song, so many songs are tried. Length divided by speed is
        // the time a bar needs to pass: 300 at speed 100 would take 3 seconds.
        LiveSingingGameDataArgs any;
        for (auto& bar : any.perProgressDatas)
            EXPECT_THAT(bar.length / any.speed, testing::AllOf(testing::Gt(0.9f), testing::Lt(4.5f)));
    }
}

}  // namespace
}  // namespace Game
