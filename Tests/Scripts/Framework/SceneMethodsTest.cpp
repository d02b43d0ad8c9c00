/*
 * Runs the scene helpers on a small tree and compares search order, paths, geometry, label tweens
 * and pooling with results worked out by hand. The fixture builds a new scene, tree and log for
 * each test, so tests may destroy or move nodes. Tweens and pools are driven by scene.Step, and
 * the pool's Update must follow before idle instances go. Failed lookups return null and may write
 * a line, which KeptLog keeps until Take.
 */
#include "Scripts/Framework/SceneMethods.h"

#include <gtest/gtest.h>

#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/SimpleObjectPool.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {
using namespace EngineExtensions;
using namespace ExtendMethods;
using Engine::Image;

struct SceneMethodsTest : testing::Test {
    // The members below refer to nodes in this scene and are initialised in the order written, so
    // the scene must come first and each parent before its children.
    Engine::Scene scene;
    KeptLog log;
    Node& top = scene.Root().AddChild("top", {100, 50});

    // top: a (x), b (c (x), d)
    Node &a = top.AddChild("a"), &b = top.AddChild("b"), &ax = a.AddChild("x"), &c = b.AddChild("c"),
         &d = b.AddChild("d"), &cx = c.AddChild("x");
};

TEST_F(SceneMethodsTest, SearchesInItsOrder) {
    // Two nodes are now called d: one at a/x/d and one at b/d. The first search finds the
    // shallower one, the second goes down through a before it looks at b.
    Node& deep = ax.AddChild("d");
    EXPECT_EQ(FindChild_ByName(&top, "d"), &d);
    EXPECT_EQ(FindChildObjectByName(&top, "d"), &deep);
    // Only this search counts the starting node itself; the next two look strictly below it.
    EXPECT_EQ(FindChild_ByName(&top, "top"), &top);
    EXPECT_EQ(FindChild(&top, "top"), nullptr);
    EXPECT_EQ(GetChildByName(&top, "top"), nullptr);
    d.tag = "t";
    EXPECT_EQ(FindChild_ByTag(&top, "t"), &d);
    EXPECT_EQ(FindChild_ByTag(nullptr, "t"), nullptr);
}

TEST_F(SceneMethodsTest, CollectsComponentsFromBelow) {
    std::vector<Ref<Image>> images;
    for (Node* node : {&top, &b, &c, &d}) images.push_back(&node->Add<Image>());
    auto [ofTop, ofB, ofC, ofD] = std::tie(images[0], images[1], images[2], images[3]);
    // By default children come before their parent; with false the parent comes first.
    EXPECT_EQ(FindComponentsInChildren<Image>(&top), (std::vector{ofC, ofD, ofB, ofTop}));
    EXPECT_EQ(FindComponentsInChildren<Image>(&top, false), images);
    c.SetActive(false);
    // The last argument leaves out inactive nodes. An inactive ancestor counts as well, so
    // switching top off empties the result.
    EXPECT_EQ(FindComponentsInChildren<Image>(&top, true, false), (std::vector{ofD, ofB, ofTop}));
    top.SetActive(false);
    EXPECT_TRUE(FindComponentsInChildren<Image>(&top, true, false).empty());
    // The search upwards finds c although it is inactive.
    EXPECT_EQ(GetComponentsInParent<Image>(&cx), ofC);

    EXPECT_EQ(FindComponent<Image>(&top, "b/c"), ofC);
    EXPECT_EQ(FindComponent<Image>(&top, "b/none"), nullptr);
    EXPECT_EQ(FindComponent<Image>(&top, "a"), nullptr);
    EXPECT_EQ(FindComponent<Image>(&top, "a", false), nullptr);
    EXPECT_EQ(FindComponent_DFS<Image>(&top, "none"), nullptr);
    EXPECT_EQ(FindComponent_BFS<Image>(&top, "none"), nullptr);
    // Five lookups fail but three lines are written: the false argument silences one, and of the
    // two searches for "none" only one logs.
    EXPECT_EQ(log.Take(),
              (std::vector<std::string>{"Transform is null, name = b/none", "Component is null, type = Image",
                                        "cann't find child transform none in top"}));
}

TEST_F(SceneMethodsTest, WalksAndPaths) {
    std::string seen;
    _ForeachAllSub(&top, [&](Node& node) {
        seen += node.name;
        // Returning true ends the row of siblings but not the walk: d is skipped, yet the child of
        // c is still visited. The children of b come before those of a, so both x are last.
        return &node == &c;
    });
    EXPECT_EQ(seen, "abcxx");  // d stands after c
    // This path ends at the parent, while GetFullPath includes the node itself. The root has no
    // parent and gives an empty text.
    EXPECT_EQ(_GetFullPath(cx), "Scene/top/b/c");
    EXPECT_EQ(_GetFullPath(scene.Root()), "");
    EXPECT_EQ(GetFullPath(a), "Scene/top/a");
    EXPECT_EQ(GetFullPath(a, true), "Scene/top/a/");
    Ref<Node> result;
    // Without permission to create nodes, the result stays at the last node that was found; with
    // it, both n and m are made.
    EXPECT_FALSE(GetChild(&top, "n/m", false, result));
    EXPECT_EQ(result, &top);
    EXPECT_TRUE(GetChild(&top, "n/m", true, result));
    EXPECT_EQ(GetFullPath(*result), "Scene/top/n/m");
    // Children are destroyed during the walk, which must still reach each of them.
    _ForeachChild(&top, [](Node& child) { child.Destroy(); });
    EXPECT_EQ(top.ChildCount(), 0u);
}

