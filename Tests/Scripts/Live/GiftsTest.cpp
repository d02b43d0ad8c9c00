/*
 * Tests gifts during a live and between lives, from the moment they appear until their coins are
 * paid. A gift exists twice, as a bubble in the room and as a record; the bubble may vanish or be
 * used again, while the record keeps what is still owed. The tests therefore compare Worth, taken
 * from the records, with the change in Coins after the flight has had time to land. Several
 * interrupt that flight with a rating, a closed window or a cancelled live, and none of these may
 * pay twice.
 */
#include <gmock/gmock.h>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

using Gift = Group_LiveStreamingGift;

struct GiftsTest : LiveRoomTest {
    /// What waits in the records of the live.
    int64_t Worth() {
        int64_t sum = 0;
        for (auto& gift : *Live().LiveGiftsUserDataArges)
            if (!gift.IsGet) sum += gift.Price;
        return sum;
    }
    // Counts the gifts in the pool that have not appeared yet, whatever their kind: a pool of
    // three of one and two of another gives 5.
    int64_t StillToCome() {
        int64_t sum = 0;
        for (auto& [gift, count] : *Live().LiveGiftPool) sum += count;
        return sum;
    }
    void Finish() {
        // Puts the live far beyond its length; the short play after it lets the room notice.
        Live().SpeedTime = 1000;
        Play(1.5f);
        ASSERT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    }
    /// Rates the live; what its viewers leave does not count here.
    void Rate() {
        // Asked before the rating pays it out, and taken off again afterwards, so that tests see
        // only the coins of gifts.
        const int64_t viewers = LiveHelper::AudConvertToCoins();
        LiveHelper::CompleteRate(0);
        GameDataMgr::_InBagItemUserData->ReleaseItem("goods_coin", viewers);
    }
    NotLiveGiftUserData& Waiting() { return *GameDataMgr::_NotLiveGiftUserData; }
};

TEST_F(GiftsTest, ComeOneAfterTheOtherAndArePaidWhenTheirCoinsLand) {
    game.OpenRooms();
    Window_Main::Open();
    StartLive();
    Play(10.2f);
    ASSERT_EQ(Room().Gifts->gifts.size(), 1u);
    auto gift = Room().Gifts->gifts[0];
    const int64_t before = Coins(), value = gift->value;
    game.player.Tap("Gifts/UIBtn_Gift");
    EXPECT_TRUE(gift->isGet);
    EXPECT_EQ(energy, 1);
    // A gift that is taken already must ignore this: the energy is still 1 at the end.
    gift->AutoDeal();
    EXPECT_EQ(Coins(), before);
    EXPECT_EQ(Worth(), value) << "a game that is closed now pays it later";
    Play(2.5f);
    EXPECT_EQ(Coins(), before + value);
    EXPECT_EQ(Worth(), 0);
    EXPECT_FALSE(gift->GetNode().IsActiveInTree());
    EXPECT_EQ(energy, 1);
}

TEST_F(GiftsTest, PayTwiceDuringDoubleIncome) {
    game.OpenRooms();
    StartLive();
    auto gift = Room().Gifts->ForceSpawnAGift(false);
    // Double income has only one more second to run, but it is on when the gift is collected, and
    // that is enough for the whole value to count twice.
    GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.adDoubleGiftEndTime =
        TimeHelper::GetServerTime() + 1;
    const int64_t before = Coins(), value = gift->value;
    gift->GetGift();
    Play(3);
    EXPECT_EQ(Coins(), before + value * 2);
}

TEST_F(GiftsTest, ThatWereLeftArePaidAtTheRatingEachOnce) {
    game.OpenRooms();
    Window_Main::Open();
    StartLive();
    Play(40);
    // The gift sent off below is part of this sum, since its record counts until the coins have
    // landed.
    const int64_t before = Coins(), worth = Worth();
    ASSERT_GE(Room().Gifts->gifts.size(), 3u);
    // One is on its way already.
    Room().Gifts->gifts[0]->GetGift();
    Finish();
    Rate();
    // The new live begins while coins of the old one may still be on their way; they must not be
    // lost with the old records.
    StartLive();
    EXPECT_GT(worth, 0);
    Play(6);
    EXPECT_EQ(Coins(), before + worth) << "also after the next live has begun";
}

