/*
 * Drives a first game through choosing, preparing, streaming, ending and rating, mostly by tapping
 * what a player would tap, and then checks the records and goods. The fixture starts the rules and
 * opens the main window on a held clock, and the tests go on from there. Waiting runs the screens
 * but leaves that clock alone, so Skip ends a live by raising its SpeedTime and dealing a second
 * by hand. A live that is over waits for its rating, which pays it; a further live is begun after
 * that.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Drawable.h"
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Live/FBtn_Double.h"
#include "Scripts/Live/Pop_DoubleLiveGift.h"
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"
#include "Scripts/Live/Pop_StreamingReviewAward.h"
#include "Scripts/Live/Preparing/Pop_LivePrepare.h"
#include "Scripts/Live/Preparing/Pop_SelectAutoLiveGame.h"
#include "Scripts/Live/Rating/Pop_LiveRate.h"
#include "Scripts/Live/Window_LiveStreaming.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RunningTimers.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

/// The rooms of a player who has a first game, on a clock that only the test moves.
struct LiveRoadTest : testing::Test {
    // Members are built in this order and destroyed in reverse, so the clock is held before the
    // game exists and until it is gone.
    Engine::SystemClock::Held clock{0, 1700000000};
    PlayedGame game;
    ::Test::Player& player = game.player;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    LiveUserData& live = *GameDataMgr::_LiveUserData;
    RunningTimers timers{game.scene};

    LiveRoadTest() {
        // The game is owned before the starting steps run and the windows open, so they already
        // find it.
        OwnGame("PC_Game_1001");
        game.Take({"Live.Init", "Store.Init", "GameObserverMgr.Init"});
        game.OpenRooms();
        Window_Main::Open();
        player.Wait(0.1f);
    }
    // FriendInPreparation is shared by all tests, so it is put back to one that names no friend
    // and does not reach into the screens of this test.
    ~LiveRoadTest() {
        // Tests without screens ask as well.
        Neighbours::FriendInPreparation = [] { return std::optional<std::string>(); };
    }

    int64_t Amount(const char* goods) { return bag.GetAmountById(goods); }
    void GoLive() {
        LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
        player.Wait(0.2f);
    }
    /// So many seconds of the live are over at once.
    void Skip(int64_t seconds) {
        // The added seconds take effect when DealPerSecLive looks at them. Calling it here spares
        // the wait for a timer, and the short wait afterwards lets the windows follow.
        live.SpeedTime += seconds;
        LiveHelper::DealPerSecLive();
        player.Wait(0.1f);
    }
};

TEST_F(LiveRoadTest, LeadsFromAGameToItsCoins) {
    // Taken before the first tap, so that the expectations below are differences and do not depend
    // on what a new player owns.
    const int64_t coins = Amount("goods_coin"), fans = Amount("goods_fans"), power = Amount("goods_power");
    player.Tap("FBtn_Streaming");
    player.Wait(0.5f);
    player.Tap("Pop_SelectGame/Tran_GameInfo");
    player.Wait(0.5f);
    player.Tap("Pop_StoreGameDetail/UIBtn_Live");
    player.WaitFor("Pop_LivePrepare");
    player.Wait(0.5f);
    player.Tap("UIBtn_StreamingStart");
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("Tran_CompositeNormal")) << "the first time in that style";
    player.Tap("UIBtn_Left");
    player.WaitFor("Window_LiveStreaming");
    player.WaitUntilGone("Pop_LivePrepare");
    EXPECT_EQ(Amount("goods_power"), power - 5);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::InLiving);

    // After 95 seconds so little is left that the same button ends the live for nothing; early in
    // a live it offers an ad instead.
    Skip(95);
    player.Tap("FBtn_Streaming");
    EXPECT_TRUE(LiveHelper::isStartEndImmediately) << "near the end it is free";
    EXPECT_FALSE(player.Sees("KKTxt_StreamingFinish"));
    player.Wait(2.5f);
    // Deals a second in the middle of the closing rush, when the countdown is already being run
    // down.
    LiveHelper::DealPerSecLive();
    EXPECT_NE(player.Read("KKTxt_StreamingCountDown"), "00:00") << "one that plays is not begun anew";
    player.Wait(3);
    player.Tap("KKTxt_StreamingFinish");
    player.WaitFor("Pop_LiveRate");
    player.Wait(3);
    player.Tap("Pop_LiveRate/UIBtn_Get");
    player.WaitUntilGone("Window_LiveStreaming");
    // The prices come from the live's own record, which still holds them after the payment. The
    // live itself is worth 120 coins on top of them.
    int64_t gifts = 0;
    for (auto& gift : *live.LiveGiftsUserDataArges) gifts += gift.Price;
    EXPECT_GT(gifts, 0);
    EXPECT_EQ(Amount("goods_coin"), coins + 120 + gifts);
    EXPECT_EQ(Amount("goods_fans"), fans + 26);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None);
}

TEST_F(LiveRoadTest, GoesOnAirInTheStyleThatWasChecked) {
    PopMgr::Instance()->Open<Pop_LivePrepare>(Pop_LivePrepareOpenArgs{"PC_Game_1001"});
    player.Wait(0.5f);
    player.Tap("Pop_LivePrepare/UIBtn_Next");
    // Pressed without a wait, while the wheel is still turning, so the style checked before still
    // counts. After a pause of half a second the next style is in place and the start is refused,
    // as in NothingIsSpentBeforeAllIsReady.
    player.Tap("UIBtn_StreamingStart");
    player.Wait(0.5f);
    player.Tap("UIBtn_Left");
    EXPECT_EQ(live.Style, "Style_1001") << "the wheel still turned to one that the player does not have";
}

TEST_F(LiveRoadTest, AnAdEndsALiveThatStillRuns) {
    auto& left = GameDataMgr::_DailyUserData->_DailyLiveUserDataArgs.remainImmediatelyEndLiveCount;
    left = 2;
    auto offer = [&] {
        GoLive();
        player.Tap("FBtn_Streaming");
        player.Wait(0.5f);
    };
    offer();
    // The live ends behind the open offer, so the button has to look at the live again when it is
    // tapped instead of relying on what held when the offer opened.
    Skip(200);
    player.Tap("UIBtn_ADGet");
    player.Wait(0.3f);
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD")) << "it has ended by itself: there is nothing to watch";
    EXPECT_FALSE(player.Sees("PhoneAd"));
    EXPECT_EQ(left, 2);
    // Finishes the rating of the first live, so that the second offer starts from a new one.
    LiveHelper::CompleteRate(0);

    offer();
    player.Tap("UIBtn_ADGet");
    WatchAd(game);
    EXPECT_TRUE(LiveHelper::isStartEndImmediately);
    EXPECT_EQ(left, 1);
}

TEST_F(LiveRoadTest, MayEndWhileAFriendStillHelps) {
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "Friend_1002", {});
    player.Wait(2);
    ASSERT_TRUE(LiveHelper::isFriendAddSpeed);
    LiveHelper::EndImmediately();
    player.Wait(4);
    EXPECT_TRUE(LiveHelper::isStartEndImmediately);
    // Both sides are text with two digits for minutes and seconds, so their order as strings is
    // their order as times: "00:29" comes before "00:30" and "01:05" after it.
    EXPECT_LT(player.Read("KKTxt_StreamingCountDown"), "00:30") << "the clock runs out as well";
}

TEST_F(LiveRoadTest, ARatingPaysItsOwnLiveOnce) {
    GoLive();
    Skip(200);
    const int64_t fans = Amount("goods_fans");
    Pop_LiveRate::Open();
    player.Wait(0.2f);
    // No button of the rating is tapped here: closing the window has to pay by itself.
    PopMgr::Instance()->CloseAll();
    EXPECT_EQ(Amount("goods_fans"), fans + 26) << "however it closes";

    GoLive();
    Skip(200);
    Pop_LiveRate::Open();
    // Pays the second live while its window stays open. When CloseAll closes that window, a third
    // live is already over, and the old window must not pay for it: 26 and 26 make the 52 below.
    LiveHelper::CompleteRate(LiveHelper::AudConvertToFans());
    GoLive();
    Skip(200);
    PopMgr::Instance()->CloseAll();
    EXPECT_EQ(Amount("goods_fans"), fans + 52);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::WaiteRate) << "the next live waits for its own";
}

TEST_F(LiveRoadTest, WhatBombsTookComesBackForAnAd) {
    GoLive();
    // A price in this record counts as coins lost to a bomb, which the ad can bring back.
    live.RemoveLiveGiftsUserDataArges->operator[](1).Price = 70;
    Skip(200);
    const int64_t coins = Amount("goods_coin");
    Pop_LiveRate::Open();
    // Opening it again must not leave two ratings behind: one watched ad makes the window go, and
    // the coins come once.
    Pop_LiveRate::Open();
    player.Wait(0.5f);
    player.Tap("UIBtn_ADAvoidLoss");
    // An ad that is closed early pays nothing and leaves the rating open, so the button can be
    // tapped again.
    CloseAd(game);
    EXPECT_EQ(Amount("goods_coin"), coins);
    // A bomb that was still ticking behind the rating.
    live.RemoveLiveGiftsUserDataArges->operator[](2).Price = 30;
    player.Tap("UIBtn_ADAvoidLoss");
    WatchAd(game);
    player.WaitUntilGone("Pop_LiveRate");
    // 120 for the live and 70 + 30 for the bombs. The 30 was entered after the rating had opened,
    // so the sum has to be taken when it is paid.
    EXPECT_EQ(Amount("goods_coin"), coins + 120 + 100);
}

TEST_F(LiveRoadTest, ARatingCoversTheWindowOfItsLive) {
    GoLive();
    auto isRaised = [] { return Window_LiveStreaming::Get()->GetNode().Get<Engine::Canvas>()->Overrides(); };
    Neighbours::RaiseLiveWindow();
    EXPECT_TRUE(isRaised());
    Neighbours::LowerLiveWindow();
    // From here the live waits for its rating, and raising its window must have no effect, or it
    // would lie above the rating.
    Skip(200);
    // The viewers were still choosing a game when the live ended.
    Neighbours::RaiseLiveWindow();
    EXPECT_FALSE(isRaised());
}

TEST_F(LiveRoadTest, NothingIsSpentBeforeAllIsReady) {
    // One less than the 5 that a live costs.
    bag.ForceSetItemAmount("goods_power", 4);
    PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{"PC_Game_1001"});
    player.Wait(0.5f);
    player.Tap("UIBtn_Next");
    player.Wait(0.5f);
    player.Tap("UIBtn_StreamingStart");
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None) << "a style that nobody knows";
    EXPECT_FALSE(player.Sees("Pop_CommonSingleAD"));
    // Back at a known style, power is all that is missing. That leads to an offer instead of a
    // plain refusal, and the 4 stay untouched.
    player.Tap("UIBtn_Last");
    player.Wait(0.5f);
    player.Tap("UIBtn_StreamingStart");
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("Pop_CommonSingleAD")) << "some tea is offered";
    EXPECT_EQ(Amount("goods_power"), 4);
}

TEST_F(LiveRoadTest, WaitsForTheFriendWhomAGameAsksFor) {
    constexpr const char *Game = "Console_Game_1002", *Friend = "Friend_1004";
    auto& friends = *GameDataMgr::_LivePlatformUserData;
    OwnGame(Game).Level = 3;
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(SysID::ID_Friend);
    // Two friends are known, so taking just the first of them would not satisfy the game.
    for (auto* known : {"Friend_1001", Friend})
        GameDataMgr::_FriendUserData->SaveState(known, FriendState::AlreadyPass);
    // The held clock does not move during the wait, so 65 seconds still read 01:05 when the label
    // is checked.
    friends.SetFriendCD(Friend, TimeHelper::GetServerTime() + 65);
    PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{Game});
    player.Wait(0.5f);
    EXPECT_NE(player.Read("KKTxt_AnchorAffect").find("01:05"), std::string::npos);
    player.Tap("UIBtn_StreamingStart");
    player.Wait(0.3f);
    EXPECT_FALSE(player.Sees("Tran_CompositeResult"));
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::None) << "still resting";

    // The rest ends now. The open window has to notice it within the wait, without being opened
    // again, and start with the friend without asking for one.
    friends.SetFriendCD(Friend, TimeHelper::GetServerTime());
    player.Wait(1.2f);
    EXPECT_FALSE(player.Sees("Tran_ConnectAnchors"));
    player.Tap("UIBtn_StreamingStart");
    player.Wait(0.3f);
    player.Tap("UIBtn_Left");
    player.Wait(0.3f);
    EXPECT_EQ(live.FriendID, Friend);
}

TEST_F(LiveRoadTest, HeartsAndEnergyFlyToTheirBars) {
    GoLive();
    auto window = Window_LiveStreaming::Get();
    int landed = 0;
    // Two flights run side by side, and each has to call its own callback: none after 0.2 seconds,
    // both after 0.6.
    window->FlyToProgressTarget({0, -2}, EFlyEffModle::FlyEnergyPoint, 0.4f, [&] { landed++; });
    window->FlyToProgressTarget({1, -2}, EFlyEffModle::FlyEnergyPoint, 0.4f, [&] { landed++; });
    player.Wait(0.2f);
    EXPECT_EQ(landed, 0);
    player.Wait(0.4f);
    EXPECT_EQ(landed, 2);
    // The tip is looked for after 0.5 seconds and has to be gone after 1.2.
    window->ShowEnergyNotEnoughTip({3, 0});
    player.Wait(0.5f);
    EXPECT_TRUE(player.Sees("notEnoughEnergy"));
    player.Wait(0.7f);
    EXPECT_FALSE(player.Sees("notEnoughEnergy"));
}

TEST_F(LiveRoadTest, TheGameChoiceOpensAtThePageUsedLast) {
    OwnGame("Mobile_Game_1001");
    // The console round is the telling one: the player owns no console game, so a choice that
    // opened at the PC or mobile page would show one.
    for (auto& [page, hasGames] : {std::pair{"Tab_Mobile", true}, {"Tab_Console", false}}) {
        player.Tap("FBtn_Streaming");
        player.Wait(0.5f);
        player.Tap(page);
        player.Wait(0.1f);
        PopMgr::Instance()->CloseAll();
        player.Wait(0.1f);
        player.Tap("FBtn_Streaming");
        player.Wait(0.5f);
        EXPECT_EQ(player.Sees("Pop_SelectGame/Tran_GameInfo"), hasGames) << page;
        PopMgr::Instance()->CloseAll();
        player.Wait(0.1f);
    }
    EXPECT_FALSE(player.Sees("Tran_NoGame"));
}

TEST_F(LiveRoadTest, TheBubbleOffersWhatComesNext) {
    auto shows = [&](const char* part) { return player.Sees(std::string("Dialog/") + part); };
    EXPECT_TRUE(shows("live"));
    player.Tap("Dialog/uiBtn");
    player.WaitFor("Pop_SelectGame");
    PopMgr::Instance()->CloseAll();
    player.Wait(0.1f);

    GoLive();
    EXPECT_FALSE(shows("notReady") || shows("ready")) << "not earned yet";
    bag.ForceSetItemAmount("goods_fans", 500);
    live.interactProgress = 40;
    player.Tap("Dialog/uiBtn");
    LiveHelper::DealPerSecLive();
    player.Wait(0.1f);
    // Looks for the reached part alone, so the goal behind the slash may change without breaking
    // the test.
    EXPECT_NE(player.Read("Dialog/interactTxt").find("40/"), std::string::npos);
    live.interactProgress = 1000;
    LiveHelper::DealPerSecLive();
    EXPECT_TRUE(shows("ready"));

    Neighbours::ShowStreamerBubble("你好");
    player.Wait(0.4f);
    EXPECT_EQ(player.Read("Dialog/Words"), "你好");
    LiveHelper::EndImmediately();
    EXPECT_FALSE(shows("endLive")) << "not before the rush is over";
    // Spoken during the rush, these words are dropped and the earlier ones stay.
    Neighbours::ShowStreamerBubble("再见");
    EXPECT_EQ(player.Read("Dialog/dialogTxt"), "你好") << "nobody talks while the room rushes";
    player.Wait(5.3f);
    EXPECT_TRUE(shows("endLive"));
    player.Tap("Dialog/uiBtn");
    EXPECT_TRUE(player.Sees("Pop_LiveRate"));
}

TEST_F(LiveRoadTest, DoubleIncomeLetsLivesStartByThemselves) {
    auto& today = GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs;
    // One ad is left, so watching it has to bring the count to zero.
    today.remainADDoubleGiftTime = 1;
    Pop_DoubleLiveGift::Open();
    player.Wait(0.5f);
    // Without double income the switch must not lead to the choice of a game.
    player.Tap("_ButtonSwitchAutoLive");
    player.Wait(0.2f);
    EXPECT_FALSE(player.Sees("Pop_SelectAutoLiveGame"));
    player.Tap("UIBtn_ADGet");
    WatchAd(game);
    EXPECT_FALSE(player.Sees("Pop_DoubleLiveGift"));
    EXPECT_GT(today.GetDoubleKeepTimeRemainTime(), 0);
    EXPECT_EQ(today.remainADDoubleGiftTime, 0);

    // Double income runs now, so the same switch opens the choice.
    Pop_DoubleLiveGift::Open();
    player.Wait(0.5f);
    player.Tap("_ButtonSwitchAutoLive");
    player.Wait(0.5f);
    player.Tap("Pop_SelectAutoLiveGame/selectBtn");
    player.Wait(0.5f);
    player.Tap("UIBtn_StartOrStopAuto");
    EXPECT_EQ(LiveHelper::autoLiveGameId(), "PC_Game_1001");
    EXPECT_FALSE(player.Sees("Pop_SelectAutoLiveGame"));

    Pop_SelectAutoLiveGame::Open();
    player.Wait(0.5f);
    EXPECT_TRUE(player.Sees("UIBtn_CloseAutoLive"));
    // Choosing the game that already starts by itself makes the button below stop it instead of
    // starting it again.
    player.Tap("Pop_SelectAutoLiveGame/selectBtn");
    player.Wait(0.5f);
    player.Tap("UIBtn_StartOrStopAuto");
    EXPECT_FALSE(LiveHelper::IsAutoLive());
    EXPECT_FALSE(player.Sees("UIBtn_CloseAutoLive")) << "there is nothing left to stop";
}

TEST_F(LiveRoadTest, ABubbleRemindsOfDoubleIncomeAtItsEnd) {
    auto& today = GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs;
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ButtonCondition_1001");
    auto isOut = [&] { return player.Sees("doubleBubblesBtn"); };
    GoLive();
    live.LiveTime = 600;
    player.Wait(1.5f);
    EXPECT_FALSE(isOut()) << "no double income";
    // 61 seconds lie just outside the last minute. As the clock stands still, the end is later
    // moved by one second, to 60, instead of being waited for.
    today.AddDoubleGiftKeepTime(61);
    FBtn_Double::Instance->RefreshUI();
    player.Wait(1.5f);
    EXPECT_EQ(player.Read("KKTxt_DoubleCountDown"), "01:01");
    EXPECT_FALSE(isOut());
    today.adDoubleGiftEndTime -= 1;
    player.Wait(2.5f);
    EXPECT_TRUE(isOut()) << "in its last minute";

    player.Tap("doubleBubblesBtn");
    player.Wait(0.5f);
    player.Tap("Pop_DoubleLiveGift/UIBtn_Close");
    // The clock has not moved, so the last minute still runs: it is the visit to the offer that
    // takes the bubble away.
    player.Wait(0.8f);
    EXPECT_FALSE(isOut()) << "the offer was seen";
}

TEST_F(LiveRoadTest, PracticeStopsAtStagesThatCostSomething) {
    auto& record = *GameDataMgr::_LiveGameUserData->GetGameDataById("PC_Game_1001");
    // The end of the test shows what a prop is worth: one lifts 301 to 321. At that rate the first
    // tap already fills 280 up to 300, and the second must not push the practice past the stage.
    record.Proficiency = 280;
    bag.ForceSetItemAmount("gameprop_prop1", 5);
    bag.ForceSetItemAmount("goods_coin", 3000);
    int closed = 0;
    auto onClose = [&] { closed++; };
    // RefreshUI comes last because the game is set after the window has opened.
    Pop_ProficiencyPropAdd::Open()->SetGameID("PC_Game_1001")->SetCloseCallBack(onClose)->RefreshUI();
    player.Wait(0.5f);
    for (int tap = 0; tap < 2; tap++) player.Tap("UIBtn_Use");
    EXPECT_EQ(record.Proficiency, 300);
    player.WaitFor("Pop_ProficiencyUpStage");
    EXPECT_FALSE(player.Sees("Pop_ProficiencyPropAdd"));
    // The practice window makes way for the stage and reports its closing once; it returns when
    // the stage has been paid.
    EXPECT_EQ(closed, 1);

    player.Wait(0.5f);
    player.Tap("UIBtn_UpStage");
    EXPECT_EQ(record.Proficiency, 301);
    EXPECT_EQ(Amount("gameprop_prop1"), 1);
    EXPECT_EQ(Amount("goods_coin"), 0);
    EXPECT_TRUE(player.Sees("Pop_ProficiencyPropAdd"));
    player.Wait(0.5f);
    player.Tap("UIBtn_Use");
    player.Tap("UIBtn_Use");
    EXPECT_EQ(Amount("gameprop_prop1"), 0);
    EXPECT_EQ(record.Proficiency, 321) << "one was left";
}

TEST_F(LiveRoadTest, TipsForReplaysCanBeDoubled) {
    auto& room = *GameDataMgr::_LiveRoomUserData;
    int64_t coins = Amount("goods_coin");
    // The second round goes on from the coins of the first, so the store is filled again each
    // time.
    for (bool doubled : {false, true}) {
        room.storePlaceAward = 120;
        room.placeAwardLimit = 1000;
        PopMgr::Instance()->Open<Pop_StreamingReviewAward>(Pop_StreamingReviewAwardArgs{120, {}});
        player.Wait(0.5f);
        player.Tap(doubled ? "Pop_StreamingReviewAward/UIBtn_ADGet" : "Pop_StreamingReviewAward/UIBtn_Get");
        if (doubled) WatchAd(game);
        // The macro evaluates its arguments once, so the sum can grow inside it: 120 more after
        // the first round, 360 after the second.
        EXPECT_EQ(Amount("goods_coin"), coins += doubled ? 240 : 120);
        EXPECT_EQ(room.storePlaceAward, 0);
        EXPECT_FALSE(player.Sees("Pop_StreamingReviewAward"));
    }
}

}  // namespace
}  // namespace Game
