/*
 * Steps a scene by chosen frame times and checks values and callbacks of tweens and sequences at
 * each point. A tween takes its start value in its first pass and moves from the next on, which is
 * why most runs begin with a frame of 0. Callbacks write words into a diary, and reading it
 * empties it, so each check sees what came since the last one.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Log.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

struct TweenTest : testing::Test {
    Scene scene;
    Node& node = scene.Root().AddChild("coin");
    std::string diary;

    std::string Read() { return std::exchange(diary, {}); }
    // The delegate writes into this fixture and must not be called after it is gone.
    Delegate<> Say(std::string word) {
        return [this, word] { diary += word + " "; };
    }
    float X() const { return node.LocalPosition().x; }
    // A tween counts from its first pass, which moves by nothing.
    void Run(std::initializer_list<float> frames) {
        for (float seconds : frames) scene.Step(seconds);
    }
};

TEST_F(TweenTest, TakesItsStartInTheFirstPassAndEndsExactly) {
    node.SetLocalPosition({1, 0});
    Tween move = Tween::LocalX(node, 0.3f, 1).Eased(Ease::Linear).OnStep(Say("step")).OnComplete(Say("end"));
    // Moved after the tween was made, to show that the start is not taken at creation.
    node.SetLocalPosition({100, 0});
    EXPECT_EQ(X(), 100);
    // Even a first frame of 5 seconds moves nothing, though the tween lasts 1.
    scene.Step(5);
    EXPECT_EQ(X(), 100);
    scene.Step(0.5f);
    // Halfway from 100 to 0.3.
    EXPECT_FLOAT_EQ(X(), 50.15f);
    Read();
    scene.Step(7);
    // Compared exactly: the end value is set, not reached by adding up.
    EXPECT_EQ(X(), 0.3f);
    EXPECT_EQ(Read(), "step end ");
    EXPECT_FALSE(move.IsActive());
    // The handle has outlived its tween; both calls do nothing.
    move.Complete();
    move.Restart();
    scene.Step(1);
    EXPECT_EQ(Read(), "");
}

TEST_F(TweenTest, OfNoLengthEndsInTheFirstPassWithACompletionSetLater) {
    Tween blink = Tween::LocalX(node, 5, 0);
    // Works because even a tween of no length waits for a pass before it ends.
    blink.OnComplete(Say("end"));
    EXPECT_EQ(X(), 0);
    scene.Step(0.1f);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(Read(), "end ");
}

TEST_F(TweenTest, LoopsArePasses) {
    float back = -1, again = -1;
    Tween::Number(0.f, 8.f, 1, [&](float value) { back = value; }).Eased(Ease::Linear).Yoyo(2);
    Tween::Number(0.f, 8.f, 1, [&](float value) { again = value; }).Eased(Ease::Linear).Looped(2);
    Run({0, 1.25f});
    // A quarter into the second pass, the one going back is at 8 - 2 = 6, while the one starting
    // over is at 2.
    EXPECT_EQ(back, 6);
    EXPECT_EQ(again, 2);
    Run({9});
    EXPECT_EQ(back, 0);
    EXPECT_EQ(again, 8);
}

TEST_F(TweenTest, CompleteCallsBackInsideTheCallAndEndlessOnesAreKilled) {
    Tween::LocalX(node, 4, 1).OnComplete(Say("end")).Complete();
    EXPECT_EQ(X(), 4);
    EXPECT_EQ(Read(), "end ");
    Tween eager = Tween::LocalX(node, 5, 1).OnComplete(Say("once"));
    // Completes the tween from inside its own step; the end must still be told once.
    eager.OnStep([&] { eager.Complete(); });
    Run({0, 1});
    EXPECT_EQ(Read(), "once ");
    Tween endless = Tween::LocalX(node, 9, 1).Yoyo().OnComplete(Say("never"));
    Run({0, 0.5f});
    float there = X();
    // Without a number of passes there is no end to jump to, so this kills the tween where it
    // stands and tells nobody.
    endless.Complete();
    EXPECT_FALSE(endless.IsActive());
    Run({1});
    EXPECT_EQ(X(), there);
    EXPECT_EQ(Read(), "");
}

TEST_F(TweenTest, KillLeavesTheValueButAShakeGoesHome) {
    Node& other = scene.Root().AddChild("other");
    node.SetLocalPosition({3, 3});
    Tween::Shake(node, 1, 5);
    Tween::LocalX(other, 1, 1).Eased(Ease::Linear).OnComplete(Say("end"));
    Run({0, 0.25f});
    EXPECT_NE(node.LocalPosition(), Vec3(3, 3));
    Tween::KillOf(&node);
    Tween::KillOf(&other);
    Tween::KillOf(nullptr);
    // The shake puts its node back where it was, while the move below keeps the quarter it had
    // reached. A null target matches nothing.
    EXPECT_EQ(node.LocalPosition(), Vec3(3, 3));
    Run({1});
    EXPECT_EQ(other.LocalPosition().x, 0.25f);
    EXPECT_EQ(Read(), "");
}

TEST_F(TweenTest, HidingChangesNothingAndDestroyingEndsIt) {
    Tween move = Tween::LocalX(node, 1, 1).Eased(Ease::Linear).OnComplete(Say("end"));
    // Tweens run on for inactive nodes.
    node.SetActive(false);
    Run({0, 0.5f});
    EXPECT_EQ(X(), 0.5f);
    node.Destroy();
    EXPECT_FALSE(move.IsActive());
    Run({1, 1});
    EXPECT_EQ(Read(), "");
}

TEST_F(TweenTest, WorldEndsStayOnCourseWhileTheParentMoves) {
    Node& camera = scene.Root().AddChild("camera");
    Node& icon = camera.AddChild("icon");
    camera.SetLocalPosition({10, 0});
    // The world target is turned into the parent's space here: 12 - 10 = 2. Moving the parent
    // afterwards does not change it.
    Tween::Position(icon, {12, 1, 0}, 1);
    camera.SetLocalPosition({0, -50});
    Run({0, 1});
    EXPECT_EQ(icon.LocalPosition(), Vec3(2, 1));
}

TEST_F(TweenTest, WholeNumbersStayWhole) {
    // One above 2 to the 53rd, so going through double would lose the last unit.
    constexpr int64_t Rich = 9'007'199'254'740'993;  // no double has this value
    int64_t gold = 0;
    Tween::Number(Rich - 4, Rich, 1, [&](int64_t value) { gold = value; }).Eased(Ease::Linear);
    Run({0});
    EXPECT_EQ(gold, Rich - 4);
    Run({0.5f});
    EXPECT_EQ(gold, Rich - 2);
    Run({1});
    EXPECT_EQ(gold, Rich);
}

TEST_F(TweenTest, KeptOnesStartAgainFromTheirFirstStartUntilKilled) {
    Tween press = Tween::LocalX(node, 1, 1).Eased(Ease::Linear).Kept();
    press.Pause();
    Run({1, 1});
    EXPECT_EQ(X(), 0);
    // OnComplete replaces the callback set before it, so each word comes once.
    press.OnComplete(Say("first")).Restart();
    Run({0, 2});
    EXPECT_EQ(X(), 1);
    // A kept tween stays active after its end, waiting for Restart; others are inactive by then.
    EXPECT_TRUE(press.IsActive());
    EXPECT_FALSE(press.IsPlaying());
    node.SetLocalPosition({50, 0});
    press.OnComplete([&] {
        diary += "second ";
        press.OnComplete(Say("third")).Restart();  // from within its own end
    });
    press.Restart();
    Run({0, 0.5f});
    // Runs from the first start of 0 again; from the 50 set above it would be at 25.5.
    EXPECT_EQ(X(), 0.5f);
    Run({1});
    // The restart made inside the callback must not be undone by the end that is still being
    // handled.
    EXPECT_TRUE(press.IsPlaying());
    Run({0, 1});
    EXPECT_EQ(Read(), "first second third ");
    press.Kill();
    press.Restart();
    Run({0, 1});
    EXPECT_EQ(Read(), "");
}

TEST_F(TweenTest, SequencesTakeStartsStepByStepAndHandTimeOn) {
    Sequence()
        .Append(Tween::LocalX(node, 2, 1).Eased(Ease::Linear).OnComplete(Say("there")))
        .Call(Say("call"))
        .Wait(0.5f)
        .Append(Tween::LocalX(node, 4, 1).Eased(Ease::Linear))
        .Join(Tween::LocalY(node, 1, 1).Eased(Ease::Linear).Delayed(1).OnComplete(Say("joined")))
        .OnComplete(Say("end"));
    Sequence().OnComplete(Say("empty"));
    Run({0});
    EXPECT_EQ(Read(), "empty ");
    Run({2.25f});
    EXPECT_EQ(Read(), "there call ");
    // Of the 2.25 seconds, 1 goes to the first move and 0.5 to the wait. The 0.75 left take the
    // second move from 2 to 3.5, so it started from where the first one ended.
    EXPECT_EQ(X(), 3.5f);
    Run({0.75f});
    // At 3 seconds the joined move, delayed until 2.5, is halfway; the sequence waits for it
    // although its neighbour is done.
    EXPECT_EQ(node.LocalPosition(), Vec3(4, 0.5f));
    Run({5});
    EXPECT_EQ(Read(), "joined end ");
    EXPECT_EQ(node.LocalPosition(), Vec3(4, 1));
}

TEST_F(TweenTest, APausedStepHoldsThoseAfterIt) {
    Node& other = scene.Root().AddChild("other");
    Tween first = Tween::LocalX(node, 2, 1).Eased(Ease::Linear).OnComplete(Say("there"));
    Sequence().Append(first).Append(Tween::LocalX(other, 2, 1).Eased(Ease::Linear)).OnComplete(Say("end"));
    Run({0, 0.5f});
    first.Pause();
    Run({1});
    EXPECT_EQ(X(), 1);
    first.Resume();
    // The paused second does not count: the first step goes on from 0.5 to 0.75.
    Run({0.25f});
    EXPECT_EQ(X(), 1.5f);
    Run({0.75f});
    EXPECT_EQ(Read(), "there ");
    // 0.25 finish the first step, and the 0.5 left over go to the second.
    EXPECT_EQ(other.LocalPosition().x, 1);
    Run({0.5f});
    EXPECT_EQ(Read(), "end ");
}

TEST_F(TweenTest, ASequenceOutlivesItsStepsTargets) {
    Node& lost = scene.Root().AddChild("lost");
    Sequence()
        .Append(Tween::LocalX(lost, 1, 1).OnComplete(Say("lost")))
        .Append(Tween::LocalX(node, 1, 1).OnComplete(Say("killed")))
        .OnComplete(Say("end"));
    Run({0});
    lost.Destroy();
    Tween::KillOf(&node);
    // Steps whose tweens are gone still take their time: two of 1 second each, so the end comes at
    // 2, not at 1.5.
    Run({1.5f});
    EXPECT_EQ(Read(), "");
    Run({0.5f});
    EXPECT_EQ(Read(), "end ");
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, ALoopingSequenceRunsEveryPassOfALongFrame) {
    // A button that trembles, rests, and trembles again.
    Tween standby = Sequence()
                        .Append(Tween::Angle(node, 10, 0.25f).Eased(Ease::Linear).Yoyo(2))
                        .Wait(0.5f)
                        .Call(Say("rest"))
                        .Looped();
    Run({0, 0.25f});
    EXPECT_EQ(node.LocalAngle(), 10);
    // One round is 0.25 there, 0.25 back and 0.5 of rest. From 0.25 to 3.25 three rounds end, each
    // calling once, and the angle is back at its peak.
    Run({3});
    EXPECT_EQ(Read(), "rest rest rest ");
    EXPECT_EQ(node.LocalAngle(), 10);
    standby.Kill();

    Sequence()
        .Append(Tween::LocalX(node, 1, 1))
        .Append(Tween::LocalX(node, 3, 1))
        .Yoyo(2)
        .OnComplete(Say("home"));
    // Its passes have no length, so it runs one in each frame; repeating until the time is used up
    // would never finish.
    Sequence().Call(Say("empty")).Looped();
    Run({0, 3, 1});
    // Two seconds out and two back: the second pass runs the steps in reverse and ends at the
    // start.
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(Read(), "empty empty home empty ");
}

TEST_F(TweenTest, FadesGroupsWhichEndWithThem) {
    auto& group = node.Add<CanvasGroup>();
    Tween fade = Tween::Alpha(group, 0, 1).Eased(Ease::Linear);
    Run({0, 0.25f});
    EXPECT_EQ(group.GetAlpha(), 0.75f);
    // Targets are compared as objects, so the node does not stand for its components.
    Tween::KillOf(&node);
    EXPECT_TRUE(fade.IsActive()) << "the group is what it moves, not its node";
    group.Destroy();
    EXPECT_FALSE(fade.IsActive());
    Run({1});
}

TEST_F(TweenTest, PathsGoThroughTheirPointsEvenly) {
    Tween::Path(node, {{1, 0}, {4, 0}}, 1).Eased(Ease::Linear);
    Run({0, 0.5f});
    // The path is 1 + 3 = 4 long, so half the time is 2 along it, not the middle point at 1.
    EXPECT_NEAR(X(), 2, 0.05f);
    Run({1});
    EXPECT_EQ(node.LocalPosition(), Vec3(4, 0));
    // A path without points leaves the node where it is.
    Tween::Path(node, {}, 1);
    Run({0, 1});
    EXPECT_EQ(node.LocalPosition(), Vec3(4, 0));
}

TEST_F(TweenTest, AFailingStepStillReachesItsEnd) {
    bool silent = SetLogSilent(true);
    int calls = 0;
    Tween::Number(0, 5, 1, [&](int) {
        calls++;
        throw std::runtime_error("on purpose");
    }).OnComplete(Say("end"));
    Run({0, 0.5f, 1});
    // The first throw stops further calls, but the tween keeps running to its completion.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Read(), "end ");
    SetLogSilent(silent);
}

TEST_F(TweenTest, EveryEaseStartsAtNothingAndEndsAtAll) {
    for (auto& member : EnumMembers<Ease>()) {
        Ease ease = Ease(member.value);
        // Compared exactly, as tweens must begin and end on their values without rounding.
        EXPECT_EQ(EaseAt(ease, 0), 0) << member.name;
        EXPECT_EQ(EaseAt(ease, 1), 1) << member.name;
        // No jumps on the way, the ends included.
        for (int i = 0; i < 1000; i++)
            EXPECT_NEAR(EaseAt(ease, i / 1000.f), EaseAt(ease, (i + 1) / 1000.f), 0.05f) << member.name << i;
    }
}

}  // namespace
}  // namespace Engine