TEST_F(GiftsTest, KeepTheirCoinsWhenTheMainWindowClosesMeanwhile) {
    game.OpenRooms();
    Window_Main::Open();
    StartLive();
    auto gift = Room().Gifts->ForceSpawnAGift(false);
    const int64_t before = Coins(), value = gift->value;
    gift->GetGift();
    // The coins in the air are found by the name of their copy below the coin counter.
    auto isFlying = [] { return FBtn_Coin::Instance->GetNode().FindBelow("Coin_1(Clone)") != nullptr; };
    // Plays in steps of a tenth, three seconds at most, to stop while the coins are in the air.
    for (int i = 0; i < 30 && !isFlying(); i++) Play(0.1f);
    ASSERT_TRUE(isFlying());
    // Takes the target of the flight away; the value has to be paid all the same.
    Window_Main::Get()->Close();
    Play(1);
    EXPECT_EQ(Coins(), before + value);

    Window_Main::Open();
    auto next = Room().Gifts->ForceSpawnAGift(false);
    ASSERT_EQ(next, gift) << "the bubble is used again";
    // The bubble whose flight was cut short must be able to send its coins off again.
    next->GetGift();
    for (int i = 0; i < 30 && !isFlying(); i++) Play(0.1f);
    EXPECT_TRUE(isFlying());
}

TEST_F(GiftsTest, OfACancelledLiveAreNotPaid) {
    game.OpenRooms();
    StartLive();
    Play(30);
    const int64_t before = Coins();
    Room().Gifts->gifts[0]->GetGift();
    Play(3);
    EXPECT_GT(Coins(), before);
    LiveHelper::ResetCurLive();
    Play(5);
    // Even the gift that was paid already is taken back, so the player has what he had before the
    // live.
    EXPECT_EQ(Coins(), before);
    EXPECT_TRUE(Room().Gifts->gifts.empty());
}

TEST_F(GiftsTest, AllComeAtOnceWhenTheLiveIsEnded) {
    game.OpenRooms();
    StartLive();
    Play(30);
    const int64_t before = Coins();
    LiveHelper::EndImmediately();
    // Taken only now, because ending the live has just brought the remaining gifts into the
    // records.
    const int64_t worth = Worth();
    EXPECT_EQ(Live().LiveGiftsUserDataArges->size(), Room().Gifts->gifts.size());
    EXPECT_GE(Room().Gifts->gifts.size(), 10u);
    Play(7);
    EXPECT_EQ(Coins(), before + worth);
    // The rating pays what is still open, and here that is nothing, so the sum below stays as it
    // is.
    Rate();
    Play(3);
    EXPECT_EQ(Coins(), before + worth);
}

TEST_F(GiftsTest, JoinOneOfTheirKindWhenTheRoomIsFull) {
    game.OpenRooms();
    StartLive();
    // One kind only, so that the gifts beyond the limit find a bubble they can join.
    Live().LiveGiftPool = LiveFormulas::GiftPool{{"gifts_1003", 13}};
    for (int i = 0; i < 13; i++) Room().Gifts->ForceSpawnAGift(false);
    // Ten bubbles stand for thirteen gifts: three were added to others, and their prices must not
    // get lost.
    EXPECT_EQ(Room().Gifts->gifts.size(), 10u);
    EXPECT_EQ(Worth(), 13 * LiveHelper::GetNowGiftsBuffPrice("gifts_1003"));
    EXPECT_FALSE(Room().Gifts->ForceSpawnAGift(false)) << "none is left";
}

TEST_F(GiftsTest, WaitForAPlayerWhoIsAway) {
    game.OpenRooms();
    StartLive();
    const int64_t stillToCome = StillToCome();
    Play(10);
    const auto nodes = Room().GetNode().GetAllBelow<Gift>(true).size();
    // With the ten seconds played that makes 73 s, in which eight gifts have come. One was there
    // already, so seven new bubbles are expected below.
    StayAway(63);
    EXPECT_EQ(Live().LiveGiftsUserDataArges->size(), 8u);
    EXPECT_EQ(Room().Gifts->gifts.size(), 8u);
    // Coming back rebuilds the bubbles from the records; doing it five times must not leave more
    // nodes behind.
    for (int i = 0; i < 5; i++) StayAway(0);
    EXPECT_EQ(Room().GetNode().GetAllBelow<Gift>(true).size(), nodes + 7) << "bubbles are used again";
    {
        // Holds until the end of the block. While a guide speaks the bubbles must stay the same
        // objects, since it may be pointing at one.
        Instead guide(Neighbours::IsGuiding, [] { return true; });
        auto shown = Room().Gifts->gifts;
        StayAway(0);
        EXPECT_EQ(Room().Gifts->gifts, shown);
    }
    // One whose coins fly has no bubble any more.
    Room().Gifts->gifts[0]->GetGift();
    StayAway(0);
    EXPECT_EQ(Room().Gifts->gifts.size(), 7u);
    Play(3);
    StayAway(1000);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate);
    // Eight came up to the first return and five more before the live was over, however long the
    // player stays away.
    EXPECT_EQ(stillToCome - StillToCome(), 13) << "until the end of the live";
}

