/*
 * Plays the game with its rooms open and checks that they show what the records say and answer to
 * taps and swipes. Tests change a record, send an event or move the finger, let game time pass and
 * then look for nodes by name or read the state of an animator. The records and managers are
 * reached through statics that the game object sets up, so it has to exist before anything else in
 * a test. Rules that belong to other parts of the game, such as whether a guide is running, are
 * replaced for the length of a scope.
 */
#include <gtest/gtest.h>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Room/TouchSelection.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/Text.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UITransitions.h"
#include "Tests/Scripts/DataTest.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

struct RoomsTest : testing::Test {
    PlayedGame game;

    RoomsTest() { game.OpenRooms(); }
    // The reference is empty when the view isn't open, as after Close in the test of LoadAndOpen.
    template <class View>
    Ref<View> Find(EGameView view) {
        return ViewMgr::Instance()->Find<View>(view);
    }
    // One frame passes before the look, so that a change just made to a record can reach the
    // picture. Calls to player.Sees skip that frame.
    bool Sees(std::string_view name) {
        game.player.Wait(::Test::Player::Frame);
        return game.player.Sees(name);
    }
};

TEST_F(RoomsTest, TheLiveRoomShowsWhatThePlayerHas) {
    // A new player owns a desk but no chair, so the chair is the bare one and the bare desk stays
    // hidden.
    for (auto* first : {"LiveRoom_Wall_01", "LiveRoom_Desk_01", "LiveRoom_Door_01", "Bare_Chair"})
        EXPECT_TRUE(Sees(first)) << first;
    EXPECT_FALSE(Sees("Bare_Desk"));

    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    for (auto* piece : {"LiveRoom_Desk_02", "LiveRoom_Chair_01", "LiveRoom_Wall_02"}) {
        equipment.AddANewEquip(piece, 0, false);
        equipment.ForceUseEquip(piece);
        EXPECT_TRUE(Sees(piece)) << piece;
        // A new desk or chair comes with a burst of particles, new wallpaper without. The burst is
        // gone 1.5 seconds later, which also keeps one piece's burst from being taken for the next
        // one's.
        EXPECT_EQ(Sees("Particle_RoomItemExchange"), std::string_view(piece) != "LiveRoom_Wall_02") << piece;
        game.player.Wait(1.5f);
        EXPECT_FALSE(Sees("Particle_RoomItemExchange"));
    }
    EXPECT_FALSE(Sees("LiveRoom_Desk_01"));
    EXPECT_FALSE(Sees("Bare_Chair"));

    // Goes straight to the slot, past the records, with a piece that has no drawing. The slot must
    // keep the desk put there in the loop.
    Find<View_LiveRoom>(EGameView::View_LiveRoom)
        ->FindSlot(ELiveRoomEquipType::Desk)
        ->UpdateSlotToTarget("LiveRoom_Desk_99");
    EXPECT_TRUE(Sees("LiveRoom_Desk_02")) << "what doesn't exist replaces nothing";
}

TEST_F(RoomsTest, TheStreamerWearsWhatThePlayerChose) {
    GameDataMgr::_CharacterDressUserData->AddAndDress("Hair_1009", true);
    auto* streamer = game.player.Find("Streamer")->Get<Engine::Figure>();
    // Read without a frame in between: the figure changes its hair as soon as the record does.
    EXPECT_EQ(streamer->Drawing("Hair")->name, "Hair_1009");
    EXPECT_EQ(streamer->Playing(0), "Stand_Idle");
}

TEST_F(RoomsTest, TheStudioOpensAndFillsWithStaff) {
    EXPECT_TRUE(Sees("View_Studio/Locked"));
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
    // The lock doesn't vanish in the same frame, so it gets a second to go.
    game.player.Wait(1);
    EXPECT_FALSE(Sees("View_Studio/Locked"));
    EXPECT_TRUE(Sees("Business/Empty"));
    EXPECT_FALSE(Sees("Business/Worker"));
    // Level 1 sits at the first desk and level 5 at the second. The path down to the seat proves
    // that the worker moved along to the new desk.
    for (int level : {1, 5}) {
        GameDataMgr::_StudioUserData->SetStaffLevelData("Staff_Business", 0, level);
        std::string desk = level == 1 ? "Studio_Desk_Business_1" : "Studio_Desk_Business_2";
        EXPECT_TRUE(Sees("Business/" + desk + "/Seat/Worker")) << desk;
    }
    EXPECT_FALSE(Sees("Business/Empty"));
    EXPECT_TRUE(Sees("Broker/Empty"));
}

