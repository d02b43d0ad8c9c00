/*
 * Checks how the phone's dialogs, pages and ads look and behave on the screen, over a game that is
 * one big button. A bridge call opens something on the phone, PhoneScreen shows it in the scene,
 * and the player waits, taps and reads as a person would. The number of taps tells whether a touch
 * got through to the game.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Backend/Server.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"
#include "Phone/Screen/PhoneScreen.h"
#include "Phone/SimulatedPhone.h"
#include "Tests/Engine/System/TemporaryFolder.h"
#include "Tests/Player/Player.h"

using namespace Phone;
using Engine::Node;

namespace {

constexpr const char* Utils = "com.kestrum.sdk.AppUtils";
constexpr const char* AdNetwork = "com.kestrum.gdtad.GDT_AD";

/// A phone whose game is a single large button.
struct ScreenTest : testing::Test {
    TemporaryFolder folder;
    SimulatedPhone phone{folder / "phone"};
    Engine::Application application{{.screen = {360, 640}, .offScreen = true}};
    ::Test::Player player{application};
    Engine::Scene& scene = application.GetScene();
    int taps = 0;

    ScreenTest() {
        scene.Get<Engine::Stage>();
        scene.Get<PhoneScreen>();
        scene.Root().AddChild("camera").Add<Engine::Camera>();
        Node& game = scene.Root().AddChild("GameButton", {600, 1000});
        // Brings the 600 by 1000 button down to 6 by 10 units in the scene.
        game.SetLocalScale(0.01f);
        game.Add<Engine::Canvas>();
        game.Add<Engine::Raycaster>();
        game.Add<Engine::Image>();
        game.Add<Engine::Button>().onClick.Add([this] { taps++; });
        player.Wait(0.1f);
    }
};

}  // namespace

TEST_F(ScreenTest, AQuestionKeepsTouchesFromTheGame) {
    player.Tap("GameButton");
    phone.bridge.Call(Utils, "ShowAlert", {NativeBridge::Activity, "Title", "Message", "Yes", "No"});
    player.Wait(0.1f);
    EXPECT_EQ(player.Read("PhoneQuestion/title"), "Title");
    EXPECT_EQ(player.Read("PhoneQuestion/rows"), "Message");
    // Beside the question but on the game's button: the count stays at the one tap made before the
    // question came.
    player.TapAt({0, 480});
    EXPECT_EQ(taps, 1);
    // Twice on its second button: the game below takes neither.
    for (int tap = 0; tap < 2; tap++) player.TapAt({180, -65});
    EXPECT_TRUE(phone.dialogs.Empty());
    player.Wait(0.1f);
    player.Tap("GameButton");
    EXPECT_EQ(taps, 2);
}

TEST_F(ScreenTest, AQuestionCoversAlsoWhatTheCameraSeesLater) {
    auto* camera = Engine::Camera::Main();
    // The question opens while the camera sees half its usual height, and then the view grows
    // back. The tap lands where the question must still cover the game.
    float wanted = camera->HalfHeight();
    camera->SetHalfHeight(wanted / 2);
    phone.bridge.Call(Utils, "ShowAlert", {NativeBridge::Activity, "Title", "Message", "Yes", "No"});
    player.Wait(0.1f);
    camera->SetHalfHeight(wanted);
    player.Wait(0.1f);
    player.TapAt({0, 480});
    EXPECT_EQ(taps, 0);
}

TEST_F(ScreenTest, TheBackKeyClosesOnePageAtATime) {
    Backend::Server server{{.folder = folder / "server"}};
    server.Start();
    auto load = [&](const char* title) {
        player.WaitUntil(
            [&] {
                // Gives the server time to answer, as the page is fetched in real time.
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return phone.dialogs.Top()->title == title;
            },
            100);
        player.Wait(0.1f);
    };
    phone.bridge.Call(Utils, "ShowWeb", {server.Url() + "/terms_cn.html"});
    load("用户协议");
    EXPECT_TRUE(player.Sees("PhoneWebPage/Heading"));
    phone.dialogs.Follow(
        *std::ranges::find(phone.dialogs.Top()->text, Paragraph::Kind::Link, &Paragraph::kind));
    load("隐私政策");
    // Two pages lie on top of each other. The first Escape leaves one, the second none.
    for (size_t left : {1, 0}) {
        scene.Get<Engine::Input>().KeyUp(Engine::Key::Escape);
        player.Wait(0.1f);
        EXPECT_EQ(phone.dialogs.All().size(), left);
    }
}

TEST_F(ScreenTest, TheGameStandsStillDuringAnAd) {
    phone.bridge.Call(AdNetwork, "init", {R"({"AdAppId":"1","RewardVideoCodeID":"2"})"});
    scene.SetTimeScale(2);
    phone.bridge.Call(AdNetwork, "showRewardVideo");
    // Lets the ad come up first, so that the time noted next is the one at which the game stopped.
    player.Wait(0.1f);
    double before = scene.Time().now;
    player.Wait(4);
    EXPECT_EQ(player.Read("PhoneAd/countdown"), "1");
    EXPECT_EQ(scene.Time().now, before);
    player.Wait(2);
    EXPECT_FALSE(player.Sees("PhoneAd"));
    EXPECT_GT(scene.Time().now, before);
    // The scale that the game had set is back, not the usual 1.
    EXPECT_EQ(scene.Time().scale, 2);
}
