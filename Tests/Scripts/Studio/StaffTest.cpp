/*
 * Runs the studio and its staff through the real screens: hiring, shifts, rests between levels,
 * the director's robot, the time machine and help during a live. The fixture opens the studio
 * once, and short helpers set goods and levels in the records, which the tests then read back
 * after tapping. Much depends on time, and it is moved in different ways: Wait lets the player
 * wait on the scene, clock.Advance only sets the clock on, and Pass is used where a countdown on
 * screen has to follow.
 */
#include <gtest/gtest.h>

#include "Engine/Room/TouchSelection.h"
#include "Engine/UI/Slider.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

using Status = EStudioTrainStatus;
constexpr const char* Moderator = "Staff_RoomManager";

/// A player who has just opened the studio and looks into it.
struct StaffTest : testing::Test, RoomsInPlay {
    StudioUserData& studio = *GameDataMgr::_StudioUserData;
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;

    // The studio is unlocked before its view is focused, and the last wait lets the view arrive
    // before a test taps in it.
    StaffTest() {
        game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
        ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio)->sceneNode->Focus();
        player.Wait(1);
    }
    // Sets the amount, it does not add to it; later calls in a test replace what is left.
    void Own(const char* goods, int64_t amount) { bag.ForceSetItemAmount(goods, amount); }
    int64_t Coins() { return bag.GetAmountById("goods_coin"); }
    int64_t Books() { return bag.GetAmountById("goods_ExpBook"); }
    // The middle argument is the rest in seconds, so whoever is hired here can be raised at once.
    void Hire(const char* id, int64_t level = 1) { studio.SetStaffLevelData(id, 0, level); }
    Status Does(const char* id) { return studio.GetStudioStaffStatus(id); }
    void Tap(const char* button) {
        player.Tap(button);
        player.Wait(0.3f);
    }
    void OpenDetail(const char* id) {
        PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{id});
        player.Wait(0.3f);
    }
};

TEST_F(StaffTest, SomeoneNewIsIntroduced) {
    // Exactly the price of hiring, as the check for 0 coins shows.
    Own("goods_coin", 1000);
    Tap("RoomManager/UIBtn_Recruit");
    Tap("Pop_StaffDetail/UIBtn_Uplevel");
    EXPECT_EQ(Coins(), 0);
    EXPECT_FALSE(player.Sees("Pop_StaffDetail"));
    EXPECT_TRUE(player.Sees("Studio_Desk_RoomManager_1/Seat/Worker"));
    player.Wait(1);
    // This tap comes too early, a little over a second after the hiring, and must not close the
    // introduction. The same tap a second later does.
    player.TapAt({0, -400});
    player.Wait(0.5f);
    EXPECT_TRUE(player.Sees("Pop_StaffShowcase")) << "nobody misses the introduction";
    player.Wait(0.5f);
    player.TapAt({0, -400});
    player.WaitUntilGone("Pop_StaffShowcase");
}

TEST_F(StaffTest, WhoeverIsSavedBelowTheFirstLevelIsHiredAnew) {
    // From a saved level of -1 the hiring must lead to 1; simply adding one would give 0.
    studio.StudioStaffUserDataArgs.push_back({.StaffID = Moderator, .Level = -1});
    Own("goods_coin", 1000);
    OpenDetail(Moderator);
    Tap("Pop_StaffDetail/UIBtn_Uplevel");
    EXPECT_EQ(studio.GetStaffLevel(Moderator), 1);
}

TEST_F(StaffTest, AShiftCostsCoinsAndBringsBooks) {
    Hire(Moderator);
    // A shift costs 68 coins, so 150 leave 82. It lasts 90 seconds and brings 10 books.
    Own("goods_coin", 150);
    auto work = [&](const char* deskButton) {
        Tap(deskButton);
        Tap("Pop_StaffWork/UIBtn_Work");
    };
    work("RoomManager/UIBtn_Train");
    EXPECT_EQ(Coins(), 82);
    EXPECT_FALSE(player.Sees("Pop_StaffWork"));
    EXPECT_EQ(player.Read("RoomManager/KKTextCD"), "01:30");
    Pass(90);
    // At the desk the award is only collected; the next shift needs a tap of its own.
    Tap("RoomManager/UIBtn_Award");
    EXPECT_EQ(Books(), 10);
    EXPECT_EQ(Does(Moderator), Status::NotTrain) << "the desk only collects";

    work("RoomManager/UIBtn_Train");
    Pass(90);
    PopMgr::Instance()->Open("Pop_StaffWork", Common_StringArgs{Moderator}, true, ABNames::ui);
    // 82 less the second shift leaves 14, too few for a third. Set to 68, the coins pay for
    // exactly one more, so this tap collects and begins again, while the next one can only
    // collect.
    Own("goods_coin", 68);
    Tap("Pop_StaffWork/UIBtn_Work");
    EXPECT_EQ(Books(), 20);
    EXPECT_EQ(Does(Moderator), Status::Training) << "the pop goes on in the same tap";
    Pass(90);
    PopMgr::Instance()->Open("Pop_StaffWork", Common_StringArgs{Moderator}, true, ABNames::ui);
    Tap("Pop_StaffWork/UIBtn_Work");
    EXPECT_EQ(Books(), 30);
    EXPECT_EQ(Does(Moderator), Status::NotTrain) << "without coins nobody begins";
}

