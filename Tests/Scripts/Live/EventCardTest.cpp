/*
 * Tests the card of a random event that waits while the player is in the main window. The fixture
 * rewrites one row of the event table, so a test decides with EndsWith what the first option
 * brings; Come announces the event and Choose opens the card and takes that option. Gains are paid
 * only when the result is closed, losses are taken with the choice, and an ad can multiply the one
 * or bring back the other. Every test starts from 100 coins, so the expected sums can be read
 * directly.
 */
#include <gtest/gtest.h>

#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

/// Something waits at the door. Whatever the player chooses ends as the test wants it.
struct EventCardTest : LiveRoomTest {
    RandomEventUserData& events = *GameDataMgr::_RandomEventUserData;
    // Writes into the table's own row, since the card reads its options from there.
    RandomEventCfgsItem& event = Writable(*GameDataMgr::RandomEventCfgs->GetDataById("NoBodyEvent_1001"));
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    ::Test::Player& player = game.player;

    EventCardTest() {
        StartRoad::Take("GameObserverMgr.Init");
        game.OpenRooms();
        Window_Main::Open();
        Play(0.2f);
        bag.ForceSetItemAmount("goods_coin", 100);
    }
    void EndsWith(int64_t extra, std::vector<RandomEventResultAward> awards) {
        // Only the first option is prepared, and it keeps a single result, so chance has no say in
        // what comes.
        auto& results = event.Options[0].Result;
        results.resize(1);
        results[0].ExtraResultFunc = extra;
        results[0].ResultAward = std::move(awards);
    }
    static RandomEventResultAward Gives(const char* coins, int64_t canDouble) {
        return {.AwardOrPunishmentInfoType = "AddInBagItemGoods",
                .Value = {"goods_coin", coins},
                .CanDouble = canDouble};
    }
    /// So many minutes of the room's idle income.
    RandomEventResultAward Takes(const char* minutes) {
        // With one coin a minute, minutes and coins are the same number: Takes("60") costs 60
        // coins.
        GameDataMgr::_LiveRoomUserData->perMinAward = 1;
        return {.AwardOrPunishmentInfoType = "ReleasePerMinPlaceAwardAMin", .Value = {minutes}};
    }
    void Come(const char* id = "NoBodyEvent_1001") {
        // Set before the broadcast, which says only that something has come.
        events.noBodyEventID = id;
        MEventCentre::Broadcast(MEventType::OnNewNoPersonRandomEvent_NoArgs);
        Play(0.3f);
    }
    void Choose() {
        player.Tap("FBtn_RandomEvent");
        Play(0.4f);
        // The waits around the taps give the card time to open and then to show its result.
        player.Tap("UIBtn_Option1");
        Play(0.5f);
    }
};

TEST_F(EventCardTest, PaysWhenThePlayerHasSeenWhatItBrings) {
    EndsWith(2, {Gives("50", 1), Gives("3", 0)});
    // Closing pays 50 + 3 = 53 coins. After the ad it is 50 * 4 + 3 = 203, because the second
    // award may not be multiplied.
    for (int64_t times : {1, 4}) {
        Come();
        const int64_t before = Coins();
        Choose();
        EXPECT_EQ(events.noBodyEventID, "");
        // The choice has used up the event, but nothing is paid before the result is closed.
        EXPECT_EQ(Coins(), before);
        player.Tap(times == 1 ? "Group_RandomEvent/UIBtn_Close" : "Group_RandomEvent/UIBtn_Result");
        if (times == 4) WatchAd(game);
        Play(0.5f);
        EXPECT_EQ(Coins(), before + 50 * times + 3);
        EXPECT_FALSE(player.Sees("Group_RandomEvent/Tran_PopBody"));
        // Back to the start, so that both rounds begin with the same sum.
        bag.ForceSetItemAmount("goods_coin", 100);
    }
}

TEST_F(EventCardTest, OffersNoAdForNothing) {
    // The second case does pay, but its award must not be multiplied, so an ad would add nothing
    // there either.
    const std::vector<RandomEventResultAward> nothing, onlyOnce{Gives("5", 0)};
    for (auto& awards : {nothing, onlyOnce}) {
        EndsWith(2, awards);
        Come();
        Choose();
        EXPECT_FALSE(player.Sees("Group_RandomEvent/UIBtn_Result"));
        player.Tap("Group_RandomEvent/UIBtn_Close");
        Play(0.5f);
    }
}

TEST_F(EventCardTest, TakesWhatThePlayerHasAndAnAdBringsThatBack) {
    // Taken in order as far as the coins reach: 100 - 60 = 40, then 40 - 30 = 10, and the 50 are
    // left out instead of going below zero.
    EndsWith(1, {Takes("60"), Takes("30"), Takes("50")});
    Come();
    Choose();
    EXPECT_EQ(Coins(), 10) << "60 and 30; the rest is more than there is";
    player.Tap("Group_RandomEvent/UIBtn_Result");
    WatchAd(game);
    // The 90 coins that were really taken come back, not the 140 the event asked for.
    EXPECT_EQ(Coins(), 100);

    // More than the player owns: nothing is taken, so there is nothing an ad could bring back.
    EndsWith(1, {Takes("500")});
    Come();
    Choose();
    EXPECT_EQ(Coins(), 100);
    EXPECT_FALSE(player.Sees("Group_RandomEvent/UIBtn_Result"));
}

TEST_F(EventCardTest, AnotherWaitsUntilTheCardIsClosed) {
    EndsWith(0, {Gives("5", 0)});
    Come();
    Choose();
    // Announced while the first result is still open; it must not replace the card, or the 5 coins
    // would be lost.
    Come("NoBodyEvent_1002");
    EXPECT_TRUE(player.Sees("Group_RandomEvent/UIBtn_Close"));
    player.Tap("Group_RandomEvent/UIBtn_Close");
    Play(0.5f);
    EXPECT_EQ(Coins(), 105);
    EXPECT_TRUE(player.Sees("UIBtn_NewRandomEvent"));
    player.Tap("UIBtn_NewRandomEvent");
    Play(0.4f);
    EXPECT_TRUE(player.Sees("UIBtn_Option1"));
}

}  // namespace
}  // namespace Game
