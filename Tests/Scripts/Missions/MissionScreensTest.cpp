/*
 * Drives the screens for daily missions, achievements, the special task, the tutorial, downloads
 * and parcels, and follows the hints that lead from a mission to the place where it is done. The
 * tests set the user data directly, tap through the interface and then read both the data and the
 * screen. The hooks in Neighbours and TutorialHelper::ShowHandTip are replaced with Instead, to
 * catch where a jump or the pointing hand goes. A replacement lasts for its scope, and several
 * tests reset what it has recorded between steps.
 */
#include <gtest/gtest.h>

#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Guide/TutorialHelper.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Missions/Pop_TutorialMission.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/DeliveryScreens.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/DailyMissionCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/RoomsInPlay.h"
#include "Tools/Screen/Belongings.h"

namespace Game {
namespace {

// RoomsInPlay is a base rather than a member, so the user data is there before the references
// below are bound to it.
struct MissionScreensTest : testing::Test, RoomsInPlay {
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    DailyMissionUserDataArgs& today = GameDataMgr::_DailyUserData->_DailyMissionUserDataArgs;

    /// Leaves today one mission that is done and one that is not, beside the one for all.
    std::string HaveOneDone() {
        auto missions = today.GetMissions();
        std::string done = missions[1]->ID, begun = missions[2]->ID;
        // Marking them as claimed pays nothing and does not advance missions[0], the one for all,
        // which still counts from 0. The list must hold at least three missions.
        for (size_t i = 3; i < missions.size(); i++) missions[i]->HasClaimAward = true;
        // Value1 is the goal, so the progress is exactly enough.
        today.FindMission(done)->ProgressValue = GameDataMgr::DailyMissionCfgs->GetConfig(done)->Value1;
        return done;
    }
    void Open(const char* button) {
        player.Tap(button);
        player.Wait(0.5f);
    }
    void DoubleTap(const char* button) {
        const auto view = Engine::Camera::Main()->GetView();
        // Turns a world position into the interface units that TapAt takes. With the view's centre
        // at 0.5 and a unit of 0.01, a button at 1.5 gives 100. It is worked out once, so the
        // second tap hits the same spot even if the button has moved or gone.
        const Vec2 place = (player.Find(button)->WorldRect().Center() - view.center) / view.interfaceUnit;
        player.TapAt(place);
        player.Wait(0.1f);
        player.TapAt(place);
    }
};

TEST_F(MissionScreensTest, AMissionIsClaimedOnce) {
    std::string done = HaveOneDone();
    int64_t before = 0, after = 0;
    // Summed over all goods, because the kind of reward depends on the mission.
    for (auto& [id, goods] : bag.Items) before += goods.Count();
    // Allows each jump, so a second tap that slipped through to another mission's button would
    // close the popup and be noticed.
    Instead canJump(Neighbours::CheckCanJump, [](EActionConditionType) { return true; });
    Open("FBtn_Task");
    DoubleTap("TV_Mission/UIBtn_Get");
    EXPECT_TRUE(player.Sees("Pop_Mission")) << "the second tap does not lead to the next mission";
    player.Wait(0.3f);
    for (auto& [id, goods] : bag.Items) after += goods.Count();
    EXPECT_GT(after, before);
    EXPECT_TRUE(today.FindMission(done)->HasClaimAward);
    // The mission for all has moved by one claim, not two.
    EXPECT_EQ(today.GetMissions()[0]->ProgressValue, 1);
    EXPECT_FALSE(player.Sees("TV_Mission/UIBtn_Get"));
    player.Wait(3);
    player.Tap("Pop_Mission/UIBtn_Close");
    player.WaitUntilGone("Pop_Mission");
}

TEST_F(MissionScreensTest, AMissionOfYesterdayPaysNothing) {
    HaveOneDone();
    Open("FBtn_Task");
    int64_t coins = bag.GetAmountById("goods_coin");
    // The finger goes down on a mission that is done and comes up after the list has changed
    // beneath it. The claim must go by the state at release.
    player.Press("TV_Mission/UIBtn_Get");
    today.GenNewMissions();
    player.Wait(0.1f);
    EXPECT_FALSE(player.Sees("TV_Mission/UIBtn_Get")) << "the new day shows, and nothing is done yet";
    player.Release();
    player.Wait(0.3f);
    EXPECT_EQ(bag.GetAmountById("goods_coin"), coins);
    EXPECT_TRUE(player.Sees("Pop_Mission"));
}

TEST_F(MissionScreensTest, TheWayToAMissionBeginsAfterThePopHasClosed) {
    std::string way;
    Instead canJump(Neighbours::CheckCanJump, [](EActionConditionType) { return true; });
    Instead jump(Neighbours::Jump, [&](const ActionCondition& action) {
        // Looks at the popup at the very moment of the jump, since afterwards it would be gone in
        // either case.
        way = action.ActionType + (PopMgr::Instance()->FindActive<Pop_Mission>() ? " too early" : "");
    });
    Open("FBtn_Task");
    player.Tap("Sol_All/UIBtn_Other");
    // Proves that the jump happened at all; without it the next check would pass on an empty
    // string.
    EXPECT_NE(way, "");
    EXPECT_EQ(way.find("too early"), way.npos);
}

TEST_F(MissionScreensTest, EachWayShowsWhereItIsDone) {
    std::string pointedAt;
    // Appends instead of assigning, so a hand shown twice gives "handhand" and fails the
    // comparison.
    Instead hand(TutorialHelper::ShowHandTip, [&](Vec3) { pointedAt += "hand"; });
    // Her fans may have left since she was hired.
    GameDataMgr::_StudioUserData->SetStaffLevelData("Staff_Broker", 0, 1);
    struct Case {
        const char *action, *value, *screen;
    };
    // The same action can lead to different screens, depending on the thing it names.
    for (auto& [action, value, screen] :
         std::vector<Case>{{"PurchaseGame", "PC_Game_1003", "Pop_LiveStore"},
                           {"PurchaseGame", "PC_Game_1001", "Pop_StoreGameDetail"},
                           {"BuyCharacterSkin", "Clothes_1002", "Pop_LiveStore"},
                           {"UpStaffToXLv", "Staff_Broker", "Pop_StaffDetail"},
                           {"SystemUnlock", "ViewStudioCondition", "Locked"}}) {
        pointedAt.clear();
        TutorialHelper::Jump(
            ActionCondition(AchievementCfgsItem{.ActionType = action, .Value1 = "1", .Value2 = value}));
        player.Wait(1);
        EXPECT_TRUE(player.Sees(screen)) << action << " " << value;
        EXPECT_EQ(pointedAt, "hand") << action << " " << value;
        PopMgr::Instance()->CloseAll();
        player.Wait(0.3f);
    }
    TutorialHelper::BuyGame("PC_Game_1003");
    // Closes the store before the hint for it has been shown, and that hint must then be dropped.
    PopMgr::Instance()->CloseAll();
    pointedAt.clear();
    player.Wait(1);
    EXPECT_EQ(pointedAt, "") << "the player has closed the store";
    TutorialHelper::Jump(
        ActionCondition(AchievementCfgsItem{.ActionType = "BuyCharacterSkin", .Value2 = "Hair_1009"}));
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Pop_LiveStore"));
    EXPECT_EQ(pointedAt, "") << "what is locked has no button to buy it";
}

TEST_F(MissionScreensTest, TheWayToAShiftIsADeskThatWaits) {
    Ref<Node> shown;
    // The hook receives only a place, so the button is found by comparing positions. Depth is left
    // out, since only the place on the screen matters.
    Instead hand(TutorialHelper::ShowHandTip, [&](Vec3 place) {
        for (auto* button : {"UIBtn_Train", "UIBtn_Award"})
            if (auto* node = player.Find(button);
                node && Length(node->WorldPosition().XY() - place.XY()) < 0.02f)
                shown = node;
    });
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
    auto& studio = *GameDataMgr::_StudioUserData;
    studio.SetStaffLevelData("Staff_RoomManager", 0, 1);
    auto goThere = [&] {
        // Cleared for each trip, or the button of the last one would be returned when no hand
        // appears.
        shown = nullptr;
        TutorialHelper::Jump(ActionCondition(AchievementCfgsItem{.ActionType = "StaffWorkTimes"}));
        player.Wait(2);
        return shown ? shown->name : player.Read("uiFloatText");
    };
    EXPECT_EQ(goThere(), "UIBtn_Train");
    // The only one hired is now busy for 60 seconds, so no desk is left to point at and a text
    // says so.
    studio.Train("Staff_RoomManager", 60, false);
    player.Wait(0.1f);
    EXPECT_EQ(goThere(), "员工都在工作中");
    // One second more than the shift, which leaves the award waiting at the desk.
    Pass(61);
    EXPECT_EQ(goThere(), "UIBtn_Award");
}

/// To a screen or a thing that the hand taps; or it says what is missing.
TEST_F(MissionScreensTest, TheButtonOfEachTutorialMissionLeadsOn) {
    bool isPointing = false;
    Instead hand(TutorialHelper::ShowHandTip, [&](Vec3) { isPointing = true; });
    auto* words = player.Find("uiFloatText")->Get<Engine::CanvasGroup>();
    for (auto* mission : GameDataMgr::TutorialMissionCfgs->GetListCopy()) {
        // Each mission is made the current one in turn, whatever the progress of the one before.
        GameDataMgr::_TutorialMissionUserData->SetMiSSion(int32_t(mission->Order));
        Pop_TutorialMission::Open();
        player.Wait(0.5f);
        player.Tap("Pop_TutorialMission/_Button");
        player.Wait(1);
        EXPECT_TRUE(isPointing || UIMgr::Instance->HaveAnyPop() || words->GetAlpha() > 0) << mission->ID;
        PopMgr::Instance()->CloseAll();
        // The text must have faded before the next round, or it would count as the answer of the
        // next mission.
        player.WaitUntil([&] { return words->GetAlpha() <= 0; });
        isPointing = false;
    }
}

TEST_F(MissionScreensTest, AnAdRevealsASecretAchievement) {
    // With the others claimed, the first row that Read and Tap find in the list is a secret one.
    for (auto* row : GameDataMgr::AchievementCfgs->DesList())
        if (row->IsSecretAchievement != 1)
            GameDataMgr::_AchievementUserData->Find(row->ID)->HasClaimAward = true;
    for (auto* row : GameDataMgr::AchievementCfgs->DesList())
        if (row->IsSecretAchievement != 1)
            GameDataMgr::_AchievementUserData->Find(row->ID)->HasMeetCondition = true;
    Open("FBtn_Task");
    player.Tap("Tog_2nd");
    player.Wait(0.2f);
    EXPECT_EQ(player.Read("TV_Achievement/KKTxt_Des"), "???");
    player.Tap("TV_Achievement/UIBtn_Other");
    // An ad that is closed early reveals nothing, and the button stays usable for a second try.
    CloseAd(game);
    EXPECT_EQ(player.Read("TV_Achievement/KKTxt_Des"), "???");
    player.Tap("TV_Achievement/UIBtn_Other");
    WatchAd(game);
    EXPECT_NE(player.Read("TV_Achievement/KKTxt_Des"), "???");
}

TEST_F(MissionScreensTest, ASpecialTaskIsPaidWhenItsTimeIsUp) {
    auto& events = *GameDataMgr::_RandomEventUserData;
    std::string asked;
    // Records the task's id in place of opening it, so the check below can compare it with the
    // event's own.
    Instead task(Neighbours::OpenSpecialTask, [&](const std::string& id, Delegate<>) { asked = id; });
    events.SetSpecialEventID(GameDataMgr::RandomEventCfgs->randomEventCfgD["SpecialEvent"].front()->ID);
    events.StartSpecialEvent();
    Open("FBtn_Task");
    player.Tap("Tog_3rd");
    player.Wait(0.2f);
    EXPECT_TRUE(player.Sees("UIBtn_InMission"));
    EXPECT_FALSE(player.Sees("UIBtn_GetSpecialMission"));
    // The reward is settled when the tab shows it, not when it is claimed.
    auto kept = events.specialEventAwardOrPunishment;
    EXPECT_FALSE(kept.empty()) << "what is shown is what will be paid";
    // Far beyond the task's time, so the button for a running task gives way to the one that
    // claims it.
    Pass(100000);
    player.Tap("UIBtn_GetSpecialMission");
    EXPECT_EQ(asked, events.specialEventID);
    player.WaitUntilGone("Pop_Mission");
}

TEST_F(MissionScreensTest, TheTutorialGoesOnToItsEnd) {
    auto& tutorial = *GameDataMgr::_TutorialMissionUserData;
    int32_t last = int32_t(GameDataMgr::TutorialMissionCfgs->DesList().size());
    // The last mission but one, so that a claim can be followed by a next mission and then by the
    // end.
    tutorial.SetMiSSion(last - 1);
    tutorial.SetActionProgress(1000);
    Open("FBtn_Guide");
    DoubleTap("Pop_TutorialMission/_Button");
    player.Wait(0.5f);
    // The second tap lands on the mission that has just appeared, and it must not carry the
    // tutorial past it.
    EXPECT_EQ(tutorial.CurrentMissionOrder, last);
    EXPECT_TRUE(player.Sees("Pop_TutorialMission")) << "it shows the next one";
    tutorial.SetActionProgress(1000);
    player.Tap("Pop_TutorialMission/UIBtn_Close");
    player.WaitUntilGone("Pop_TutorialMission");
    Open("FBtn_Guide");
    player.Tap("Pop_TutorialMission/_Button");
    player.WaitUntilGone("Pop_TutorialMission");
    // With the last mission claimed there is nothing left to guide to. Going back one mission
    // brings the button back, so it follows the data and is not removed for good.
    EXPECT_FALSE(player.Sees("FBtn_Guide"));
    tutorial.PrevMission();
    player.Wait(0.1f);
    EXPECT_TRUE(player.Sees("FBtn_Guide"));
}

TEST_F(MissionScreensTest, TheHandIsWhereItsButtonIs) {
    auto isAt = [&](Vec3 place, const char* button) {
        return Length(place - player.Find(button)->WorldPosition()) < 0.02f;
    };
    player.Wait(1);
    auto* hand = player.Find("_ClickHandTip");
    EXPECT_TRUE(isAt(hand->WorldPosition(), "FBtn_Guide"));
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Left);
    // Measured in the middle of the slide, where a hand that only jumps at the end would be off
    // its button.
    player.Wait(0.1f);
    EXPECT_TRUE(isAt(hand->WorldPosition(), "FBtn_Guide")) << "it slides along with the room";
    player.Wait(1);

