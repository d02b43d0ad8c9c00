/*
 * Runs jobs that block, throw, start further jobs or wait for the pool to close, and relies on the
 * pool's destructor to wait for what it was given.
 */
#include "Engine/System/WorkerPool.h"

#include <gtest/gtest.h>

#include <atomic>
#include <latch>
#include <stdexcept>

#include "Engine/Core/Log.h"

using Engine::WorkerPool;

TEST(WorkerPool, EveryJobFindsAFreeThread) {
    WorkerPool pool;
    std::latch together(20);  // passes only when all run at once
    for (int i = 0; i < 20; ++i) pool.Run([&] { together.arrive_and_wait(); });
    together.wait();
}

TEST(WorkerPool, FinishesWhatItWasGivenBeforeItEnds) {
    const bool wasSilent = Engine::SetLogSilent(true);
    std::atomic<int> done = 0;
    {
        WorkerPool pool;
        for (int i = 0; i < 50; ++i) {
            pool.Run([&] {
                ++done;
                // Each of the 50 jobs adds one itself and one through this inner job, which makes
                // 100 despite the throw.
                pool.Run([&] { ++done; });
                throw std::runtime_error("a fault ends only its own job");
            });
        }
    }
    Engine::SetLogSilent(wasSilent);
    EXPECT_EQ(done, 100);
}

TEST(WorkerPool, TellsWaitingJobsThatItCloses) {
    std::latch started(1);
    // Declared after the latch, so the pool ends first and its job never touches a dead latch.
    WorkerPool pool;
    pool.Run([&, closing = pool.Closing()] {
        started.count_down();
        while (!closing.stop_requested()) std::this_thread::yield();
    });
    started.wait();
}
