/*
 * Finds or builds, part by part, the nodes that component singletons live on, and ends them.
 */
#include "Scripts/Framework/Singleton.h"

namespace K_SDK {

Node* MonoSingletonCreator::FindSceneObject(std::string_view path, bool build) {
    Node* node = nullptr;
    while (!path.empty()) {
        std::string name(path.substr(0, path.find('/')));
        // The last part has no slash after it, so the minimum keeps the cut in range:
        // "K_SDK/TimeMgr" loses 6 characters, then 7, not 8.
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        Node* next = node ? node->Find(name) : Engine::Scene::Current().Find(name);
        if (!next && !build) return nullptr;
        if (!next) next = &(node ? *node : Engine::Scene::Current().Root()).AddChild(name);
        node = next;
    }
    return node;
}

void MonoSingletonCreator::DestroySceneObject(Node& node) {
    if (!IsUnitTestMode) return node.Destroy();
    Node* top = &node;
    while (top->Parent() && top->Parent()->Parent()) top = top->Parent();  // the scene's root stays
    top->DestroyNow();
}

}  // namespace K_SDK
