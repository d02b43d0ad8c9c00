/*
 * Tests the card battles against rivals in two ways. The tests on BattleTest go through the
 * screen: Challenge opens the platform and brings up the first hand, and PlayByHand or the
 * automatic battle carries it to the end. Those on PKRulesTest start a battle without its window
 * and call PKHelper directly. PKHelper keeps the battle in static members, so rounds, cards and
 * scores stay until something resets them, and several tests check that a new battle begins
 * without the remains of the last.
 */
#include <gtest/gtest.h>

#include "Scripts/Competition/Battle/Pop_PKdeal.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Competition/Pop_Platform.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

/// A player with six games who has just signed with the first platform.
struct BattleTest : testing::Test {
    // Stands first because members are made in this order: `player` is part of it, and the
    // references below are taken from the record pointers at that moment.
    RoomsInPlay rooms;
    ::Test::Player& player = rooms.player;
    DailyPKUserDataArgs& today = GameDataMgr::_DailyUserData->_DailyPKUserDataArgs;
    LivePlatformUserData& platforms = *GameDataMgr::_LivePlatformUserData;

    BattleTest() {
        StartRoad::Take("Competition.Init");
        for (auto* id : {"PC_Game_1001", "PC_Game_1002", "Mobile_Game_1001", "Handheld_Game_1001",
                         "Console_Game_1001", "PC_Game_1003"})
            OwnGame(id);
        platforms.SignPlatform("Platform_1");
        // A static switch that outlives the test. It is cleared here and again in the destructor,
        // so that no test inherits it from another.
        PKHelper::mustWin = false;
    }
    ~BattleTest() override { PKHelper::mustWin = false; }

    /// All games as strong as this, so that each battle is won or lost for certain.
    void Practise(int64_t points) {
        // The tests use 500 for a sure win, -100 for a sure loss and 20 where the end is left
        // open.
        for (auto& game : GameDataMgr::_LiveGameUserData->liveGameUserDatas) game.Proficiency = points;
    }
    int64_t Rank() { return platforms.GetCurSignPlatformUserData()->PlatformRank; }
    /// Challenges the weakest rival and looks at the first hand.
    void Challenge() {
        Pop_Platform::Open();
        player.Wait(0.3f);
        // Open is called again for the window it returns, after the rows have had 0.3 s to appear.
        auto* row = Pop_Platform::Open()->TV_AnchoresRanking->CellOf(3);
        row->Touch();
        player.WaitFor("Pop_PKdeal", 20);
        player.Wait(1.5f);
    }
    void PlayByHand() {
        // The playing happens inside the condition: each look either finds the end, plays one card
        // or does nothing. Frames that the taps take don't count towards the 60 s.
        player.WaitUntil(
            [&] {
                // Asked first, so that no card is tapped once the battle is decided.
                if (player.Sees("Pop_PKroundResult/Win") || player.Sees("Pop_PKroundResult/Lose"))
                    return true;
                // While a round's result is showing, a tap on a card would be caught by it, so the
                // tip alone isn't enough.
                if (player.Sees("KKTxt_TipChooseCard") && !player.Sees("Pop_PKroundResult")) {
                    player.Tap("Tran_CardContent/solPkDealCard");
                    player.Wait(0.3f);
                    player.Tap("UIBtn_MakeSureCard");
                }
                return false;
            },
            60, "the end of the battle");
        player.Wait(1.2f);
    }
    Ref<Window_PKGame> Window() {
        return WindowMgr::Instance()->Find<Window_PKGame>(EWindowName::Window_PKGame);
    }
};

TEST_F(BattleTest, AWonBattleTakesTheRivalsRank) {
    Practise(500);
    EXPECT_EQ(Rank(), 10000);
    Challenge();
    EXPECT_EQ(today.remainPKTime, 5);
    EXPECT_FALSE(player.Sees("Window_Main"));
    player.Tap("UIBtn_Continue");
    PlayByHand();
    auto& bag = *GameDataMgr::_InBagItemUserData;
    // Read after the battle and before the ad, so the comparison below shows just what the ad
    // brings.
    const int64_t stamina = bag.GetAmountById("goods_power");
    EXPECT_EQ(Rank(), PKHelper::enemyData.Rank);
    player.Tap("UIBtn_ADGet_Win");
    player.WaitFor("PhoneAd");
    rooms.game.phone.dialogs.Find(rooms.game.phone.dialogs.Top()->id)->secondsLeft = 0;
    // WatchAd would not do here: it waits another 0.3 s, and the second tap has to fall between
    // the end of the ad and the payment.
    player.WaitUntil([&] { return AdsPlayMgr::Reward().IsPaying() && !player.Sees("PhoneAd"); });
    player.Tap("UIBtn_ADGet_Win");
    player.WaitFor("Pop_RankUp");
    EXPECT_FALSE(player.Sees("PhoneAd")) << "an impatient tap starts no second ad";
    EXPECT_EQ(bag.GetAmountById("goods_power"),
              stamina + EngineExtensions::ToLong(PKHelper::awards.back().GetGoodsCount()))
        << "all comes twice";
    player.Wait(2);
    player.Tap("Pop_RankUp/UIBtn_Close");
    EXPECT_TRUE(player.Sees("Pop_Platform"));
    EXPECT_TRUE(player.Sees("Window_Main"));
    EXPECT_FALSE(player.Sees("Window_PKGame"));
}

