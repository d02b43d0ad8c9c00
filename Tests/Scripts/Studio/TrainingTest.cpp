/*
 * Plays the training, a game of finding pairs among 18 cards, and checks the deal, the flips, the
 * prizes, the ads and what is reported to analytics. Begin moves the camera out and opens the pop;
 * the helpers then look up each card's id to turn matching or differing cards on purpose. Prizes
 * are measured as a change in the sum of all goods, and a camera height of 0 shows that the rooms
 * are back.
 */
#include <gtest/gtest.h>

#include <set>

#include "Engine/Scene/Stage.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/Studio/Training/Pop_StaffTrain.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/Analytics.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

/// A player before the cards of a training.
struct TrainingTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    // The very object the game reads, with const cast away, so a test can set the number of flips
    // or the price. A change has to come before Begin to count for that round.
    SmallGameSettings& settings =
        const_cast<SmallGameSettings&>(*GameDataMgr::GameSettings->m_SmallGameSettings);
    Ref<Pop_SmallGameStudio> pop;

    TrainingTest() {
        game.Take({"Rules.Init", "GameObserverMgr.Init"});
        // Analytics have to be started before a round, as Told reads what they report to the
        // phone.
        game.phone.analytics.Start("", "");
    }

    std::vector<std::string> Told() { return Reported(game.phone, "培训游戏"); }
    void Begin() {
        GameRootMgr::Instance->MoveCameraOutside();
        pop = Pop_SmallGameStudio::Open();
        player.Wait(0.3f);
    }
    float CameraHeight() { return UIMgr::Instance->uiCamera->GetNode().LocalPosition().y; }
    // Takes the card's place relative to the camera and turns world units into the units of a tap
    // by 100: a card 1.5 to the right of the camera is tapped at x 150. There is no wait, so two
    // turns can follow each other directly.
    void Turn(size_t card) {
        auto place = pop->_StudioCards[card]->GetNode().WorldPosition() -
                     UIMgr::Instance->uiCamera->GetNode().WorldPosition();
        player.TapAt(Vec2{place.x, place.y} * 100);
    }
    /// Where its partner lies.
    size_t PartnerOf(size_t card) {
        // Two cards belong together when their ids are equal. Without a partner the card itself is
        // returned, which callers must read as not found.
        for (size_t i = 0; i < 18; i++)
            if (i != card && pop->_StudioCards[i]->ID_cfg == pop->_StudioCards[card]->ID_cfg) return i;
        return card;
    }
    void FindPairs(int count) {
        for (size_t i = 0; i < 18 && count > 0; i++) {
            // Each pair is met twice in the loop and turned only at its lower card. With partners
            // at 2 and 7 it is turned at 2 and skipped at 7.
            if (PartnerOf(i) < i) continue;
            Turn(i);
            Turn(PartnerOf(i));
            count--;
        }
    }
    void TurnTwoThatDiffer() {
        Turn(0);
        // Card 1 might be the partner of card 0; then card 2 cannot be, as an id lies on two cards
        // only. The wait lets the wrong pair be dealt with before the next turn.
        Turn(PartnerOf(0) == 1 ? 2 : 1);
        player.Wait(1.2f);
    }
    // Adds up the counts of all goods whatever they are, so the tests need not know which prizes
    // were drawn.
    int64_t Belongings() {
        int64_t all = 0;
        for (auto* each : bag.GetList()) all += each->Count();
        return all;
    }
};

TEST_F(TrainingTest, SplitsOnePairBetweenTheHalvesOfTheTable) {
    std::set<size_t> places;
    for (int game = 0; game < 20; game++) {
        Begin();
        int split = 0;
        // Nine cards in the first half cannot all pair up among themselves, so at least one pair
        // must be split; exactly one is allowed. Its second card must not lie at the same place in
        // the other half, such as 3 and 12.
        for (size_t i = 0; i < 9; i++) {
            const size_t partner = PartnerOf(i);
            ASSERT_NE(partner, i);
            if (partner < 9) continue;
            split++;
            places.insert(partner);
            EXPECT_NE(partner, i + 9);
        }
        EXPECT_EQ(split, 1);
        pop->Close();
    }
    // Over 20 deals the split card has to turn up in at least four places, or its position would
    // be as good as fixed.
    EXPECT_GT(places.size(), 3u) << "it can be anywhere";
}

TEST_F(TrainingTest, PaysForAllPairsAndBringsTheRoomsBack) {
    Begin();
    FindPairs(9);
    player.WaitFor("Pop_SmallGameStudioResult");
    player.Wait(1.2f);
    // Taken while the result is already open: the prizes are only added when a button is tapped,
    // and doubled prizes make an even sum.
    const int64_t before = Belongings();
    player.Tap("UIBtn_Double");
    WatchAd(game);
    const int64_t twice = Belongings() - before;
    EXPECT_GT(twice, 0);
    EXPECT_EQ(twice % 2, 0);
    player.WaitUntilGone("Pop_SmallGameStudio");
    EXPECT_EQ(CameraHeight(), 0);
    EXPECT_EQ(Told().back(), "宝箱个数:3");
}

