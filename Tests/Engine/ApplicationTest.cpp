#include "Engine/Run/Application.h"

#include <gtest/gtest.h>

#include "Engine/Scene/Node.h"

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

}  // namespace
}  // namespace Engine