TEST_F(BattleTest, ALostBattleCanBeFoughtAgainForAnAd) {
    Practise(-100);
    Challenge();
    player.Tap("UIBtn_Continue");
    PlayByHand();
    // A lost battle costs no rank.
    EXPECT_EQ(Rank(), 10000);
    EXPECT_TRUE(player.Sees("Pop_PKroundResult/Lose"));
    player.Tap("UIBtn_ADGet_Lose");
    WatchAd(rooms.game);
    // Back at the beginning of a battle, before the new hand comes up.
    EXPECT_EQ(PKHelper::nowPkStatus, EPKStatus::ChoosePlatform);
    EXPECT_TRUE(Window()->pkCardContents.empty()) << "no card of the last battle";
    // The same number as after a single challenge in the test above, so the second fight has cost
    // no further attempt.
    EXPECT_EQ(today.remainPKTime, 5);
    player.WaitFor("Pop_PKdeal", 20);
    player.Wait(1.5f);
    // The free exchange of the hand is on offer again as well.
    EXPECT_TRUE(player.Sees("UIBtn_FreeGet"));
}

// Whatever the battle waits for just then: a tap, a card that was picked and not played, or nothing.
TEST_F(BattleTest, PlaysItselfFromAnyMoment) {
    Practise(20);
    // Moment 0 goes straight into the fight and touches no card. In 1 a card is picked but not
    // confirmed, in 2 it has just been confirmed, and in 3 that was 0.9 s ago. The automatic
    // battle must take over from all four.
    for (int moment = 0; moment < 4; moment++) {
        if (moment == 0) {
            Window_PKGame::Fight(platforms.GetCurSignPlatformUserData()->CurRankEnemy.back());
            player.WaitFor("UIBtn_AutoBattle");
            player.Wait(2.5f);
        } else {
            Challenge();
            player.Tap("UIBtn_Continue");
            player.WaitFor("KKTxt_TipChooseCard", 10);
            // The announcement of the round lies over the cards until then.
            player.WaitUntilGone("Pop_PKroundResult");
            player.Tap("Tran_CardContent/solPkDealCard");
            player.Wait(0.1f);
            if (moment > 1) player.Tap("UIBtn_MakeSureCard");
            if (moment > 2) player.Wait(0.9f);
        }
        player.Tap("UIBtn_AutoBattle");
        // Counts on Win and Lose standing after all the running states in the enum.
        player.WaitUntil([&] { return PKHelper::nowPkStatus >= EPKStatus::Win; }, 60, "the end");
        player.Wait(1.5f);
        player.Tap(PKHelper::nowPkStatus == EPKStatus::Win ? "UIBtn_Close_Win" : "UIBtn_Close_Lose");
        player.WaitFor("Pop_Platform");
        player.Wait(3);
        // Comes only after some battles, so there is a fixed wait and a look instead of WaitFor.
        // Left open, it would lie in the way of the next challenge.
        if (player.Sees("Pop_RankUp")) player.Tap("Pop_RankUp/UIBtn_Close");
        player.Wait(0.2f);
    }
}

TEST_F(BattleTest, ABattleThatIsLeftHasNeverBeen) {
    Practise(500);
    Challenge();
    player.Tap("UIBtn_Continue");
    player.WaitFor("KKTxt_TipChooseCard", 10);
    player.WaitUntilGone("Pop_PKroundResult");
    player.Tap("Tran_CardContent/solPkDealCard");
    player.Tap("Window_PKGame/UIBtn_Close");
    player.Wait(0.3f);
    player.Tap("Pop_Warning/UIBtn_Confirm");
    player.WaitFor("Pop_Platform");
    player.Wait(2);
    // With 500 points the battle would have been won, so an unchanged rank shows that leaving it
    // gives nothing, and takes nothing either.
    EXPECT_EQ(Rank(), 10000);
    EXPECT_FALSE(player.Sees("Pop_RankUp"));
    Challenge();
    EXPECT_TRUE(Window()->pkCardContents.empty());
    // The card was picked before the battle was left. It is held in a static member and would
    // otherwise turn up in the next one.
    EXPECT_FALSE(PKHelper::playerCurRoundCard);
}