TEST_F(RoomsTest, TheStudioBearsTheStreamersName) {
    Node* board = Find<View_Studio>(EGameView::View_Studio)->GetNode().FindBelow("Board");
    ASSERT_TRUE(board);
    for (std::string name : {"Mina", "Captain Comet"}) {
        GameDataMgr::_CharacterUserData->SetCharacterName(name);
        // Only a part of the text has to match, since the board may say more than the name. The
        // second name shows that it follows later changes too.
        EXPECT_NE(board->FindBelow("textMesh")->Get<Engine::Text>()->GetText().find(name), std::string::npos);
    }
}

// Opening takes 4500 fans and 11000 coins. The arrow offers the studio once the fans are enough
// and glows only when the coins are there as well, so the test goes to each limit and just below
// it.
TEST_F(RoomsTest, TheStudioCostsFansAndCoins) {
    Window_Main::Open();
    auto& bag = *GameDataMgr::_InBagItemUserData;
    auto* arrow = game.player.Find("FBtn_Left/btnAnim")->Get<Engine::Animator>();
    // What the arrow to the studio says, with so many fans and coins.
    auto says = [&](int64_t fans, int64_t coins) {
        bag.ForceSetItemAmount("goods_fans", fans);
        bag.ForceSetItemAmount("goods_coin", coins);
        // The arrow follows the bag with a delay, so more than a second passes before it is read.
        game.player.Wait(1.1f);
        return std::string(game.player.Sees("studioUnlock") ? "may open " : "") +
               (arrow->IsIn("ZoneShiftButton_Animation_HighLight") ? "glows" : "");
    };
    // Tries to buy the studio and returns whether it is still locked afterwards, so true means the
    // purchase failed.
    auto tap = [&] {
        game.player.Tap("_LockButton");
        game.player.Wait(1);
        return Sees("View_Studio/Locked");
    };
    EXPECT_EQ(says(4499, 20000), "");
    EXPECT_EQ(says(4500, 10999), "may open ");
    EXPECT_FALSE(Sees("Studio_Garland"));
    game.player.Tap("FBtn_Left");
    game.player.Wait(1);
    EXPECT_EQ(game.player.Read("_ConsumeText"), "11000");
    EXPECT_TRUE(tap());
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 10999) << "nothing is taken";
    // The left arrow shows only outside the studio, so the player has to go back before says can
    // read it again.
    game.player.Tap("FBtn_Right");
    game.player.Wait(1);
    EXPECT_EQ(says(4500, 11500), "may open glows");
    game.player.Tap("FBtn_Left");
    game.player.Wait(1);
    EXPECT_FALSE(tap());
    // 11500 coins less the price of 11000 leave 500.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), 500);
    EXPECT_TRUE(Sees("Circles_Left"));
    game.player.Tap("FBtn_Right");
    game.player.Wait(1);
    EXPECT_TRUE(Sees("Studio_Garland"));
    // No coins are left, so this glow can't come from the price of the studio.
    EXPECT_EQ(says(4500, 0), "glows") << "somebody can be hired";
}

