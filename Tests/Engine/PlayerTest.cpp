/*
 * Drives an off-screen application through the test player: finding nodes by partial paths,
 * reading texts, listing the screen and tapping. The same template is instantiated twice, and the
 * lower copy is destroyed before the listing and the taps. A failed tap must name what covers its
 * target and then describe the screen.
 */
#include "Tests/Player/Player.h"

#include <gmock/gmock.h>

#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Text.h"

using Test::Player;

namespace Engine {
namespace {

TEST(Player, FindsTapsReadsAndSaysWhatStoodInTheWay) {
    Application application({.screen = {360, 640}, .offScreen = true});
    Node& root = application.GetScene().Root();
    root.AddChild("camera").Add<Camera>();
    Template sheet("Pop_Sign", R"(
<Node name="Pop_Sign" is="Canvas Raycaster" order="1500" scale="0.01" size="640 1138">
  <Image name="Body" size="500 300">
    <Text name="Title" at="0 100" size="400 60" text="签到" color="#000000"/>
    <Button name="Get" is="Image" at="0 -80" size="200 80"/>
    <Text name="Secret" active="false" text="?"/>
  </Image>
</Node>)");
    Node &below = sheet.Instantiate(root), &pop = sheet.Instantiate(root);
    Player player(application);
    int tapsBelow = 0, taps = 0;
    below.Find("Body/Get")->Get<Button>()->onClick.Add([&] { tapsBelow++; });
    pop.Find("Body/Get")->Get<Button>()->onClick.Add([&] {
        taps++;
        pop.Destroy();
    });
    EXPECT_EQ(player.Read("Pop_Sign/Title"), "签到");
    EXPECT_FALSE(player.Sees("Secret"));
    // No frame passes before the listing, which must leave this copy out at once.
    below.Destroy();
    EXPECT_EQ(player.Tree(), R"(Pop_Sign at 0 0, 640 x 1138, UI 1500
  Body at 0 0, 500 x 300
    Title "签到" at 0 100, 400 x 60
    Get at 0 -80, 200 x 80
)");
    Node& cover = pop.AddChild("Cover", {640, 1138});
    // A TouchArea draws nothing here, yet it takes the touches over the whole 640 × 1138 units.
    cover.Add<TouchArea>();
    try {
        player.Tap("Get");
        ADD_FAILURE() << "it is covered";
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), testing::StartsWith("Cover covers Get. On the screen:\nPop_Sign"));
    }
    cover.Destroy();
    // The path may skip levels: Get is a child of Body, which is not named.
    player.Tap("Pop_Sign/Get");
    EXPECT_EQ(taps, 1);
    player.WaitUntilGone("Pop_Sign", 1);
    // The button's own handler destroyed the sign, so waiting for it must give up after half a
    // second.
    EXPECT_THROW(player.WaitFor("Pop_Sign", 0.5f), std::runtime_error);
}

}  // namespace
}  // namespace Engine
