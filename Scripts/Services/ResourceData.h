#pragma once
#include <memory>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/JsonUtil.h"
#include "Scripts/Game.h"

namespace Game {

/// The settings that a built-in resource holds as JSON; none when it is missing or unreadable.
template <class T>
std::unique_ptr<T> LoadResource(std::string_view path) {
    auto asset = Engine::Resources::Load<Engine::TextAsset>(path);
    return asset ? JsonUtil::FromJson<T>(asset->text, path) : nullptr;
}

/// Puts one of the built-in screens into the layer: those of the gates, which belong to no manager.
template <class T>
Ref<T> OpenBuiltIn(std::string_view path, Node& layer) {
    return Engine::Resources::Load<Engine::Template>(path)->Instantiate(layer).template Get<T>();
}

}  // namespace Game
