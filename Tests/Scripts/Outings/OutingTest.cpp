/*
 * Plays outings through the screen as a player would, by tapping named buttons, letting time pass
 * and reading what is shown. Most tests go out to the park, throw a chosen number of squares, and
 * then check the bag, the counted missions and that the live room is back as it was. Others open a
 * single pop-up directly and collect what its callbacks report. The waits matter: a tap counts on
 * windows having finished opening, and a curtain covers the way out and back.
 */
#include <gmock/gmock.h>

#include "Engine/Room/TouchSelection.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Outings/Pop_ActivityEvent.h"
#include "Scripts/Outings/Pop_ActivityGameResult.h"
#include "Scripts/Outings/Pop_CarUp.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UITransitions.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

/// A player who has just hired the broker, with a scooter at the door.
struct OutingTest : testing::Test, RoomsInPlay {
    // Bound after the base classes are built, so the bag record has to exist by then.
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;
    /// Which outings missions have counted.
    std::vector<std::string> played;

    OutingTest() {
        StartRoad::Take("Outings.Init");
        GameDataMgr::_SystemUnlockUserData->SetSystemUnlock("ButtonCondition_1004");
        // Keeps each announcement, so the tests can check which outing was counted and also how
        // many times.
        MEventCentre::AddListener(MEventType::GoOutActivityComplete,
                                  CallBack<const OnGeneralArgs&>([this](const OnGeneralArgs& outing) {
                                      played.push_back(outing.Text());
                                  }));
        // Makes the throw take _DevMoveCount in place of a random number. The flag is static and
        // outlives the test, which is why the destructor clears it.
        Window_ActivityGame::_IsDevMoveCount = true;
    }
    ~OutingTest() { Window_ActivityGame::_IsDevMoveCount = false; }

    void Tap(const char* what, float wait = 0.4f) {
        player.Tap(what);
        player.Wait(wait);
    }
    void GoOut() {
        Tap("FBtn_Interact");
        Tap("_BtnGoOut");
        ChoosePark();
    }
    // Taps a fixed point on the screen and not a named button, so it depends on where the page
    // puts the park.
    void ChoosePark() {
        player.TapAt({178, 197});
        WaitForCurtain();
    }
    void WaitForCurtain() {
        player.WaitUntil([] { return !UITransitions::Instance()->IsPlay(); });
        player.Wait(1);
    }
    // Sets the count before the tap that uses it. It returns while the vehicle is still rolling,
    // so callers choose how long to wait.
    void Throw(int32_t squares) {
        Window_ActivityGame::_DevMoveCount = squares;
        player.Tap("MoveBtn");
    }
    /// At home, with everything where it belongs.
    void ExpectHome() {
        EXPECT_FALSE(View_ActivityGame::Get());
        EXPECT_FALSE(Window_ActivityGame::Get());
        EXPECT_TRUE(player.Sees("Window_Main"));
        EXPECT_TRUE(ScenesNavigation::DragEnable);
        // A missing node ends this method before the next line dereferences it. It does not end
        // the test that called it.
        ASSERT_TRUE(ScenesNavigation::CurrentFocusNode);
        EXPECT_EQ(ScenesNavigation::CurrentFocusNode->GetViewType(), EGameView::View_LiveRoom);
        EXPECT_EQ(UIMgr::Instance->sceneCamera->GetNode().WorldPosition().XY(), Vec2());
    }
};

