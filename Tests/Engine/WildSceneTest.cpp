/*
 * Throws random operations at a scene, also from within component hooks, clip events, tweens and
 * routines, and checks that hooks stay paired and no exception is logged. The test points the
 * global wild at one seeded generator per round. Act picks a node and an operation, the engine
 * answers by calling hooks of Animal, and these may call Act again. What the hooks count is
 * compared with the tree after each frame.
 */
#include <gtest/gtest.h>

#include <random>

#include "Engine/Core/Log.h"
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

/// Does anything to anyone, also from inside the hooks of others.
class Wild {
public:
    explicit Wild(uint32_t seed) : chance(seed) {}

    // Gives 0 to count - 1, so count must be above zero. Choices come from this one generator, so
    // a failing seed can be run again.
    int Draw(int count) { return int(chance() % uint32_t(count)); }
    Node& Any() {
        // A Ref whose node is gone equals null and is dropped here, so the draw lands on a living
        // node; an emptied list gets a new one first.
        std::erase(nodes, nullptr);
        if (nodes.empty()) nodes.push_back(&Scene::Current().Root().AddChild("first", {10, 10}));
        return *nodes[size_t(Draw(int(nodes.size())))];
    }
    void Act();

    std::mt19937 chance;
    std::vector<Ref<Node>> nodes;
    int depth = 0, running = 0, created = 0;
};
Wild* wild = nullptr;

struct Animal : Component {
    bool isOn = false, wasCreated = false;

    ~Animal() override { EXPECT_FALSE(isOn || wasCreated) << "who was created hears of its end"; }
    void Created() override {
        EXPECT_FALSE(std::exchange(wasCreated, true));
        wild->created++;
        MayAct();
    }
    void Enabled() override {
        EXPECT_TRUE(wasCreated);
        EXPECT_FALSE(std::exchange(isOn, true));
        wild->running++;
        MayAct();
    }
    void Disabled() override {
        EXPECT_TRUE(std::exchange(isOn, false));
        wild->running--;
        MayAct();
    }
    void Destroyed() override {
        EXPECT_FALSE(isOn);
        EXPECT_TRUE(std::exchange(wasCreated, false));
        wild->created--;
        MayAct();
    }
    void Update() override {
        EXPECT_TRUE(GetNode().IsActiveInTree() && IsEnabled());
        MayAct();
    }
    Routine Wander() {
        for (int i = 0; i < 5; i++) {
            co_await NextFrame();
            EXPECT_TRUE(GetNode().IsActiveInTree());
            MayAct();
        }
    }
    void OnClip() { MayAct(); }
    static void MayAct() {
        // Hooks act once in four draws and only below depth 3, so they can nest inside each other
        // without recursing for ever.
        if (wild->depth < 3 && wild->Draw(4) == 0) wild->Act();
    }

    DESCRIBE(Animal, Component)
    METHODS(Animal, OnClip)
};
FOUND_BY_NAME(Animal)

AssetRef<AnimatorStates> Moods() {
    // One asset shared by all animators. The test steps by 0.03, so Mad (0.02 long) fits within a
    // single step, while Calm loops every 0.1 and has an event at both ends of its loop.
    static auto moods = AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(R"({
        "layers": [{"states": {"Calm": {"clip": "Calm"}, "Mad": {"clip": "Mad"}},
                    "transitions": [{"from": "Mad", "to": "Calm", "atEnd": true}]}],
        "clips": {"Calm": {"length": 0.1, "loop": true, "events": [[0, "OnClip"], [0.1, "OnClip"]],
                           "curves": {":position.x": [[0, 1], [0.1, 5]]}},
                  "Mad": {"length": 0.02, "events": [[0.01, "OnClip"]], "curves": {":active": [[0, 1]]}}}})"));
    return moods;
}

void Wild::Act() {
    depth++;
    Node& node = Any();
    auto* animal = node.Get<Animal>();
    // Draws of 12 to 14 fall to the default, so adding a child is three times as likely as any
    // other single operation and nodes keep coming while others are destroyed.
    switch (Draw(15)) {
        case 0:
            node.Destroy();
            break;
        case 1:
            node.DestroyNow();
            break;
        case 2:
            node.SetActive(!node.IsActive());
            break;
        case 3:
            node.SetParent(Any(), Draw(2));
            break;
        case 4:
            node.SetSiblingIndex(size_t(Draw(5)));
            break;
        case 5:
            if (nodes.size() < 60) nodes.push_back(&node.Clone(Any()));
            break;
        case 6:
            if (animal) animal->SetEnabled(!animal->IsEnabled());
            break;
        case 7:
            if (animal) animal->Destroy();
            break;
        case 8:
            if (animal) animal->StartRoutine(animal->Wander());
            break;
        case 9:
            Tween::Anchored(node, {float(Draw(9)), 1}, 0.1f).OnStep(&Animal::MayAct).OnComplete([] {
                wild->Act();
            });
            break;
        case 10:
            if (animal) node.GetOrAdd<Animator>().SetStates(Moods());
            break;
        case 11:
            if (auto* animator = node.Get<Animator>()) animator->Play(Draw(2) ? "Calm" : "Mad");
            break;
        default:
            if (nodes.size() >= 60) break;
            Node& child = node.AddChild("child", {10, 10});
            nodes.push_back(&child);
            child.Add<Animal>();
    }
    depth--;
}

TEST(WildScene, StaysSoundWhateverItsHooksDo) {
    bool silent = SetLogSilent(true);
    Delegate<const LogLine&> ear = [](const LogLine& line) {
        EXPECT_NE(line.kind, LogKind::Exception) << line.text;
    };
    OnLogLine().Add(ear);
    for (uint32_t seed = 0; seed < 200; seed++) {
        Wild chaos(seed);
        wild = &chaos;
        {
            // The scene ends with the inner block while chaos still lives, because the last
            // Disabled and Destroyed hooks count through wild.
            Scene scene;
            for (int frame = 0; frame < 60; frame++) {
                for (int i = 0; i < 5; i++) chaos.Act();
                scene.Step(0.03f);
                int running = 0;
                // Counts the running animals by asking the tree; chaos.running was kept by Enabled
                // and Disabled. A missed or doubled hook makes the two differ.
                for (Animal* animal : scene.Root().GetAllBelow<Animal>()) running += animal->IsRunning();
                EXPECT_EQ(running, chaos.running);
            }
        }
        EXPECT_EQ(chaos.created, 0);
        ASSERT_FALSE(HasFailure()) << "seed " << seed;
    }
    OnLogLine().Remove(ear);
    SetLogSilent(silent);
}

}  // namespace
}  // namespace Engine
