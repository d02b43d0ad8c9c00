#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "Engine/Core/Macros.h"
#include "Engine/Core/Math.h"
#include "Engine/Core/Ref.h"

// One description per type. Reading and writing JSON, filling fields from a template, copying a record and
// finding a component by name all read it:
//
//     struct Cost { std::string GoodsID; int64_t Amount = 0; DESCRIBE(Cost, Plain, GoodsID, Amount) };
//
// The second name is the base class, whose fields come first; Plain stands for none. It closes the class.
// A class whose fields name types that its header only announces closes with DESCRIBE_LATER(Type, Base) and
// has DESCRIBED(Type, Base, fields…) in its source file. Enums get their names the same way, after the enum:
// DESCRIBE_ENUM(EWeather, Sunny, Rain)
//
// What templates name, clips move or copies are made of also says so in its source file, so that only this
// one compiles the description: FOUND_BY_NAME(Pop_Bomb)

namespace Engine {

class RecordType;
template <class K, class V>
class OrderedMap;
struct ValueType;

/// The base named by records that have none.
struct Plain {};

/// One named field of a described type.
struct Field {
    std::string_view name;
    const ValueType& (*type)();
    void* (*address)(void* owner);
    /// Copies its value over another. Only for fields of objects; null where it can't be copied.
    void (*assign)(void* to, const void* from);
};

/// A described class: its name, its base and its own fields.
class RecordType {
public:
    RecordType(std::string_view name, const RecordType* base, const std::type_info& cppType,
               std::vector<Field> ownFields, Object* (*create)());
    RecordType(const RecordType&) = delete;

    std::string_view name;
    const RecordType* base;
    const std::type_info& cppType;
    /// Those of the base first.
    std::vector<Field> fields;
    /// Makes one on the heap; null where the type can't be made without arguments.
    Object* (*create)();

    /// The field of that name, also an inherited one, or null. Looking for fields in their order is fastest.
    const Field* Find(std::string_view name, size_t* hint = nullptr) const;
    bool IsA(const RecordType& other) const;
};

struct EnumMember {
    std::string_view name;
    int64_t value;
};

/// What can be done with a value whose type is known only at run time.
struct ValueType {
    enum class Kind {
        Bool,
        Int32,
        Int64,
        Float,
        Double,
        Text,
        Enum,
        List,       // any number of elements
        Map,        // elements by key, in the map's order
        Optional,   // one element or none
        Record,     // a described type
        Reference,  // to a node or a component of a template
        Asset,      // found by its name
        Vec2,
        Vec3,
        Color,
    };
    Kind kind;
    const ValueType& (*element)() = nullptr;
    const ValueType& (*key)() = nullptr;
    const RecordType& (*record)() = nullptr;
    std::span<const EnumMember> members = {};
    size_t size = 0;

    /// Lists, maps and optionals.
    struct Container {
        void (*clear)(void* value);
        /// Makes an element; for maps the key must be given.
        void* (*add)(void* value, const void* key);
        size_t (*count)(const void* value);
        /// Calls the visitor with each key (null for lists) and element, until it returns false.
        void (*each)(const void* value, void* context,
                     bool (*visit)(void*, const void* key, const void* element));
    } container = {};

    /// References: points the field at the object; false, changing nothing, when its type does not fit.
    bool (*refer)(void* value, Object& target) = nullptr;
    /// References: what the field points at, or null.
    Object* (*referred)(const void* value) = nullptr;
    /// Assets: takes the one of that name; false, changing nothing, when there is none.
    bool (*find)(void* value, std::string_view name) = nullptr;
};

template <class T>
const ValueType& ValueTypeOf();
template <class T>
const RecordType& RecordTypeOf() {
    return T::Description();
}

/// The class name without its namespaces.
std::string PrettyTypeName(const std::type_info& type);
template <class T>
std::string_view TypeName() {
    return T::Description().name;
}

struct Method;
/// For FOUND_BY_NAME. `methods` may be those of the base, or null.
bool RegisterType(const RecordType& (*description)(), std::span<const Method> (*methods)());
const RecordType* FindType(std::string_view name);
const RecordType* FindType(const std::type_info& type);

// ---- enums

/// The members of a described enum in their order.
template <class E>
constexpr std::span<const EnumMember> EnumMembers() {
    return DescribeEnum(E{});
}
/// The member's name; the number as text where no member has that value.
std::string EnumToText(std::span<const EnumMember> members, int64_t value);
template <class E>
requires std::is_enum_v<E> std::string ToText(E value) {
    return EnumToText(EnumMembers<E>(), int64_t(value));
}
/// The member of exactly this name, or none.
template <class E>
std::optional<E> FromText(std::string_view name) {
    for (auto& member : EnumMembers<E>())
        if (member.name == name) return E(member.value);
    return {};
}

// ---- how the description is made

namespace Detail {

template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};
template <class T>
struct IsList<std::list<T>> : std::true_type {};
template <class T>
struct IsMap : std::false_type {};
template <class K, class V>
struct IsMap<std::map<K, V>> : std::true_type {};
template <class K, class V>
struct IsMap<OrderedMap<K, V>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct IsOptional<std::unique_ptr<T>> : std::true_type {};
template <class T>
struct IsOptional<std::shared_ptr<T>> : std::true_type {};
template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};