TEST_F(RoomsTest, TapsMakeTheRoomOfALiveRush) {
    // Taps on things in a room, unlike those on buttons, are picked up by this component, which
    // the test has to add itself.
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    auto& live = *GameDataMgr::_LiveUserData;
    auto* streamer = game.player.Find("Streamer")->Get<BaseSpeed>();
    auto tap = [&] {
        game.player.TapAt({-200, -100});
        game.player.Wait(0.2f);
    };
    // A tap before the live starts. SpeedTime is still 0 below, so it sped up nothing.
    tap();
    // Never 0, which would be no live: the clock may just have begun.
    live.StartTime = TimeHelper::GetServerTime() + 1;
    live.LiveTime = 600;
    live.IsRating = false;
    live.NowEnergy = 3;
    // The fields were written directly, so the room has to be told about the live by hand.
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
    EXPECT_EQ(live.SpeedTime, 0);
    // Each tap uses one of the 3 points of energy, so the third leaves 0.
    for (int i = 0; i < 3; i++) tap();
    EXPECT_GT(live.SpeedTime, 0);
    EXPECT_EQ(live.NowEnergy, 0);
    EXPECT_EQ(streamer->speed(), 5);
    auto spedUp = live.SpeedTime;
    tap();
    EXPECT_EQ(live.SpeedTime, spedUp) << "there is no energy left";
    // The streamer moves at speed 5 while the taps go on and falls back to 1 when they stop, here
    // within 1.6 seconds.
    game.player.Wait(1.6f);
    EXPECT_EQ(streamer->speed(), 1);

    // 9999 is far past the 600 of LiveTime, so the next event finds the live at its end.
    live.SpeedTime = 9999;
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
    EXPECT_TRUE(Sees("LiveEndFx"));
    // The effect needs about two seconds to go. The second event then finds the same finished live
    // and mustn't start it again.
    game.player.Wait(2.1f);
    MEventCentre::Broadcast(MEventType::OnStreamingInfoChanged_NoArgs);
    EXPECT_FALSE(Sees("LiveEndFx")) << "a live ends once";
}

TEST_F(RoomsTest, StandStillWhileANewPlayerIsLed) {
    std::string asked;
    bool isGuiding = false;
    // Stands in for the start of a guide and answers whether it began. FirstGuide is turned down,
    // so the room must go on to SecondGuide, which is accepted and sets isGuiding.
    Instead guides(Neighbours::StartGuide, [&](std::string_view guide) {
        asked += std::string(guide) + " ";
        return isGuiding = guide == "SecondGuide";
    });
    Instead guiding(Neighbours::IsGuiding, [&] { return isGuiding; });
    game.player.Wait(1.2f);
    EXPECT_EQ(asked, "FirstGuide SecondGuide ");
    EXPECT_FALSE(ScenesNavigation::DragEnable);
    // Nobody reports the end of the guide. The room has to notice by asking IsGuiding, and gives
    // dragging back within 0.1 seconds.
    isGuiding = false;
    game.player.Wait(0.1f);
    EXPECT_TRUE(ScenesNavigation::DragEnable);

    // Opening the view sets the questions about guides going again, and the clearing right after
    // must stop them. 1.5 seconds is longer than the 1.2 in which both were asked above.
    Find<View_LiveRoom>(EGameView::View_LiveRoom)->Open();
    StartRoad::Take("ViewMgr.Clear");
    asked.clear();
    game.player.Wait(1.5f);
    EXPECT_EQ(asked, "") << "a restart ends it";
}

TEST_F(RoomsTest, LieSideBySideOnceTheThirdGuideIsOver) {
    // Swipes by so many pixels, positive to the right, and returns the room that has the focus
    // once all is still.
    auto swipe = [&](float way) {
        game.player.PressAt({0, 0});
        game.player.MoveTo({way, 0}, 0.2f);
        game.player.Release();
        game.player.Wait(0.5f);
        return ScenesNavigation::CurrentFocusNode->GetViewType();
    };
    {
        // While the third guide isn't complete, swipes in both directions leave the player in the
        // LiveRoom.
        Instead guides(Neighbours::IsGuideComplete,
                       [](std::string_view guide) { return guide != "ThirdGuide"; });
        EXPECT_EQ(swipe(250), EGameView::View_LiveRoom);
        EXPECT_EQ(swipe(-250), EGameView::View_LiveRoom);
    }
    EXPECT_EQ(swipe(250), EGameView::View_Studio);
    // The Studio is the last room on the left, so a second swipe that way changes nothing.
    EXPECT_EQ(swipe(250), EGameView::View_Studio);
    EXPECT_EQ(swipe(-250), EGameView::View_LiveRoom);
    EXPECT_EQ(swipe(-250), EGameView::View_Warehouse);
    EXPECT_EQ(swipe(250), EGameView::View_LiveRoom);
}

TEST_F(RoomsTest, ThingsInTheWarehouseAnswerATap) {
    game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
    Find<ViewBase>(EGameView::View_Warehouse)->sceneNode->Focus();
    game.player.Wait(0.5f);
    Node* truck = game.player.Find("Truck/Look");
    // A copy of the place before the tap, to measure the way out and the way back against.
    const Vec3 place = truck->WorldPosition();
    game.player.Tap("Truck");
    game.player.Wait(0.8f);
    // The truck is more than one unit to the left after 0.8 seconds and stands in its old place
    // 2.5 seconds later.
    EXPECT_LT(truck->WorldPosition().x, place.x - 1);
    game.player.Wait(2.5f);
    EXPECT_NEAR(truck->WorldPosition().x, place.x, 0.01f);
}

