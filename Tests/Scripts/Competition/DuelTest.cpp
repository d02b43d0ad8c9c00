/*
 * Tests the duels, in which player and rival race to fill a bar by tapping, with shots at a target
 * in between. Some tests come in through FBtn_Solo as a player would, Begin goes straight to the
 * popup, and the last ones call SoloHelper without any screen. The screen and the tests share the
 * one SoloHelper: taps change it, and the tests read power, rival's taps and result from it.
 */
#include <gtest/gtest.h>

#include "Scripts/Competition/Duel/FBtn_Solo.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

/// A player with one game and enough fans to be challenged.
struct DuelTest : testing::Test {
    RoomsInPlay rooms;
    ::Test::Player& player = rooms.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    // A fresh one for each test. The reference holds until the next Dispose, so no test may
    // dispose of it on the way.
    SoloHelper& duel = FreshDuel();

    DuelTest() {
        OwnGame("PC_Game_1001");
        bag.ForceSetItemAmount("goods_fans", 3000);
        player.Wait(0.1f);
    }
    static SoloHelper& FreshDuel() {
        SoloHelper::Dispose();
        return SoloHelper::Instance();
    }

    void Begin(int32_t shots) {
        duel.SpawnASoloData();
        Pop_Solo::Open();
        player.Wait(0.3f);
        player.Tap("UIBtn_StartSolo");
        // Set after the start, in place of the number the duel came with. With 0 no shooting
        // interrupts, and taps alone decide.
        duel.QTECount = shots;
        player.Wait(0.1f);
    }
    void Tap(int times) {
        // A tap takes five frames and the wait six, so fifty taps last about nine seconds, time in
        // which the rival taps too.
        for (int i = 0; i < times; i++) {
            player.Tap("UIBtn_TapAddPower");
            player.Wait(0.1f);
        }
    }
    /// Taps the button again in the moment before the ad pays. That starts no other ad.
    void WatchAdImpatiently(const char* button) {
        player.Tap(button);
        player.WaitFor("PhoneAd");
        auto& phone = rooms.game.phone;
        phone.dialogs.Find(phone.dialogs.Top()->id)->secondsLeft = 0;
        // The moment that matters: the ad is off the screen and its reward not yet paid.
        player.WaitUntil([&] { return AdsPlayMgr::Reward().IsPaying() && !player.Sees("PhoneAd"); });
        player.Tap(button);
        player.Wait(0.3f);
        EXPECT_FALSE(player.Sees("PhoneAd"));
    }
    /// Fires when the target is in the middle of the sight, or at its edge. It moves on by a quarter of
    /// the width of the sight before the finger is up again.
    void Shoot(bool hits) {
        player.WaitFor("UIBtn_Shoot");
        player.Wait(0.8f);
        player.WaitUntil([&] {
            // The target swings to both sides, so only the distance from the middle counts.
            const float x = std::abs(player.Find("Pop_Solo_QTEgame_Sniper/target")->LocalPosition().x);
            return hits ? x < 15 : x > 150;
        });
        player.Tap("UIBtn_Shoot");
        player.WaitUntilGone("Pop_Solo_QTEgame_Sniper");
    }
};

