#pragma once
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "Engine/Core/Ref.h"

namespace Engine {

/// A callback with identity. The same method on the same object is the same listener; a lambda equals only
/// its own copies. When the object that it belongs to is gone, calling it does nothing.
///
///     button->onClick.Add({this, &Pop_Warning::OnUIBtn_SureClick});
template <class... Args>
class Delegate {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class T, class C, class R, class... P>
    Delegate(T* target, R (C::*method)(P...)) : Delegate(Ref<T>(target), method) {}
    template <class T, class C, class R, class... P>
    Delegate(Ref<T> target, R (C::*method)(P...))
        : body(std::make_shared<Method<T, R (C::*)(P...)>>(target, method)) {}

    /// A free callable: it runs whoever is still there.
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Delegate> &&
             (std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>)) Delegate(F&& callable)
        : body(std::make_shared<Callable<std::remove_cvref_t<F>>>(std::forward<F>(callable))) {}
    /// A callable that falls silent together with its owner.
    template <class T, class F>
    requires(std::is_invocable_v<F&, Args...> || std::is_invocable_v<F&>) Delegate(T* owner, F&& callable)
        : body(std::make_shared<Owned<std::remove_cvref_t<F>>>(owner->Id(), std::forward<F>(callable))) {}

    /// Safe also when the call puts another callback in this one's place.
    void operator()(Args... args) const {
        if (auto kept = body) kept->Call(args...);
    }
    /// The same, quicker, for callers who keep the callback themselves until it returns.
    void CallKept(Args... args) const {
        if (body) body->Call(args...);
    }
    explicit operator bool() const { return body != nullptr; }
    bool operator==(const Delegate& other) const {
        return body == other.body || (body && other.body && body->Equals(*other.body));
    }

private:
    struct Body {
        virtual ~Body() = default;
        virtual void Call(Args... args) = 0;
        virtual bool Equals(const Body&) const { return false; }
    };

    // A listener may take fewer arguments than the event has: all or none.
    template <class F>
    static void Invoke(F& callable, Args... args) {
        if constexpr (std::is_invocable_v<F&, Args...>)
            callable(std::forward<Args>(args)...);
        else
            callable();
    }

    template <class T, class M>
    struct Method final : Body {
        Ref<T> target;
        M method;

        Method(Ref<T> target, M method) : target(target), method(method) {}
        void Call(Args... args) override {
            T* object = target.Get();
            if (!object) return;
            if constexpr (std::is_invocable_v<M, T*, Args...>)
                (object->*method)(std::forward<Args>(args)...);
            else
                (object->*method)();
        }
        bool Equals(const Body& other) const override {
            auto* same = dynamic_cast<const Method*>(&other);
            return same && same->target.Id() == target.Id() && same->method == method;
        }
    };

    template <class F>
    struct Callable final : Body {
        F callable;

        explicit Callable(F callable) : callable(std::move(callable)) {}
        void Call(Args... args) override { Invoke(callable, std::forward<Args>(args)...); }
    };

    template <class F>
    struct Owned final : Body {
        Identity owner;
        F callable;

        Owned(Identity owner, F callable) : owner(owner), callable(std::move(callable)) {}
        void Call(Args... args) override {
            if (owner.Alive()) Invoke(callable, std::forward<Args>(args)...);
        }
    };

    std::shared_ptr<Body> body;
};

/// A list of listeners. It keeps a listener as often as it was added. Raising goes through the list as it
/// was at that moment: a listener removed meanwhile is still called, one added is not.
template <class... Args>
class Event {
public:
    void Add(Delegate<Args...> listener) { Own().push_back(std::move(listener)); }
    /// Takes out one occurrence, the latest.
    void Remove(const Delegate<Args...>& listener) {
        if (!listeners) return;
        for (size_t i = listeners->size(); i-- > 0;)
            if ((*listeners)[i] == listener) {
                Own().erase(listeners->begin() + ptrdiff_t(i));
                return;
            }
    }
    /// Adds the listener so that it is there once, at the end. For methods: a lambda is never known again.
    void Set(const Delegate<Args...>& listener) {
        Remove(listener);
        Add(listener);
    }
    void Clear() { listeners = nullptr; }
    bool Empty() const { return !listeners || listeners->empty(); }
    bool Has(const Delegate<Args...>& listener) const {
        if (listeners)
            for (auto& each : *listeners)
                if (each == listener) return true;
        return false;
    }

    void Raise(Args... args) const {
        auto walked = listeners;
        if (walked)
            for (auto& listener : *walked) listener.CallKept(args...);
    }

private:
    using List = std::vector<Delegate<Args...>>;

    // The list is copied only when it changes while someone walks it.
    List& Own() {
        if (!listeners)
            listeners = std::make_shared<List>();
        else if (listeners.use_count() > 1)
            listeners = std::make_shared<List>(*listeners);
        return *listeners;
    }

    std::shared_ptr<List> listeners;
};

}  // namespace Engine