TEST_F(StaffTest, ACountdownThatWasCutOffGoesOn) {
    Hire(Moderator);
    studio.Train(Moderator, 90, false);
    auto room = ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio);
    // The room is switched off for 30 of the 90 seconds. On its return the text must show 01:00,
    // taken from the time that really passed, and not go on from 01:30.
    room->GetNode().SetActive(false);
    Pass(30);
    room->GetNode().SetActive(true);
    player.Wait(0.1f);
    EXPECT_EQ(player.Read("RoomManager/KKTextCD"), "01:00");
}

TEST_F(StaffTest, ARefusalNamesWhatIsMissingFirstAndTakesNothing) {
    struct Case {
        int64_t level, fans, contracts, books;
        const char* says;
    };
    // Each row fails at one step of the order: fans first, then contracts, then books. The second
    // row has books enough but no contract, the third has contracts but too few books. Level 0
    // stands for someone not hired, where coins are what is missing.
    const Case cases[] = {{9, 0, 0, 0, "粉丝还不够多"},
                          {9, 55000, 0, 2000, "不足，去培训室看看"},
                          {9, 55000, 12, 100, "资历书不足"},
                          {0, 0, 0, 0, "金币不足"}};
    for (auto& [level, fans, contracts, books, says] : cases) {
        if (level > 0)
            Hire(Moderator, level);
        else
            studio.StudioStaffUserDataArgs.clear();
        Own("goods_fans", fans);
        Own("Materia_Staff_Contract", contracts);
        Own("goods_ExpBook", books);
        OpenDetail(Moderator);
        Tap("Pop_StaffDetail/UIBtn_Uplevel");
        EXPECT_NE(player.Read("uiFloatText").find(says), std::string::npos) << player.Read("uiFloatText");
        EXPECT_EQ(studio.GetStaffLevel(Moderator), level);
        EXPECT_EQ(bag.GetAmountById("Materia_Staff_Contract"), contracts);
        EXPECT_EQ(Books(), books);
        // Lets the floating text go, so the next case does not read the message of this one.
        player.Wait(3);
    }
}

TEST_F(StaffTest, ALevelNeedsRestAndAStarIsCelebrated) {
    Hire(Moderator);
    // The step to level 2 takes 10 of the 45 books, and the rest that follows hides the button.
    Own("goods_ExpBook", 45);
    OpenDetail(Moderator);
    Tap("Pop_StaffDetail/UIBtn_Uplevel");
    EXPECT_EQ(Books(), 35);
    EXPECT_FALSE(player.Sees("Pop_StaffDetail/UIBtn_Uplevel"));
    auto* bar = player.Find("Sld_CD")->Get<Engine::Slider>();
    float before = bar->Value();
    // Each second the bar has to move, but by less than 2.5/60, about 0.042, so neither a halt nor
    // a jump passes.
    for (int i = 0; i < 3; i++) {
        Pass(1);
        EXPECT_GT(bar->Value(), before);
        EXPECT_LT(bar->Value(), before + 2.5f / 60) << "it glides";
        before = bar->Value();
    }
    Tap("UIBtn_ADFillCD");
    WatchAd(game);
    EXPECT_TRUE(player.Sees("Pop_StaffDetail/UIBtn_Uplevel"));

    studio.SetStaffLevelData(Moderator, 60, 3);
    OpenDetail(Moderator);
    // Only the clock moves, no frame is drawn, so the pop still offers the ad for a rest that has
    // just ended. The tap must end the rest without showing one.
    clock.Advance(60);
    Tap("UIBtn_ADFillCD");
    EXPECT_FALSE(player.Sees("PhoneAd")) << "the rest is over, though the button still shows";
    EXPECT_TRUE(player.Sees("Pop_StaffDetail/UIBtn_Uplevel"));

    // The step from 4 to 5 brings a star: it needs badges besides the books, is celebrated like a
    // hiring and changes the desk to its second form.
    Hire(Moderator, 4);
    Own("goods_ExpBook", 117);
    Own("Materia_Staff_Badge", 6);
    OpenDetail(Moderator);
    Tap("Pop_StaffDetail/UIBtn_Uplevel");
    EXPECT_TRUE(player.Sees("Pop_StaffShowcase"));
    EXPECT_TRUE(player.Sees("Studio_Desk_RoomManager_2/Seat/Worker"));
}