TEST_F(DuelTest, ARivalChallengesAndAWinPays) {
    const int64_t stamina = bag.GetAmountById("goods_power");
    player.Tap("FBtn_Solo");
    player.Wait(0.3f);
    player.Tap("UIBtn_MakeSure");
    player.Wait(0.3f);
    // The challenge is paid for when it is accepted, before the duel starts.
    EXPECT_EQ(bag.GetAmountById("goods_power"), stamina - 6);
    player.Tap("UIBtn_StartSolo");
    duel.QTECount = 0;
    // Fifty taps fill the bar exactly, and that is not yet a win; the next one is.
    Tap(50);
    EXPECT_FALSE(duel.isEnd) << "the goal must be exceeded";
    Tap(1);
    EXPECT_TRUE(duel.isWin);
    player.WaitFor("UIBtn_Double");
    WatchAdImpatiently("UIBtn_Double");
    // The win is worth 9 fans, and the ad doubles it to 18. The second tap must not add another 9.
    EXPECT_EQ(bag.GetAmountById("goods_fans"), 3000 + 2 * 9);
    EXPECT_FALSE(player.Sees("Pop_Solo"));
    EXPECT_EQ(player.Read("FBtn_Solo/KKTxt_CountDown").substr(0, 2), "20") << "minutes of rest";

    // An ad ends it at once.
    player.Wait(1);
    player.Tap("FBtn_Solo");
    player.Wait(0.3f);
    player.Tap("UIBtn_ADGet");
    WatchAd(rooms.game);
    EXPECT_TRUE(player.Sees("Pop_SoloMakeSure"));
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD"));
    EXPECT_EQ(GameDataMgr::_DailyUserData->_DailySoloUserDataArgs._SoloRemoveCDCount, 4);
}

TEST_F(DuelTest, NoAdEndsARestThatIsOver) {
    // Starts a rest by hand, and the button is told to look at once. The rest is then ended while
    // the offer of an ad is already open, so the tap on it has to lead on without an ad.
    GameDataMgr::_TempUserData->Set("SoloCD", TimeHelper::GetServerTime());
    FBtn_Solo::Instance->CheckNeedCountDown();
    player.Tap("FBtn_Solo");
    player.Wait(0.3f);
    GameDataMgr::_TempUserData->Set("SoloCD", 0);
    player.Tap("Pop_CommonSingleAD/UIBtn_ADGet");
    player.Wait(0.3f);
    EXPECT_FALSE(player.Sees("PhoneAd"));
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD"));
    EXPECT_TRUE(player.Sees("Pop_SoloMakeSure"));
}

TEST_F(DuelTest, ShotsMoveTheBarsAndPauseTheTaps) {
    Begin(2);
    Tap(15);
    const int64_t taps = duel.nowTapCount;
    Shoot(true);
    player.Wait(0.3f);
    EXPECT_TRUE(Pop_Solo::Open()->Is_Solo_QTEgame()) << "the bar is on its way";
    player.Wait(1);
    // Fifty taps fill the bar, so fifteen make 0.3 of it, and the hit adds 0.1.
    EXPECT_FLOAT_EQ(duel.nowPower, duel.totalPower * 0.4f);
    // nowTapCount is the rival's, who must stand still during the shot; two taps are allowed for
    // the moments around it.
    EXPECT_LE(duel.nowTapCount, taps + 2);
    Tap(15);
    const int64_t before = duel.nowTapCount;
    Shoot(false);
    // A miss gives the rival five taps at once.
    EXPECT_EQ(duel.nowTapCount, before + 5);
}

TEST_F(DuelTest, LongFramesLoseNoTap) {
    Begin(0);
    for (float seconds : {0.05f, 0.04f}) {
        const float before = duel.nowPower;
        // Makes every frame last this long. Press and Release take one frame each, so ten taps fit
        // into 20 frames: 1 s at 0.05, 0.8 s at 0.04. It refers to the loop's `seconds` and is
        // good only within this round.
        player.pass = [&] { rooms.game.application.Step(seconds); };
        for (int i = 0; i < 10; i++) {
            player.Press("UIBtn_TapAddPower");
            player.Release();
        }
        EXPECT_FLOAT_EQ(duel.nowPower - before, 10 * duel.ownPerTapAddPower) << seconds;
    }
}

TEST_F(DuelTest, NobodyTapsWhileThePlayerIsAsked) {
    Begin(0);
    player.Wait(1);
    player.Tap("Pop_Solo/UIBtn_Close");
    const int64_t taps = duel.nowTapCount;
    player.Wait(2);
    // The question whether to leave stops the rival as well; after Cancel he goes on.
    EXPECT_EQ(duel.nowTapCount, taps);
    player.Tap("Pop_Warning/UIBtn_Cancel");
    player.Wait(1.5f);
    EXPECT_GT(duel.nowTapCount, taps);
    // Closed from outside it has been left.
    PopMgr::Instance()->CloseAll();
    // A duel closed this way counts as fought and brings the full rest of 1200 s, the 20 minutes
    // that follow a win.
    EXPECT_TRUE(duel.isBattle);
    EXPECT_EQ(SoloHelper::GetRemainCD(), 1200);
}