TEST_F(GiftsTest, ComeBetweenTheLivesAsWell) {
    // At one gift in 240 s, 600 s are worth two and a half: two appear and the remaining 120 s are
    // dropped.
    Waiting().LastSpawnGiftTime = TimeHelper::GetServerTime() - 600;
    game.OpenRooms();
    EXPECT_EQ(Room().NotLiveGifts->gifts.size(), 2u) << "one every four minutes";
    EXPECT_EQ(Waiting().LastSpawnGiftTime, TimeHelper::GetServerTime()) << "the rest is lost";
    // Enough for over four hundred gifts, but the room takes no more than eight.
    StayAway(100000);
    EXPECT_EQ(Room().NotLiveGifts->gifts.size(), 8u);
    Play(5);
    Room().NotLiveGifts->gifts[0]->GetGift();
    // A full room saves up no time: the interval starts when a place becomes free, so after 230 s
    // nothing has come, and after 250 s one has.
    Play(230);
    EXPECT_EQ(Room().NotLiveGifts->gifts.size(), 7u);
    Play(20);
    EXPECT_EQ(Room().NotLiveGifts->gifts.size(), 8u) << "the next one comes a whole interval later";

    int64_t worth = 0;
    // Summed before the live starts, because it empties these records as it collects them.
    for (auto& gift : Waiting().GiftsUserDataArges) worth += gift.Price;
    const int64_t before = Coins();
    StartLive();
    Play(8);
    EXPECT_EQ(Coins(), before + worth) << "a live collects them, each once";
    EXPECT_TRUE(Waiting().GiftsUserDataArges.empty());
}

TEST_F(GiftsTest, BetweenTheLivesWaitForTheThirdGuide) {
    Instead guides(Neighbours::IsGuideComplete, [](std::string_view) { return false; });
    // Time for 25 gifts, none of which may appear, not even later: the clock is moved on to now
    // while the guide is outstanding.
    Waiting().LastSpawnGiftTime = TimeHelper::GetServerTime() - 6000;
    game.OpenRooms();
    Play(2);
    EXPECT_TRUE(Room().NotLiveGifts->gifts.empty());
    EXPECT_GE(Waiting().LastSpawnGiftTime, TimeHelper::GetServerTime() - 1) << "no time is saved up";
}

TEST_F(GiftsTest, BetweenTheLivesAreWorthAsMuchAsInTheBestGame) {
    // As numbers "14.1" is more than "5.2".
    auto& games = *GameDataMgr::_LiveGameUserData;
    // The value with the games owned at the start, to show later that buying better ones changes
    // it.
    const float before = Ctrl_NotLiveGifts::NowMaxBuffGameCfg();
    float best = 0;
    for (auto* row : GameDataMgr::LiveGameCfgs->DesList())
        if (!games.GetGameDataById(row->ID)) {
            OwnGame(row->ID);
            // A newly owned game counts with its first level. The text is turned into a number
            // first, because compared as text "5.2" would win over "14.1".
            best = std::max(best, EngineExtensions::ToFloat(row->GameLVs[0].GiftMultiple));
        }
    // Makes sure that a new game is the best one; otherwise the last check would also hold for a
    // value that never changes.
    EXPECT_LT(before, best);
    EXPECT_EQ(Ctrl_NotLiveGifts::NowMaxBuffGameCfg(), best);
}

TEST_F(GiftsTest, SurviveADamagedSave) {
    StartLive();
    // Two records share the number 1, one names an unknown gift and one has a negative price;
    // opening the room has to cope with them all.
    Live().LiveGiftsUserDataArges = {{{1, "gifts_9999", 5}, {1, "", -7}, {2, "gifts_1001", 1}}};
    Live().LiveBombUserDataArgs = std::nullopt;
    // So far back that catching up interval by interval would practically never end.
    Live().LastSpawnGiftTime = Live().LastSpawnBadBarrageTime = -900000000000000;
    Live().LiveTime = 900000000000000;
    Live().LiveGiftPool = LiveFormulas::GiftPool{{"gifts_9999", 900000000000000}, {"gifts_1003", 3}};
    game.OpenRooms();
    Play(3);
    // The game becomes unknown in the middle of the live, when the room has already been built.
    Live().GameID = "Nothing";
    Play(3);
    // A usable length again, so that the live can end and be rated in the ordinary way.
    Live().LiveTime = 10;
    Finish();
    LiveHelper::CompleteRate(0);
    Play(3);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
}

TEST_F(GiftsTest, DriftInTheSmallestArea) {
    // Half a unit wide and without height, so there is hardly room to choose a way. The bubble
    // must stay within half the width, 0.25 on either side of the middle.
    Node& area = game.scene.Root().AddChild("Area", {0.5f, 0});
    auto& wanderer = area.AddChild("Bubble").Add<Wanderer>();
    wanderer.Start(&area);
    Play(1);
    EXPECT_LE(std::abs(wanderer.GetNode().LocalPosition().x), 0.25f);
}

}  // namespace
}  // namespace Game