TEST_F(OutingTest, LeadsFromTheDoorToTheEndOfTheRoadAndHome) {
    GoOut();
    // Going out costs 10: a player whose outing fails to open still has 240.
    EXPECT_EQ(bag.GetAmountById("goods_power"), 230);
    EXPECT_FALSE(player.Sees("Window_Main"));
    Throw(29);
    player.Wait(5.5f);
    EXPECT_EQ(player.Read("_VimAmount"), "剩余行动 0");
    const int64_t before = bag.GetAmountById("goods_coin");
    // The bag opens only if something was found. Otherwise the outing closes by itself, so either
    // sign ends the wait.
    player.WaitUntil([&] { return player.Sees("UIBtn_Get") || !player.Sees("Window_ActivityGame"); });
    if (player.Sees("UIBtn_Get")) {
        EXPECT_EQ(bag.GetAmountById("goods_coin"), before) << "only the bag pays";
        player.Wait(1.2f);
        player.Tap("UIBtn_Get");
    }
    WaitForCurtain();
    ExpectHome();
    EXPECT_THAT(played, testing::ElementsAre("GoOut_1001"));
}

/// Whatever waits on the road: a player who takes all that is offered comes home with what the bag has shown.
TEST_F(OutingTest, EveryOutingComesToItsEnd) {
    // Undoes what the constructor set, so the throws are random here.
    Window_ActivityGame::_IsDevMoveCount = false;
    for (int seed = 1; seed <= 5; seed++) {
        // A fixed seed makes each of the five outings repeatable, and a different one each time
        // varies the road.
        Engine::Random::Repeat(seed);
        // Filled up again before each outing, so that power spent on earlier ones doesn't matter.
        bag.ForceSetItemAmount("goods_power", 120);
        GoOut();
        auto seen = [&](const char* button) {
            return player.Sees(button) && !UITransitions::Instance()->IsPlay();
        };
        const char* buttons[] = {"UIBtn_Get", "UIBtn_ADGet_Trophy", "Random_Panel/Get", "Buttons/Get"};
        // At a quarter of a second or more per step, this gives an outing at least 100 seconds.
        // One that hangs leaves the loop and fails in ExpectHome instead of running forever.
        for (int step = 0; step < 400 && Window_ActivityGame::Get(); step++) {
            player.Wait(0.25f);
            for (auto* button : buttons) {
                if (!seen(button)) continue;
                // It may still be growing, or go away with the outing.
                player.Wait(0.5f);
                if (seen(button)) player.Tap(button);
            }
            // Fetched again after the taps, since one of them may have closed the outing.
            auto outing = Window_ActivityGame::Get();
            // A throw has to wait until the vehicle may move and no pop-up is open.
            if (outing && outing->canMove && !PopMgr::Instance()->GetNowActivePopAmount())
                player.Tap("MoveBtn");
        }
        WaitForCurtain();
        ExpectHome();
        // One more for each outing: after the third seed there must be three, so none is missed or
        // counted twice.
        EXPECT_EQ(played.size(), size_t(seed));
    }
}

TEST_F(OutingTest, WhoLeavesWhileTheVehicleRollsIsGone) {
    // Starts from a moved view and opens the page directly, yet ExpectHome still asks for the live
    // room with the camera at the centre.
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Left);
    player.Wait(0.6f);
    Pop_GoOutSelectActivity::Open();
    player.Wait(0.4f);
    ChoosePark();
    player.Tap("Window_ActivityGame/UIBtn_Close");
    player.Wait(0.4f);
    // Cancelling the warning must leave the outing as it was, with the move button still there.
    Tap("Pop_Warning/UIBtn_Cancel");
    EXPECT_TRUE(player.Sees("MoveBtn"));
    Throw(11);
    player.Wait(0.1f);
    Tap("Window_ActivityGame/UIBtn_Close");
    Tap("Pop_Warning/UIBtn_Confirm");
    // Long enough for a roll that was not stopped to arrive and open its event, which the next
    // line would find.
    player.Wait(2);
    EXPECT_FALSE(PopMgr::Instance()->FindActive<Pop_ActivityEvent>());
    WaitForCurtain();
    ExpectHome();
    // An outing that was left early does not count for missions.
    EXPECT_TRUE(played.empty());
}