TEST_F(RoomsTest, ArrowsLeadToTheNextRoom) {
    Window_Main::Open();
    // The wait covers both the move to the next room and the change of the arrows. The result
    // shows the sides on which a room lies, so "<>" is the middle one.
    auto arrows = [&] {
        game.player.Wait(0.6f);
        return std::string(game.player.Sees("FBtn_Left") ? "<" : "") +
               (game.player.Sees("FBtn_Right") ? ">" : "");
    };
    EXPECT_EQ(arrows(), "<>");
    game.player.Tap("FBtn_Right");
    EXPECT_EQ(arrows(), "<");
    game.player.Tap("FBtn_Left");
    EXPECT_EQ(arrows(), "<>");
    game.player.Tap("FBtn_Left");
    EXPECT_EQ(arrows(), ">");
    EXPECT_EQ(ScenesNavigation::CurrentFocusNode->GetViewType(), EGameView::View_Studio);
}

TEST_F(RoomsTest, TheButtonsBelongToTheRoomInSight) {
    Window_Main::Open();
    // Looks at a room and lists the groups of buttons in sight. The order is that of the list
    // below, which the expected texts rely on.
    auto groups = [&](EGameView view) {
        Find<ViewBase>(view)->sceneNode->Focus();
        std::string seen;
        for (auto* group : {"Circles_Left", "Circles_Right", "Tran_LiveRoom", "Tran_Studio"})
            if (Sees(group)) seen += std::string(group) + " ";
        return seen;
    };
    EXPECT_EQ(groups(EGameView::View_LiveRoom), "Circles_Left Circles_Right Tran_LiveRoom ");
    EXPECT_EQ(groups(EGameView::View_Studio), "") << "nobody can be hired before it is open";
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
    EXPECT_EQ(groups(EGameView::View_Studio), "Circles_Left Circles_Right Tran_Studio ");
    EXPECT_EQ(groups(EGameView::View_Warehouse), "");

    // A live that rushes to its end has the screen for itself.
    groups(EGameView::View_LiveRoom);
    auto place = [&](bool rushes) {
        // The replacement is in place before the event goes out, because the window asks for the
        // state when it hears the event. It ends with the call, so the next one starts afresh.
        Instead rush(Neighbours::IsLiveSpedUp, [=] { return rushes; });
        MEventCentre::Broadcast(MEventType::OnEndImmediatelyStatusChange_NoArgs);
        game.player.Wait(1.1f);
        EXPECT_EQ(Sees("Tran_AllMask"), rushes);
        return game.player.Find("Tran_LBGroup")->Anchored().x;
    };
    // During the rush the group stands 280 further to the left than in its usual place at -320.
    EXPECT_EQ(place(true), -600);
    EXPECT_EQ(place(false), -320);
}

TEST_F(RoomsTest, TheButtonsComeBackWithTheirRoom) {
    Window_Main::Open();
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ViewStudioCondition");
    // A press before dragging is allowed would move no room, and the test would pass without
    // having tried anything.
    game.player.WaitUntil([] { return ScenesNavigation::DragEnable; });
    struct Case {
        EGameView room;
        const char* buttons;
        std::vector<float> way;
    };
    // Both ways end in the room they began in. 60 pixels are too few to leave the LiveRoom; in the
    // Studio the finger goes 200 to the left and then returns to 40 right of its start.
    for (auto& [room, buttons, way] : {Case{EGameView::View_LiveRoom, "Tran_LiveRoom", {-60}},
                                       Case{EGameView::View_Studio, "Tran_Studio", {-200, 40}}}) {
        Find<ViewBase>(room)->sceneNode->Focus();
        game.player.PressAt({0, 0});
        for (float x : way) {
            // The finger jumps, and a single frame lets the rooms follow before the next jump.
            game.player.MoveTo({x, 0}, 0);
            game.player.Wait(::Test::Player::Frame);
        }
        game.player.Release();
        game.player.Wait(0.5f);
        EXPECT_EQ(ScenesNavigation::CurrentFocusNode->GetViewType(), room);
        // Buttons that slid aside during the drag must be back at 0 although the focus never
        // changed.
        EXPECT_EQ(game.player.Find(buttons)->Anchored().x, 0) << buttons;
    }
}

