/*
 * Runs delayed calls on a node under the scene's root, made when there is none; without a scene,
 * Instance gives none.
 */
#include "Scripts/Framework/DelayCallAction.h"

namespace K_SDK {

Ref<DelayCallAction> DelayCallAction::Instance() {
    static Ref<DelayCallAction> instance;
    if (!instance && Engine::Scene::Exists())
        instance = &Engine::Scene::Current().Root().AddChild("[DelayCallAction]").Add<DelayCallAction>();
    return instance;
}

void DelayCallAction::DelayStart(float seconds, Delegate<> action) {
    StartRoutine(CallAfter(seconds, std::move(action)));
}

}  // namespace K_SDK
