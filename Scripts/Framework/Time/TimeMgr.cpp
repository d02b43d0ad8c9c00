/*
 * Subtracts the frame time from every listed task and calls those that reach zero. Tasks are
 * shared pointers and are told apart by identity when added, but by callback when removed.
 */
#include "Scripts/Framework/Time/TimeMgr.h"

#include <algorithm>

namespace K_SDK {

void TimeMgr::AddTask(float timeDelay, bool repeat, TimeTaskDelegate callback) {
    // The delay is stored twice: one copy counts down, the other refills it when the task repeats.
    AddTask(std::make_shared<TimeTask>(TimeTask{timeDelay, timeDelay, repeat, std::move(callback)}));
}

void TimeMgr::AddTask(std::shared_ptr<TimeTask> task) {
    if (task && std::find(taskList.begin(), taskList.end(), task) == taskList.end())
        taskList.push_back(std::move(task));
}

bool TimeMgr::RemoveTask(const TimeTaskDelegate& callback) {
    auto found = std::find_if(taskList.begin(), taskList.end(),
                              [&](auto& task) { return callback && task->timeTaskCallBack == callback; });
    if (found == taskList.end()) return false;
    taskList.erase(found);
    return true;
}

void TimeMgr::Tick() {
    float passed = GetScene().Time().delta;
    for (size_t i = 0; i < taskList.size();) {
        // This copy keeps the task alive even if its callback takes it off the list.
        auto task = taskList[i];
        task->timeDelay -= passed;
        if (task->timeDelay > 0) {
            i++;
            continue;
        }
        Engine::Guard("TimeMgr", [&] { task->timeTaskCallBack(); });
        if (task->repeat) {
            // Starts again from the full delay, so time overshot in this frame is not carried
            // over.
            task->timeDelay = task->timeDelayOnly;
            i++;
        } else {
            // The callback may have changed the list.
            std::erase(taskList, task);
        }
    }
}

}  // namespace K_SDK