    Vec3 place;
    Instead pointing(TutorialHelper::ShowHandTip, [&](Vec3 where) { place = where; });
    TutorialHelper::Jump(ActionCondition(AchievementCfgsItem{.ActionType = "CompleteLiveTimes"}));
    player.Wait(1);
    EXPECT_TRUE(isAt(place, "FBtn_Streaming")) << "it waits until the button has slid in";

    // The choice of games has a hint of its own for beginners.
    for (auto* id : {"PC_Game_1001", "PC_Game_1002"}) OwnGame(id);
    // Counts calls instead of places, because the fault to catch is a second hand beside the hint
    // of the screen itself. This replacement lies on top of pointing and is undone before it.
    int hints = 0;
    Instead counting(TutorialHelper::ShowHandTip, [&](Vec3) { hints++; });
    TutorialHelper::LiveGame("PC_Game_1002");
    player.Wait(1);
    EXPECT_EQ(hints, 1);
}

TEST_F(MissionScreensTest, TheHandStandsAsideForWhoComesIn) {
    auto isPointing = [&] { return player.Sees("HandTips/Hand"); };
    player.Wait(1);
    EXPECT_TRUE(isPointing());
    MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                            OnEquipDeliverStatusChangedArgs(1, {"LiveRoom_Pet_01"}));
    player.Wait(1);
    EXPECT_FALSE(isPointing());
    // The delivery has to be over first; only then may the hand come back.
    player.WaitUntil([&] { return !player.Sees("deliveryFsm"); });
    player.Wait(0.5f);
    EXPECT_TRUE(isPointing());
}

