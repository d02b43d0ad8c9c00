/*
 * Checks how an Animator and a ClipPlayer play clips described in JSON on a small tree of nodes.
 * The fixture builds a door with a leaf and a lamp, gives its animator the states from Door, and
 * steps the scene by hand, so that the tests decide how long each frame is. A clip shows itself in
 * two ways: its curves move nodes or set fields, and its events call methods of a Doorman, whose
 * diary the tests read and empty. The first step after a Play poses the clip where it begins
 * without advancing it, which is why many runs start with a step of 0.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Log.h"
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

// The tests lean on these numbers: Open moves the leaf from 0 to 10 in one second, so 0.25 s puts
// it at 2.5. Idle and Dark have no clip, and entering them gives back what other states had moved.
// The event of Bright lies at 2, beyond its length of 1, and is still told when the clip ends.
constexpr const char* Door = R"({
  "parameters": {"Knock": false},
  "layers": [
    {"name": "Base", "default": "Idle",
     "states": {"Idle": {}, "Open": {"clip": "Open"}, "Swing": {"clip": "Swing"}, "Shake": {"clip": "Shake"},
                "Close": {"clip": "Close"}},
     "transitions": [{"from": "Idle", "to": "Shake", "when": {"Knock": true}},
                     {"from": "Close", "to": "Idle", "atEnd": true}]},
    {"name": "Light", "states": {"Dark": {}, "Bright": {"clip": "Bright"}}}
  ],
  "clips": {
    "Open": {"length": 1, "curves": {"Leaf:position.x": [[0, 0, "linear"], [1, 10]]},
             "events": [[0, "Say", "creak"], [0.5, "Say", "half"], [1, "Say", "open"]]},
    "Swing": {"length": 1, "loop": true, "curves": {"Leaf:angle": [[0, 0, "linear"], [1, 90]]},
              "events": [[0, "Say", "left"], [1, "Say", "right"]]},
    "Shake": {"length": 1, "curves": {":position.y": [[0, 5]]}},
    "Close": {"length": 1, "events": [[1, "OnClosed"]]},
    "Bright": {"length": 1, "curves": {"Lamp:active": [[0, true, "step"]]}, "events": [[2, "Count", "7"]]}
  }
})";

struct Doorman : Component {
    std::string diary;
    Delegate<const std::string&> onSay;

    // Empties the diary as it reads, so each expectation sees only the words told since the last
    // one.
    std::string Read() { return std::exchange(diary, {}); }
    void Say(const std::string& word) {
        diary += word + " ";
        onSay(word);
    }
    // Adds one to prove that the text "7" in the clip arrives as a number: the diary gets "8 ".
    void Count(int number) { diary += std::to_string(number + 1) + " "; }
    virtual void OnClosed() { diary += "closed "; }

    // Events find these methods by name. NightDoorman lists none of its own, yet its override of
    // OnClosed is reached through this list.
    DESCRIBE(Doorman, Component)
    METHODS(Doorman, Say, Count, OnClosed)
};
FOUND_BY_NAME(Doorman)

struct NightDoorman : Doorman {
    void OnClosed() override { diary += "locked "; }
    DESCRIBE(NightDoorman, Doorman)
};
FOUND_BY_NAME(NightDoorman)

struct Light : Component {
    bool shines = false;
    int changes = 0;
    // Counts the calls, so that a test can tell one real change from a write in every frame.
    void FieldsChanged() override { changes++; }
    DESCRIBE(Light, Component, shines)
};
FOUND_BY_NAME(Light)

struct AnimatorTest : testing::Test {
    Scene scene;
    AssetRef<AnimatorStates> states = AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(Door));
    Node& node = scene.Root().AddChild("Door");
    Node& leaf = node.AddChild("Leaf");
    Node& lamp = node.AddChild("Lamp");
    Doorman& doorman = node.Add<Doorman>();
    Animator& animator = node.Add<Animator>();

    // The lamp is hidden and the leaf moved before the animator gets its states: these are the
    // values that tests expect back once no clip moves the nodes.
    AnimatorTest() {
        lamp.SetActive(false);
        leaf.SetLocalPosition({-3, 0});
        animator.SetStates(states);
        scene.Step(0);
    }
    void Run(std::initializer_list<float> frames) {
        for (float seconds : frames) scene.Step(seconds);
    }
    std::string Read() { return doorman.Read(); }
};

TEST_F(AnimatorTest, PosesThenTellsEachEventOnceHoweverLongTheFrame) {
    animator.Play("Open");
    EXPECT_TRUE(animator.IsIn("Open"));
    EXPECT_EQ(leaf.LocalPosition().x, -3);
    // Nine seconds would pass the whole clip, but the first step only poses it at 0 and tells the
    // event there.
    Run({9});
    EXPECT_EQ(leaf.LocalPosition().x, 0);
    EXPECT_EQ(Read(), "creak ");
    // From 0.25 this frame jumps far past the end: both events left are told, in order, and the
    // progress stops at 1.
    Run({0.25f, 9});
    EXPECT_EQ(Read(), "half open ");
    EXPECT_EQ(animator.Progress(), 1);
    // It holds the pose, but others may move it now.
    leaf.SetLocalPosition({4, 0});
    Run({1});
    EXPECT_EQ(leaf.LocalPosition().x, 4);
    EXPECT_EQ(Read(), "");
    animator.Play("Idle");
    Run({0});
    EXPECT_EQ(leaf.LocalPosition().x, -3);
}

// Swing turns the leaf but does not shift it, so an x of -3 shows that nothing of Open was
// applied.
TEST_F(AnimatorTest, OnlyTheLastStateAskedCounts) {
    animator.Play("Open");
    animator.Play("Swing");
    Run({1});
    EXPECT_EQ(Read(), "left ");
    EXPECT_EQ(leaf.LocalPosition().x, -3);
}

TEST_F(AnimatorTest, PlayingTheCurrentStateAgain) {
    animator.Play("Swing");
    Run({0, 0.25f});
    animator.Play("Swing");
    // Two quarters of a second make half a pass, 45 of 90 degrees. A restart would have posed the
    // leaf at 0 and told "left" twice.
    Run({0.25f});
    EXPECT_EQ(leaf.LocalAngle(), 45) << "a loop runs on";
    EXPECT_EQ(Read(), "left ");

    animator.Play("Shake");
    Run({0, 0.25f});
    animator.Play("Shake");
    EXPECT_EQ(animator.Progress(), 0.25f) << "an unfinished pass without events runs on";

    animator.Play("Open");
    Run({0, 0.25f});
    animator.Play("Open");
    EXPECT_EQ(animator.Progress(), 0) << "one that has told something starts anew";
    // The diary still holds the "creak" of the pass that was cut short, hence two of them.
    Run({0, 1});
    EXPECT_EQ(Read(), "creak creak half open ");
    animator.Play("Open");
    Run({0});
    EXPECT_EQ(Read(), "creak ") << "and so does a finished one";
}

TEST_F(AnimatorTest, BeginsAnywhereAndTellsWhatIsLeft) {
    // A start of 0.5 skips "creak", but an event exactly at the start is still told. The leaf
    // stands halfway, at 5.
    animator.Play("Open", 0.5f);
    Run({0});
    EXPECT_EQ(leaf.LocalPosition().x, 5);
    EXPECT_EQ(Read(), "half ");
    animator.Play("Open", 1);
    Run({0, 1});
    EXPECT_EQ(Read(), "open ");
    // Naming a start begins a new pass even in the state that is playing, so "open" comes again,
    // and only once for each Play.
    animator.Play("Open", 1);
    Run({0, 1});
    EXPECT_EQ(Read(), "open ");
}

TEST_F(AnimatorTest, LoopsTellTheirEventsInEveryPass) {
    animator.Play("Swing");
    // Passes end at 1 and 2, and each end tells "right" and then the "left" of the next pass.
    // Progress counts whole passes too, so 2.5 means two passes and a half, with the leaf at 45.
    Run({0, 2.5f});
    EXPECT_EQ(Read(), "left right left right left ");
    EXPECT_FLOAT_EQ(animator.Progress(), 2.5f);
    EXPECT_EQ(leaf.LocalAngle(), 45);
}

// Each case acts from within the event "half", in a frame long enough to reach "open" as well.
// That frame must tell nothing more. Only the animator that was switched off keeps its place and
// tells "open" afterwards; hiding drops the state, and Shake has nothing to say.
TEST_F(AnimatorTest, AnEventMayEndItsPass) {
    struct {
        const char* how;
        std::function<void()> act;
        const char* toldLater;
    } cases[] = {
        {"play", [&] { animator.Play("Shake"); }, ""},
        {"hide", [&] { node.SetActive(false); }, ""},
        {"switch off", [&] { animator.SetEnabled(false); }, "open "},
        {"destroy", [&] { node.Destroy(); }, ""},
    };
    // Turns null when the node is destroyed. After that the references to the node, the doorman
    // and the animator must not be used, so the loop has to leave before it touches them;
    // destroying therefore comes last.
    Ref<Node> door = &node;
    for (auto& [how, act, toldLater] : cases) {
        std::string told;
        doorman.onSay = [&](const std::string& word) {
            told += word + " ";
            if (word == "half") act();
        };
        animator.Play("Open", 0);
        Run({0, 5, 5});
        EXPECT_EQ(std::exchange(told, {}), "creak half ") << how;
        if (!door) break;
        node.SetActive(true);
        animator.SetEnabled(true);
        Run({0, 5});
        EXPECT_EQ(told, toldLater) << how;
    }
    EXPECT_EQ(door, nullptr);
}

TEST_F(AnimatorTest, HiddenItHasNoStateAndOrdersWait) {
    animator.Set("Knock", true);
    Run({0});
    EXPECT_TRUE(animator.IsIn("Shake"));
    animator.Play("Open");
    node.SetActive(false);
    EXPECT_EQ(animator.State(), "");
    Run({1});
    // Both orders come while the door is hidden. Only the last counts, and it takes effect as soon
    // as the node is shown, before a step.
    animator.Play("Swing");
    animator.Play("Open");
    EXPECT_EQ(animator.State(), "");
    Run({1});
    EXPECT_EQ(Read(), "");
    node.SetActive(true);
    EXPECT_EQ(animator.State(), "Open");
    Run({0});
    EXPECT_EQ(Read(), "creak ");
    // With no order waiting, showing the node leads to the default state. Knock is still true, so
    // the next step goes on to Shake.
    node.SetActive(false);
    node.SetActive(true);
    EXPECT_EQ(animator.State(), "Idle");
    Run({0});
    EXPECT_EQ(animator.State(), "Shake") << "parameters outlast hiding";
}

// The copy is made from a hidden node and has never run, yet it keeps both the parameter and the
// order. Get gives a switch as a number, 1 for true.
TEST_F(AnimatorTest, ACopyTakesOrdersBeforeItWasEverShown) {
    node.SetActive(false);
    Node& copy = node.Clone(scene.Root());
    auto& copied = *copy.Get<Animator>();
    copied.Set("Knock", true);
    copied.Play("Open");
    copy.SetActive(true);
    EXPECT_EQ(copied.State(), "Open");
    EXPECT_EQ(copied.Get("Knock"), 1);
}

TEST_F(AnimatorTest, SwitchedOffItsTimeStandsStill) {
    animator.Play("Open");
    Run({0, 0.25f});
    animator.SetEnabled(false);
    // The order waits until the animator is switched on. Until then the state stays Open and the
    // leaf stays at 2.5, unlike in a hidden node, which has no state.
    animator.Play("Shake");
    Run({1});
    EXPECT_TRUE(animator.IsIn("Open"));
    EXPECT_EQ(leaf.LocalPosition().x, 2.5f);
    EXPECT_EQ(Read(), "creak ");
    animator.SetEnabled(true);
    EXPECT_TRUE(animator.IsIn("Shake"));
}

TEST_F(AnimatorTest, LayersAndTransitions) {
    // Neither order names a layer: each state is found in its own, and the two run side by side.
    // Close then leaves for Idle at its end, while Bright stays and keeps the lamp lit.
    animator.Play("Bright");
    animator.Play("Close");
    EXPECT_EQ(animator.State("Light"), "Bright");
    Run({0, 1});
    EXPECT_TRUE(lamp.IsActive());
    EXPECT_EQ(Read(), "closed 8 ");
    EXPECT_EQ(animator.State(), "Idle");
    animator.Play("Dark");
    Run({0});
    EXPECT_FALSE(lamp.IsActive());
}

TEST_F(AnimatorTest, EventsAddedToAClipReachAllWhoPlayIt) {
    Node& other = scene.Root().AddChild("Door2");
    other.AddChild("Leaf");
    other.AddChild("Lamp");
    auto& heir = other.Add<NightDoorman>();
    auto& second = other.Add<Animator>();
    second.SetStates(states);
    Clip* clip = animator.FindClip("Shake");
    // Both animators share one set of states, so an event added through the first is heard at the
    // second door too. It lies exactly at the end and is told there.
    clip->AddEvent({clip->length, "OnClosed", ""});
    animator.Play("Shake");
    second.Play("Shake");
    doorman.onSay = [&] { clip->events.clear(); };
    Run({0, 1});
    EXPECT_EQ(Read(), "closed ");
    EXPECT_EQ(heir.Read(), "locked ");
}

TEST_F(AnimatorTest, WhatIsMissingWarnsAndChangesNothing) {
    bool silent = SetLogSilent(true);
    int warnings = 0;
    // Has a name so that the same delegate can be removed again. It refers to a local counter and
    // must be gone from the log before the test ends. Silence does not keep lines from it.
    Delegate<const LogLine&> ear = [&](const LogLine& line) { warnings += line.kind == LogKind::Warning; };
    OnLogLine().Add(ear);
    animator.Play("Open");
    animator.Play("Fly");
    // The state exists, but not in this layer. With the unknown state and the unknown parameter
    // that makes three warnings.
    animator.Play("Open", "Light");
    animator.Set("Fly", 1);
    EXPECT_TRUE(animator.IsIn("Open"));
    EXPECT_EQ(warnings, 3);
    OnLogLine().Remove(ear);
    SetLogSilent(silent);
}

TEST_F(AnimatorTest, ClipsTurnSwitches) {
    auto& light = lamp.Add<Light>();
    // Clips alone are enough here: without layers, Play takes the name of a clip. A curve may name
    // just the field, or the component as well.
    animator.SetStates(AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"clips": {"On": {"length": 1, "curves": {"Lamp:shines": [[0, false], [0.8, true]],
                                                     "Lamp:Light.enabled": [[0, true], [0.4, false]]}}}})")));
    animator.Play("On");
    Run({0, 0.7f});
    EXPECT_FALSE(light.shines) << "nothing lies between off and on";
    EXPECT_FALSE(light.IsEnabled());
    Run({0.2f});
    EXPECT_TRUE(light.shines);
    // Three frames wrote to the lamp, at 0, 0.7 and 0.9, but the field changed only in the last.
    EXPECT_EQ(light.changes, 1);
}

TEST_F(AnimatorTest, AClipComplainsOnceHoweverManyPlayIt) {
    bool silent = SetLogSilent(true);
    std::vector<std::string> warnings;
    Delegate<const LogLine&> ear = [&](const LogLine& line) { warnings.push_back(line.text); };
    OnLogLine().Add(ear);
    // Neither node has a Leaf or a Lamp, but only the first one is named in the warnings. Shake is
    // not among them, as it moves the node itself.
    for (const char* name : {"First", "Second"})
        scene.Root().AddChild(name).Add<Animator>().SetStates(AssetRef<AnimatorStates>(states));
    EXPECT_EQ(warnings,
              (std::vector<std::string>{"the clip Open finds nothing to move in First: Leaf:position.x",
                                        "the clip Swing finds nothing to move in First: Leaf:angle",
                                        "the clip Bright finds nothing to move in First: Lamp:active"}));
    OnLogLine().Remove(ear);
    SetLogSilent(silent);
}

// The door shows the node in LateUpdate, after the updates of that frame. Its clip must still be
// posed in the same step, at scale 0.5, or one frame would show it at full size.
TEST_F(AnimatorTest, WhatAppearsLateIsPosedBeforeItIsSeen) {
    struct Opener : Component {
        Node* door = nullptr;
        void LateUpdate() override { door->SetActive(true); }
    };
    auto shown = std::make_unique<Node>("Pop");
    // Hidden before it joins the scene, so that nothing in it runs until the Opener shows it; the
    // Play below waits as an order.
    shown->SetActive(false);
    Node& pop = scene.Root().AddChild(std::move(shown));
    pop.AddChild("Leaf");
    auto& player = pop.Add<ClipPlayer>();
    player.SetStates(AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"clips": {"In": {"length": 1, "curves": {":scale": [[0, 0.5], [1, 1]]}}}})")));
    player.Play();
    node.Add<Opener>().door = &pop;
    Run({1});
    EXPECT_EQ(pop.LocalScale(), (Vec2{0.5f, 0.5f}));
    Run({1, 1});
    EXPECT_EQ(pop.LocalScale(), (Vec2{1, 1}));
}

}  // namespace
}  // namespace Engine
