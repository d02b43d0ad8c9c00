/*
 * Builds small node trees in a fresh Scene for each test and checks what the Stage makes of them:
 * drawing order, vertices, batches, version and camera lens. Boxes serve as the things drawn. The
 * order can be asked of the Stage at once, without a camera or a step. Tests that read the draw
 * list add a Camera, fetch the Stage and then call Step, and after a change they step again before
 * they look.
 */
#include <gtest/gtest.h>

#include "Engine/Draw/DrawList.h"
#include "Engine/Motion/Afterimage.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/CameraEffects.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"

namespace Engine {
namespace {

struct Box : Drawable {
    void Draw(DrawList& list, const Color& shade) override {
        list.AddRect(GetNode().LocalRect(), GetNode().ToWorld(), shade);
    }
    DESCRIBE(Box, Drawable)
};
FOUND_BY_NAME(Box)

struct StageTest : testing::Test {
    Scene scene;

    // The Box is returned rather than its node, so that a test can set its sorting or masking
    // directly and still reach the node through GetNode.
    Drawable& Add(Node& parent, const char* name, float z = 0) {
        Node& node = parent.AddChild(name, {1, 1});
        node.SetLocalPosition({0, 0, z});
        return node.Add<Box>();
    }
    // Each name is followed by a space, the last one too, so expected strings must end in a space.
    std::string Order() {
        std::string names;
        for (auto& entry : scene.Get<Stage>().Order()) names += entry.drawable->GetNode().name + " ";
        return names;
    }
};

TEST_F(StageTest, SortsRoomsByDepthAndCanvasesByTree) {
    Node& room = scene.Root().AddChild("room");
    Add(room, "near", -1);
    Add(room, "far", 2);
    // Equal depth keeps the order of the tree, so far2 follows far.
    Add(room, "far2", 2);
    // The order 3 outweighs depth: by its z of 5 alone this box would be drawn first in the room,
    // yet it comes last.
    Add(room, "raised", 5).SetSorting({SortingLayer::Default, 3});
    Node& window = scene.Root().AddChild("window");
    Canvas& canvas = window.Add<Canvas>();
    canvas.SetOrder(1000);
    // Below a canvas z has no say: by depth front at 9 would precede back at -9, but they are
    // drawn in tree order.
    Add(window, "back", -9);
    Node& inner = window.AddChild("inner");
    Canvas& counters = inner.Add<Canvas>();
    // Without an override the inner canvas takes over the 1000 of the outer one, and coins stays
    // at its place in the tree, between back and front.
    counters.SetOverrides(false);
    Add(inner, "coins");
    Add(window, "front", 9);
    EXPECT_EQ(Order(), "far far2 near raised back coins front ");
    EXPECT_EQ(counters.GetSorting().order, 1000);
    counters.SetOverrides(true);
    counters.SetOrder(1900);
    EXPECT_EQ(Order(), "far far2 near raised back front coins ");
    // The group moves the room as one block between the canvases, since 1000 < 1500 < 1900. Inside
    // the block the boxes keep their order, with raised still last.
    room.Add<SortingGroup>().SetSorting({SortingLayer::UI, 1500});
    EXPECT_EQ(Order(), "back front far far2 near raised coins ");
}

TEST_F(StageTest, WhatGoesLeavesItsLookWhichFades) {
    scene.Root().AddChild("camera").Add<Camera>();
    Node& layer = scene.Root().AddChild("layer", {4, 4});
    layer.Add<CanvasGroup>().SetAlpha(0.5f);
    Add(layer, "below");
    Node& pop = layer.AddChild("pop", {2, 2});
    pop.SetLocalPosition({1, 1});
    pop.SetLocalScale(1.5f);
    pop.Add<RectMask>();
    // Both groups count for the panel, 0.5 × 0.8 = 0.4. With the shift and the scale this is what
    // the look left behind has to reproduce.
    pop.Add<CanvasGroup>().SetAlpha(0.8f);
    Add(pop, "panel").GetNode().SetSize({3, 1});
    Add(layer, "above");
    auto corners = [&] {
        auto seen = scene.Get<Stage>().List().Vertices();
        return std::vector(seen.begin(), seen.end());
    };
    // A box has four corners and below fills 0 to 3, so index 4 is the first corner of the panel.
    auto alphaOfPanel = [&] { return corners().at(4).color.a; };
    scene.Get<Stage>();
    scene.Step(0.01f);
    const auto before = corners();

    // The look is taken from the living node, so this has to come before Destroy.
    Afterimage::Leave(pop);
    pop.Destroy();
    scene.Step(0.01f);
    EXPECT_EQ(corners(), before);
    scene.Step(Afterimage::Seconds / 2);
    EXPECT_NEAR(alphaOfPanel(), before.at(4).color.a / 2, 2);
    Tween::KillAll();  // as a restart does: it goes all the same
    scene.Step(1);
    scene.Step(0.01f);
    EXPECT_EQ(layer.ChildCount(), 2);
    // Two boxes of four corners each: only below and above are left.
    EXPECT_EQ(corners().size(), 8);
}

TEST_F(StageTest, WhatWasNeverSeenLeavesNoLook) {
    scene.Root().AddChild("camera").Add<Camera>();
    scene.Get<Stage>();
    scene.Step(0.01f);
    Node& pop = scene.Root().AddChild("pop", {2, 2});
    Add(pop, "panel");
    // Pop was added after the last step and has not been drawn yet, so there is no look to leave.
    // One step later the same call succeeds.
    EXPECT_FALSE(Afterimage::Leave(pop));
    scene.Step(0.01f);
    EXPECT_TRUE(Afterimage::Leave(pop));
}

TEST_F(StageTest, SparksLieAboveTheControlsOfTheirCanvasOnly) {
    Node& pop = scene.Root().AddChild("pop");
    pop.Add<Canvas>().SetOrder(1500);
    // Sparks come first in the tree, but their order of 1 lifts them above the button. They still
    // stay below counter, whose canvas has 1900.
    Node& sparks = pop.AddChild(Template("sparks", R"(<Box name="sparks" order="1"/>)").Build());
    Add(pop, "button");
    Node& top = scene.Root().AddChild("top");
    top.Add<Canvas>().SetOrder(1900);
    Add(top, "counter");
    EXPECT_EQ(Order(), "button sparks counter ");
    sparks.Get<Drawable>()->SetSorting({SortingLayer::UI, 1901});
    EXPECT_EQ(Order(), "button counter sparks ");
}

TEST_F(StageTest, DrawsOnlyWhatChangedAndCanBeSeen) {
    scene.Root().AddChild("camera").Add<Camera>();
    Node& faded = scene.Root().AddChild("faded", {4, 4});
    CanvasGroup& group = faded.Add<CanvasGroup>();
    Drawable& box = Add(faded, "box");
    Stage& stage = scene.Get<Stage>();
    scene.Step(0.02f);
    uint64_t version = stage.Version();
    EXPECT_EQ(box.DrawIndex(), 0);
    scene.Step(0.02f);
    // The version counts changes of the picture, not frames, so a step in which nothing moves
    // leaves it alone.
    EXPECT_EQ(stage.Version(), version) << "nothing moved";
    group.SetAlpha(0);
    scene.Step(0.02f);
    EXPECT_EQ(stage.Version(), version + 1);
    EXPECT_EQ(box.DrawIndex(), -1);
}

TEST_F(StageTest, MasksCutOffOnlyWhatIsMasked) {
    scene.Root().AddChild("camera").Add<Camera>();
    Node& doorway = scene.Root().AddChild("doorway", {1, 1});
    doorway.Add<RectMask>();
    Drawable& parcel = Add(doorway, "parcel");
    Stage& stage = scene.Get<Stage>();
    // Steps before reading, so that a changed mask setting has reached the batch. The parcel is
    // the only thing drawn, hence batch 0.
    auto isCut = [&] {
        scene.Step(0.02f);
        return stage.List().Batches()[0].clipped;
    };
    EXPECT_TRUE(isCut());
    parcel.SetMasked(false);
    EXPECT_FALSE(isCut());
}

TEST_F(StageTest, CameraEffectsLastWhileTheyAreSwitchedOn) {
    Node& eye = scene.Root().AddChild("camera");
    eye.Add<Camera>();
    auto& flash = eye.Add<WhiteFlash>();
    auto& waves = eye.Add<Distortion>();
    auto& stage = scene.Get<Stage>();
    // Returns the lens by value, so the one kept from the first step does not change with later
    // steps and can be compared with them.
    auto seen = [&] {
        scene.Step(0.1f);
        return stage.List().Seen().lens;
    };
    Lens lens = seen();
    EXPECT_GT(lens.flash, 0);
    EXPECT_GT(lens.ripple, 0);
    flash.SetEnabled(false);
    EXPECT_EQ(seen().flash, 0);
    EXPECT_GT(seen().ripple, lens.ripple);
    waves.SetEnabled(false);
    EXPECT_EQ(seen().ripple, 0);
}

}  // namespace
}  // namespace Engine