TEST_F(BattleTest, AnotherHandIsFreeOnce) {
    Challenge();
    player.Tap("UIBtn_FreeGet");
    // Tapped while the new cards are still moving, which must not close the popup.
    player.Tap("UIBtn_Continue");
    player.Wait(2);
    ASSERT_TRUE(player.Sees("Pop_PKdeal")) << "the cards were still on their way";
    // The free exchange is used up, so the next one goes by way of an ad.
    player.Tap("UIBtn_ADGet");
    rooms.game.player.WaitFor("PhoneAd");
    // The player has taken the hand before the ad pays.
    auto pop = PopMgr::Instance()->Find<Pop_PKdeal>();
    // Raised directly because the ad covers the button, and Tap would report it as an obstacle.
    pop->UIBtn_Continue->onClick.Raise();
    WatchAd(rooms.game);
    // One exchange is counted, although a free hand was taken and an ad was watched to its end.
    EXPECT_EQ(PKHelper::changeCardCount, 1);
    player.WaitFor("KKTxt_TipChooseCard", 10);
}

TEST_F(BattleTest, OneTapOpensOneOffer) {
    Pop_Platform::Open();
    player.Wait(0.3f);
    // Shows the page again and again. A handler added anew with each showing would make the single
    // tap below open several popups.
    for (int look = 0; look < 4; look++) {
        player.Tap("Pop_Platform/UIBtn_Top10");
        player.Wait(0.4f);
    }
    // Made after those looks, so that the windows they open are not counted.
    Heard<OnUIChangedArgs> opened(MEventType::OnUIChangedArgs);
    player.Tap("Pop_Platform/UIBtn_AddPKCount");
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("Pop_CommonSingleAD"));
    EXPECT_EQ(opened.times, 1);
}

TEST_F(BattleTest, NewClothesAreOfferedWhileTheStoreHasSome) {
    auto& wardrobe = *GameDataMgr::_CharacterDressUserData;
    // Gives the player everything that the store shows, so nothing new is left to offer.
    for (auto* costume : GameDataMgr::CostumeCfgs->GetAllData())
        if (costume->IsShowStore == 1) wardrobe.AddCostume(costume->ID, false);
    Pop_MyPKCardDetail::Open(Pop_MyPKCardDetailOpenArgs{"PC_Game_1001"});
    player.Wait(0.3f);
    EXPECT_EQ(player.Read("UIButtonGoBuyDress"), "暂无新衣");
}

TEST_F(BattleTest, NoCardOfAFullHandHidesAnothersStrength) {
    auto& place = *platforms.GetCurSignPlatformUserData();
    // A new rank alone keeps the old rivals; MeetRivals picks those that belong to rank 60. The
    // hand there has five cards, enough to overlap.
    place.PlatformRank = 60;
    place.MeetRivals();
    Challenge();
    player.Tap("Pop_PKdeal/UIBtn_Continue");
    player.Wait(3);
    auto& hand = Window()->pkCardContents;
    ASSERT_EQ(hand.size(), 5);
    // Compares each card with its right neighbour; the last has none. Adding on the left avoids
    // the wrap-around of size() - 1 for an empty hand.
    for (size_t i = 0; i + 1 < hand.size(); i++) {
        auto* strength = hand[i]->GetNode().FindBelow("KKTxt_BattlePoint_Number");
        EXPECT_LT(strength->WorldRect().Right(), hand[i + 1]->solPkDealCard->GetNode().WorldRect().x) << i;
    }
}

// ---- the rules

struct PKRulesTest : BattleTest {
    using Types = std::vector<ELiveGameType>;

    // Puts a battle in progress without opening the window, so that the rules can be called one at
    // a time.
    PKRulesTest() {
        PKHelper::StartPK(platforms.GetCurSignPlatformUserData()->CurRankEnemy.back());
        PKHelper::ChangePKStatus(EPKStatus::InPK);
    }
    static PKCardInfo Card(const char* id, int64_t ce) { return {id, ce}; }
};

