/*
 * Hands work to a pool and brings results back through two queues that Update empties on the main
 * thread. One lock guards both queues and the copy of the game time that delays are counted from.
 */
#include "Scripts/Framework/Loom.h"

#include <mutex>
#include <semaphore>
#include <utility>
#include <vector>

#include "Engine/System/WorkerPool.h"
#include "Scripts/Framework/Singleton.h"

namespace K_SDK {
namespace {

struct DelayedQueueItem {
    float time;
    Loom::Action action;
};

std::mutex lock;
float now = 0;  // the game's time as of the last frame: other threads must not look into the scene
std::vector<Loom::Action> actions;
std::vector<DelayedQueueItem> delayed;

constexpr int maxThreads = 8;
std::counting_semaphore<maxThreads> freeThreads(maxThreads);

void Run(const Loom::Action& action) {
    Engine::Guard("Loom", action);
}

}  // namespace

Ref<Loom> Loom::Current() {
    return OnOwnNode<Loom>("Loom");
}

void Loom::Initialize() {
    Current();
}

void Loom::Created() {
    std::lock_guard guard(lock);
    now = GameTime();
}

void Loom::QueueOnMainThread(Action action) {
    std::lock_guard guard(lock);
    actions.push_back(std::move(action));
}

void Loom::QueueOnMainThread(Action action, float delaySeconds) {
    if (delaySeconds == 0) return QueueOnMainThread(std::move(action));
    std::lock_guard guard(lock);
    // With now at 10, a delay of 1.5 is due in the first frame whose time reaches 11.5.
    delayed.push_back({now + delaySeconds, std::move(action)});
}

void Loom::Update() {
    std::vector<Action> due;
    {
        std::lock_guard guard(lock);
        // Swapping the queue out lets the actions run without the lock, so they can queue more
        // without a deadlock. What they add here waits for the next frame.
        due.swap(actions);
    }
    for (auto& action : due) Run(action);

    due.clear();
    {
        std::lock_guard guard(lock);
        now = GameTime();
        std::erase_if(delayed, [&](DelayedQueueItem& item) {
            if (item.time > now) return false;
            due.push_back(std::move(item.action));
            return true;
        });
    }
    for (auto& action : due) Run(action);
}

void Loom::RunAsync(Action action) {
    // Taken before the work is handed over, so it is the caller that blocks when no slot is free.
    freeThreads.acquire();
    Engine::WorkerPool::Shared().Run([action = std::move(action)] {
        try {
            // Whatever this throws is caught, since the slot must be released below or it would be
            // lost for good.
            action();
        } catch (...) {
        }
        freeThreads.release();
    });
}

}  // namespace K_SDK
