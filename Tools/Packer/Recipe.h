#pragma once
#include "Engine/Core/Json.h"
#include "Tools/Packer/Content.h"

namespace Packer {

/// The first key anywhere in the JSON that the type does not know, or "".
std::string UnknownKey(const nlohmann::ordered_json& json, const Engine::ValueType& type);

/// Reads a source into a described type. Throws std::invalid_argument naming a key that the type does not
/// know.
template <class T>
T ReadRecipe(const Source& source) {
    T recipe;
    std::string unknown = UnknownKey(source.json, Engine::ValueTypeOf<T>()), error;
    if (!unknown.empty()) throw std::invalid_argument("\"" + unknown + "\" means nothing here");
    if (!Engine::ReadJson(source.text, recipe, &error)) throw std::invalid_argument(error);
    return recipe;
}

}  // namespace Packer