TEST_F(StaffTest, TheListCountsARestDown) {
    // Three seconds of rest: after two the list shows 00:01, and after four the countdown has
    // disappeared.
    studio.SetStaffLevelData(Moderator, 3, 1);
    PopMgr::Instance()->Open("Pop_StaffMgr", {}, true, ABNames::ui);
    player.Wait(0.3f);
    EXPECT_NE(player.Read("ImgTxt_AccumulateExp").find("00:03"), std::string::npos);
    Pass(2);
    EXPECT_NE(player.Read("ImgTxt_AccumulateExp").find("00:01"), std::string::npos);
    Pass(2);
    EXPECT_FALSE(player.Sees("ImgTxt_AccumulateExp"));
}

TEST_F(StaffTest, AnAdAddsTheRestAndTakesNoMoreThanThePrice) {
    Hire(Moderator, 2);
    // The price is 35 books, and 60 percent of it is 21. So 20 are too few for the offer and 21
    // are just enough.
    Own("goods_ExpBook", 20);
    OpenDetail(Moderator);
    EXPECT_FALSE(player.Sees("UIBtn_ADFillCoin")) << "60 percent must be there";
    Own("goods_ExpBook", 21);
    OpenDetail(Moderator);
    Tap("UIBtn_ADFillCoin");
    // The books change while the ad is open, so nothing is missing any more when it pays. 500 less
    // the price of 35 is 465; still adding the 14 that were missing before would leave 479.
    Own("goods_ExpBook", 500);
    WatchAd(game);
    EXPECT_EQ(studio.GetStaffLevel(Moderator), 3);
    EXPECT_EQ(Books(), 465);
    EXPECT_TRUE(player.Sees("Pop_StaffDetail"));
}

TEST_F(StaffTest, TheRobotKeepsEveryoneAtWork) {
    Hire(Moderator);
    Hire("Staff_Business", 5);
    // Without a coin the robot still gets both to work: the finished shift of the one is collected
    // for 10 books and begun again, and the idle one is started as well.
    Own("goods_coin", 0);
    studio.Train(Moderator, 90, false);
    Pass(90);
    EXPECT_EQ(Does(Moderator), Status::TrainEnd);
    Tap("FBtn_Director");
    Tap("Pop_StudioMgr/UIBtn_ADGet");
    WatchAd(game);
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Robot_Place/Robot"));
    EXPECT_EQ(Does(Moderator), Status::Training);
    EXPECT_EQ(Does("Staff_Business"), Status::Training);
    EXPECT_EQ(Books(), 10);
    EXPECT_EQ(studio.GetRemainMgrAddSpeedTime(), 1800);

    // One second past the 1800, so the robot is about to go. It is still there after 1.2 seconds.
    clock.Advance(1801);
    player.Wait(1.2f);
    EXPECT_TRUE(player.Sees("Robot_Place/Robot")) << "it waves before it leaves";
    // New time arrives while it is leaving. Four seconds are enough for it to disappear, as the
    // end of the test shows, so seeing it after them proves that it turned back.
    studio.AddMgrAddSpeedTime(1800);
    player.Wait(4);
    EXPECT_TRUE(player.Sees("Robot_Place/Robot")) << "called back in the door";
    clock.Advance(1801);
    player.Wait(4);
    EXPECT_FALSE(player.Sees("Robot_Place/Robot"));
}

