/*
 * Checks the small games that viewers ask for during a live: the reel that picks one, the award
 * formula, the quiz and the reporting of comments. The tests stand on LiveWithGames, which has a
 * live running and can start a given game without the reel. A game's data outlives its popup, so
 * closing and reopening must continue at the same question, comment or result. The current game
 * goes back to None when its result is claimed or the live ends.
 */
#include <gmock/gmock.h>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/MiniGames/Pop_Interact.h"
#include "Scripts/MiniGames/Pop_LiveBarrage.h"
#include "Scripts/MiniGames/Pop_LiveQA.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Tables/GameSettings.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/MiniGames/LiveWithGames.h"

namespace Game {
namespace {

using ExtendMethods::_ToLanguage;

// ---- the reel

TEST_F(LiveWithGames, AReelPicksAnotherGameThanTheLast) {
    // Leaves LiveAQ behind as the last game with none running, which is the state the reel has to
    // choose from.
    games->SetNowGame(EInteractGame::LiveAQ);
    games->SetNowGame(EInteractGame::None);
    Heard<OnCommonStringArgs> begun(MEventType::OnStartLiveInteractArgs);
    player.Tap("LiveRoom_Bubble/uiBtn");
    player.WaitFor("Pop_Interact");
    player.Wait(1);
    player.Tap("Pop_Interact/UIBtn_Confirm");
    player.Wait(3);
    ASSERT_EQ(games->nowGame(), EInteractGame::None) << "it still glides";
    // The finger is on the reel.
    player.TapAt({160, -100});
    player.Wait(2);
    // Touching the gliding reel must neither stop it nor make it choose a second time.
    EXPECT_EQ(begun.times, 1);
    EXPECT_NE(games->nowGame(), EInteractGame::None);
    EXPECT_NE(games->nowGame(), EInteractGame::LiveAQ);
    // A choice uses up the gathered progress, whereas closing the reel early keeps it, as a later
    // test shows.
    EXPECT_EQ(GameDataMgr::_LiveUserData->interactProgress, 0);
    EXPECT_FALSE(player.Sees("Pop_Interact"));
    EXPECT_EQ(PopMgr::Instance()->GetNowActivePopAmount(), 1) << "the game is open";
}

TEST_F(LiveWithGames, AClipCanTurnTheReelInItsOwnWay) {
    player.Tap("LiveRoom_Bubble/uiBtn");
    player.Wait(1);
    auto pop = PopMgr::Instance()->Find<Pop_Interact>();
    // Fills the reel and starts its routine directly, without the confirm button. The choice must
    // still come from the routine itself, between 2.4 and 3.9 seconds after its start.
    Engine::CallMethod(*pop, "SpawnGameCell");
    pop->StartRoutine(pop->StartScroll());
    player.Wait(2.4f);
    EXPECT_EQ(games->nowGame(), EInteractGame::None);
    player.Wait(1.5f);
    EXPECT_NE(games->nowGame(), EInteractGame::None);
}

TEST_F(LiveWithGames, WhoeverClosesTheReelChoosesNothing) {
    const int64_t gathered = GameDataMgr::_LiveUserData->interactProgress;
    player.Tap("LiveRoom_Bubble/uiBtn");
    player.Wait(1);
    player.Tap("Pop_Interact/UIBtn_Confirm");
    // The cross, in the moment before it comes to rest.
    player.WaitUntil([&] {
        // The reel's own speed marks the moment to act, which holds better than a fixed time
        // counted from the tap.
        return PopMgr::Instance()->Find<Pop_Interact>()->GetNode().GetBelow<AutoCenterList>()->Speed == 30;
    });
    player.Wait(0.4f);
    player.Tap("Pop_Interact/UIBtn_Close");
    player.WaitUntilGone("Pop_Interact");
    // Time enough for a routine that survived the closing to make its choice after all, which the
    // checks below would notice.
    player.Wait(1);
    EXPECT_EQ(games->nowGame(), EInteractGame::None);
    EXPECT_EQ(GameDataMgr::_LiveUserData->interactProgress, gathered);
}

// ---- awards

struct AwardCase {
    // The first three values go in: coins per minute, fans owned and the score from 0 to 1. The
    // last two are the awards expected.
    int64_t perMinute, fans;
    float score;
    int64_t coins, newFans;
};

TEST_F(LiveWithGames, AGamePaysByHowItWasPlayed) {
    // Only the score is replaced, so the award methods under test are the inherited ones.
    struct Game : ScoredGameDataArgs {
        float score = 0;
        float Score() const override { return score; }
    } game;
    SmallGameSettings rules;
    rules.InteractAwardGold = 20;
    rules.InteractAwardGoldMin = 30;
    rules.InteractAwardGoldMax = 5000;
    rules.InteractAwardFansRate = "0.01";
    rules.InteractAwardFansMin = 3;
    rules.InteractAwardFansMax = 400;
    // The local rules stand in for the table's, so that changed tables do not break the numbers
    // below. They are declared first and therefore outlive this object.
    Instead settings(GameDataMgr::GameSettings->m_SmallGameSettings, &rules);
    // Coins are perMinute * 20 * score and fans are fans * 0.01 * score, each kept within its
    // limits. The third row gives 7 * 20 * 0.6 = 84 coins and 7.4 fans, rounded up to 8. The
    // second falls to the minimum, and the last is cut from 20000 to 5000 coins and from 900 to
    // 400 fans.
    for (auto& each : std::vector<AwardCase>{{100, 10000, 1, 2000, 100},
                                             {100, 10000, 0, 30, 3},
                                             {7, 1234, 0.6f, 84, 8},
                                             {1000, 90000, 1, 5000, 400}}) {
        GameDataMgr::_LiveRoomUserData->perMinAward = each.perMinute;
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_fans", each.fans);
        game.score = each.score;
        EXPECT_EQ(game.CalculateAwardCoin(), each.coins) << each.perMinute;
        EXPECT_EQ(game.CalculateAwardFans(), each.newFans) << each.fans;
    }
}

// ---- the quiz

struct QuizTest : LiveWithGames {
    // Set by Begin and owned by the helper. It stays usable while the popup is closed and
    // reopened.
    LiveAQGameDataArgs* quiz = nullptr;