TEST_F(TrainingTest, EndsWhenTheLastFlipFindsNoPartner) {
    // With a single flip no pair can be completed, so the round must end by itself and report
    // zeros.
    settings.StudioVim = 1;
    Begin();
    Turn(4);
    player.WaitUntilGone("Pop_SmallGameStudio");
    EXPECT_EQ(Told(), (std::vector<std::string>{"奖励个数:0", "宝箱个数:0"}));
    EXPECT_EQ(CameraHeight(), 0);
}

TEST_F(TrainingTest, SellsMoreFlipsForAnAd) {
    settings.StudioVim = 4;
    Begin();
    // Two of the four flips are used, and the ad adds to the two left. Without it the next two
    // would be the last and end the round.
    TurnTwoThatDiffer();
    player.Tap("UIBtn_AddVim");
    player.Wait(0.3f);
    player.Tap("UIBtn_ADGet");
    WatchAd(game);
    EXPECT_EQ(player.Read("KKTxt_Vim"), ToText(2 + settings.StudioAdAdd));
    TurnTwoThatDiffer();
    EXPECT_FALSE(pop->isRunSettlement);
}

TEST_F(TrainingTest, HoldsToWhatBeganFirst) {
    // A pair uses two of the three flips, so the third one ends the round while the question about
    // leaving is open.
    settings.StudioVim = 3;
    Begin();
    Turn(0);
    Turn(PartnerOf(0));
    player.Tap("Pop_SmallGameStudio/_UIBtn_Close");
    player.Wait(0.3f);
    // The end closes the question, and from then on nobody leaves.
    pop->_StudioCards[PartnerOf(0) == 1 ? 2 : 1]->Btn_CardClick();
    player.Wait(0.1f);
    EXPECT_FALSE(player.Sees("Pop_Warning"));
    player.WaitUntilGone("Pop_SmallGameStudio");
    EXPECT_EQ(Told(), (std::vector<std::string>{"奖励个数:0", "宝箱个数:0"}));

    // Drops the reports of the first round, so the second is judged by its own.
    game.phone.bridge.ForgetCalls();
    player.Wait(1);
    Begin();
    player.Tap("Pop_SmallGameStudio/_UIBtn_Close");
    player.Wait(0.3f);
    player.Tap("Pop_Warning/UIBtn_Confirm");
    // Here leaving was confirmed first. Three clicks would use up all flips, yet they must not
    // start a settlement on top of it.
    for (size_t i = 0; i < 3; i++) pop->_StudioCards[i]->Btn_CardClick();
    EXPECT_FALSE(pop->isRunSettlement);
    player.WaitUntilGone("Pop_SmallGameStudio");
    EXPECT_EQ(Told(), std::vector<std::string>{"奖励个数:退出"});
}

TEST_F(TrainingTest, AddsOnlyWhatIsMissingToTheDouble) {
    Begin();
    pop->TestPop(3);
    player.Wait(1.4f);
    const int64_t before = Belongings();
    player.Tap("UIBtn_Double");
    player.WaitFor("PhoneAd");
    // Ends the ad's countdown directly, so that the test can act between the closing of the ad and
    // its payment. The single prize is taken in that gap, and the ad may then add one more share,
    // not two.
    game.phone.dialogs.Find(game.phone.dialogs.Top()->id)->secondsLeft = 0;
    player.WaitUntilGone("PhoneAd");
    // In the moment before the ad pays.
    player.Tap("UIBtn_Get");
    const int64_t once = Belongings() - before;
    EXPECT_GT(once, 0);
    player.Wait(0.5f);
    EXPECT_EQ(Belongings() - before, 2 * once);
}

TEST_F(TrainingTest, TakesStaminaExceptInAGuide) {
    settings.StudioConsumePower = 10;
    // Each row holds whether a guide runs, the stamina before, the stamina after and whether the
    // game begins. Exactly 10 are enough, 9 are refused and kept, and a guide begins with none.
    for (auto [isGuiding, stamina, left, begins] :
         {std::tuple{false, 10, 0, true}, {false, 9, 9, false}, {true, 0, 0, true}}) {
        // Copies the value into the function, which stays in place after this turn of the loop.
        Neighbours::IsGuiding = [isGuiding = isGuiding] { return isGuiding; };
        bag.ForceSetItemAmount("goods_power", stamina);
        Pop_StaffTrain::Open();
        player.Wait(0.3f);
        player.Tap("Pop_StaffTrain/_Btn");
        EXPECT_EQ(bag.GetAmountById("goods_power"), left);
        player.Wait(2.5f);
        EXPECT_FALSE(player.Sees("Pop_StaffTrain"));
        EXPECT_EQ(player.Sees("Pop_SmallGameStudio"), begins);
        PopMgr::Instance()->CloseAll();
        EXPECT_EQ(CameraHeight(), 0);
    }
    // The function is shared by the whole program, so it is put back for the tests that follow.
    Neighbours::IsGuiding = [] { return false; };
}

}  // namespace
}  // namespace Game
