/*
 * Plays the animations of a small rig on a figure and checks where its drawings end up and which
 * events it reports. The fixture gives the figure its rig, dresses the slots with one box sprite
 * and collects event names in a diary that Read returns and empties. Play and Queue give the
 * orders, Run lets the scene pass the given frames, and Moved reads the body's position from the
 * drawn corners. Times and distances are round numbers, so a position tells exactly how much time
 * an animation was given.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Log.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

// Canvas points count downwards and the origin is the middle of the bottom edge, so the body's
// bone is 100 above the ground and the arm's 50. Rise lifts the body by 10 and Slide shifts it by
// 8, each evenly over one second. The arm has alpha 0 and shows only while Wave plays.
constexpr const char* Robot = R"({
  "canvas": [100, 200], "origin": [50, 200],
  "bones": [{"name": "body", "at": [50, 100]}, {"name": "arm", "parent": "body", "at": [50, 150]}],
  "slots": [{"name": "Body", "bone": "body"}, {"name": "Arm", "bone": "body", "bend": "arm", "alpha": 0}],
  "animations": {
    "Rise": {"length": 1, "bones": {"body": {"move": [[0, 0, 0, "linear"], [1, 0, 10]]}},
             "events": [[0, "Start"], [0.5, "Half", "way"], [1, "End"]]},
    "Slide": {"length": 1, "loop": true, "bones": {"body": {"move": [[0, 0, 0, "linear"], [1, 8, 0]]}},
              "events": [[1, "Slid"]]},
    "Wave": {"length": 1, "bones": {"arm": {"angle": [[0, 90]]}}, "slots": {"Arm": {"alpha": [[0, 1]]}}}
  }
})";

struct SeenFigure : Figure {
    /// The corners of all drawings that show.
    std::vector<Vec2> Corners() {
        DrawList list;
        DrawShapes(list, {}, {});
        std::vector<Vec2> corners;
        for (auto& vertex : list.Vertices()) corners.push_back(vertex.position);
        return corners;
    }
};

struct FigureTest : testing::Test {
    Scene scene;
    Node& node = scene.Root().AddChild("Robot");
    SeenFigure& figure = node.Add<SeenFigure>();
    std::string diary;

    FigureTest() {
        figure.SetRig(AssetRef<FigureRig>::Make(FigureRig::FromJson(Robot)));
        // Without blending a new animation takes over at once, which keeps the expected positions
        // exact.
        figure.blend = 0;
        figure.onEvent.Add([this](const std::string& name, const std::string&) { diary += name + " "; });
        Sprite box;
        box.size = {100, 200};
        // The part drawn reaches 10 to each side and 60 up and down from the middle. With the bone
        // at 100 the body spans heights 40 to 160, and its first corner is -10, 40.
        box.cut = {-10, -60, 20, 120};
        figure.Dress("Body", AssetRef<Sprite>::Make(box));
        figure.Dress("Arm", AssetRef<Sprite>::Make(box));
        // The rig has no slot of this name. Dressing it must do no harm to the rest.
        figure.Dress("Tail", AssetRef<Sprite>::Make(box));
    }
    std::string Read() { return std::exchange(diary, {}); }
    // The tests begin with a frame of zero seconds, which reports events at time 0 before any time
    // passes.
    void Run(std::initializer_list<float> frames) {
        for (float seconds : frames) scene.Step(seconds);
    }
    /// How far the body's lower left corner is from where it rests.
    Vec2 Moved() { return figure.Corners().at(0) - Vec2{-10, 40}; }
};

TEST_F(FigureTest, StandsOnItsOriginOrFillsARectangle) {
    EXPECT_EQ(figure.Corners().at(0), (Vec2{-10, 40}));
    // A size of 50 by 150 allows scales of 0.5 and 0.75, and the smaller one is used for both
    // directions. The figure stands on the lower edge at -75, so the corner at height 40 lands 20
    // above it.
    node.SetPlace({.sizeDelta = {50, 150}});
    EXPECT_EQ(figure.Corners().at(0), (Vec2{-5, -75 + 20}));
}

TEST_F(FigureTest, TracksGoOnTheirOwnAndHoldTheirLastPicture) {
    figure.Play(0, "Rise");
    Run({0, 0.5f});
    EXPECT_EQ(Moved(), (Vec2{0, 5}));
    figure.Play(2, "Wave");
    // The 9 seconds run far past the end of Rise: it stays at its last position, reports its end
    // once and still counts as playing.
    Run({0, 9});
    EXPECT_EQ(Read(), "Start Half End ");
    EXPECT_EQ(Moved(), (Vec2{0, 10}));
    EXPECT_EQ(figure.Playing(0), "Rise");
    EXPECT_EQ(figure.Playing(1), "");
    figure.Play(0, "Rise");
    // The pose is back at the start before any frame has run, but the event waits for the next
    // step.
    EXPECT_EQ(Moved(), (Vec2{0, 0}));
    Run({0});
    EXPECT_EQ(Read(), "Start ");
    EXPECT_EQ(figure.Playing(2), "Wave");
}

TEST_F(FigureTest, QueuedOnesTakeOverTheTimeThatIsLeft) {
    // At double speed Rise ends after 0.5 seconds and 2.25 remain for Slide. That is two full
    // rounds and a quarter of the third, so 8 * 0.25 = 2.
    figure.Play(0, "Rise", false, 2);
    figure.Queue(0, "Slide", true);
    Run({0, 2.75f});
    EXPECT_EQ(Read(), "Start Half End Slid Slid ");
    EXPECT_EQ(Moved(), (Vec2{2, 0}));

    figure.Play(0, "Rise");
    // The delay counts from the start of Rise, not from its end: Slide begins at 2 and has run 0.5
    // seconds at 2.5, which makes 4.
    figure.Queue(0, "Slide", false, 2);
    Run({0, 2.5f});
    EXPECT_EQ(Read(), "Start Half End ");
    EXPECT_EQ(Moved(), (Vec2{4, 0}));

    figure.PlayNothing(0, 1);
    // Events and position come only after the 2.5 seconds are over. At 2.75 Rise has run for 0.25
    // and stands at 2.5.
    figure.Queue(0, "Rise", false, 2.5f);
    Run({0, 2.25f});
    EXPECT_EQ(figure.Playing(0), "");
    EXPECT_EQ(Read(), "");
    Run({0.5f});
    EXPECT_EQ(Moved(), (Vec2{0, 2.5f}));
}

TEST_F(FigureTest, AnEventThatPlaysAnotherEndsThePass) {
    figure.onEvent.Add([this](const std::string& name, const std::string& text) {
        if (name == "Start") figure.Play(7, "Wave");
        // The order comes in the middle of a frame of 5 seconds. The rest of that frame goes
        // neither to Rise, whose "End" stays out, nor to Slide, which would have reported its
        // rounds.
        if (name == "Half" && text == "way") figure.Play(0, "Slide", true);
    });
    figure.Play(0, "Rise");
    Run({0, 5, 0});
    EXPECT_EQ(Read(), "Start Half ");
    EXPECT_EQ(figure.Playing(0), "Slide");
}

TEST_F(FigureTest, BlendsOverFromWhatPlaysNow) {
    figure.Play(0, "Rise");
    Run({0, 1});
    figure.blend = 1;
    figure.Play(0, "Slide");
    Run({0, 0.5f});
    // Halfway through the blend Slide itself stands at 4 and Rise is held at 10, so half of each
    // gives 2, 5.
    EXPECT_EQ(Moved(), (Vec2{2, 5}));
    Run({0.5f});
    EXPECT_EQ(Moved(), (Vec2{8, 0}));
}

TEST_F(FigureTest, DressingKeepsTheMove) {
    figure.Play(0, "Rise");
    Run({0, 0.5f});
    Sprite hat;
    hat.cut = {0, 0, 1, 1};
    figure.Dress("Body", AssetRef<Sprite>::Make(hat));
    // The bone at 100 has risen by 5, and the new drawing's corner lies right on it.
    EXPECT_EQ(figure.Corners().at(0), (Vec2{0, 105}));
    // With nothing to draw the animation still runs on, so its last event arrives.
    figure.Dress("Body", nullptr);
    EXPECT_TRUE(figure.Corners().empty());
    Run({0.5f});
    EXPECT_EQ(Read(), "Start Half End ");
}

TEST_F(FigureTest, ACopyTakesOrdersBeforeItWasEverShown) {
    Node& original = scene.Root().AddChild("Original");
    original.Add<Figure>().SetRig(figure.Rig());
    original.SetActive(false);
    Node& copy = original.Clone(scene.Root());
    auto& copied = *copy.Get<Figure>();
    // The copy has never been active when it takes these orders, and activating it must not reset
    // them.
    copied.Play(1, "Rise");
    copied.Dress("Arm", figure.Drawing("Arm"));
    copy.SetActive(true);
    EXPECT_EQ(copied.Playing(1), "Rise");
    EXPECT_EQ(copied.Drawing("Arm"), figure.Drawing("Arm"));
}

TEST_F(FigureTest, LimbsBendSoftlyBelowTheirJoint) {
    figure.Play(0, "Wave");
    auto corners = figure.Corners();
    // After the body's four: the arm from its top, 160 above the ground, to its end at 40, around a joint
    // at 50.
    EXPECT_EQ(corners.at(4), (Vec2{-10, 160}));
    EXPECT_EQ(corners.at(5), (Vec2{10, 160}));
    // The arm's end lies 10 below the joint, so a stiff quarter turn would carry its middle to x =
    // 10. The soft bend falls a little short of that.
    Vec2 hand = (corners[corners.size() - 2] + corners.back()) / 2;
    EXPECT_GT(hand.x, 5);
    EXPECT_LT(hand.x, 10);
    EXPECT_GT(hand.y, 40);
}

TEST_F(FigureTest, WhatIsMissingWarnsAndChangesNothing) {
    bool silent = SetLogSilent(true);
    figure.Play(0, "Rise");
    // An unknown name leaves the running animation in place instead of stopping the track.
    figure.Play(0, "Fly");
    figure.Dress("Clown");
    EXPECT_EQ(figure.Playing(0), "Rise");
    EXPECT_EQ(figure.Length("Fly"), 0);
    SetLogSilent(silent);
}

}  // namespace
}  // namespace Engine
