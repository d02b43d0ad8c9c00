/*
 * Tests the bombs of a live, from the ignored bad comments that bring them to the coins they take.
 * The fixture opens the rooms; a test then starts a live, lets comments or time pass, and compares
 * three things that must agree: the bombs in the room, the status in the live's bomb records and
 * the prices in its records of removed gifts. Time passes in two ways, played frame by frame with
 * Play or skipped with StayAway, and bombs have to count down in both.
 */
#include <gmock/gmock.h>

#include "Tests/Scripts/Live/LiveRoomTest.h"

namespace Game {
namespace {

struct BombsTest : LiveRoomTest {
    BombsTest() { game.OpenRooms(); }
    /// So many bad comments leave the picture.
    void Ignore(int comments) {
        // The comment is spawned with 0.2 s and 0.4 s are played, so it has left before the next
        // one comes and adds to notDealBadBarragesCount.
        while (comments-- > 0) {
            Room().Barrages->SpawnBarrage(EBarrageType::Bad, 0.2f);
            Play(0.4f);
        }
    }
    size_t Bombs() { return Room().Bomb->liveBombs.size(); }
    // Sums up what bombs have taken so far, which is 0 as long as no gift was hit.
    int64_t Lost() {
        int64_t lost = 0;
        for (auto& [id, gift] : *Live().RemoveLiveGiftsUserDataArges) lost += gift.Price;
        return lost;
    }
};

TEST_F(BombsTest, ComeOfBadCommentsLeftAlone) {
    StartLive();
    Ignore(5);
    EXPECT_EQ(Bombs(), 0u) << "not in the first seconds of a live";
    Play(45);
    // Comments also came by themselves during the 45 s, so the count is filled up to the next
    // multiple of five: after 7 ignored ones, 5 - 7 % 5 = 3 more are needed.
    Ignore(int(5 - Live().notDealBadBarragesCount % 5));
    EXPECT_EQ(Bombs(), 1u);
    Ignore(5);
    EXPECT_EQ(Bombs(), 1u) << "not so soon after the last";

    const int64_t before = energy;
    Play(1);
    game.player.Tap("uiBtnBomb");
    EXPECT_TRUE(Room().Bomb->liveBombs[0]->isDeal);
    // Dealing with it a second time must change nothing: the energy rises by one in all.
    Room().Bomb->liveBombs[0]->DealBomb();
    EXPECT_EQ(energy, before + 1);
    EXPECT_EQ(Live().LiveBombUserDataArgs->back().BombStatus, ELiveBombStatus::AreadyRemove);
    Play(1);
    EXPECT_EQ(Bombs(), 0u);
    EXPECT_EQ(Lost(), 0);
}

TEST_F(BombsTest, SpareAPlayerWithFewGames) {
    StartLive();
    // Set after the start, then 50 s are played, so that the early seconds of the live cannot be
    // what holds the bombs back.
    Live().StartLiveTimeHaveGameCount = 3;
    Play(50);
    Ignore(10);
    StayAway(30);
    EXPECT_EQ(Bombs(), 0u);
}

TEST_F(BombsTest, TakeCoinsFromTheGiftsAround) {
    StartLive();
    // One kind only, so that the loss can be counted in whole prices. Fourteen are more than the
    // room shows, so some bubbles stand for several gifts.
    Live().LiveGiftPool = LiveFormulas::GiftPool{{"gifts_1003", 14}};
    for (int i = 0; i < 14; i++) Room().Gifts->ForceSpawnAGift(false);
    int64_t worth = 0;
    for (auto& gift : Room().Gifts->gifts) {
        // Paused, or they would drift out of the bomb's reach before it goes off.
        gift->Pause();
        gift->GetNode().SetLocalPosition({});
        worth += gift->value;
    }
    auto far = Room().Gifts->gifts[0];
    // One bubble is moved out of reach and has to keep its value.
    far->GetNode().SetLocalPosition({170, 0});
    const int64_t farValue = far->value;

    auto bomb = Room().Bomb->ForceSpawnBomb();
    bomb->GetNode().SetLocalPosition({});
    bomb->Bomb();
    EXPECT_EQ(Live().LiveBombUserDataArgs->back().BombStatus, ELiveBombStatus::AreadyBomb);
    const int64_t one = LiveHelper::GetNowGiftsBuffPrice("gifts_1003");
    EXPECT_EQ(Lost(), 3 * one);
    int64_t shown = 0;
    for (auto& gift : Room().Gifts->gifts) {
        // The bubble and its record hold the value separately; a bomb has to lower both, or the
        // player would see another sum than is paid.
        EXPECT_EQ(gift->value, Live().GetGiftDataByInstanceId(gift->instanceID)->Price);
        shown += gift->value;
    }
    EXPECT_EQ(shown, worth - Lost());
    EXPECT_EQ(far->value, farValue);
    Play(1.5f);
    EXPECT_EQ(Bombs(), 0u);

    const int64_t before = Coins();
    Room().Gifts->GetAllNowShowGift();
    Play(6);
    EXPECT_EQ(Coins(), before + shown) << "what a bomb has taken is not paid";
}

TEST_F(BombsTest, TickOnWhileThePlayerIsAway) {
    StartLive();
    Play(20);
    Room().Bomb->ForceSpawnBomb();
    // The countdown goes on without frames: 7 s away leave 5 to read, and the 6 s further down
    // carry it past its end.
    StayAway(7);
    ASSERT_EQ(Bombs(), 1u);
    // One frame is played so that the label can show the new count.
    game.player.Wait(::Test::Player::Frame);
    EXPECT_EQ(game.player.Read("KKTxt_CountDown"), "5");
    StayAway(6);
    EXPECT_EQ(Bombs(), 0u);
    EXPECT_EQ(Live().LiveBombUserDataArgs->back().BombStatus, ELiveBombStatus::AreadyBomb);
    EXPECT_GT(Lost(), 0) << "it has gone off";

    const int64_t ignored = Live().notDealBadBarragesCount;
    StayAway(500);
    EXPECT_GE(Live().notDealBadBarragesCount, ignored + 3) << "bad comments came until the end of the live";
    EXPECT_LE(Live().notDealBadBarragesCount, ignored + 7);
    EXPECT_EQ(Bombs(), 0u);
}

TEST_F(BombsTest, SpareAGiftWhoseCoinsFlyMeanwhile) {
    StartLive();
    auto gift = Room().Gifts->ForceSpawnAGift(false);
    const int64_t before = Coins(), value = gift->value;
    Room().Bomb->ForceSpawnBomb();
    // The gift is collected before the bomb goes off during the 13 s away, so its record must not
    // land among the removed ones.
    gift->GetGift();
    StayAway(13);
    EXPECT_EQ(Live().RemoveLiveGiftsUserDataArges->Find(gift->instanceID), nullptr);
    Play(3);
    EXPECT_GE(Coins(), before + value);
}

TEST_F(BombsTest, GoWithTheirLive) {
    StartLive();
    Room().Bomb->ForceSpawnBomb();
    LiveHelper::EndImmediately();
    EXPECT_EQ(Bombs(), 0u);
}

TEST_F(BombsTest, ExplodeEvenWhenSomethingFails) {
    StartLive();
    Room().Gifts->ForceSpawnAGift(false);
    auto bomb = Room().Bomb->ForceSpawnBomb();
    // Placed right on the gift, so that the explosion has one to check and runs into the exception
    // below.
    bomb->GetNode().SetWorldPosition(Room().Gifts->gifts[0]->GetNode().WorldPosition());
    Instead hidden(Neighbours::CheckGiftShouldNotShow, [] { throw std::runtime_error("no gifts"); });
    // Empties the log, so that the line found afterwards can only come from the explosion.
    game.log.Take();
    bomb->Bomb();
    EXPECT_THAT(game.log.Take(), testing::Contains(testing::HasSubstr("no gifts")));
    // A bomb that failed must still leave the room.
    Play(1);
    EXPECT_EQ(Bombs(), 0u);
}

}  // namespace
}  // namespace Game
