/*
 * Makes the nodes for a pool: loads the template of the given name and instantiates it under the
 * current scene's root, or throws.
 */
#include "Scripts/Framework/SimpleObjectPool.h"

#include <stdexcept>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Template.h"

namespace Game {

Ref<Node> SceneObjectPoolHelper::getInstance(const std::string& resName) {
    auto stored = Engine::Resources::Load<Engine::Template>(resName);
    if (!stored) throw std::invalid_argument("there is no built-in template " + resName);
    return &stored->Instantiate(Engine::Scene::Current().Root());
}

}  // namespace Game
