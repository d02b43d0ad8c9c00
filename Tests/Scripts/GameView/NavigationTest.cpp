/*
 * Drives the slide from room to room with a simulated finger and checks where the camera ends up
 * and which rooms gain the focus. Focus events are gathered as text in one string, which a check
 * reads and empties at once. Event listeners and the drag switch are static, so the fixture puts
 * them back after each test. The last test stands apart: it checks how the shape of a screen
 * decides the size of camera and interface.
 */
#include <gtest/gtest.h>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/Navigation/InputManager.h"
#include "Scripts/Rules/Neighbours.h"
#include "Tests/Scripts/GameScreen.h"
#include "Tests/Scripts/Instead.h"

namespace Game {
namespace {

/// Three rooms side by side on a screen where an interface unit is a pixel.
struct NavigationTest : testing::Test {
    GameScreen screen{{}, {640, 1138}};
    ::Test::Player& player = screen.player;
    Node& rooms = Engine::Template("SceneRoot", R"(
<GameRootMgr>
  <BaseSceneNode name="Studio" at="-9 0" ViewType="View_Studio" Right="LiveRoom"/>
  <BaseSceneNode name="LiveRoom" ViewType="View_LiveRoom" Left="Studio" Right="Warehouse"/>
  <BaseSceneNode name="Warehouse" at="9 0" ViewType="View_Warehouse" Left="LiveRoom"/>
</GameRootMgr>)")
                      .Instantiate(screen.scene.Root());
    std::string focused;

