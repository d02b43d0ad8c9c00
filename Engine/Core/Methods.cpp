#include "Engine/Core/Methods.h"

#include <unordered_map>
#include <vector>

namespace Engine {
namespace {
struct Announcement {
    const RecordType& (*description)();
    std::span<const Method> (*methods)();
};
// Types announce theirs while the program starts; they are read when someone first asks.
std::vector<Announcement>& Announced() {
    static auto& list = *new std::vector<Announcement>;
    return list;
}
}  // namespace

std::span<const Method> MethodsOf(const RecordType& type) {
    static std::unordered_map<const RecordType*, std::span<const Method>> known;
    static size_t seen = 0;
    for (auto& announced = Announced(); seen < announced.size(); seen++)
        known[&announced[seen].description()] = announced[seen].methods();
    auto found = known.find(&type);
    return found == known.end() ? std::span<const Method>() : found->second;
}

bool RegisterMethods(const RecordType& (*description)(), std::span<const Method> (*methods)()) {
    Announced().push_back({description, methods});
    return true;
}

const Method* FindMethod(const RecordType& type, std::string_view name) {
    for (auto* owner = &type; owner; owner = owner->base)
        for (auto& method : MethodsOf(*owner))
            if (method.name == name) return &method;
    return nullptr;
}

bool CallMethod(Object& owner, std::string_view name, const std::string& text) {
    const RecordType* type = FindType(typeid(owner));
    const Method* method = type ? FindMethod(*type, name) : nullptr;
    if (method) method->call(owner, text);
    return method != nullptr;
}

}  // namespace Engine