TEST_F(RoomsTest, OneThatCannotOpenLeavesThePlayerWhereHeWas) {
    auto& views = *ViewMgr::Instance();
    bool opened = false;
    // This view can't be opened. The transition still starts, but it has to end by itself, without
    // the callback and with the camera at its old height.
    views.LoadAndOpen(EGameView::View_CheckRoom, ABNames::studio, [&] { opened = true; });
    game.player.Wait(0.5f);
    EXPECT_TRUE(UITransitions::Instance()->IsPlay());
    game.player.Wait(2);
    EXPECT_FALSE(UITransitions::Instance()->IsPlay());
    EXPECT_FALSE(opened);
    EXPECT_EQ(UIMgr::Instance->sceneCamera->GetNode().WorldPosition().y, 0);

    views.Close(EGameView::View_Warehouse);
    EXPECT_FALSE(Find<ViewBase>(EGameView::View_Warehouse));
    // The view is gone after Close, so it has to be loaded anew. This time the callback does run.
    views.LoadAndOpen(EGameView::View_Warehouse, ABNames::warehouse, [&] { opened = true; });
    game.player.Wait(2);
    EXPECT_TRUE(opened);
}

TEST_F(RoomsTest, WeatherEndsBeforeTheNextBegins) {
    auto* sky = game.player.Find("View_LiveRoom/Room")->Get<Engine::Animator>();
    auto change = [](EDayAndNight part, EWeather weather) {
        WeatherMgr::Instance().ChangeToTargetWeather(part, weather);
    };
    change(EDayAndNight::Day, EWeather::Rain);
    // From clear weather the rain begins at once, as there is nothing to end first.
    EXPECT_EQ(sky->State("Weather"), "Weather_Rain_Void");
    change(EDayAndNight::Night, EWeather::Snow);
    EXPECT_EQ(sky->State("Sky"), "Sky_DayToNight");
    EXPECT_EQ(sky->State("Weather"), "Weather_Rain_Exit");
    // The sky turns right away, but the rain takes 8 seconds to end. The checks at 7.9 and 8.1
    // seconds enclose that moment.
    game.player.Wait(7.9f);
    EXPECT_EQ(sky->State("Weather"), "Weather_Rain_Exit");
    game.player.Wait(0.2f);
    EXPECT_EQ(sky->State("Weather"), "Weather_Snow_Void");
    // One that comes in between takes over at once.
    change(EDayAndNight::Night, EWeather::Thunder);
    EXPECT_EQ(sky->State("Weather"), "Weather_Snow_Exit");
    // The snow is still ending when ThunderRain is asked for. It skips the rest of that ending,
    // and Thunder never gets its turn. ThunderRain uses the state of plain rain and differs in the
    // sky.
    change(EDayAndNight::Night, EWeather::ThunderRain);
    EXPECT_EQ(sky->State("Sky"), "Sky_DayToNightThunder");
    EXPECT_EQ(sky->State("Weather"), "Weather_Rain_Void");
    // Also when it is the weather that was on its way.
    change(EDayAndNight::Night, EWeather::Snow);
    change(EDayAndNight::Day, EWeather::Snow);
    EXPECT_EQ(sky->State("Weather"), "Weather_Snow_Void");
}

TEST_F(RoomsTest, WeatherIsThereAgainWithTheRoom) {
    auto* room = game.player.Find("View_LiveRoom/Room");
    WeatherMgr::Instance().ChangeToTargetWeather(EDayAndNight::Night, EWeather::Snow);
    // Switching the room off and on again must not lose the weather. No time passes before the
    // checks, so the states have to be set at once, not played through from the start.
    room->SetActive(false);
    room->SetActive(true);
    auto* sky = room->Get<Engine::Animator>();
    EXPECT_EQ(sky->State("Weather"), "Weather_Snow_Void");
    EXPECT_EQ(sky->State("Sky"), "Sky_DayToNight");
    EXPECT_EQ(sky->Progress("Sky"), 1) << "it is dark already";
}

}  // namespace
}  // namespace Game
