/*
 * Checks a button that sounds, asks its gates and then acts, and that serves as the target for
 * goods flying across the screen. Purse and Guard write what happens to them into the shared
 * string told, so its order shows the order of the calls. Flights report their end through land,
 * which raises landed, and the tests compare that count after arrivals, destruction and a stop of
 * all tweens. Time passes only where a test lets the player wait or tap.
 */
#include "Scripts/UI/Controls/FuncButton.h"

#include <gtest/gtest.h>

#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/Image.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

std::string told;

struct Purse : FuncButton<Purse> {
    void OnClickSound() override { told += "click "; }
    void OnClickButton() override { told += "opens "; }
    DESCRIBE(Purse, BaseFuncButton)
};
FOUND_BY_NAME(Purse)

struct Guard : Component, ButtonGate {
    bool isOpen = false;
    // The comma operator first notes "why " if the gate is closed and then returns isOpen; an open
    // gate leaves no trace.
    bool LetsPass() override { return told += isOpen ? "" : "why ", isOpen; }
    DESCRIBE(Guard, Component)
};
FOUND_BY_NAME(Guard)

struct FuncButtonTest : testing::Test {
    PlayedGame game;
    Node& layer = *UIMgr::Instance->m_WindowContent;
    // Members are built in the order they are declared, so game and layer have to stand above this
    // one, which Make places into layer. The position and the scale of 0.8 are the numbers that
    // the flight test compares with.
    Node& purse = Make("<Use template='Function_Button' name='Purse' is='Purse' at='200 400' scale='0.8'/>");
    int landed = 0;
    Delegate<> land = [this] { landed++; };

    // The string is shared by all tests of the fixture and would otherwise carry over.
    FuncButtonTest() { told.clear(); }
    Node& Make(const std::string& xml) { return Engine::Template("Test", xml).Instantiate(layer); }
    std::string Tap() {
        game.player.Tap("Purse");
        return std::exchange(told, "");
    }
    // Measures in the coordinates of the interface's root, so a moved camera does not change the
    // result.
    Vec2 Place(const Node& node) { return UIMgr::Instance->GetNode().FromWorld(node.WorldPosition()).XY(); }
};

TEST_F(FuncButtonTest, AClickComesFirstAlsoWhenAGateSaysNo) {
    EXPECT_EQ(Tap(), "click opens ");
    auto& guard = purse.Add<Guard>();
    EXPECT_EQ(Tap(), "click why ");
    guard.isOpen = true;
    EXPECT_EQ(Tap(), "click opens ");

    purse.SetActive(false);
    // Raises the event directly, because a hidden button cannot be tapped.
    purse.Get<UIButton>()->onClick.Raise();
    EXPECT_EQ(told, "") << "a hidden one hears nothing";
    purse.SetActive(true);
    // Exactly one "click opens " also shows that hiding and showing did not subscribe the button
    // twice.
    EXPECT_EQ(Tap(), "click opens ");
}

TEST_F(FuncButtonTest, AFeatureOpensUnderThePlayersEyes) {
    Node& friends = Make(R"(
<Use template="Function_Button" name="Friends" is="Purse SystemUnlockSwitchForBtn" unlockId="ButtonCondition_1005"
     lockShow="Lock" lockGray="this"/>)");
    auto tap = [&] {
        game.player.Tap("Friends");
        game.player.Wait(0.1f);
        return std::exchange(told, "") +
               UIMgr::Instance->GetNode().FindBelow("uiFloatText")->GetBelow<CustomImageText>()->GetText();
    };
    EXPECT_TRUE(game.player.Sees("Friends/Lock"));
    EXPECT_TRUE(friends.Get<Engine::Image>()->IsGrey());
    // The sound still comes, but "opens" is missing and the floating text names the condition
    // instead.
    EXPECT_EQ(tap(), "click <sprite=Follow_icon/>达到1900");
    // Reaching 1900 must lift the lock at once, without the button being shown anew.
    Bag::Fans().Set(1900, MathOperator::Add);
    EXPECT_FALSE(friends.Get<Engine::Image>()->IsGrey());
    EXPECT_FALSE(game.player.Sees("Friends/Lock"));
    // Only the beginning is compared, since tap also appends whatever text uiFloatText holds.
    EXPECT_TRUE(tap().starts_with("click opens "));
}

