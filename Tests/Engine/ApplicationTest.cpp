#include "Engine/Run/Application.h"

#include <gtest/gtest.h>

#include "Engine/Scene/Node.h"
#include "Engine/Sound/Sound.h"

namespace Engine {
namespace {

struct Quitter : Component {
    Application* application = nullptr;
    void Update() override { application->Quit(); }
};

TEST(Application, WhoeverEndsTheGameLeavesItFirst) {
    Application application({.screen = {36, 64}, .offScreen = true});
    std::string heard;
    application.onPause = [&](bool paused) { heard += paused ? "away " : "back "; };
    application.GetScene().Root().AddChild("quitter").Add<Quitter>().application = &application;
    application.Run();
    EXPECT_EQ(heard, "away ");
}

TEST(Application, ThePlayerIsBackWhenAllElseIsOver) {
    Application application({.screen = {36, 64}, .offScreen = true});
    Sound& sound = application.GetScene().Get<Sound>();
    std::string heard;
    application.onPause = [&](bool paused) { heard += paused ? "away " : "back "; };
    application.Leave(true);
    application.Leave(true);
    application.Leave(false);
    application.Step(0.5f);
    EXPECT_EQ(heard, "away ");
    EXPECT_EQ(sound.Now(), 0);
    application.Leave(false);
    application.Step(0.5f);
    EXPECT_EQ(heard, "away back ");
    EXPECT_GT(sound.Now(), 0);
}

}  // namespace
}  // namespace Engine