TEST_F(DuelTest, ALostDuelCanBeFoughtAgain) {
    Begin(0);
    // The player never taps, so the rival fills his bar alone, with 51 taps.
    player.WaitFor("UIBtn_TryAgain", 25);
    EXPECT_FALSE(duel.isWin);
    EXPECT_EQ(duel.nowTapCount, 51);
    const std::string rival = duel.otherCharacterName;
    WatchAdImpatiently("UIBtn_TryAgain");
    EXPECT_TRUE(player.Sees("UIBtn_StartSolo"));
    // The second try is against the same rival and has its two shots again, although Begin had set
    // none.
    EXPECT_EQ(duel.otherCharacterName, rival);
    EXPECT_EQ(duel.QTECount, 2);
}

TEST_F(DuelTest, ALateAdAddsOnlyWhatIsMissing) {
    duel.SpawnASoloData();
    duel.isEnd = duel.isWin = true;
    duel.soloWinAwards = {DefaultGoods("goods_ExpBook", "10")};
    const int64_t books = bag.GetAmountById("goods_ExpBook");
    // Pays the plain 10. The first call with true adds the 10 missing for double, the second finds
    // nothing missing: 20 in all, and one win counted.
    duel.GetAward(false);
    duel.GetAward(true);
    duel.GetAward(true);
    EXPECT_EQ(bag.GetAmountById("goods_ExpBook"), books + 20);
    EXPECT_EQ(GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.totalSoloWinCount, 1);
}

TEST_F(DuelTest, TheRivalFollowsThePlayersLevel) {
    struct Case {
        int64_t own, daily;
        int32_t rival;
    };
    // All three fit the larger of the daily level and the player's own less two: 10 - 2 gives 8,
    // 11 - 2 gives 9, and at level 1 the daily 6 stands.
    for (auto [own, daily, rival] : {Case{10, 8, 8}, Case{11, 8, 9}, Case{1, 6, 6}}) {
        GameDataMgr::_CharacterUserData->PCLevel = own;
        GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.curLevel = daily;
        duel.isBattle = true;
        duel.SpawnASoloData();
        EXPECT_EQ(duel.otherLevel, rival);
        // Never hopeless: five taps a second are enough, with both shots.
        const float seconds = float(duel.othertapCount) * duel.otherTapIntv;
        // The two shots bring 0.1 of the bar each, so 0.8 is left for taps, within the time the
        // rival needs for all of his.
        EXPECT_LT(duel.totalPower * 0.8f / duel.ownPerTapAddPower / seconds, 5);
    }
}

// What must be given comes at the latest with the fourth duel.
TEST_F(DuelTest, GoodsThatDidNotComeForLongComeFirst) {
    duel.SpawnASoloData();
    // Three duels that paid nothing, so the next is the fourth.
    for (int i = 0; i < 3; i++) duel.SetSoloOutAwardData({});
    SoloAwardInfo due, other;
    due.GoodsID = "Materia_CharProperty_PC";
    other.GoodsID = "unknown";
    // So heavy that a draw by weight all but surely takes it; `due` can come first only by its
    // long absence.
    other.Weight = 1000000;
    EXPECT_EQ(SoloHelper::JustAward({&other, &due}, 1), std::vector<const SoloAwardInfo*>{&due});
    // Now it has been paid, the count starts over and weight decides again.
    duel.SetSoloOutAwardData({DefaultGoods("Materia_CharProperty_PC", "1")});
    EXPECT_EQ(SoloHelper::JustAward({&other, &due}, 1), std::vector<const SoloAwardInfo*>{&other});
}

}  // namespace
}  // namespace Game