TEST_F(OutingTest, TheRoadCanBeLookedAtBetweenTwoMoves) {
    game.scene.Root().Add<Engine::TouchSelection>();
    GoOut();
    auto& camera = UIMgr::Instance->sceneCamera->GetNode();
    player.Drag("Tilemap_Road", {-260, 0});
    player.Wait(0.1f);
    // Dragging the road 260 pixels to the left moves the camera about 2.6 units to the right, so
    // 100 pixels make one unit.
    EXPECT_NEAR(camera.WorldPosition().x, 2.6f, 0.3f);
    EXPECT_FALSE(player.Sees("awardInfo")) << "a drag taps nothing";
    // In a long frame the whole way comes with the release.
    const Vec3 box = player.Find("EventBox1")->WorldPosition();
    // Both points are worked out before the press, because the drag moves the camera and with it
    // the place of the box on the screen.
    const auto from = Engine::Camera::Main()->ToScreen(box),
               to = Engine::Camera::Main()->ToScreen(box + Vec3{1, 0});
    auto& input = game.scene.Get<Engine::Input>();
    input.Press(from);
    input.Move(to);
    input.Release(to);
    player.Wait(0.3f);
    // The drag was one unit to the right, so the camera goes back from 2.6 to 1.6. It began on the
    // box, which must not count as a tap on it.
    EXPECT_NEAR(camera.WorldPosition().x, 1.6f, 0.3f);
    EXPECT_FALSE(player.Sees("awardInfo"));
    player.Tap("EventBox1");
    player.Wait(0.3f);
    EXPECT_TRUE(player.Sees("awardInfo"));
    Throw(1);
    player.Wait(1.5f);
    EXPECT_FALSE(player.Sees("awardInfo")) << "the next press closes it";
    EXPECT_NEAR(camera.WorldPosition().x, 0, 0.1f) << "back with the vehicle";
}

TEST_F(OutingTest, ALiveGoesOnMeanwhile) {
    GameDataMgr::_LiveGameUserData->AddANewGame("PC_Game_1001", 0);
    LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Window_LiveStreaming"));
    GoOut();
    EXPECT_FALSE(player.Sees("Window_LiveStreaming"));
    // The live has to keep running while its window is hidden by the outing.
    Pass(30);
    EXPECT_EQ(LiveHelper::GetCurLiveStatus(), ELiveStatus::InLiving);
    // The next one may begin by itself.
    Neighbours::OpenLiveWindow();
    EXPECT_FALSE(player.Sees("Window_LiveStreaming"));
    // Closes the outing directly, without the warning that the close button brings up.
    Window_ActivityGame::Get()->CloseGame(false);
    player.Wait(1);
    WaitForCurtain();
    ExpectHome();
    EXPECT_TRUE(player.Sees("Window_LiveStreaming"));
}

TEST_F(OutingTest, ABoardThatCannotBeBuiltCostsNothing) {
    auto& outing = *GameDataMgr::GoOutActivityCfgs->GetConfig("GoOut_1001");
    // Held in a named variable so that it lasts until the end of the test, past the checks below.
    Instead map(Writable(outing.ActivityMapID), std::string("Nowhere"));
    game.log.Take();
    GoOut();
    ExpectHome();
    // The full amount, where an outing that opens leaves 230. The price must not be taken before
    // the board stands.
    EXPECT_EQ(bag.GetAmountById("goods_power"), 240);
}

