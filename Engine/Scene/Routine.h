#pragma once
#include <coroutine>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>

namespace Engine {

struct RoutineTask;

/// What a wait tells the runner.
struct RoutineWait {
    enum class Until : uint8_t { NextFrame, GameTime, RealTime, Condition, EndOfFrame, FixedStep };
    Until until = Until::NextFrame;
    double seconds = 0;
    bool (*condition)(void* context) = nullptr;
    void* context = nullptr;
};

/// A function that runs over many frames:
///
///     Routine Vanish() {
///         co_await Seconds(0.5f);
///         co_await FadeOut();     // another routine; costs only its own waits
///     }
///
/// A wait always ends in a later frame. An exception ends the routine; one that waits for it goes on.
/// Parameters are kept in the routine, so take them by value. Choose them before the co_await: in
/// `co_await Click(pop ? pop->button : nullptr)` g++ 12 reads pop->button even when there is no pop.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineTask* task = nullptr;
        std::coroutine_handle<> caller;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Final {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept;
            void await_resume() noexcept {}
        };
        Final final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() noexcept;
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }
    explicit operator bool() const { return bool(handle); }

    // Waiting for another routine runs it inside this one.
    bool await_ready() const noexcept { return !handle; }
    std::coroutine_handle<> await_suspend(Handle caller) noexcept {
        handle.promise().task = caller.promise().task;
        handle.promise().caller = caller;
        return handle;
    }
    void await_resume() noexcept {}

private:
    friend class Routines;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

/// Names a started routine. Stopping one that has ended does nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();

    // Waits until it has ended.
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle waiting);
    void await_resume() {}

private:
    friend class Routines;
    explicit RoutineHandle(uint64_t id) : id(id) {}
    uint64_t id = 0;
};

namespace Detail {
void Suspend(Routine::Handle routine, const RoutineWait& wait);
/// Throws what the condition threw for which the routine waited, if it did.
void RethrowFailure(Routine::Handle routine);

struct Waiter {
    RoutineWait wait;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle routine) { Suspend(routine, wait); }
    void await_resume() {}
};

template <class F>
struct ConditionWaiter {
    F condition;
    Routine::Handle waiting = {};
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle routine) {
        waiting = routine;
        Suspend(routine,
                {RoutineWait::Until::Condition, 0,
                 [](void* self) { return bool(static_cast<ConditionWaiter*>(self)->condition()); }, this});
    }
    void await_resume() { RethrowFailure(waiting); }
};
}  // namespace Detail

inline auto NextFrame() {
    return Detail::Waiter{{RoutineWait::Until::NextFrame}};
}
/// Game time; also 0 seconds end in a later frame.
inline auto Seconds(double seconds) {
    return Detail::Waiter{{RoutineWait::Until::GameTime, seconds}};
}
/// Time that runs on at any time scale.
inline auto RealSeconds(double seconds) {
    return Detail::Waiter{{RoutineWait::Until::RealTime, seconds}};
}
/// After the layout of this frame, or of the next when that is over.
inline auto EndOfFrame() {
    return Detail::Waiter{{RoutineWait::Until::EndOfFrame}};
}
inline auto NextFixedStep() {
    return Detail::Waiter{{RoutineWait::Until::FixedStep}};
}

/// Asks once a frame, from the next one on. A lambda written in place must hold nothing that needs
/// destroying (references and numbers are fine): g++ 12 destroys such a temporary twice. Name it otherwise.
template <class F>
auto Until(F&& condition) {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F>,
                  "give this condition a name before the co_await");
    return Detail::ConditionWaiter<F>{std::forward<F>(condition)};
}

}  // namespace Engine