TEST_F(SceneMethodsTest, ChangesNodes) {
    RemoveAllChild(top, &b);
    EXPECT_EQ(top.Children(), std::vector<Node*>{&b});
    top.SetLocalPosition({1, 2, 3});
    SetLocalPositionZ(top, 5);
    SetPositionX(top, 7);
    EXPECT_EQ(top.LocalPosition(), Vec3(7, 2, 5));
    EXPECT_EQ(GetPositionZ_Zero(top), Vec3(7, 2, 0));
    SetAnchoredPositionZero(b);
    Image& image = top.Add<Image>();
    // Alpha is given from 0 to 255 and clamped: 300 gives 1, -5 gives 0, and 51 / 255 = 0.2.
    for (auto [given, alpha] : {std::pair(300, 1.f), {-5, 0.f}, {51, 0.2f}}) {
        SetAlpha(image, given);
        EXPECT_EQ(image.GetColor().a, alpha);
    }
    Color color = SetRandomColor(image);
    float parts[] = {color.r, color.g, color.b};
    // Which channel gets which value is left to chance, so they are sorted; the lowest is exactly
    // 200 and the highest 255, with the middle one left open.
    std::sort(parts, parts + 3);
    EXPECT_EQ(parts[0], 200 / 255.f);
    EXPECT_EQ(parts[2], 1);
}

TEST_F(SceneMethodsTest, MeasuresInTheWorld) {
    top.SetLocalScale(0.5f);
    top.SetLocalPosition({10, 0, 0});
    // Half of 100 by 50 is 50 by 25, centred on x = 10: the left edge is 10 - 25 = -15.
    EXPECT_EQ(_WorldRect(top), (Rect{-15, -12.5f, 50, 25}));
    Node& other = scene.Root().AddChild("other", {10, 10});
    EXPECT_TRUE(_Overlaps(top, other));
    // Now the other node spans 35 to 45 and touches the right edge of top at 35; touching is not
    // overlapping.
    other.SetLocalPosition({40, 0, 0});
    EXPECT_FALSE(_Overlaps(top, other));
    top.SetLocalScale(Vec2{-0.5f, 0.5f});
    // A mirrored node keeps its negative width and starts at its right edge, 35.
    EXPECT_EQ(_WorldRect(top), (Rect{35, -12.5f, -50, 25}));
    EXPECT_FALSE(Contains({0, 0, 10, 10}, {0, 0, 10, 10}, 0));  // the upper edge lies outside
    EXPECT_TRUE(Contains({0, 0, 10, 10}, {0, 0, 10, 10}, 1));
    Random::Held ends({0, 1});
    // Share 0 gives the smaller x, -15, although the mirrored rectangle starts at 35.
    EXPECT_EQ(_GetRandomWorldPoint(top), Vec3(-15, 12.5f, 0));
}

TEST(TextCuttersTest, CutPathsAndNames) {
    EXPECT_EQ(GetLastSuffix("a/b/c", "/"), "c");
    EXPECT_EQ(GetLastSuffix("abc", "/"), "");
    // Between the neighbouring separators 22 and 直 lies an empty piece, which is kept.
    EXPECT_EQ(Split_Regex("a1b22直c", "\\d+|直"), (std::vector<std::string>{"a", "b", "", "c"}));
    // An empty pattern matches at both ends and between whole characters, not between bytes.
    EXPECT_EQ(Split_Regex("直a", ""), (std::vector<std::string>{"", "直", "a", ""}));
    EXPECT_THROW(Split_Regex("a", "("), std::invalid_argument);
    EXPECT_EQ(Utility::Text::SplitPathName("a/b\\c"), std::pair(std::string("a/b"), std::string("c")));
    EXPECT_EQ(Utility::Text::SplitPathName("c").first, "");
    EXPECT_EQ(Utility::Text::GetAfterStr("key=value", "=", true), "=value");
    EXPECT_EQ(Utility::Text::GetAfterStr("key=value", "=", false), "value");
    EXPECT_THROW(Utility::Text::GetAfterStr("key", "=", false), std::invalid_argument);
    EXPECT_EQ(Utility::Text::RemoveSuffix("a.png"), "a");
    EXPECT_THROW(Utility::Text::RemoveSuffix("a.b.png"), std::invalid_argument);
}

