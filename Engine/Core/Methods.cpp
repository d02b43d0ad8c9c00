/*
 * Finds a described method by name and calls it on an object, passing the text along.
 */
#include "Engine/Core/Methods.h"

namespace Engine {
const Method* FindMethod(const RecordType& type, std::string_view name) {
    // Goes from derived to base, so a derived method hides an inherited namesake.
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
