#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <stop_token>
#include <thread>
#include <vector>

namespace Engine {

/// Threads for work that must not hold up the frame. There is always one free: when all are busy,
/// a new job brings a new thread, which is kept for later jobs.
class WorkerPool {
public:
    /// The pool of the whole program.
    static WorkerPool& Shared();

    WorkerPool() = default;
    /// Finishes every job that was given, so that no save is lost, then ends the threads.
    ~WorkerPool();
    WorkerPool(const WorkerPool&) = delete;
    WorkerPool& operator=(const WorkerPool&) = delete;

    /// Runs the job soon, on another thread. What it throws ends only the job, with a line in the log.
    void Run(std::function<void()> job);

    /// Tells jobs that wait for something unimportant that the program wants to end.
    std::stop_token Closing() const { return closing.get_token(); }

private:
    void Work();

    std::mutex mutex;
    std::condition_variable wakeUp;
    std::deque<std::function<void()>> jobs;
    size_t idle = 0;
    std::stop_source closing;
    std::vector<std::thread> threads;
};

}  // namespace Engine
