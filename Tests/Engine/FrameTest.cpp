/*
 * Checks the order of phases within a frame by letting components append words to a shared diary
 * and comparing the whole text. Read empties the diary, so a comparison covers just what was
 * written since the last one. One test prepares a press, routine, tween, clip and destroy and lets
 * a single release set them off; the other adds components in the middle of an update pass.
 */
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Layout.h"
#include "Tests/Engine/InterfaceTest.h"

namespace Engine {
namespace {

std::string diary;

struct Diarist : Component, Arranger {
    void FixedUpdate() override { diary += "fixed "; }
    void Update() override { diary += "update "; }
    void LateUpdate() override {
        diary += "late ";
        // Marked during the late update, the layout still runs in the same frame, which gives
        // Arrange its turn.
        Layout::Mark(GetNode());
    }
    // Writes for one axis alone, so a layout over both axes leaves one word.
    void Arrange(Axis axis) override { diary += axis == Axis::X ? "layout " : ""; }
    void Tell() { diary += "clip "; }
    Routine Wait() {
        co_await NextFrame();
        diary += "routine ";
        co_await EndOfFrame();
        diary += "end ";
    }

    DESCRIBE(Diarist, Component)
    METHODS(Diarist, Tell)
};
FOUND_BY_NAME(Diarist)

struct Leaver : Component {
    void Destroyed() override { diary += "destroyed "; }
};

/// Shows a hidden one, and makes another, while all are updated.
struct Waker : Component {
    Node* sleeper = nullptr;
    void Update() override {
        if (sleeper->IsActive()) return;
        diary += "wake ";
        sleeper->SetActive(true);
        GetNode().AddChild("newcomer").Add<Diarist>();
    }
};

struct FrameTest : InterfaceTest {
    FrameTest() { diary.clear(); }
    std::string Read() { return std::exchange(diary, {}); }
};

TEST_F(FrameTest, GoesFromTheFingerToTheDestroys) {
    Node& node = AddImage(screen, "button", {0, 0}, {200, 100});
    node.Add<Button>().onClick.Add([] { diary += "click "; });
    Diarist& diarist = node.Add<Diarist>();
    Node& other = screen.AddChild("other");
    other.Add<Leaver>();
    Press({0, 0});

    diarist.StartRoutine(diarist.Wait());
    Tween::Wait(0).OnComplete([&] {
        diary += "tween ";
        // Destroy is called in mid-frame, but Destroyed runs at its end, after the routine's last
        // word.
        other.Destroy();
    });
    node.Add<Animator>().SetStates(AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"layers": [{"states": {"Go": {"clip": "Go"}}}], "clips": {"Go": {"events": [[0, "Tell"]]}}})")));
    // Drops what the frame of the press wrote, so that the comparison holds the release's frame
    // alone.
    Read();
    Release({0, 0});
    EXPECT_EQ(Read(), "click fixed update routine tween clip late layout end destroyed ");
}

TEST_F(FrameTest, WhoComesDuringAPassJoinsTheNext) {
    Node& sleeper = screen.AddChild("sleeper");
    sleeper.SetActive(false);
    screen.AddChild("waker").Add<Waker>().sleeper = &sleeper;
    sleeper.Add<Diarist>();
    Step(0);
    // Both Diarists came during the update pass and missed it, but were in time for the late one.
    EXPECT_EQ(Read(), "wake late late layout layout ");
    Step(0);
    EXPECT_EQ(Read(), "update update late late layout layout ");
}

}  // namespace
}  // namespace Engine
