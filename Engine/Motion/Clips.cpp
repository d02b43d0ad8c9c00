/*
 * Drops dead movers and moves a copy of the running ones, testing each again because an earlier
 * one may have stopped or removed it.
 */
#include "Engine/Motion/Clips.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"

namespace Engine {

void Clips::Step(Scene& scene) {
    std::erase_if(movers, [](const Entry& entry) { return !entry.component; });
    std::vector<Entry> running;
    for (auto& entry : movers)
        if (entry.component->IsRunning()) running.push_back(entry);
    for (auto& [component, mover] : running)
        if (component && component->IsRunning())
            Guard(component->GetNode().name, [&] { mover->MoveClips(scene.Time().delta); });
}

}  // namespace Engine
