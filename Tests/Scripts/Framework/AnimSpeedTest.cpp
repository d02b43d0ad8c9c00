/*
 * Checks that one shared speed factor scales the animated objects put in its list, and that
 * callbacks run at set moments of a clip. The speed manager and the animator helper are single
 * shared instances, so what one test leaves in them would reach the next. Nodes are made from a
 * small template, and speeds are read back from the animator or figure itself.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AnimSpeedMgr.h"
#include "Scripts/Framework/AnimatorHelper.h"

namespace Game {
namespace {

using Engine::Animator;
using Engine::AnimatorStates;

struct AnimSpeedTest : testing::Test {
    Engine::Scene scene;
    AnimSpeedMgr& speeds = AnimSpeedMgr::Instance();

    // Init and Clear frame each test, so neither the factor nor the list carries over.
    AnimSpeedTest() { speeds.Init(); }
    ~AnimSpeedTest() override { speeds.Clear(); }
    Node& Add(const char* view, const char* baseSpeed) {
        Engine::Template stored(
            "t", Format(R"(<Node is="Animator AnimatorSpeed" anim="this" m_View="{0}" m_BaseSpeed="{1}"/>)",
                        view, baseSpeed));
        return stored.Instantiate(scene.Root());
    }
    static float SpeedOf(Node& node) { return node.Get<Animator>()->speed; }
};

TEST_F(AnimSpeedTest, OnlyThoseInTheSetFollow) {
    Node &slow = Add("View_Studio", "0.5"), &other = Add("View_LiveRoom", "1");
    for (auto& each : speeds.GetSpeedObjByView(EGameView::View_Studio)) {
        speeds.AddToSpeedList(each);
        // Listing an object twice must not scale it twice: 0.5 times 5 stays 2.5.
        speeds.AddToSpeedList(each);
    }
    speeds.SetSpeedTo(5, "StaffTimeMachine");
    // Made after the speed was set and never listed, so it keeps its base of 1.
    Node& late = Add("View_Studio", "1");
    EXPECT_EQ(SpeedOf(slow), 2.5f);
    EXPECT_EQ(SpeedOf(other), 1);
    EXPECT_EQ(SpeedOf(late), 1);
    speeds.RemoveFromSpeedList(other.Get<BaseSpeed>());
    // A negative factor is held at 0, so slow reads 0 and not -1. The removal of the unlisted
    // object before it must leave slow in the list.
    speeds.SetSpeedTo(-2, "k");
    EXPECT_EQ(SpeedOf(slow), 0);
    EXPECT_EQ(speeds.speed(), 0);
    // Deactivating a node takes it out of the list and gives back its base speed. The search by
    // view then finds only late, the one still active.
    slow.SetActive(false);
    EXPECT_EQ(SpeedOf(slow), 0.5f);
    EXPECT_FALSE(speeds.isHaveInSpeedObj());
    EXPECT_EQ(speeds.GetSpeedObjByView(EGameView::View_Studio).size(), 1u);
}

TEST_F(AnimSpeedTest, FiguresFollowToo) {
    Engine::Template stored("t", R"(<Node is="Figure SkeletonAnimationSpeed" anim="this" m_BaseSpeed="2"/>)");
    Node& figure = stored.Instantiate(scene.Root());
    speeds.AddToSpeedList(figure.Get<BaseSpeed>());
    speeds.SetSpeedTo(5, "ClickAddSpeed");
    EXPECT_EQ(figure.Get<Engine::Figure>()->speed, 10);
    speeds.Clear();
    EXPECT_EQ(figure.Get<Engine::Figure>()->speed, 2) << "a restart leaves nobody in a hurry";
}

TEST_F(AnimSpeedTest, CodeHearsWhenAClipHasComeToAMoment) {
    auto states = Engine::AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"layers": [{"name": "Base", "states": {"Open": {"clip": "Open"}}}], "clips": {"Open": {"length": 1}}})"));
    Animator& door = scene.Root().AddChild("door").Add<Animator>();
    door.SetStates(states);
    auto& helper = AnimatorHelper::Instance();
    std::string heard;
    auto say = [&](const char* what) { return [&heard, what] { heard += what; }; };
    auto run = [&] {
        door.Play("Open", 0.f);
        // The clip lasts 1 second, so its end is passed in the last step, at 1.2.
        for (float seconds : {0.f, 0.6f, 0.6f}) scene.Step(seconds);
        return std::exchange(heard, "");
    };
    helper.AddAnimationEvent(door, "Open", "end", say("first "), 1);
    // A second registration under the same name adds another call but keeps the first callback,
    // hence "first first ".
    helper.AddAnimationEvent(door, "Open", "end", say("second "), 1);
    helper.AddAnimationEvent(door, "none", "other", say("never "), 1);
    EXPECT_EQ(run(), "first first ");
    // Even a name that was never registered silences the clip's other events.
    helper.CleanTargetEvent(door, "unknown");
    EXPECT_EQ(run(), "");
    // As the door does: it cleans up inside its own callback.
    helper.CleanTargetEvent(door, "end");
    helper.AddAnimationEvent(
        door, "Open", "end",
        [&] {
            heard += "once ";
            helper.CleanTargetEvent(door, "end");
        },
        1);
    // Either operand may be evaluated first; whichever run comes second adds nothing.
    EXPECT_EQ(run() + run(), "once ");
    helper.CleanAllEvent(door);
    EXPECT_EQ(door.GetNode().Get<AnimatorReciver>(), nullptr);
}

}  // namespace
}  // namespace Game