TEST_F(StaffTest, NearHisLimitTheDirectorStaysOnlyAsLongAsHeSays) {
    Hire("Staff_Business", 5);
    // Four hours are the limit, so there is no room for an ad and no button.
    studio.AddMgrAddSpeedTime(4 * 3600);
    Tap("FBtn_Director");
    EXPECT_FALSE(player.Sees("Pop_StudioMgr/UIBtn_ADGet"));
    EXPECT_NE(player.Read("ImgTxt_KeepTime").find("4小时"), std::string::npos);
    // 150 seconds are free now. The texts round them down to 2 minutes, but the ad fills the time
    // up to the full four hours.
    Pass(150);
    EXPECT_EQ(player.Read("Pop_StudioMgr/KKTxt_AdGet"), "再留2分钟");
    Tap("Pop_StudioMgr/UIBtn_ADGet");
    WatchAd(game);
    EXPECT_EQ(player.Read("uiFloatText"), "监工持续时间+2分钟");
    EXPECT_EQ(studio.GetRemainMgrAddSpeedTime(), 4 * 3600);
}

TEST_F(StaffTest, TheTimeMachineEndsAllShiftsAndLeavesTheRoomAsItWas) {
    Hire(Moderator, 5);
    studio.Train(Moderator, 5000, false);
    auto& speed = AnimSpeedMgr::Instance();
    auto travel = [&] {
        Tap("FBtn_TimeMachine");
        Tap("Pop_StaffTimeMachine/UIBtn_Use");
    };
    travel();
    WatchAd(game);
    EXPECT_EQ(speed.speed(), 5);
    // Closes everything in the middle of the trip, while the speed is still 5. The shift must end
    // all the same, and the speed return to 1 with nothing left sped up.
    PopMgr::Instance()->CloseAll();
    player.Wait(1);
    EXPECT_EQ(Does(Moderator), Status::TrainEnd);
    EXPECT_EQ(speed.speed(), 1);
    EXPECT_FALSE(speed.isHaveInSpeedObj());

    Tap("FBtn_TimeMachine");
    EXPECT_FALSE(player.Sees("UIBtn_Use")) << "it rests for two hours";
    PopMgr::Instance()->CloseAll();
    // The two hours of rest are over, but the only shift has ended already, so there is nothing to
    // travel for and no ad may come.
    clock.Advance(7200);
    travel();
    EXPECT_FALSE(player.Sees("PhoneAd")) << "nobody is at work";
    PopMgr::Instance()->CloseAll();
    // The finished shift is cleared away first so that a new one can begin. Its 100000 seconds
    // outlast the day of 86400 that passes below, so somebody is still at work then.
    studio.ChangeStudioToNotTrain(Moderator);
    studio.Train(Moderator, 100000, false);
    player.Wait(0.1f);
    // Ten trips are a day's share. With all of them used, only the change of day brings the ad
    // back.
    GameDataMgr::_TempUserData->Set("timeMachCountKey", 10);
    travel();
    EXPECT_FALSE(player.Sees("PhoneAd"));
    PopMgr::Instance()->CloseAll();
    clock.Advance(86400);
    travel();
    EXPECT_TRUE(player.Sees("PhoneAd")) << "a new day, ten new trips";
    WatchAd(game);
    player.WaitUntilGone("Pop_StaffTimeMachine");
    EXPECT_EQ(speed.speed(), 1);
}

TEST_F(StaffTest, TripsAreAlsoCountedWhenTheGameIsDaysAheadOfTheCalendar) {
    TimeHelper::ahead = 3 * 86400;
    Hire(Moderator, 5);
    Tap("FBtn_TimeMachine");
    // The pop has been opened once before the count is set, so a new day noticed at its opening
    // cannot wipe out the ten.
    PopMgr::Instance()->CloseAll();
    GameDataMgr::_TempUserData->Set("timeMachCountKey", 10);
    Tap("FBtn_TimeMachine");
    Tap("Pop_StaffTimeMachine/UIBtn_Use");
    EXPECT_FALSE(player.Sees("PhoneAd"));
}

TEST_F(StaffTest, TheModeratorCollectsGiftsOfALive) {
    // The gift is forced, so the test does not wait on chance. It can be dealt with after one
    // second and is gone three seconds later without a tap of the player.
    Hire(Moderator, 15);
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    RoomCanvas::Instance->Gifts->ForceSpawnAGift(true);
    player.Wait(1);
    EXPECT_TRUE(RoomCanvas::Instance->Gifts->GetCanAutoDealBarrages());
    player.Wait(3);
    EXPECT_FALSE(RoomCanvas::Instance->Gifts->GetCanAutoDealBarrages());
}

}  // namespace
}  // namespace Game
