#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "Scripts/Framework/Singleton.h"

namespace Game {
namespace {

struct Plain1 : Singleton<Plain1> {
    static inline std::atomic<int> inits = 0;
    void OnSingletonInit() override {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        inits++;
    }
};

TEST(SingletonTest, IsMadeOnceWhoeverAsks) {
    Plain1* seen[4];
    {
        std::vector<std::jthread> threads;
        for (auto& each : seen) threads.emplace_back([&each] { each = &Plain1::Instance(); });
    }
    for (auto* each : seen) EXPECT_EQ(each, seen[0]);
    EXPECT_EQ(Plain1::inits, 1);
    Plain1::Dispose();
    Plain1::Instance();
    EXPECT_EQ(Plain1::inits, 2);
}

struct NeedsAName : Singleton<NeedsAName> {
    explicit NeedsAName(const char*) {}
};

TEST(SingletonTest, NeedsAConstructorWithoutParameters) {
    try {
        NeedsAName::Instance();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "缺少构造函数   NeedsAName");
    }
}

struct MonoA : MonoSingleton<MonoA> {
    int inits = 0;
    void OnSingletonInit() override { inits++; }
};
struct MonoB : MonoSingleton<MonoB> {};

TEST(MonoSingletonTest, LivesBelowOneRootUntilItIsDestroyed) {
    EXPECT_EQ(MonoA::Instance(), nullptr);
    for (int world = 0; world < 2; world++) {
        Engine::Scene scene;
        auto a = MonoA::Instance();
        EXPECT_EQ(a, MonoA::Instance());
        EXPECT_EQ(a->inits, 1);
        EXPECT_EQ(a->GetNode().name, "MonoA");
        EXPECT_EQ(a->GetNode().Parent()->name, "[MonoSingelton]");
        EXPECT_EQ(MonoB::Instance()->GetNode().Parent(), a->GetNode().Parent());
        a->Dispose();
        scene.Step(0.1f);
        EXPECT_EQ(MonoA::Instance(), nullptr);
        EXPECT_NE(MonoB::Instance(), nullptr);
    }
}

TEST(MonoSingletonTest, TakesTheOneThatIsThere) {
    Engine::Scene scene;
    MonoA& own = scene.Root().AddChild("own").Add<MonoA>();
    EXPECT_EQ(MonoA::Instance(), &own);
    EXPECT_EQ(own.inits, 1);
    EXPECT_EQ(scene.Find("[MonoSingelton]"), nullptr);
}

TEST(MonoSingletonTest, LeavesNothingBehindInUnitTests) {
    Engine::Scene scene;
    Ref<Node> root = MonoA::Instance()->GetNode().Parent();
    MonoSingletonCreator::IsUnitTestMode = true;
    MonoA::Instance()->Dispose();
    MonoSingletonCreator::IsUnitTestMode = false;
    EXPECT_EQ(root, nullptr);
}

}  // namespace
}  // namespace Game
