#include "Engine/System/WorkerPool.h"

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

/// By value, so that what the job holds is gone too before the pool is locked again.
void RunGuarded(std::function<void()> job) {
    Guard("a worker's job", job);
}

}  // namespace

WorkerPool& WorkerPool::Shared() {
    static WorkerPool pool;
    return pool;
}

WorkerPool::~WorkerPool() {
    {
        const std::lock_guard lock(mutex);
        closing.request_stop();
    }
    wakeUp.notify_all();
    // A last job may still bring a new thread, so the list can grow while it is walked.
    for (size_t i = 0;; i++) {
        std::unique_lock lock(mutex);
        if (i == threads.size()) return;
        std::thread thread = std::move(threads[i]);
        lock.unlock();
        thread.join();
    }
}

void WorkerPool::Run(std::function<void()> job) {
    const std::lock_guard lock(mutex);
    jobs.push_back(std::move(job));
    if (jobs.size() > idle)
        threads.emplace_back(&WorkerPool::Work, this);
    else
        wakeUp.notify_one();
}

void WorkerPool::Work() {
    std::unique_lock lock(mutex);
    for (;;) {
        ++idle;
        wakeUp.wait(lock, [this] { return !jobs.empty() || closing.stop_requested(); });
        --idle;
        if (jobs.empty()) return;
        std::function<void()> job = std::move(jobs.front());
        jobs.pop_front();
        lock.unlock();
        RunGuarded(std::move(job));
        lock.lock();
    }
}

}  // namespace Engine
