/*
 * Plays the cannon battle inside a live, partly through the window and partly by changing its
 * record. Begin starts a battle and keeps a pointer to its data, which the other helpers read, so
 * it has to come first. The tests look at that data for balls, hearts and awards and at the scene
 * for places and labels. Most of them put the enemy to sleep, so that its shots do not disturb
 * what is measured.
 */
#include <gmock/gmock.h>

#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Tests/Scripts/Instead.h"
#include "Tests/Scripts/MiniGames/LiveWithGames.h"

namespace Game {
namespace {

struct CannonTest : LiveWithGames {
    LiveCannonGameDataArgs* battle = nullptr;
    LiveCannonUserData& record = *GameDataMgr::_LiveCannonUserData;

    void Begin() {
        battle = &Play<LiveCannonGameDataArgs>(EInteractGame::LiveCannon);
        player.Wait(0.6f);
    }
    // The next enemy shot is put off far beyond the length of a test. It is set again after a
    // battle has been reopened.
    void LetTheEnemySleep() { battle->enemy.remainCanShootSec = 1000; }
    Ref<Pop_LiveCannon> Pop() { return PopMgr::Instance()->Find<Pop_LiveCannon>(); }
    /// Nothing floats before the player's cannon.
    bool IsGap() {
        // The ship moves, so the muzzle is looked up for each question. Height does not matter: a
        // rock less than 0.4 to either side counts as in the way, wherever it floats.
        const float x = player.Find("Muzzle_Player")->WorldPosition().x;
        for (auto* rock : Pop()->GetNode().GetAllBelow<Group_LiveCannonObstacle>())
            if (std::abs(rock->GetNode().WorldPosition().x - x) < 0.4f) return false;
        return true;
    }
    // The waiting time has to be over and the last ball gone; one of the two is not enough.
    bool IsLoaded() { return battle->player.remainCanShootSec <= 0 && battle->player.shellPosD.empty(); }
    /// Someone who looks before each shot. Returns the seconds until a ship has sunk.
    void Fight() {
        constexpr float Reaction = 0.1f;
        while (!battle->isEnd) {
            player.Wait(::Test::Player::Frame);
            if (!IsLoaded() || !IsGap()) continue;
            // The gap is not checked again after this delay, so a rock may drift in and take the
            // shot, as with a real player.
            player.Wait(Reaction);
            Fire();
        }
    }
    void Fire() {
        player.Press("Btn_Shoot");
        player.Release();
    }
};

TEST_F(CannonTest, WhoeverWaitsForAGapWinsTheFirstBattle) {
    Begin();
    const float start = GameTime();
    Fight();
    EXPECT_THAT(GameTime() - start, testing::AllOf(testing::Gt(18), testing::Lt(45)));
    EXPECT_EQ(record.winCount, 1);
    EXPECT_EQ(record.diffLevel, 1);

    // The result waits.
    player.Wait(1);
    Reopen("Pop_LiveCannon");
    player.Wait(1.5f);
    EXPECT_TRUE(player.Sees("KKTxt_Win"));
    EXPECT_FALSE(player.Sees("KKTxt_Lose"));
    // Read before the confirming tap, since the award is paid by that tap and not by the victory.
    const int64_t coins = Amount("goods_coin"), award = std::stoll(battle->award[0].awardCount);
    EXPECT_EQ(player.Read("KKTxt_CashNumber"), "+" + std::to_string(award));
    player.Tap("UIBtn_ConfirmButton");
    player.WaitUntilGone("Pop_LiveCannon");
    EXPECT_EQ(Amount("goods_coin"), coins + award);
    EXPECT_EQ(games->nowGame(), EInteractGame::None);
}

TEST_F(CannonTest, ABallFliesOnWhenTheBattleIsOpenedAgain) {
    Begin();
    LetTheEnemySleep();
    // Without a gap a rock could stop the ball before the window is closed.
    player.WaitUntil([&] { return IsGap(); });
    Fire();
    player.Wait(0.2f);
    ASSERT_EQ(battle->player.shellPosD.size(), 1u);
    const Vec2 before = battle->player.shellPosD.begin()->second;
    player.Tap("Pop_LiveCannon/UIBtn_Close");
    const Vec2 left = battle->player.shellPosD.begin()->second;
    EXPECT_GT(left.y, before.y);
    games->OpenInteractGame();
    LetTheEnemySleep();
    // The ball has to appear where it was when the window closed and rest there at first; the wait
    // further down lasts until it climbs again.
    player.Wait(0.3f);
    const Vec3 place = player.Find("cannonBall")->WorldPosition();
    EXPECT_NEAR(place.x, left.x, 0.01f);
    EXPECT_NEAR(place.y, left.y, 0.01f);
    // The ships move again, but this one waits for its ball.
    const float x = battle->player.xPos;
    player.WaitUntil([&] { return player.Find("cannonBall")->WorldPosition().y > left.y; });
    // A ball is still in the air, so this shot must be ignored: the count stays at 1 and the ship
    // stays where it is.
    Fire();
    EXPECT_EQ(battle->player.shootCount, 1);
    EXPECT_EQ(battle->player.xPos, x);
    player.WaitUntil([&] { return battle->player.shellPosD.empty(); });
    player.Wait(0.2f);
    EXPECT_NE(battle->player.xPos, x);
}

TEST_F(CannonTest, ABeginnersEnemyHitsWithEveryFourthShot) {
    Begin();
    const int32_t hearts = battle->player.hp;
    battle->enemy.shootCount = 0;
    int hits = 0;
    // After the twelfth shot the loop goes on until the last ball has landed, or its hit would be
    // missed.
    while (battle->enemy.shootCount < 12 || !battle->enemy.shellPosD.empty()) {
        player.Wait(::Test::Player::Frame);
        // Adds the hearts lost in this frame and fills them up again, so the player cannot sink
        // before the count is done. Twelve shots with every fourth a hit give 3.
        hits += hearts - std::exchange(battle->player.hp, hearts);
    }
    EXPECT_EQ(hits, 3);
}

TEST_F(CannonTest, ABallThatALongFrameCarriesAwayIsAMiss) {
    Begin();
    LetTheEnemySleep();
    player.WaitUntil([&] { return IsGap(); });
    Fire();
    const int32_t hearts = battle->enemy.hp;
    // One single step of five seconds, in which the ball passes the enemy without a frame in
    // between.
    rooms.game.application.Step(5);
    player.Wait(0.1f);
    EXPECT_TRUE(battle->player.shellPosD.empty());
    EXPECT_EQ(battle->enemy.hp, hearts);
    player.Wait(0.6f);
    EXPECT_FALSE(player.Sees("cannonBall")) << "it can be fired again";
}

TEST_F(CannonTest, ThePictureRestsAfterAllExplosions) {
    Begin();
    LetTheEnemySleep();
    Node& picture = *player.Find("Pop_LiveCannon/Tran_PopBody");
    const Vec3 rest = picture.LocalPosition();
    // The pauses make the shakes overlap, and the third follows the second at once. If a shake
    // took the shifted place for its resting place, the picture would not return exactly to where
    // it began.
    for (float pause : {0.1f, 0.f, 0.2f}) {
        Pop()->Shake();
        player.Wait(pause);
    }
    EXPECT_NE(picture.LocalPosition(), rest);
    player.Wait(1);
    EXPECT_EQ(picture.LocalPosition(), rest);
}

TEST_F(CannonTest, DamagePaysByItsShare) {
    LiveCannonCfgsItem row{.MoveSpeedMin = "1",
                           .MoveSpeedMax = "2",
                           .HP = 3,
                           .CoinAwardTime = 90,
                           .CoinAwardMin = 50,
                           .CoinAwardMax = 700,
                           .FansRatio = "0.01",
                           .FansAwardMin = 5,
                           .FansAwardMax = 30};
    LiveCannonGameDataArgs fought;
    fought.cfg = &row;
    GameDataMgr::_LiveRoomUserData->perMinAward = 101;
    GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", 2050);
    // 90 seconds of 101 a minute are 151.
    for (auto& [hearts, coins, fans] : std::vector<std::tuple<int32_t, const char*, const char*>>{
             {3, "50", "5"}, {1, "100", "13"}, {0, "151", "20"}}) {
        // With 3 of 3 hearts left the share is zero and the minimums of 50 and 5 are paid. With 1
        // left it is two thirds: 151 * 2 / 3 gives 100 coins, and one percent of 2050 fans, about
        // 20, gives 13. The same battle is calculated three times, so each call has to replace the
        // earlier award.
        fought.enemy.hp = hearts;
        fought.CalculatAward();
        EXPECT_EQ(fought.award[0].awardCount, coins);
        EXPECT_EQ(fought.award[1].awardCount, fans);
    }
}

}  // namespace
}  // namespace Game
