/*
 * Walks JSON and its described type side by side, depth first, and stops at the first record key
 * without a field. An empty result means that nothing was found, at this level or below.
 */
#include "Tools/Packer/Recipe.h"

namespace Packer {

std::string UnknownKey(const nlohmann::ordered_json& json, const Engine::ValueType& type) {
    using Kind = Engine::ValueType::Kind;
    if (type.kind != Kind::Record && type.kind != Kind::List && type.kind != Kind::Map) return "";
    for (const auto& [key, value] : json.items()) {
        const Engine::ValueType* inner = nullptr;
        if (type.kind == Kind::Record) {
            const Engine::Field* field = type.record().Find(key);
            if (!field) return key;
            inner = &field->type();
        } else {
            // Keys of a map are free, so only the values of maps and lists are checked.
            inner = &type.element();
        }
        if (std::string unknown = UnknownKey(value, *inner); !unknown.empty()) return unknown;
    }
    return "";
}

}  // namespace Packer