template <class T>
ValueType DescribeValue() {
    using Kind = ValueType::Kind;
    ValueType type{};
    type.size = sizeof(T);
    if constexpr (std::is_same_v<T, bool>) {
        type.kind = Kind::Bool;
    } else if constexpr (std::is_enum_v<T>) {
        type.kind = Kind::Enum;
        type.members = EnumMembers<T>();
    } else if constexpr (std::is_integral_v<T> && sizeof(T) == 4) {
        type.kind = Kind::Int32;
    } else if constexpr (std::is_integral_v<T> && sizeof(T) == 8) {
        type.kind = Kind::Int64;
    } else if constexpr (std::is_same_v<T, float>) {
        type.kind = Kind::Float;
    } else if constexpr (std::is_same_v<T, double>) {
        type.kind = Kind::Double;
    } else if constexpr (std::is_same_v<T, std::string>) {
        type.kind = Kind::Text;
    } else if constexpr (std::is_same_v<T, Vec2>) {
        type.kind = Kind::Vec2;
    } else if constexpr (std::is_same_v<T, Vec3>) {
        type.kind = Kind::Vec3;
    } else if constexpr (std::is_same_v<T, Color>) {
        type.kind = Kind::Color;
    } else if constexpr (IsRef<T>::value) {
        type.kind = Kind::Reference;
        using Target = typename IsRef<T>::Target;
        type.refer = [](void* value, Object& target) {
            auto* fitting = dynamic_cast<Target*>(&target);
            if (fitting) *static_cast<T*>(value) = T(Ref<Object>(&target), fitting);
            return fitting != nullptr;
        };
        type.referred = [](const void* value) {
            return dynamic_cast<Object*>(static_cast<const T*>(value)->Get());
        };
    } else if constexpr (requires(T & asset, std::string_view name) { FindByName(asset, name); }) {
        type.kind = Kind::Asset;
        type.find = [](void* value, std::string_view name) {
            return FindByName(*static_cast<T*>(value), name);
        };
    } else if constexpr (IsList<T>::value) {
        using E = typename T::value_type;
        type.kind = Kind::List;
        type.element = &ValueTypeOf<E>;
        type.container = {
            [](void* value) { static_cast<T*>(value)->clear(); },
            [](void* value, const void*) -> void* { return &static_cast<T*>(value)->emplace_back(); },
            [](const void* value) { return static_cast<const T*>(value)->size(); },
            [](const void* value, void* context, bool (*visit)(void*, const void*, const void*)) {
                for (auto& element : *static_cast<const T*>(value))
                    if (!visit(context, nullptr, &element)) return;
            }};
    } else if constexpr (IsMap<T>::value) {
        type.kind = Kind::Map;
        type.element = &ValueTypeOf<typename T::mapped_type>;
        type.key = &ValueTypeOf<typename T::key_type>;
        type.container = {
            [](void* value) { static_cast<T*>(value)->clear(); },
            [](void* value, const void* key) -> void* {
                return &(*static_cast<T*>(value))[*static_cast<const typename T::key_type*>(key)];
            },
            [](const void* value) { return static_cast<const T*>(value)->size(); },
            [](const void* value, void* context, bool (*visit)(void*, const void*, const void*)) {
                for (auto& [key, element] : *static_cast<const T*>(value))
                    if (!visit(context, &key, &element)) return;
            }};
    } else if constexpr (IsOptional<T>::value) {
        using E = std::remove_reference_t<decltype(*std::declval<T&>())>;
        type.kind = Kind::Optional;
        type.element = &ValueTypeOf<E>;
        type.container = {
            [](void* value) { static_cast<T*>(value)->reset(); },
            [](void* value, const void*) -> void* {
                auto& optional = *static_cast<T*>(value);
                if constexpr (std::is_same_v<T, std::optional<E>>)
                    optional.emplace();
                else if constexpr (std::is_same_v<T, std::shared_ptr<E>>)
                    optional = std::make_shared<E>();
                else
                    optional = std::make_unique<E>();
                return &*optional;
            },
            [](const void* value) { return size_t(bool(*static_cast<const T*>(value))); },
            [](const void* value, void* context, bool (*visit)(void*, const void*, const void*)) {
                if (auto& optional = *static_cast<const T*>(value)) visit(context, nullptr, &*optional);
            }};
    } else {
        type.kind = Kind::Record;
        type.record = &RecordTypeOf<T>;
    }
    return type;
}

