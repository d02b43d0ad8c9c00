#pragma once
#include <memory>
#include <vector>

#include "Scripts/Framework/Singleton.h"

namespace K_SDK {

using TimeTaskDelegate = Delegate<>;

/// A count-down by frame time.
struct TimeTask {
    float timeDelay = 0, timeDelayOnly = 0;
    bool repeat = false;
    TimeTaskDelegate timeTaskCallBack;
};

/// Counts tasks down, frame by frame.
class TimeMgr : public MonoSingleton<TimeMgr> {
public:
    static constexpr std::string_view PathInHierarchy = "K_SDK/TimeMgr";

    void AddTask(float timeDelay, bool repeat, TimeTaskDelegate callback);
    /// Nothing happens when there is none or it is listed already.
    void AddTask(std::shared_ptr<TimeTask> task);
    /// Removes the first task with this callback; false when there is none.
    bool RemoveTask(const TimeTaskDelegate& callback);
    void RemoveAll() { taskList.clear(); }

private:
    void Update() override { Tick(); }
    void Tick();

    std::vector<std::shared_ptr<TimeTask>> taskList;
};

}  // namespace K_SDK