TEST_F(MissionScreensTest, AnAdEndsTheWaitForWhatWasTapped) {
    EXPECT_FALSE(player.Sees("FBtn_DownLoad"));
    auto& games = *GameDataMgr::_LiveGameUserData;
    // Both are bought at the same time, so the label counts two games on their way.
    for (auto* id : {"PC_Game_1004", "PC_Game_1005"}) games.AddANewGame(id, TimeHelper::GetServerTime());
    player.Wait(0.1f);
    EXPECT_EQ(player.Read("FBtn_DownLoad/KKTxt_Count"), "2");
    Open("FBtn_DownLoad");
    player.Tap("TV_CellContent/UIBtn_AD");
    WatchAd(game);
    Pass(1);
    // The row tapped belongs to the game added second. The ad ends the wait for that game alone,
    // and the other keeps waiting.
    EXPECT_EQ(games.GetGameStatus("PC_Game_1005"), EStoreGameStatus::AreadyHave);
    EXPECT_EQ(games.GetGameStatus("PC_Game_1004"), EStoreGameStatus::AreadyBuyNotHave);
    EXPECT_EQ(player.Read("FBtn_DownLoad/KKTxt_Count"), "1");
}

TEST_F(MissionScreensTest, AParcelPutsTheBestOfEachKindToUse) {
    auto& pieces = *GameDataMgr::_LiveRoomEquipUserData;
    std::vector<std::string> parcel = {"LiveRoom_Chair_02", "LiveRoom_Chair_03", "LiveRoom_Pet_01"};
    for (auto& id : parcel) {
        // A piece must be both owned and on the delivery list before the box is opened.
        pieces.AddANewEquip(id, 0, false);
        GameObserverMgr::Instance().liveEquip->AddAEquipToDeliverList(id);
    }
    PopMgr::Instance()->Open<Pop_DeliveryOpenBox>(Pop_DeliveryOpenBoxArgs{{100, 100}, parcel});
    player.Wait(1.6f);
    player.Tap("UIBtn_Use");
    player.WaitUntilGone("Pop_DeliveryOpenBox");
    using enum EStoreRoomEquipStatus;
    // Of two chairs only the better one is put to use. The other stays owned, and the pet has no
    // rival of its kind.
    EXPECT_EQ(pieces.GetEquipStatus("LiveRoom_Chair_02"), AreadyHave);
    EXPECT_EQ(pieces.GetEquipStatus("LiveRoom_Chair_03"), InUse);
    EXPECT_EQ(pieces.GetEquipStatus("LiveRoom_Pet_01"), InUse);
}

}  // namespace
}  // namespace Game
