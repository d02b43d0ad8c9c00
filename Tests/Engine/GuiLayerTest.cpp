/*
 * Draws an ImGui window over a button that fills the screen and counts which of the two gets the
 * taps. The drawing callback runs again with the frames, so the flag it captures can make a single
 * frame throw. Afterwards the window must still take text, and hiding its node must give the
 * touches back to the game.
 */
#include "Engine/UI/GuiLayer.h"

#include <imgui.h>

#include "Engine/Core/Log.h"
#include "Engine/UI/Button.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

TEST_F(InterfaceTest, DevelopersToolsTakeTheirTouchesAndOutliveTheirFaults) {
    int clicks = 0, coins = 0;
    bool fails = false;
    char text[20] = "";
    AddImage(screen, "game", {0, 0}, {640, 1138}).Add<Button>().onClick.Add([&] { clicks++; });
    GuiLayer& layer = scene.Root().AddChild("tools").Add<GuiLayer>();
    layer.onDraw.Add([&] {
        ImGui::SetNextWindowPos({100, 100});
        ImGui::SetNextWindowSize({300, 200});
        ImGui::Begin("工具", nullptr, ImGuiWindowFlags_NoDecoration);
        ImGui::SetCursorPos({10, 10});
        if (ImGui::Button("金币", {200, 50})) coins++;
        ImGui::SetCursorPos({10, 100});
        ImGui::InputText("##name", text, sizeof text);
        // Thrown between Begin and End, so the window is left open in that frame and the next one
        // has to recover.
        if (fails) throw std::runtime_error("on purpose");
        ImGui::End();
    });
    Step();
    Step();
    // From the upper left corner this is (320 - 120, 569 - 440) = (200, 129), within the button's
    // 110 to 310 by 110 to 160.
    Tap({-120, 440});
    EXPECT_EQ(coins, 1);
    Tap({200, 0});
    EXPECT_EQ(clicks, 1) << "beside the tools";

    bool silent = SetLogSilent(true);
    fails = true;
    Step();
    fails = false;
    SetLogSilent(silent);
    Tap({-120, 355});
    Step();
    EXPECT_TRUE(scene.Get<Input>().typingArea);
    scene.Get<Input>().Type("小明");
    Step();
    EXPECT_STREQ(text, "小明");
    layer.GetNode().SetActive(false);
    // Hiding the layer also ends the typing.
    EXPECT_FALSE(scene.Get<Input>().typingArea);
    Tap({-120, 440});
    EXPECT_EQ(coins, 1);
    EXPECT_EQ(clicks, 2);
}

}  // namespace
}  // namespace Engine
