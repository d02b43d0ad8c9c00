#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <typeinfo>
#include <vector>

namespace Engine {

/// Names one object for good: a slot is used again, but never with the same generation.
struct Identity {
    uint32_t slot = 0, generation = 0;

    constexpr bool operator==(const Identity&) const = default;
    /// Whether the object still exists. Main thread only.
    bool Alive() const { return generation != 0 && generations[slot] == generation; }

private:
    friend class Object;
    static std::vector<uint32_t>& generations;
};

/// Base of all that a Ref can point to.
class Object {
public:
    /// Templates name and make described objects. Those that no template names say false here, which spares
    /// the compiler their descriptions.
    static constexpr bool IsFoundByName = true;

    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    Identity Id() const { return id; }

protected:
    /// From here on every reference to this object is empty, though its memory may live a little longer.
    void EmptyReferences();

private:
    Identity id;
};

struct EmptyReference : std::logic_error {
    explicit EmptyReference(const std::type_info& target);
};

/// A checked reference. It becomes empty when its target is gone, however late it is looked at; using an
/// empty one throws. Free to copy, also into threads, but to be used on the main thread.
template <class T>
class Ref {
public:
    constexpr Ref() = default;
    constexpr Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> && std::derived_from<std::remove_cv_t<U>, Object> Ref(U* target)
        : pointer(target), id(target ? target->Id() : Identity{}) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
        : pointer(other.Get()), id(pointer ? other.Id() : Identity{}) {}

    /// For interfaces that are no Objects themselves: the owner says how long the target lives.
    Ref(const Ref<Object>& owner, T* target) : pointer(target), id(owner.Id()) {}

    /// The target, or null when it is gone.
    T* Get() const { return id.Alive() ? pointer : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!id.Alive()) throw EmptyReference(typeid(T));
        return *pointer;
    }
    explicit operator bool() const { return id.Alive(); }
    Identity Id() const { return id; }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return id == other.Id() || (!id.Alive() && !other.Id().Alive());
    }
    template <class U>
    requires std::derived_from<U, Object>
    bool operator==(U* other) const { return *this == Ref<U>(other); }
    bool operator==(std::nullptr_t) const { return !id.Alive(); }

private:
    T* pointer = nullptr;
    Identity id;
};

template <class T>
Ref(T*) -> Ref<T>;

}  // namespace Engine

template <>
struct std::hash<Engine::Identity> {
    size_t operator()(Engine::Identity id) const { return (size_t(id.generation) << 32) ^ id.slot; }
};
