/*
 * Runs delayed and repeated calls as routines of a component on the bootstrap node. Instance adds
 * that component when there is none, so SetBootstrap has to come first. Calls with a key are
 * entered in m_Coroutines, through which they can be removed.
 */
#include "Scripts/Framework/CoroutineMgr.h"

#include <stdexcept>

#include "Scripts/Framework/Log.h"

namespace Game {

Ref<Node> CoroutineMgr::bootstrap;
Ref<CoroutineMgr> CoroutineMgr::m_Instance;

Ref<CoroutineMgr> CoroutineMgr::Instance() {
    if (!m_Instance && bootstrap) m_Instance = &bootstrap->Add<CoroutineMgr>();
    return m_Instance;
}

void CoroutineMgr::DelayStart(float seconds, Delegate<> action) {
    StartRoutine(CallAfter(seconds, std::move(action)));
}

void CoroutineMgr::DelayStart(const std::string& key, float seconds, Delegate<> action) {
    RoutineHandle started = StartRoutine(CallAfterAndForget(key, seconds, std::move(action)));
    if (m_Coroutines.contains(key)) throw std::invalid_argument("the key of a delayed call is taken: " + key);
    m_Coroutines[key] = started;
}

Routine CoroutineMgr::CallAfterAndForget(std::string key, float seconds, Delegate<> action) {
    co_await Seconds(seconds);
    // Erased before the action runs, so that the action may use the same key again.
    m_Coroutines.erase(key);
    action();
}

void CoroutineMgr::DelayStartFrame(int32_t, Delegate<> action) {
    DelayStart(0, std::move(action));
}

void CoroutineMgr::AddUpdate(const std::string& key, Delegate<float> onUpdate, float hopeDeltaTime) {
    // Zero, the default, asks for every fixed step and so gets no warning.
    if (hopeDeltaTime > 0 && hopeDeltaTime <= Engine::FrameTime::FixedStep)
        Log::w(Format("协程Update 在更新间隔{0}时，设定的更新频率{1}不会生效，将使用默认更新频率",
                      GetScene().Time().delta, hopeDeltaTime));
    AddCoroutine(key, CallEvery(hopeDeltaTime, std::move(onUpdate)));
}

// `seconds` never changes, so one of the two loops runs until the routine is ended from outside.
Routine CoroutineMgr::CallEvery(float seconds, Delegate<float> onUpdate) {
    constexpr float fixedStep = Engine::FrameTime::FixedStep;
    while (seconds > fixedStep) {
        co_await RealSeconds(seconds);
        onUpdate(seconds);
    }
    while (true) {
        co_await NextFixedStep();
        onUpdate(fixedStep);
    }
}

}  // namespace Game