TEST_F(FuncButtonTest, TheLatestOnTheScreenIsTheOneToFind) {
    Node& second = Make("<Use template='Function_Button' name='Second' is='Purse'/>");
    EXPECT_EQ(Purse::Instance, second.Get<Purse>());
    purse.SetActive(false);
    EXPECT_EQ(Purse::Instance, second.Get<Purse>());
    second.SetActive(false);
    EXPECT_FALSE(Purse::Instance);
    // Without an instance there is no flight, and the delegate is called before the function
    // returns.
    Purse::MoveToWithEffect(&second, land);
    EXPECT_EQ(landed, 1) << "nobody to fly to";
}

TEST_F(FuncButtonTest, GoodsLandInTheCounterWhereverTheCameraGoes) {
    Node& start = Make("<Node name='Start' at='-200 -300'/>");
    Purse::Instance->FlyCollectFx(&start, "goods_coin", land);
    game.player.Wait(0.9f);
    Node& piece = *game.player.Find("ResourceCollect_FX/Piece_3");
    EXPECT_EQ(piece.Get<Engine::Image>()->GetSprite()->name, "Cash_icon");
    // The start lies at x = -200 and the counter at x = 200, so after 0.9 seconds the piece is
    // still on the side of the start.
    EXPECT_LT(Place(piece).x, -50) << "they burst out and wait";
    // Moves the camera in mid-flight; 1.49 seconds after the start the piece must still be within
    // 10 of the counter at 200, 400.
    UIMgr::Instance->uiCamera->GetNode().SetLocalPosition({9, 0, -10});
    game.player.Wait(0.59f);
    EXPECT_NEAR(Place(piece).x, 200, 10);
    EXPECT_NEAR(Place(piece).y, 400, 10);
    // A second load arrives while the counter is still swollen from the first.
    Purse::Instance->FlyCollectFx(&start, "goods_fans", land);
    game.player.Wait(0.7f);
    EXPECT_GT(purse.LocalScale().x, 0.82f);
    game.player.Wait(2.5f);
    EXPECT_EQ(landed, 2);
    // The second flight began while the scale was above 0.8. Had it taken that size as the one to
    // return to, the counter would stay too large.
    EXPECT_FLOAT_EQ(purse.LocalScale().x, 0.8f);
    EXPECT_FALSE(game.player.Sees("ResourceCollect_FX"));
}

TEST_F(FuncButtonTest, WhoWaitsForAFlightIsNeverForgotten) {
    Node& start = Make("<Node name='Start'/>");
    // Starts one flight of each kind and stops while both are under way, so two calls are due each
    // time.
    auto fly = [&] {
        landed = 0;
        Node& coin = Make("<KKImage name='Coin' sprite='Cash_icon'/>");
        Purse::MoveToWithEffect(&coin, land);
        Purse::Instance->FlyCollectFx(&start, "goods_coin", land);
        game.player.Wait(0.2f);
    };
    fly();
    game.player.Find("Coin")->Destroy();
    game.player.Find("ResourceCollect_FX")->Destroy();
    game.player.Wait(0.05f);
    EXPECT_EQ(landed, 2) << "what flew is gone";

    fly();
    Engine::Tween::KillAll();
    game.player.Wait(3);
    EXPECT_EQ(landed, 0) << "a restart calls nobody";
    EXPECT_FALSE(game.player.Sees("ResourceCollect_FX"));

    fly();
    purse.Destroy();
    game.player.Wait(0.05f);
    EXPECT_EQ(landed, 2) << "the counter is gone";
    // Waits beyond the normal length of a flight, so that a late second call would be counted.
    game.player.Wait(3);
    EXPECT_EQ(landed, 2) << "and nobody is called twice";
}

}  // namespace
}  // namespace Game
