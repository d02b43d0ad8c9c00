/*
 * Keeps one handle per name, through which a routine can be stopped later.
 */
#include "Scripts/Framework/NamedRoutines.h"

namespace Game {

void NamedRoutines::AddCoroutine(const std::string& name, Routine routine) {
    // Stopping the old routine first keeps two from running under one name; for an unused name
    // this does nothing.
    RemoveCoroutine(name);
    m_Coroutines[name] = StartRoutine(std::move(routine));
}

void NamedRoutines::RemoveCoroutine(const std::string& name) {
    RoutineHandle* running = m_Coroutines.Find(name);
    if (!running) return;
    running->Stop();
    m_Coroutines.erase(name);
}

void NamedRoutines::RemoveAllCoroutine() {
    for (auto& [name, running] : m_Coroutines) running.Stop();
    m_Coroutines.clear();
}

Routine NamedRoutines::CallAfter(float seconds, Delegate<> action) {
    co_await Seconds(seconds);
    action();
}

}  // namespace Game