TEST_F(OutingTest, TheBagPaysOnceOrTwiceAndNeverThreeTimes) {
    const Pop_ActivityGameResult::Collection found{{"goods_coin", 100}, {"Materia_Vehicle_Gear", 2}};
    const int64_t before = bag.GetAmountById("goods_coin");
    int closed = 0;
    auto open = [&] {
        // It may have been open to look into.
        Pop_ActivityGameResult::Open()->ShowNormal(found);
        Pop_ActivityGameResult::Open()->ShowResult(found)->SetOnGetClose([&] { closed++; });
        player.Wait(1.2f);
    };
    open();
    EXPECT_EQ(player.Find("_content")->GetAllBelow<GoodsTemplete>().size(), 2u);
    player.Tap("UIBtn_ADGet");
    CloseAd(game);
    // An ad closed too early pays nothing, and the button must work again for the next try.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), before) << "broken off";
    player.Tap("UIBtn_ADGet");
    player.WaitFor("PhoneAd");
    // Lets the ad run out at once instead of waiting for its real length.
    game.phone.dialogs.Find(game.phone.dialogs.Top()->id)->secondsLeft = 0;
    player.WaitUntilGone("PhoneAd");
    player.Tap("UIBtn_Get");
    player.Wait(0.5f);
    // The watched ad doubles the finds: 2 times 100 coins, and 2 times 2 gears. The tap on the
    // plain button afterwards must not pay another 100.
    EXPECT_EQ(bag.GetAmountById("goods_coin"), before + 200);
    EXPECT_EQ(bag.GetAmountById("Materia_Vehicle_Gear"), 4);
    EXPECT_GE(closed, 1);
}

TEST_F(OutingTest, TheBagClosesForTheImpatient) {
    Pop_ActivityGameResult::Open()->ShowNormal({{"goods_coin", 100}});
    player.Wait(1);
    // Taps every 0.3 seconds, without waiting for the pop-up to settle. Together they must close
    // it.
    for (int i = 0; i < 3; i++) Tap("Pop_ActivityGameResult/UIBtn_Close", 0.3f);
    player.Wait(0.4f);
    EXPECT_FALSE(player.Sees("Pop_ActivityGameResult"));
}

/// Stops on a square of that kind; what happens there has been told.
struct EventTest : OutingTest {
    // A bare node stands in for the square, so no board or vehicle is needed.
    Ref<Node> square = &game.scene.Root().AddChild("Square");
    std::vector<FoundGoods> taken;
    int32_t moves = 0;
    std::vector<bool> accidents;
    int closed = 0;

    // Looks up the rule and the random event in the park's tables and opens the pop-up for them.
    // The square points at the rule in the table itself. If several rows match, the last one is
    // used. The callbacks only write down what they are told, so a test can see exactly what the
    // pop-up reported.
    void Stop(ActivityEnum kind, const char* event = "") {
        auto* map = GameDataMgr::ActivityMapCfg->GetConfig("Park_1");
        auto& random = square->Add<ActivityEventRandom>();
        for (auto& rule : map->Events)
            if (rule.Type == ToText(kind)) random.cfgEventsItem = &rule;
        for (auto& each : map->RandomEvents)
            if (each.EventType == event) random.randomEventId = each.ID;
        PopMgr::Instance()
            ->Open<Pop_ActivityEvent>(Pop_ActivityEventOpenArgs{kind, &random, map, 1})
            ->SetShowAwardFun([this](const std::vector<FoundGoods>& goods) {
                taken.insert(taken.end(), goods.begin(), goods.end());
            })
            ->SetOnVimChanged([this](int32_t change) { moves += change; })
            ->SetOnAccident([this](bool isEnd) { accidents.push_back(isEnd); })
            ->SetOnCloseCallBack([this] { closed++; });
    }
    // The second tap comes right after the first, while the pop-up may still be closing. It must
    // not close it twice.
    void TapTwice(const char* button) {
        player.WaitFor(button);
        player.Wait(0.5f);
        player.Tap(button);
        player.Tap(button);
        player.Wait(0.6f);
        EXPECT_EQ(closed, 1);
    }
};

TEST_F(EventTest, AChestIsEmptiedOnce) {
    Stop(ActivityEnum::EventBox1);
    TapTwice("UIBtn_ADGet_Trophy");
    // The double tap must still yield three finds and not six.
    ASSERT_EQ(taken.size(), 3u);
    EXPECT_LT(taken[0].place.x, taken[1].place.x) << "each from its own cell";
}

TEST_F(EventTest, TheFirstAnswerCounts) {
    Stop(ActivityEnum::EventRandom, "EventAddAction");
    TapTwice("AddAction/Get");
    EXPECT_THAT(moves, testing::AnyOf(1, 2));
}

