/*
 * Swaps the furniture on a slot by destroying the old copies and instantiating the named model
 * under each place.
 */
#include "Scripts/GameView/Slot_Base.h"

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AssetBundleMgr.h"

namespace Game {
FOUND_BY_NAME(Slot_Base)

void Slot_Base::UpdateSlotToTarget(const std::string& modelName) {
    auto model = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::roomequip, modelName);
    // Comes before the destruction, so a model that fails to load costs nothing.
    if (!model) return;
    for (auto& old : std::exchange(m_Instances, {}))
        if (old) old->Destroy();
    if (m_TemplateInstanceContents.empty()) m_TemplateInstanceContents = {&GetNode()};
    for (auto& place : m_TemplateInstanceContents) m_Instances.push_back(&model->Instantiate(*place));
}

}  // namespace Game
