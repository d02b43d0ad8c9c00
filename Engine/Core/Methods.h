#pragma once
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>

#include "Engine/Core/Describe.h"
#include "Engine/Core/Json.h"

// Methods that clips call by name when they reach an event. Written after the description, inherited like its
// fields:
//
//     DESCRIBE(Pop_Bomb, PopBase, KKImg_Bomb)
//     METHODS(Pop_Bomb, OnBombEnd, OnPlayerTalk)
//
// A method takes nothing or one plain value, which is read from the event's text. The class waits for each of
// them: the build refuses a template in which no clip calls it. OFFERED_METHODS are there for whoever wants
// them.

namespace Engine {

struct Method {
    std::string_view name;
    /// The class can't do without being called.
    bool awaited;
    void (*call)(Object& owner, const std::string& text);
};

/// The type's own methods.
std::span<const Method> MethodsOf(const RecordType& type);
/// The type's method of that name, also an inherited one, or null.
const Method* FindMethod(const RecordType& type, std::string_view name);
/// Calls it on an object whose type is described. False when the object has none of that name.
bool CallMethod(Object& owner, std::string_view name, const std::string& text = {});

namespace Detail {

template <class C, class... P>
struct MethodOfClass {
    using Class = C;
    using Arguments = std::tuple<std::remove_cvref_t<P>...>;
};
template <class C, class R, class... P>
MethodOfClass<C, P...> TakeApart(R (C::*)(P...));
template <class C, class R, class... P>
MethodOfClass<C, P...> TakeApart(R (C::*)(P...) const);

template <auto Member>
Method MakeMethod(std::string_view name, bool awaited) {
    using Parts = decltype(TakeApart(Member));
    using Arguments = typename Parts::Arguments;
    static_assert(std::tuple_size_v<Arguments> <= 1, "content passes one text at most");
    return {name, awaited, [](Object& owner, [[maybe_unused]] const std::string& text) {
                auto& self = dynamic_cast<typename Parts::Class&>(owner);
                if constexpr (std::tuple_size_v<Arguments> == 0) {
                    (self.*Member)();
                } else {
                    using Argument = std::tuple_element_t<0, Arguments>;
                    if constexpr (std::is_convertible_v<const std::string&, Argument>) {
                        (self.*Member)(text);
                    } else {
                        Argument value{};
                        ReadText(text, ValueTypeOf<Argument>(), &value);
                        (self.*Member)(value);
                    }
                }
            }};
}

}  // namespace Detail
}  // namespace Engine

#define ENGINE_METHOD(Type, name) ::Engine::Detail::MakeMethod<&Type::name>(#name, true),
#define ENGINE_OFFERED_METHOD(Type, name) ::Engine::Detail::MakeMethod<&Type::name>(#name, false),

#define METHODS(Type, ...) ENGINE_METHODS(Type, ENGINE_METHOD, __VA_ARGS__)
#define OFFERED_METHODS(Type, ...) ENGINE_METHODS(Type, ENGINE_OFFERED_METHOD, __VA_ARGS__)

#define ENGINE_METHODS(Type, make, ...)                                                       \
public:                                                                                       \
    static std::span<const ::Engine::Method> Methods() {                                      \
        static const ::Engine::Method methods[] = {ENGINE_FOR_EACH(make, Type, __VA_ARGS__)}; \
        return methods;                                                                       \
    }
