#pragma once
#include <memory>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The settings that a built-in resource holds as JSON; none when it is missing or unreadable.
template <class T>
std::unique_ptr<T> LoadResource(std::string_view path) {
    auto asset = Engine::Resources::Load<Engine::TextAsset>(path);
    return asset ? JsonUtil::FromJson<T>(asset->text, path) : nullptr;
}

/// Lets one of the built-in pops grow in on the layer: those of the gates, which belong to no manager.
template <class T>
Ref<T> OpenBuiltIn(std::string_view path, Node& layer) {
    Node& pop = Engine::Resources::Load<Engine::Template>(path)->Instantiate(layer);
    PopEffectHelper::SetPopTweeningFast(*pop.Find("Tran_PopBody"));
    return pop.Get<T>();
}

}  // namespace Game