    void Begin() {
        quiz = &Play<LiveAQGameDataArgs>(EInteractGame::LiveAQ);
        player.Wait(0.5f);
    }
    void ChooseFans() {
        // Fan_4 is tapped twice and must be neither added again nor taken out. Fan_5 comes sixth,
        // when the five places are taken.
        for (auto* fan : {"Fan_2", "Fan_4", "Fan_4", "Fan_6", "Fan_1", "Fan_3", "Fan_5"}) player.Tap(fan);
        player.Wait(2);
    }
    void Answer(bool isRight) {
        auto& options = quiz->GetNowQA()->aqCfg->Options;
        // The buttons need not follow the table's order, so the text on each is compared with the
        // translated options until one with the wanted correctness is found.
        for (std::string number : {"1", "2", "3"})
            for (auto& option : options)
                if ((option.IsCorrect == 1) == isRight &&
                    player.Read("KKTxt_Button" + number) == _ToLanguage(option.OptionDesID)) {
                    player.Tap("UIBtn_Choice" + number);
                    return;
                }
        // Leaves only this helper: the failure is recorded, but the calling test runs on.
        FAIL() << "no such answer";
    }
};

TEST_F(QuizTest, FiveOfSixViewersAskInTheirOrder) {
    Begin();
    player.Tap("Fan_2");
    // Closes the choice halfway. ChooseFans then taps Fan_2 again, and it must still be there
    // exactly once, in first place.
    Reopen("Pop_LiveQA");
    ChooseFans();
    // Indexes count from 0, so Fan_2 is 1. The order is that of the taps, and the questions below
    // are asked in it.
    EXPECT_THAT(quiz->selectFans, testing::ElementsAre(1, 3, 5, 0, 2));
    const int64_t energy = LiveHelper::nowEnergy();
    for (size_t question = 0; question < 5; question++) {
        EXPECT_EQ(player.Read("askerName"), quiz->fansName[size_t(quiz->selectFans[question])]);
        EXPECT_EQ(player.Read("KKTxt_Title_Question"), Format(_ToLanguage("问题({0}/{1})"), question + 1, 5));
        EXPECT_FALSE(player.Sees("KKImg_Correct_icon1") || player.Sees("KKImg_Correct_icon2") ||
                     player.Sees("KKImg_Correct_icon3"));
        // Only the third answer is wrong, which makes the score 4 / 5 = 0.8.
        Answer(question != 2);
        EXPECT_TRUE(player.Sees("KKImg_Correct_icon1") || player.Sees("KKImg_Correct_icon2") ||
                    player.Sees("KKImg_Correct_icon3"));
        // Leaves right after an answer, before the next question has come. The next round expects
        // question 3, so the answered one is neither repeated nor skipped.
        if (question == 1) Reopen("Pop_LiveQA");
        player.Wait(1.2f);
    }
    EXPECT_EQ(quiz->Score(), 0.8f);
    auto& rules = *GameDataMgr::GameSettings->m_SmallGameSettings;
    EXPECT_GE(LiveHelper::nowEnergy() - energy, rules.InteractWinAddEnergy) << "it has flown to the bar";
}

TEST_F(QuizTest, AResultWaitsAndIsPaidOnce) {
    Begin();
    ChooseFans();
    for (int question = 0; question < 5; question++) {
        Answer(true);
        player.Wait(1.2f);
    }
    Reopen("Pop_LiveQA");
    player.Wait(1);
    // Both are read before the claim, while the game and its score still exist.
    const int64_t award = quiz->CalculateAwardCoin(), coins = Amount("goods_coin");
    EXPECT_EQ(player.Read("KKTxt_CashNumber"), Format("+{0}", award));
    player.Tap("UIBtn_ConfirmButton");
    player.TapAt({0, -300});
    // A second touch follows the first at once, before the popup has gone, and the award must
    // still be added only once.
    EXPECT_EQ(Amount("goods_coin"), coins + award);
    player.WaitUntilGone("Pop_LiveQA");
    EXPECT_EQ(games->nowGame(), EInteractGame::None);
}

// ---- the reports

TEST_F(LiveWithGames, CommentsAreReportedOneAfterTheOther) {
    auto& game = Play<ReportBarrageGameDataArgs>(EInteractGame::ReportBarrage);
    for (size_t i = 0; i < game.selectBarrage.size(); i++) {
        auto& line = game.selectBarrage[i];
        EXPECT_EQ(player.Read("KKTxt_Question"), _ToLanguage(line.barrageCfg->ContentID));
        // The reasons may stand on either side, so the left label decides which button is the
        // right one.
        const bool isLeftRight = player.Read("leftTxt") == games->ConvertTagToString(line.correctAnswer);
        // Wrong for the first comment and right for the others. With the right reason on the left,
        // i = 0 compares true with false and taps right; i = 1 compares true with true and taps
        // left.
        player.Tap(isLeftRight == (i > 0) ? "UIBtn_LiveBarrageChoice_Left" : "UIBtn_LiveBarrageChoice_Right");
        // Too late to think again.
        player.Tap("UIBtn_LiveBarrageChoice_Left");
        // The second tap falls on a comment that is already decided and must not count as another
        // report.
        EXPECT_EQ(game.GetReporterCount(), int32_t(i) + 1);
        player.Wait(0.7f);
        if (i == 2) Reopen("Pop_LiveBarrage");
    }
    // One mistake among five comments.
    EXPECT_EQ(game.Score(), 0.8f);
    player.Wait(1);
    Reopen("Pop_LiveBarrage");
    player.Wait(1);
    const int64_t coins = Amount("goods_coin"), award = game.CalculateAwardCoin();
    player.Tap("UIBtn_ConfirmButton");
    EXPECT_EQ(Amount("goods_coin"), coins + award);
    EXPECT_FALSE(player.Sees("Pop_LiveBarrage"));
}

// A comment's own reasons are never offered as the wrong one.
TEST_F(LiveWithGames, EachCommentHasOneRightReason) {
    // Has to be set before the data is built, because the constructor then takes in all the bad
    // comments instead of a selection.
    Instead dev(ReportBarrageGameDataArgs::dev_QA_Status, true);
    ReportBarrageGameDataArgs all;
    EXPECT_EQ(all.selectBarrage.size(), GameDataMgr::LiveBarrageCfgs->badItems.size());
    for (auto& line : all.selectBarrage) {
        EXPECT_THAT(line.barrageCfg->Tag, testing::Contains(ToText(line.correctAnswer)));
        // A comment can carry several tags, and the wrong reason must differ from all of them, or
        // both buttons would be right.
        EXPECT_THAT(line.barrageCfg->Tag, testing::Not(testing::Contains(ToText(line.wrongAnswer))));
    }
}

TEST_F(LiveWithGames, ARatedLiveEndsItsGame) {
    Play<LiveAQGameDataArgs>(EInteractGame::LiveAQ);
    // Brings the live to its end without playing it: time is added, one second is dealt with by
    // hand, then the rating and the closing message follow in the order of a real end.
    GameDataMgr::_LiveUserData->SpeedTime += 500;
    LiveHelper::DealPerSecLive();
    LiveHelper::CompleteRate(0);
    MEventCentre::Broadcast(MEventType::OnGameLiveComplete, OnGeneralArgs("PC_Game_1001"));
    player.Wait(0.1f);
    EXPECT_FALSE(player.Sees("Pop_LiveQA"));
    EXPECT_EQ(games->nowGame(), EInteractGame::None);
}

}  // namespace
}  // namespace Game
