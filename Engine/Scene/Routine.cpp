/*
 * Starts coroutines, wakes each when its wait is over and frees it once it has ended. Start gives
 * a routine a task and runs it to its first wait, where Detail::Suspend notes in the task what to
 * wait for and which coroutine to wake. Resume checks these notes at set moments of a frame.
 * Stopping only marks a task; Sweep destroys marked ones when depth says that no routine or sweep
 * is on the stack.
 */
#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"

namespace Engine {

/// A started routine, with the innermost one that it waits in.
struct RoutineTask {
    uint64_t id;
    std::string name;
    Component* host;
    // Owned by the task. Destroying this frame destroys the Routine objects in it, and through
    // them the frames of inner routines.
    Routine::Handle outermost;
    std::coroutine_handle<> innermost;
    RoutineWait wait;
    double due = 0;
    uint64_t waitingSince = 0;
    bool running = false, ended = false;
    std::exception_ptr failure;
};

// With a caller, control goes straight back into it, still in this frame. Only the outermost
// routine has none, so its end ends the task, and the noop handle returns control to Run.
std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Handle ended) noexcept {
    if (auto caller = ended.promise().caller) return caller;
    ended.promise().task->ended = true;
    return std::noop_coroutine();
}

void Routine::promise_type::unhandled_exception() noexcept {
    LogCurrentException("routine");
}

void Detail::Suspend(Routine::Handle routine, const RoutineWait& wait) {
    RoutineTask& task = *routine.promise().task;
    auto& time = Scene::Current().Time();
    // The outermost one may itself be waiting in this one, so the coroutine that really suspended
    // is kept for the next resume.
    task.innermost = routine;
    task.wait = wait;
    task.waitingSince = time.frame;
    // Seconds(0.5) at a game time of 2.0 is due at 2.5. Waits without a time get a due as well,
    // but Resume does not read it.
    task.due = (wait.until == RoutineWait::Until::RealTime ? time.realNow : time.now) + wait.seconds;
}

void Detail::RethrowFailure(Routine::Handle routine) {
    if (auto failure = std::exchange(routine.promise().task->failure, nullptr))
        std::rethrow_exception(failure);
}

bool RoutineHandle::IsRunning() const {
    if (!id || !Scene::Exists()) return false;
    RoutineTask* task = Scene::Current().Get<Routines>().Find(id);
    return task && !task->ended;
}

void RoutineHandle::Stop() {
    if (!id || !Scene::Exists()) return;
    auto& routines = Scene::Current().Get<Routines>();
    if (RoutineTask* task = routines.Find(id)) routines.Stop(*task);
}

void RoutineHandle::await_suspend(Routine::Handle waiting) {
    // The condition gets this handle by pointer, so the handle must stay where it is until the
    // wait is over. An empty handle counts as ended, and the routine goes on in the next frame.
    Detail::Suspend(waiting,
                    {RoutineWait::Until::Condition, 0,
                     [](void* self) { return !static_cast<RoutineHandle*>(self)->IsRunning(); }, this});
}

Routines::Routines() = default;

Routines::~Routines() {
    for (auto& task : tasks) task->outermost.destroy();
}

RoutineTask* Routines::Find(uint64_t id) const {
    // Ids grow with the places.
    auto found = std::lower_bound(tasks.begin(), tasks.end(), id,
                                  [](auto& task, uint64_t id) { return task->id < id; });
    return found != tasks.end() && (*found)->id == id ? found->get() : nullptr;
}

RoutineHandle Routines::Start(Routine routine, std::string_view name, Component* host) {
    if (!routine.handle || (host && !host->GetNode().IsActiveInTree())) return {};
    auto& task = *tasks.emplace_back(new RoutineTask{});
    task.id = ++lastId;
    task.name = name;
    task.host = host;
    task.outermost = std::exchange(routine.handle, {});
    task.outermost.promise().task = &task;
    task.innermost = task.outermost;
    // Copied now, as Sweep may already delete the task of a routine that ended without waiting.
    uint64_t id = task.id;
    Run(task);
    Sweep();
    return RoutineHandle(id);
}

void Routines::Run(RoutineTask& task) {
    depth++;
    task.running = true;
    task.innermost.resume();
    task.running = false;
    depth--;
}

void Routines::Resume(RoutineWait::Until moment) {
    using Until = RoutineWait::Until;
    auto& time = Scene::Current().Time();
    depth++;
    // Routines started during the loop have already run to their first wait, so the count is taken
    // before. Nothing is erased meanwhile, because Sweep returns while depth is above 0.
    for (size_t i = 0, count = tasks.size(); i < count; i++) {
        RoutineTask& task = *tasks[i];
        if (task.ended || task.running) continue;
        bool ready = false;
        switch (task.wait.until) {
            case Until::EndOfFrame:
            case Until::FixedStep:
                ready = task.wait.until == moment;
                break;
            case Until::NextFrame:
                // Keeps a wait that began earlier in this very frame from ending in it.
                ready = moment == Until::NextFrame && task.waitingSince < time.frame;
                break;
            case Until::GameTime:
                ready = moment == Until::NextFrame && task.waitingSince < time.frame && time.now >= task.due;
                break;
            case Until::RealTime:
                ready =
                    moment == Until::NextFrame && task.waitingSince < time.frame && time.realNow >= task.due;
                break;
            case Until::Condition:
                if (moment != Until::NextFrame || task.waitingSince >= time.frame) break;
                task.running = true;
                try {
                    ready = task.wait.condition(task.wait.context);
                } catch (...) {
                    // It could never come true: the routine goes on with the exception.
                    task.failure = std::current_exception();
                    ready = true;
                }
                task.running = false;
                break;
        }
        // The condition may have stopped its own routine.
        if (ready && !task.ended) Run(task);
    }
    depth--;
    Sweep();
}

void Routines::Stop(RoutineTask& task) {
    task.ended = true;
    Sweep();
}

void Routines::StopOf(const Component& host, std::string_view name) {
    for (auto& task : tasks)
        if (task->host == &host && (name.empty() || task->name == name)) task->ended = true;
    Sweep();
}

void Routines::StopHidden() {
    for (auto& task : tasks)
        if (task->host && !task->host->GetNode().IsActiveInTree()) task->ended = true;
    Sweep();
}

void Routines::Sweep() {
    // A running routine is somewhere on the stack; it goes on to its next wait.
    if (depth > 0) return;
    depth++;  // what the frames of ended routines destroy may stop others
    // The size is read anew each time, as a destroyed frame may start routines. The handle is
    // emptied before destroy(), so no frame is destroyed twice. A task marked behind the loop's
    // place waits for the next Sweep.
    for (size_t i = 0; i < tasks.size(); i++)
        if (tasks[i]->ended && tasks[i]->outermost) std::exchange(tasks[i]->outermost, {}).destroy();
    depth--;
    std::erase_if(tasks, [](auto& task) { return !task->outermost; });
}

}  // namespace Engine
