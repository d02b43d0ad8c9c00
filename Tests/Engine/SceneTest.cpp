/*
 * Tests the life of nodes and components, their cloning and rectangles, and the routines that run
 * on them. Components write their callbacks into a shared diary, and Read takes the text out, so a
 * check sees what happened since the last one. The routine tests build on the same fixture and add
 * a player whose coroutines write between their waits. Frame steps a tenth of a second and reads,
 * which makes the text of a check that of one frame.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

std::string diary;

struct Diarist : Component {
    std::string say = "?";
    Ref<Node> friendNode;
    bool throwsInUpdate = false;

    void Ready() override { Write("ready"); }
    void Created() override { Write("created"); }
    void Enabled() override { Write("on"); }
    void Started() override { Write("started"); }
    void Disabled() override { Write("off"); }
    void Destroyed() override { Write("gone"); }
    void Update() override {
        Write("tick");
        if (throwsInUpdate) throw std::runtime_error("on purpose");
    }
    // Puts the owner before the callback, as in "a.ready ", so one text shows the order across
    // components.
    void Write(const char* what) { diary += say + "." + what + " "; }

    DESCRIBE(Diarist, Component, say, friendNode)
};
FOUND_BY_NAME(Diarist)

struct SceneTest : testing::Test {
    Scene scene;

    SceneTest() { diary.clear(); }
    std::string Read() { return std::exchange(diary, {}); }
    Diarist& Add(Node& node, const char* say) {
        auto component = std::make_unique<Diarist>();
        // Named before it joins the node, since in a living scene the first callbacks write during
        // Add.
        component->say = say;
        return static_cast<Diarist&>(node.Add(std::move(component)));
    }
};

TEST_F(SceneTest, WakesParentsFirstAndAllAreCreatedBeforeAnyIsEnabled) {
    auto top = std::make_unique<Node>("top");
    Add(*top, "a");
    Add(top->AddChild("child"), "b");
    Node& hidden = top->AddChild("hidden");
    hidden.SetActive(false);
    Add(hidden, "c");
    // A tree outside the scene runs no callbacks.
    EXPECT_EQ(Read(), "");
    Node& shown = scene.Root().AddChild(std::move(top));
    // The passes go over the whole tree one after another, so in Enabled a component can rely on
    // the others having been created. The hidden child takes no part until it is shown.
    EXPECT_EQ(Read(), "a.ready b.ready a.created b.created a.on b.on ");
    scene.Step(0.1f);
    EXPECT_EQ(Read(), "a.started b.started a.tick b.tick ");
    hidden.SetActive(true);
    shown.SetActive(false);
    EXPECT_EQ(Read(), "c.ready c.created c.on a.off b.off c.off ");
}

TEST_F(SceneTest, DestroyedNodesAreOutOfSightButGoodUntilTheFrameEnds) {
    Node& node = scene.Root().AddChild("bell");
    Ref<Diarist> diarist = &Add(node, "a");
    Ref<Node> ref = &node;
    Read();
    node.Destroy();
    EXPECT_EQ(scene.Find("bell"), nullptr);
    // The node is off and cannot be found, but its memory lasts until the end of the frame; then
    // the Ref turns null.
    EXPECT_EQ(diarist->say, "a");
    EXPECT_EQ(Read(), "a.off ");
    scene.Step(0.1f);
    EXPECT_EQ(Read(), "a.gone ");
    EXPECT_EQ(ref, nullptr);

    Node& second = scene.Root().AddChild("bell");
    Ref<Diarist> now = &Add(second, "b");
    Read();
    // Does both halves at once, so the next step has nothing left to write.
    second.DestroyNow();
    EXPECT_EQ(now, nullptr);
    EXPECT_EQ(Read(), "b.off b.gone ");
    scene.Step(0.1f);
    EXPECT_EQ(Read(), "");
}

TEST_F(SceneTest, AnExceptionEndsOnlyItsCallback) {
    bool silent = SetLogSilent(true);
    std::vector<LogKind> kinds;
    // Kept in a variable because Remove needs the same delegate. It refers to the local kinds and
    // so must be taken off before the test returns.
    Delegate<const LogLine&> ear = [&](const LogLine& line) { kinds.push_back(line.kind); };
    OnLogLine().Add(ear);
    Add(scene.Root().AddChild("a"), "a").throwsInUpdate = true;
    Add(scene.Root().AddChild("b"), "b");
    Read();
    scene.Step(0.1f);
    EXPECT_EQ(Read(), "a.started b.started a.tick b.tick ");
    EXPECT_EQ(kinds, std::vector{LogKind::Exception});
    OnLogLine().Remove(ear);
    SetLogSilent(silent);
}

TEST_F(SceneTest, ClonesPointToTheirOwnParts) {
    Node& row = scene.Root().AddChild("row", {100, 20});
    Node& label = row.AddChild("label");
    Diarist& original = Add(row, "a");
    original.friendNode = &label;
    Node& copy = row.Clone(scene.Root());
    EXPECT_EQ(copy.name, "row(Clone)");
    EXPECT_EQ(copy.Size(), (Vec2{100, 20}));
    // A reference within the cloned tree is turned to the copy's own label instead of the
    // original's.
    EXPECT_EQ(copy.Get<Diarist>()->friendNode.Get(), copy.Find("label"));
    EXPECT_EQ(copy.Get<Diarist>()->say, "a");
}

TEST_F(SceneTest, RectanglesFollowTheirParents) {
    Node& panel = scene.Root().AddChild("panel", {640, 1000});
    Node& corner = panel.AddChild("corner", {100, 50});
    corner.SetPlace({.anchorMin = {1, 1},
                     .anchorMax = {1, 1},
                     .pivot = {1, 1},
                     .anchored = {-10, -20},
                     .sizeDelta = {100, 50}});
    Node& filling = panel.AddChild("filling");
    filling.SetPlace({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .sizeDelta = {-40, -60}});
    // The panel's upper right corner is at (320, 500) from its middle, and the offset (-10, -20)
    // gives (310, 480). At 800 × 1200 the corner is at (400, 600), so the same offset gives (390,
    // 580).
    EXPECT_EQ(corner.LocalPosition().XY(), (Vec2{310, 480}));
    panel.SetSize({800, 1200});
    EXPECT_EQ(corner.LocalPosition().XY(), (Vec2{390, 580}));
    // Anchored to all four sides, it has the panel's size plus sizeDelta: 800 - 40 and 1200 - 60.
    EXPECT_EQ(filling.Size(), (Vec2{760, 1140}));
    corner.SetLocalPosition({0, 0});
    // Setting the local position changes the offset from the anchor: 0 - 400 and 0 - 600.
    EXPECT_EQ(corner.Anchored(), (Vec2{-400, -600}));
    Node& group = panel.AddChild("group");
    group.SetLocalPosition({-320, 5});
    group.SetAnchored({group.Anchored().x, 9});
    EXPECT_EQ(group.LocalPosition().XY(), (Vec2{-320, 9})) << "its first rectangle lies where it stood";

    Node& scaled = scene.Root().AddChild("scaled");
    scaled.SetLocalScale(0.01f);
    corner.SetParent(scaled);
    EXPECT_NEAR(corner.WorldPosition().x, 0, 1e-4);
    corner.SetWorldPosition({1, 2});
    // A height of 2 in the world is 2 / 0.01 = 200 under the scaled parent.
    EXPECT_NEAR(corner.LocalPosition().y, 200, 1e-3);
}

// ---- routines

struct Player : Component {
    // The name is taken by value and so lives in the coroutine itself across the wait.
    Routine Inner(std::string name) {
        diary += name + "1 ";
        co_await NextFrame();
        diary += name + "2 ";
    }
    Routine Outer() {
        diary += "start ";
        co_await Inner("a");
        co_await AtOnce();
        diary += "between ";
        co_await Inner("b");
        diary += "end ";
    }
    Routine AtOnce() {
        diary += "now ";
        co_return;
    }
    Routine Failing() {
        co_await AtOnce();
        throw std::runtime_error("on purpose");
    }
    // An exception in an awaited routine ends that one and is not passed on, so the words after
    // both awaits are written.
    Routine Careful() {
        co_await Failing();
        diary += "on ";
        co_await Hopeless();
        diary += "still on ";
    }
    Routine Hopeless() {
        co_await Until([]() -> bool { throw std::runtime_error("on purpose"); });
        diary += "never ";
    }
    // The caller's count is held by reference and must outlive the routine.
    Routine Waits(int& count) {
        co_await Seconds(0);
        diary += "zero ";
        co_await Seconds(0.25);
        diary += "quarter ";
        co_await Until([&count] { return count > 0; });
        diary += "until ";
        co_await EndOfFrame();
        diary += "end ";
    }
    // A routine that hides its host still runs on to its next wait and ends there.
    Routine HidesItself() {
        GetNode().SetActive(false);
        diary += "still ";
        co_await NextFrame();
        diary += "never ";
    }
};

struct RoutineTest : SceneTest {
    // The base's scene exists by now, as a base is built before the members of the derived class.
    Player& player = scene.Root().AddChild("player").Add<Player>();
    std::string Frame() {
        scene.Step(0.1f);
        return Read();
    }
};

TEST_F(RoutineTest, NestedOnesCostOnlyTheirOwnWaits) {
    RoutineHandle handle = player.StartRoutine(player.Outer());
    EXPECT_EQ(Read(), "start a1 ");
    // Awaiting a routine starts it at once and going on after it costs no frame, so one frame runs
    // from a2 through AtOnce to the wait in the second Inner.
    EXPECT_EQ(Frame(), "a2 now between b1 ");
    EXPECT_TRUE(handle.IsRunning());
    EXPECT_EQ(Frame(), "b2 end ");
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, WaitsEndInALaterFrame) {
    int count = 1;
    player.StartRoutine(player.Waits(count));
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(Frame(), "zero ");
    // After "zero" two frames make 0.2 seconds, short of 0.25; the third passes it.
    EXPECT_EQ(Frame() + Frame(), "");
    EXPECT_EQ(Frame(), "quarter ");
    // The condition held from the start, yet it is first met a frame after "quarter". EndOfFrame
    // then ends within that same frame.
    EXPECT_EQ(Frame(), "until end ");
}

TEST_F(RoutineTest, EndWithTheirHostOrByTheirOwnThrow) {
    bool silent = SetLogSilent(true);
    player.StartRoutine(player.Careful());
    EXPECT_EQ(Read(), "now on ");
    EXPECT_EQ(Frame(), "still on ");
    SetLogSilent(silent);

    player.StartRoutine(player.HidesItself());
    EXPECT_EQ(Read(), "still ");
    player.GetNode().SetActive(true);
    // Showing the host again does not bring back a routine that hiding ended.
    EXPECT_EQ(Frame(), "");

    player.StartRoutine(player.Outer(), "named");
    player.SetEnabled(false);
    Read();
    EXPECT_EQ(Frame(), "a2 now between b1 ") << "switching off the component is no reason to stop";
    player.StopRoutine("named");
    EXPECT_EQ(Frame(), "");
    player.GetNode().SetActive(false);
    player.StartRoutine(player.Outer());
    // Not even "start" is written: a routine's body waits for StartRoutine, which does not run it
    // on a hidden host.
    EXPECT_EQ(Read(), "");
}

}  // namespace
}  // namespace Engine