TEST_F(SceneMethodsTest, ButtonsSoundOnceAndAfterTheAction) {
    std::string heard;
    // The slot outlives this test, so the old value is kept and put back at the end. The sound is
    // made once and the same delegate is returned on each request.
    auto before = std::exchange(Neighbours::GetOnButtonClickAction, [&](const std::string&) -> Delegate<> {
        static Delegate<> sound;
        if (!sound) sound = [&heard] { heard += "sound "; };
        return sound;
    });
    Ref<Engine::Button> button = &top.Add<Engine::Button>();
    Delegate<> action = [&] { heard += "act "; };
    // Setting the action repeatedly must not add it or its sound again.
    for (int i = 0; i < 3; i++) SetOnClick(button, action);
    button->onClick.Raise();
    EXPECT_EQ(heard, "act sound ");
    Neighbours::GetOnButtonClickAction = before;
}

TEST_F(SceneMethodsTest, LabelsCount) {
    auto& label = top.Add<Engine::Text>();
    // A step of zero length comes before the one that lets time pass.
    auto run = [&](float seconds) {
        scene.Step(0);
        scene.Step(seconds);
        return label.GetText();
    };
    label.SetText("before");
    _TweenTextNumber(&label, "100", "100");
    // With equal ends the label is not even written.
    EXPECT_EQ(run(1), "before");
    _TweenTextNumber(&label, "0", "9007199254740993");
    // This is 2^53 + 1, which a double cannot hold, so the end value must not pass through one.
    EXPECT_EQ(run(1), "9007199254740993");
    _TweenTextBigNumber(&label, 3400, "1.2K", "3.4K").Eased(Engine::Ease::Linear);
    // Halfway between 1200 and 3400 is 2300, so the tween lasts half a second.
    EXPECT_EQ(run(0.25f), "2.3K");
    EXPECT_EQ(run(1), "3.4K");
    // The end text wins over the number 500.
    _TweenTextBigNumber(&label, 500, "12", "480");
    EXPECT_EQ(run(1), "480");
    std::vector<int64_t> numbers;
    DoTextNumber(5, 7, [&](int64_t number) { numbers.push_back(number); });
    // The first number is reported at once, before any step.
    EXPECT_EQ(numbers, std::vector<int64_t>{5});
    run(1);
    EXPECT_EQ(numbers.back(), 7);
}

// Numbers its instances from 1, so a test can tell a new one from a reused one, and records the
// order of destruction.
struct CountingHelper : IObjectPoolHelper<int> {
    int made = 0;
    std::vector<int> destroyed;
    int getInstance(const std::string&) override { return ++made; }
    void resetBeforeSpawn(int&) override {}
    void disableBeforeUnspawn(int&) override {}
    void destroy(int& instance) override { destroyed.push_back(instance); }
};

TEST_F(SceneMethodsTest, PoolsKeepWhatCameBack) {
    CountingHelper helper;
    SimpleObjectPool<int> pool;
    pool.Init(helper, 2);
    int first = pool.Spawn("k"), second = pool.Spawn("k"), third = pool.Spawn("k");
    pool.UnSpawn("k", first);
    // The wait starts anew with each return: the first instance has been idle for longer than five
    // seconds at the first Update and still stays.
    scene.Step(4);
    pool.UnSpawn("k", second);
    pool.UnSpawn("k", third);
    // Only two fit into the pool, so the third is destroyed on its return.
    EXPECT_EQ(helper.destroyed, std::vector<int>{third});
    scene.Step(4.5f);
    pool.Update();
    EXPECT_EQ(helper.destroyed.size(), 1u);
    scene.Step(0.5f);
    pool.Update();  // five seconds after the last return, all go
    EXPECT_EQ(helper.destroyed, (std::vector<int>{third, second, first}));
    pool.UnSpawn("k", pool.Spawn("k"));
    // Number 4 is reused; a new instance would be 5.
    EXPECT_EQ(pool.Spawn("k"), 4);
    // Instance 4 is still out, and Dispose destroys it too.
    pool.Dispose();
    EXPECT_EQ(helper.destroyed.back(), 4);
}

TEST_F(SceneMethodsTest, PoolsDestroyWhatComesBackMeanwhileOnce) {
    struct Chain : CountingHelper {
        SimpleObjectPool<int> pool;
        // The first takes the second along.
        void destroy(int& instance) override {
            CountingHelper::destroy(instance);
            if (instance == 1) pool.UnSpawn("k", 2);
        }
    } chain;
    // The capacity of 10 leaves room for 2 when it comes back in the middle of Dispose. It must
    // then be destroyed once, after 3, although the pool's contents change during the loop.
    chain.pool.Init(chain, 10);
    for (int i = 0; i < 3; i++) chain.pool.Spawn("k");
    chain.pool.Dispose();
    EXPECT_EQ(chain.destroyed, (std::vector<int>{1, 3, 2}));
}

}  // namespace
}  // namespace Game
