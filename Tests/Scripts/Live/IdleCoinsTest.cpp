/*
 * Checks when the coins that a live room earns by itself can be seen and taken, and when the
 * streamer is shown burning. The fixture sets the rate, the limit and an empty store on the shared
 * room record. OpenRooms then dates the last taking and opens the windows, so a rule has to be
 * replaced before it. Play moves the clock and the frames together.
 */
#include <gtest/gtest.h>

#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

/// The room earns a coin a second.
struct IdleCoinsTest : LiveRoomTest {
    LiveRoomUserData& room = *GameDataMgr::_LiveRoomUserData;
    ::Test::Player& player = game.player;

    IdleCoinsTest() {
        room.perMinAward = 60;
        room.placeAwardLimit = 100;
        room.storeTimeStamps = room.storePlaceAward = 0;
    }
    void OpenRooms(int64_t takenSecondsAgo) {
        room.lastGetTimeStamps = TimeHelper::GetServerTime() - takenSecondsAgo;
        game.OpenRooms();
        Window_Main::Open();
        Play(0.2f);
    }
};

TEST_F(IdleCoinsTest, GatherOverThePCFromAMinuteAfterTheyWereTaken) {
    // 20 seconds, the 0.2 of opening and 38 more make 58.2, still under the minute; three more
    // make 61.2.
    OpenRooms(20);
    Play(38);
    EXPECT_FALSE(player.Sees("FBtn_LRPlaceAward"));
    Play(3);
    ASSERT_TRUE(player.Sees("FBtn_LRPlaceAward"));
    const int64_t first = std::stoll(player.Read("FBtn_LRPlaceAward/KKTxt_Amount"));
    EXPECT_NEAR(double(first), 60, 2);
    Play(16);
    // The label has moved by a step of 15 after 16 seconds, while the payment below counts up to
    // the tap, about 17 more than the first amount.
    EXPECT_EQ(player.Read("FBtn_LRPlaceAward/KKTxt_Amount"), std::to_string(first + 15));
    EXPECT_EQ(player.Read("FBtn_LRPlaceAward/KKTxt_CashArrivedNumber"), "+15");

    const int64_t before = Coins();
    player.Tap("FBtn_LRPlaceAward");
    Play(0.5f);
    player.Tap("Pop_StreamingReviewAward/UIBtn_Get");
    Play(1);
    EXPECT_NEAR(double(Coins() - before), double(first) + 17, 2);
    EXPECT_FALSE(player.Sees("FBtn_LRPlaceAward"));
}

TEST_F(IdleCoinsTest, AreNotShownBeforeTheThirdGuide) {
    Instead guides(Neighbours::IsGuideComplete, [](std::string_view) { return false; });
    // 90 seconds are well past the minute, so it is the guide rule that hides the button.
    OpenRooms(90);
    EXPECT_FALSE(player.Sees("FBtn_LRPlaceAward"));
}

TEST_F(IdleCoinsTest, TheStreamerBurnsWhileTheRoomIsSpedUp) {
    OpenRooms(0);
    auto& speed = AnimSpeedMgr::Instance();
    for (auto& each : speed.GetSpeedObjByView(EGameView::View_LiveRoom)) speed.AddToSpeedList(each);
    speed.SetSpeedTo(5, "test");
    EXPECT_TRUE(player.Sees("Streamer_Fire"));
    speed.SetSpeedTo(1, "");
    EXPECT_FALSE(player.Sees("Streamer_Fire"));
    speed.Clear();
}

}  // namespace
}  // namespace Game