    // The listener comes after the first Focus, so the record starts empty and holds only what a
    // test itself causes.
    NavigationTest() {
        Room("LiveRoom").Focus();
        MEventCentre::AddListener(MEventType::OnFocusViewArgs, CallBack<OnFocusViewArgs>([this](auto& args) {
                                      focused += ToText(args.gameView) + " ";
                                  }));
    }
    ~NavigationTest() {
        MEventCentre::RemoveAll();
        ScenesNavigation::DragEnable = true;
    }
    BaseSceneNode& Room(const char* name) { return *rooms.Find(name)->Get<BaseSceneNode>(); }
    float CameraX() { return UIMgr::Instance->sceneCamera->GetNode().WorldPosition().x; }
    // The wait after the release lets the camera glide on to a room or back. A check made earlier
    // would meet it on its way.
    void Swipe(Vec2 way, float seconds = 0.2f) {
        player.PressAt({0, 0});
        player.MoveTo(way, seconds);
        player.Release();
        player.Wait(0.4f);
    }
    std::string Focused() { return std::exchange(focused, ""); }
};

TEST_F(NavigationTest, ASwipeGoesOnOrComesBack) {
    // 60 pixels are too few and the camera returns to 0, while the 120 of the next swipe take it
    // on to 9, where the Warehouse lies.
    Swipe({-60, 0});
    EXPECT_EQ(Focused(), "");
    EXPECT_EQ(CameraX(), 0);
    Swipe({-120, 20});
    EXPECT_EQ(Focused(), "View_Warehouse ");
    EXPECT_EQ(CameraX(), 9);
    Swipe({-200, 0});
    EXPECT_EQ(CameraX(), 9) << "nothing lies beyond";
    Swipe({20, 200});
    EXPECT_EQ(CameraX(), 9);
    EXPECT_EQ(Focused(), "");

    // A slow machine hears of the whole way at once.
    auto& input = screen.scene.Get<Engine::Input>();
    // Press, move and release come without a frame between them. The 150 pixels to the right must
    // still count as a swipe from the Warehouse back to the LiveRoom.
    input.Press({200, 500});
    input.Move({350, 500});
    input.Release({350, 500});
    player.Wait(0.4f);
    EXPECT_EQ(Focused(), "View_LiveRoom ");
}

TEST_F(NavigationTest, TheFingerTakesTheFocusThereAndBack) {
    player.PressAt({0, 0});
    player.MoveTo({-150, 0}, 0.2f);
    // 300 pixels of finger make the 9 units between two rooms, so 150 give 4.5. At 310 the next
    // room is reached, and it gains the focus before the finger is lifted.
    EXPECT_NEAR(CameraX(), 4.5f, 0.1f);
    player.MoveTo({-310, 0}, 0.2f);
    EXPECT_EQ(Focused(), "View_Warehouse ");
    player.MoveTo({0, 0}, 0.2f);
    EXPECT_EQ(Focused(), "View_LiveRoom ");
    EXPECT_EQ(CameraX(), 0);
    player.Release();
    player.Wait(0.4f);
    EXPECT_EQ(CameraX(), 0);
}

TEST_F(NavigationTest, ARestartInTheMiddleOfASwipeKeepsTheRoomsMovable) {
    player.PressAt({0, 0});
    player.MoveTo({-150, 0}, 0.2f);
    player.Release();
    player.Wait(0.05f);
    // This cuts off the glide 0.05 seconds after the release, so the rooms can't count on its end
    // to become movable again.
    Engine::Tween::KillAll();
    Room("LiveRoom").Focus();
    // Throws away the event of the Focus above, which would otherwise show up in the check below.
    Focused();
    Swipe({-150, 0});
    EXPECT_EQ(Focused(), "View_Warehouse ");
}

TEST_F(NavigationTest, ADragOnAControlOrInAGuideMovesNoRoom) {
    // The button lies in the middle of the window, where Swipe puts the finger down.
    Node& button = Engine::Template("Test", "<Use template='Button_Primary'/>")
                       .Instantiate(*UIMgr::Instance->m_WindowContent);
    Swipe({-200, 0});
    Swipe({-1000, 0}, 0);
    EXPECT_EQ(Focused(), "") << "however quick it is";
    button.Destroy();
    {
        Instead guide(Neighbours::IsGuiding, [] { return true; });
        Swipe({-200, 0});
        EXPECT_EQ(Focused(), "") << "what a guide points at stays in sight";
    }
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Left);
    player.Wait(0.1f);
    ScenesNavHelper::TweenMove(ScenesNavHelper::Direction::Right);
    // This swipe begins while the first arrow's move is still under way, so neither it nor the
    // second arrow may add a focus event.
    Swipe({-200, 0});
    EXPECT_EQ(Focused(), "View_Studio ") << "the first arrow wins";
    EXPECT_TRUE(ScenesNavigation::DragEnable);
}

TEST(ScreenShape, PhonesAndTablets) {
    struct Case {
        Engine::ScreenPixels screen;
        bool isPad, isNotch;
        float halfHeight, width;
    };
    // The interface is at least 640 wide and 1138 high. At 1080 by 1920 the height decides: 1138 *
    // 1080 / 1920 = 640.125, and at 1536 by 2048 it gives 853.5. The longer 1080 by 2160 keeps the
    // width of 640 and grows in height instead.
    for (auto& [size, isPad, isNotch, halfHeight, width] :
         {Case{{1080, 1920}, false, false, 5.6889f, 640.125f}, Case{{1080, 2160}, false, true, 6.4f, 640},
          Case{{1536, 2048}, true, false, 5.6f, 853.5f}}) {
        GameScreen screen({}, size);
        EXPECT_EQ(UIMgr::IsPad(), isPad) << size.height;
        EXPECT_EQ(UIMgr::IsNotch(), isNotch) << size.height;
        EXPECT_NEAR(UIMgr::Instance->uiCamera->HalfHeight(), halfHeight, 0.001f);
        EXPECT_NEAR(UIMgr::Instance->GetNode().Size().x, width, 0.01f);
        EXPECT_NEAR(UIMgr::Instance->GetNode().WorldRect().height, 2 * halfHeight, 0.001f);
    }
}

}  // namespace
}  // namespace Game