// A smaller rank number is a better place: at 9600 a rival has at least 1, at 8400 at least 4 and
// at most 29. Ranks past the last place give 0 instead of failing.
TEST_F(PKRulesTest, RivalsGrowStrongerTowardsTheTop) {
    EXPECT_EQ(PKHelper::GetEnemyMinCE(9600), 1);
    EXPECT_EQ(PKHelper::GetEnemyMinCE(8400), 4);
    EXPECT_EQ(PKHelper::GetEnemyHighestCE(8400), 29);
    EXPECT_EQ(PKHelper::GetEnemyMinCE(10000), 0);
    EXPECT_EQ(PKHelper::GetEnemyMinCE(20000), 0) << "nobody is there";
    EXPECT_EQ(PKHelper::GetRoundCount(20000), 5);
    // The strength is drawn at random, so one draw would prove little. Both bounds are allowed
    // values.
    for (int i = 0; i < 50; i++) {
        const int64_t strength = PKHelper::RandomGetEnemyCE(8400);
        EXPECT_TRUE(4 <= strength && strength <= 29) << strength;
    }
}

TEST_F(PKRulesTest, ChoosesLikeACleverPlayer) {
    using enum ELiveGameType;
    struct Case {
        const char* why;
        /// Of rounds before; the player's hand; the card to beat, 0 when the player begins; what is taken.
        std::vector<int32_t> results;
        std::vector<int64_t> hand;
        int64_t enemy, taken;
    };
    // When the player begins, the middle is the card at size / 2 in sorted order: 20 of 10, 20,
    // 30, and 25 of 10, 20, 25, 30. Against a 50, the 60 is the weakest that wins, since another
    // 50 would only draw level. When neither 50 nor 40 can win, the 40 is given away.
    const Case cases[] = {
        {"the middle", {}, {30, 10, 20}, 0, 20},
        {"the upper middle", {}, {10, 20, 25, 30}, 0, 25},
        {"all, when one more loss ends it", {-1, -1}, {10, 30, 20}, 0, 30},
        {"little, when a win is near and the rival stronger", {1, 1}, {10, 30, 20}, 0, 10},
        {"just enough", {}, {40, 50, 60, 70}, 50, 60},
        {"what is missed least", {}, {50, 40}, 50, 40},
    };
    // No card of the hand fits the round.
    for (auto& [why, results, hand, enemy, taken] : cases) {
        PKHelper::perRoundInfos.clear();
        for (int32_t i = 0; i < 5; i++)
            PKHelper::perRoundInfos.push_back({i, PerRoundInfo::NotPlayed, Console});
        // The results go in before StartNextRound, so that the current round is one not yet
        // played: after {1, 1} it is the third.
        for (size_t i = 0; i < results.size(); i++) PKHelper::perRoundInfos[i].result = results[i];
        PKHelper::StartNextRound();
        PKHelper::playerPKCards.clear();
        for (int64_t ce : hand) PKHelper::playerPKCards.push_back(Card("PC_Game_1001", ce));
        // Stronger than any card in the cases, which is what makes the rival the stronger side.
        PKHelper::enemyPKCards = {Card("PC_Game_1002", 90)};
        if (enemy) PKHelper::enemyCurRoundCard = Card("PC_Game_1002", enemy);
        EXPECT_EQ(PKHelper::ChooseCard(true, enemy == 0)->ceValue, taken) << why;
    }
    PKHelper::playerPKCards.clear();
    // An empty hand gives no card, and the caller has to check for that.
    EXPECT_FALSE(PKHelper::ChooseCard(true, true));
}

TEST_F(PKRulesTest, ARoundsOwnKindCountsMore) {
    PKHelper::curRoundInfo->liveGameType = ELiveGameType::PC;
    // By bare strength 10 loses to 45. The player wins because the round is for PC games and only
    // the player's card is one.
    PKHelper::CompareCard(Card("PC_Game_1001", 10), Card("Mobile_Game_1001", 45));
    EXPECT_EQ(PKHelper::playerScore, 1);
    EXPECT_EQ(PKHelper::curRoundInfo->result, 1);
    PKHelper::StartNextRound();
    EXPECT_EQ(PKHelper::curRoundInfo->round, 1);
}

TEST_F(PKRulesTest, EqualScoresLose) {
    const int32_t results[] = {1, 0, -1};
    for (size_t i = 0; i < 3; i++) PKHelper::perRoundInfos[i].result = results[i];
    // One win, one draw and one loss make 1 to 1. With no round left, StartNextRound ends the
    // battle, and a tie goes to the rival.
    PKHelper::playerScore = PKHelper::enemyScore = 1;
    PKHelper::StartNextRound();
    EXPECT_EQ(PKHelper::nowPkStatus, EPKStatus::Lose);
    EXPECT_EQ(PKHelper::awards.back().GetGoodsID(), "goods_power");
    EXPECT_EQ(PKHelper::awards.size(), 3u);
}

}  // namespace
}  // namespace Game
