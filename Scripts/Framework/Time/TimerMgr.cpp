/*
 * Runs named timers on game time, with pause and repeat. Adding and destroying a running timer are
 * only queued; Update carries them out, removals first, then additions, and then runs what is due.
 * That keeps m_TimerList unchanged while handlers run, and lets a key be destroyed and added again
 * in the same frame. Pausing and resuming act at once, but only on timers that Update has already
 * taken in.
 */
#include "Scripts/Framework/Time/TimerMgr.h"

#include <algorithm>

#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {

float TimerMgr::Timer::TimeLeft() const {
    float now = m_Break ? m_BreakStart : GameTime();
    // Pauses extend the duration. A timer of 10 seconds started at 100 and paused from 103 to 108
    // has 5 + 10 - 10 = 5 left at 110. During the pause, now stands still at 103 and 7 are left.
    return std::max(0.f, m_BreakDuration + m_duration - (now - m_StartTime));
}

void TimerMgr::Timer::Break() {
    // A second call must not move the start of the pause, or the time paused so far would be lost.
    if (m_Break) return;
    m_Break = true;
    m_BreakStart = GameTime();
}

void TimerMgr::Timer::Resume() {
    if (!m_Break) return;
    m_Break = false;
    m_BreakDuration += GameTime() - m_BreakStart;
}

bool TimerMgr::AddTimer(const TimerKey& key, float duration, TimerManagerHandler handler) {
    return Add(key, duration, TIMER_MODE::NORMAL, std::move(handler));
}

bool TimerMgr::AddTimer(const TimerKey& key, float duration, TimerManagerHandlerArgs handler,
                        TimerArgs args) {
    return Add(key, duration, TIMER_MODE::NORMAL, [=] { handler(args); });
}

bool TimerMgr::AddTimerRepeat(const TimerKey& key, float duration, TimerManagerHandler handler) {
    return Add(key, duration, TIMER_MODE::REPEAT, std::move(handler));
}

bool TimerMgr::AddTimerRepeat(const TimerKey& key, float duration, TimerManagerHandlerArgs handler,
                              TimerArgs args) {
    return Add(key, duration, TIMER_MODE::REPEAT, [=] { handler(args); });
}

bool TimerMgr::Add(const TimerKey& key, float duration, TIMER_MODE mode, TimerManagerHandler handler) {
    // Written as a negation so that NaN is refused as well. Zero is allowed and is due at the next
    // Update.
    if (key.empty() || !(duration >= 0)) return false;
    // A timer still waiting under this key is replaced; a running one goes on until Update puts
    // the new one in its place. Time counts from this call, not from that Update.
    m_AddTimerList[key] = {.m_Mode = mode,
                           .m_StartTime = GameTime(),
                           .m_duration = duration,
                           .m_TimerEvent = std::move(handler)};
    return true;
}

bool TimerMgr::Destroy(const TimerKey& key) {
    // A timer still waiting can go at once. A running one is only marked, because this may be
    // called from a handler while Update walks the list.
    if (m_AddTimerList.erase(key)) return true;
    if (!IsRunning(key)) return false;
    MarkDestroyed(key);
    return true;
}

bool TimerMgr::DestroyAll() {
    ClearTimerWithPrefix("");
    return true;
}

void TimerMgr::ClearTimerWithPrefix(std::string_view prefix) {
    for (auto& key : KeysWithPrefix(prefix)) MarkDestroyed(key);
}

void TimerMgr::MarkDestroyed(const std::string& key) {
    auto& marked = m_DestroyTimerList;
    if (std::find(marked.begin(), marked.end(), key) == marked.end()) marked.push_back(key);
}

void TimerMgr::BreakTimer(const TimerKey& key) {
    if (Timer* timer = m_TimerList.Find(key)) timer->Break();
}

void TimerMgr::ResumeTimer(const TimerKey& key) {
    if (Timer* timer = m_TimerList.Find(key)) timer->Resume();
}

void TimerMgr::BreakTimerWithPrefix(std::string_view prefix) {
    for (auto& key : KeysWithPrefix(prefix)) BreakTimer(key);
}

void TimerMgr::ResumeTimerWithPrefix(std::string_view prefix) {
    for (auto& key : KeysWithPrefix(prefix)) ResumeTimer(key);
}

std::vector<std::string> TimerMgr::KeysWithPrefix(std::string_view prefix) const {
    std::vector<std::string> keys;
    // Looks at running timers only; those still waiting for the next Update are not found.
    for (auto& [key, timer] : m_TimerList)
        if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}

float TimerMgr::GetTimerLeft(const TimerKey& key) const {
    const Timer* timer = m_TimerList.Find(key);
    return timer ? timer->TimeLeft() : 0;
}

float TimerMgr::GetTimerLeftWithPrefix(std::string_view prefix) const {
    auto keys = KeysWithPrefix(prefix);
    // Takes the first match in the list's own order, which need not be the timer that ends
    // soonest.
    return keys.empty() ? 0 : GetTimerLeft(keys.front());
}

void TimerMgr::Update() {
    // Each queue is emptied before it is worked through, so every request is carried out once.
    // Removals must come first, or a timer added anew under a destroyed key would vanish with the
    // old one.
    for (auto& key : std::exchange(m_DestroyTimerList, {})) m_TimerList.erase(key);
    for (auto& [key, timer] : std::exchange(m_AddTimerList, {})) m_TimerList[key] = std::move(timer);
    for (auto& [key, timer] : m_TimerList) Run(key, timer);
}

void TimerMgr::Run(const std::string& key, Timer& timer) {
    if (timer.m_Break || timer.TimeLeft() > 0) return;
    Engine::Guard(key, [&] { timer.m_TimerEvent(); });
    // The mark is carried out at the next Update, before timers run, so the handler is called
    // once. A handler that adds its own key again keeps the new timer.
    if (timer.m_Mode == TIMER_MODE::NORMAL) return MarkDestroyed(key);
    // The next round counts from now, so a late frame delays the later rounds too. Pauses belonged
    // to the finished round and are cleared.
    timer.m_StartTime = GameTime();
    timer.m_BreakDuration = 0;
}

std::string TimerMgr::FormatTime(int32_t seconds, bool isHMSFomart) {
    using ExtendMethods::_ToLanguage;
    if (seconds <= 0) return "0" + _ToLanguage("Date_UI_1004");
    std::string text;
    auto add = [&](int32_t count, const char* word, bool always) {
        if (count > 0 || always) text += ToText(count) + _ToLanguage(word);
    };
    // 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds. Days appear only above zero,
    // seconds in every case. For 3605 the zero minutes are left out unless isHMSFomart is set.
    add(seconds / 86400, "Date_UI_1001", false);
    add(seconds / 3600 % 24, "Date_UI_1002", isHMSFomart);
    add(seconds / 60 % 60, "Date_UI_1003", isHMSFomart);
    add(seconds % 60, "Date_UI_1004", true);
    return text;
}

}  // namespace Game
