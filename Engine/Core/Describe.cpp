/*
 * Collects described types while the program starts and answers lookups by name, by C++ type and
 * for methods. RegisterType only stores function pointers; no description is built at that point.
 * Each lookup goes through TypeIndex::Current, which first takes in whatever was announced since
 * the last one, so types registered later are found too.
 */
#include "Engine/Core/Describe.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeindex>
#include <unordered_map>

#include "Engine/Core/Methods.h"

namespace Engine {
namespace {
// Types register while the program starts; the list is read when someone first asks.
struct Announcement {
    const RecordType& (*description)();
    std::span<const Method> (*methods)();
};
std::vector<Announcement>& Announced() {
    // Made on first use, so that registrations from any source file find it whatever their order
    // at start. It is never deleted, so it also outlasts the other statics.
    static auto& list = *new std::vector<Announcement>;
    return list;
}

struct TypeIndex {
    std::unordered_map<std::string_view, const RecordType*> byName;
    std::unordered_map<std::type_index, const RecordType*> byType;
    /// Also inherited ones.
    std::unordered_map<const RecordType*, std::span<const Method>> methods;
    size_t seen = 0;

    static TypeIndex& Current() {
        static TypeIndex index;
        for (auto& announced = Announced(); index.seen < announced.size(); index.seen++) {
            const RecordType& type = announced[index.seen].description();
            if (announced[index.seen].methods) index.methods[&type] = announced[index.seen].methods();
            // Of two types with the same name the first announced stays, as emplace leaves an
            // existing key alone.
            index.byName.emplace(type.name, &type);
            index.byType.emplace(type.cppType, &type);
        }
        return index;
    }
};
}  // namespace

bool RegisterType(const RecordType& (*description)(), std::span<const Method> (*methods)()) {
    Announced().push_back({description, methods});
    return true;
}

std::span<const Method> MethodsOf(const RecordType& type) {
    auto& known = TypeIndex::Current().methods;
    auto found = known.find(&type);
    if (found == known.end()) return {};
    auto inherited = type.base ? known.find(type.base) : known.end();
    // A class with no Methods of its own announces its base's, so both spans start at the same
    // address and it gets an empty span. Only the direct base is compared, and only if it was
    // registered too.
    bool isOwn = inherited == known.end() || inherited->second.data() != found->second.data();
    return isOwn ? found->second : std::span<const Method>();
}

const RecordType* FindType(std::string_view name) {
    auto& types = TypeIndex::Current().byName;
    auto found = types.find(name);
    return found == types.end() ? nullptr : found->second;
}

const RecordType* FindType(const std::type_info& type) {
    auto& types = TypeIndex::Current().byType;
    auto found = types.find(type);
    return found == types.end() ? nullptr : found->second;
}

RecordType::RecordType(std::string_view name, const RecordType* base, const std::type_info& cppType,
                       std::vector<Field> ownFields, Object* (*create)())
    : name(name), base(base), cppType(cppType), create(create) {
    if (base) fields = base->fields;
    fields.insert(fields.end(), ownFields.begin(), ownFields.end());
}

const Field* RecordType::Find(std::string_view wanted, size_t* hint) const {
    size_t start = hint ? *hint : 0;
    for (size_t i = 0; i < fields.size(); i++) {
        // Starts where the last search ended: after A is found in A, B, C the hint is 1, and B
        // then takes one comparison. The modulo wraps a hint of 3 back to 0.
        size_t place = (start + i) % fields.size();
        if (fields[place].name != wanted) continue;
        if (hint) *hint = place + 1;
        return &fields[place];
    }
    return nullptr;
}

bool RecordType::IsA(const RecordType& other) const {
    for (auto* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

std::string PrettyTypeName(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> full(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    std::string name = full ? full.get() : type.name();
    size_t arguments = name.find('<');
    // Only a "::" before the template arguments counts: "Engine::Ref<Engine::Object>" gives
    // "Ref<Engine::Object>".
    size_t space = name.rfind("::", arguments);
    return space == std::string::npos ? name : name.substr(space + 2);
}

std::string EnumToText(std::span<const EnumMember> members, int64_t value) {
    for (auto& member : members)
        if (member.value == value) return std::string(member.name);
    return std::to_string(value);
}

}  // namespace Engine