template <class T>
constexpr auto CreateFunction() -> Object* (*)() {
    if constexpr (std::is_base_of_v<Object, T> && std::is_default_constructible_v<T> &&
                  !std::is_abstract_v<T>)
        return []() -> Object* { return new T; };
    else
        return nullptr;
}

template <class Base>
const RecordType* BaseDescription() {
    if constexpr (requires { Base::Description(); })
        return &Base::Description();
    else
        return nullptr;
}

template <auto Member>
struct MemberOf;
template <class C, class T, T C::*Member>
struct MemberOf<Member> {
    using Owner = C;
    using Type = T;
    static void* Address(void* owner) { return &(static_cast<C*>(owner)->*Member); }
};

template <class T>
void Assign(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

template <auto Member>
Field MakeField(std::string_view name) {
    using T = typename MemberOf<Member>::Type;
    Field field{name, &ValueTypeOf<T>, &MemberOf<Member>::Address, nullptr};
    if constexpr (std::is_base_of_v<Object, typename MemberOf<Member>::Owner> && std::is_copy_assignable_v<T>)
        field.assign = &Assign<T>;
    return field;
}

template <class T>
bool Announce() {
    if constexpr (requires { T::Methods(); })
        return RegisterType(&T::Description, &T::Methods);
    else
        return RegisterType(&T::Description, nullptr);
}

template <class E, auto Make>
struct EnumTable {
    static constexpr auto members = Make(E{});
};

}  // namespace Detail

template <class T>
const ValueType& ValueTypeOf() {
    static const ValueType type = Detail::DescribeValue<T>();
    return type;
}

}  // namespace Engine

#define ENGINE_FIELD(Type, name) ::Engine::Detail::MakeField<&Type::name>(#name),

#define ENGINE_DESCRIPTION(Type, Base, ...)                                                    \
    static const ::Engine::RecordType type{#Type,                                              \
                                           ::Engine::Detail::BaseDescription<Base>(),          \
                                           typeid(Type),                                       \
                                           {ENGINE_FOR_EACH(ENGINE_FIELD, Type, __VA_ARGS__)}, \
                                           ::Engine::Detail::CreateFunction<Type>()};          \
    return type;

// A template, so that only those who ask for the description compile it.
#define DESCRIBE(Type, Base, ...)                      \
public:                                                \
    template <class Described = Type>                  \
    static const ::Engine::RecordType& Description() { \
        ENGINE_DESCRIPTION(Type, Base, __VA_ARGS__)    \
    }

#define DESCRIBE_LATER(Type, Base) \
public:                            \
    static const ::Engine::RecordType& Description();

#define ENGINE_JOIN(a, b) a##b
#define ENGINE_NUMBERED(name, number) ENGINE_JOIN(name, number)
#define FOUND_BY_NAME(Type)                                                          \
    [[maybe_unused]] static const bool ENGINE_NUMBERED(isFoundByName, __COUNTER__) = \
        ::Engine::Detail::Announce<Type>();

#define DESCRIBED(Type, Base, ...)                    \
    const ::Engine::RecordType& Type::Description() { \
        ENGINE_DESCRIPTION(Type, Base, __VA_ARGS__)   \
    }

#define ENGINE_MEMBER(Type, name) ::Engine::EnumMember{#name, int64_t(Type::name)},

#define DESCRIBE_ENUM(Type, ...)                                                                             \
    constexpr std::span<const ::Engine::EnumMember> DescribeEnum(Type) {                                     \
        return ::Engine::Detail::EnumTable<Type, []<class E>(E) {                                            \
            return std::to_array<::Engine::EnumMember>({ENGINE_FOR_EACH(ENGINE_MEMBER, Type, __VA_ARGS__)}); \
        }>::members;                                                                                         \
    }
