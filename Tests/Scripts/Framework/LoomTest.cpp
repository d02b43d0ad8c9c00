/*
 * Checks the queue that brings actions to the main thread and the limit on actions run in the
 * background. Queued actions run while the scene is stepped, at once or after a delay in scene
 * time. An exception from one action must not stop the others.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "Scripts/Framework/Loom.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {
using namespace std::chrono_literals;

TEST(LoomTest, RunsWhatIsQueuedInTheNextFrame) {
    std::string ran;
    auto say = [&](const char* what) { return [&ran, what] { ran += what; }; };
    // Queued before there is a scene, this is kept and runs first.
    Loom::QueueOnMainThread(say("early "));
    Engine::Scene scene;
    Loom::Initialize();
    KeptLog log;
    Loom::QueueOnMainThread([&] {
        say("a ")();
        // Queued from a running action, so it waits for the next frame.
        Loom::QueueOnMainThread(say("next "));
        throw std::runtime_error("on purpose");
    });
    Loom::QueueOnMainThread(say("delayed "), 0.1f);
    Loom::QueueOnMainThread(say("late "), 2);
    Loom::QueueOnMainThread(say("b "));
    scene.Step(0.1f);
    EXPECT_EQ(std::exchange(ran, ""), "early a b delayed ");
    scene.Step(0.1f);
    EXPECT_EQ(std::exchange(ran, ""), "next ");
    // 0.1 + 0.1 + 1.8 seconds reach the delay of 2.
    scene.Step(1.8f);
    EXPECT_EQ(ran, "late ");
}

TEST(LoomTest, AnyThreadMayDelay) {
    constexpr int Threads = 4, Each = 2000;
    Engine::Scene scene;
    Loom::Initialize();
    int ran = 0;
    {
        // Leaving the block joins the threads, so everything is queued before the last step.
        std::vector<std::jthread> threads;
        for (int i = 0; i < Threads; i++)
            threads.emplace_back([&] {
                for (int action = 0; action < Each; action++) Loom::QueueOnMainThread([&] { ran++; }, 0.01f);
            });
        for (int frame = 0; frame < 100; frame++) scene.Step(0.01f);
    }
    scene.Step(1);
    EXPECT_EQ(ran, Threads * Each);
}

TEST(LoomTest, EightActionsRunAtOnce) {
    std::atomic<int> running = 0, most = 0, done = 0;
    std::atomic<bool> go = false;
    // A thread of its own, so the test can go on if RunAsync waits for a free place.
    std::jthread caller([&] {
        for (int i = 0; i < 12; i++)
            Loom::RunAsync([&] {
                most = std::max(most.load(), ++running);
                while (!go) std::this_thread::sleep_for(1ms);
                running--;
                done++;
                // The place must be freed despite the exception, or the last four of the twelve
                // would never run.
                throw std::runtime_error("on purpose");
            });
    });
    while (running < 8) std::this_thread::sleep_for(1ms);
    // Gives a ninth action time to start, if the limit failed.
    std::this_thread::sleep_for(20ms);
    EXPECT_EQ(running, 8);
    go = true;
    while (done < 12) std::this_thread::sleep_for(1ms);
    EXPECT_LE(most, 8);
}

}  // namespace
}  // namespace Game