TEST_F(OutingTest, AQuestionMarkCanBringMoves) {
    GoOut();
    auto& board = View_ActivityGame::Get()->GetNode();
    auto* mark = board.GetBelow<ActivityEventRandom>();
    ASSERT_TRUE(mark);
    // Gives the mark on the board an event worth two moves, so the sum at the end is known.
    for (auto& event : GameDataMgr::ActivityMapCfg->GetConfig("Park_1")->RandomEvents)
        if (event.EventType == "EventAddAction" && event.Value == 2) mark->randomEventId = event.ID;
    const Vec2 place = mark->GetNode().WorldPosition().XY();
    // The vehicle is still at the start, so the index of the dot lying under the mark is also the
    // number of squares to throw.
    for (auto* dot : board.GetAllBelow<TileDot>())
        if (Length(dot->GetNode().WorldPosition().XY() - place) < 0.01f) Throw(dot->Index());
    const std::string before = player.Read("_VimAmount");
    player.WaitFor("AddAction/Get");
    player.Wait(0.5f);
    Tap("AddAction/Get", 1);
    // The reading from just after the throw and the one after the answer are compared together: 2
    // left, plus 2, makes 4.
    EXPECT_EQ(before + " " + player.Read("_VimAmount"), "剩余行动 2 剩余行动 4");
}

TEST_F(EventTest, AnAdMendsAnAccident) {
    Stop(ActivityEnum::EventRandom, "EventAccident");
    player.WaitFor("UIBtn_ADGet_Accident");
    player.Wait(0.5f);
    player.Tap("UIBtn_ADGet_Accident");
    CloseAd(game);
    // Breaking off the ad decides nothing, so the player may try again.
    EXPECT_TRUE(accidents.empty());
    player.Tap("UIBtn_ADGet_Accident");
    WatchAd(game);
    player.Wait(0.6f);
    // Reported once, and with false: after a watched ad the accident does not end the outing.
    EXPECT_THAT(accidents, testing::ElementsAre(false));
    EXPECT_EQ(closed, 1);
}

TEST_F(OutingTest, GearsAndWheelsMakeABicycle) {
    std::vector<std::string> levels;
    MEventCentre::AddListener(MEventType::OnUpLevelTrafficArgs,
                              CallBack<const OnCommonStringArgs&>(
                                  [&](const OnCommonStringArgs& level) { levels.push_back(level.msg); }));
    Tap("FBtn_Interact");
    Tap("_BtnUpBtn");
    Tap("UIBtn_Uplevel");
    // Without the parts, the button must not raise the level.
    EXPECT_TRUE(levels.empty());
    bag.AddItem("Materia_Vehicle_Gear", 7);
    bag.AddItem("Materia_Vehicle_Wheel", 5);
    Tap("UIBtn_Uplevel");
    EXPECT_THAT(levels, testing::ElementsAre("2"));
    // Of the 5 wheels 4 are used up, so the price is taken once.
    EXPECT_EQ(bag.GetAmountById("Materia_Vehicle_Wheel"), 1);
    EXPECT_EQ(bag.GetAmountById("goods_fans"), 200);
    EXPECT_EQ(player.Read("KKTxt_TrafficName"), "二手自行车");
    Tap("Pop_CarUp/UIBtn_Close");
    EXPECT_TRUE(player.Sees("Pop_GoOutActivity"));
}

TEST_F(OutingTest, AClosedPageSaysWhatItWants) {
    Pop_GoOutSelectActivity::Open();
    player.Wait(0.4f);
    Tap("Tog_2nd");
    // The second page is still locked. The tap brings a message containing the number, and the
    // mark stays on the first page.
    EXPECT_THAT(player.Read("uiFloatText"), testing::HasSubstr("4"));
    EXPECT_TRUE(player.Sees("Tog_1st/mark"));
}

}  // namespace
}  // namespace Game
