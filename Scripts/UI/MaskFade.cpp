/*
 * Blends a layer's mask from its old place to its new one. An afterimage keeps the old look while
 * the real mask fades in from transparent, and both are dropped when the change moved nothing.
 */
#include "Scripts/UI/MaskFade.h"

#include "Engine/Motion/Afterimage.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Graphic.h"

namespace Game {

using Engine::Afterimage, Engine::Graphic, Engine::Tween;

/// What the mask lies beneath, or none while it is hidden.
static Ref<Node> Masked(const Node& mask) {
    const auto layer = mask.Parent()->Children();
    // Later siblings lie above, so the search starts just past the mask. Afterimages are skipped,
    // as they are only remains.
    for (size_t i = mask.SiblingIndex() + 1; mask.IsActive() && i < layer.size(); i++)
        if (layer[i]->IsActive() && !layer[i]->Get<Afterimage>()) return layer[i];
    return nullptr;
}

void FadeMask(Node& mask, const Delegate<>& change) {
    const bool wasActive = mask.IsActive();
    const Ref<Node> before = Masked(mask);
    // Taken before the change, which may hide or move the mask.
    const Ref<Afterimage> left = Afterimage::Leave(mask, 1);
    change();
    if (mask.IsActive() == wasActive && Masked(mask) == before) {
        if (left) left->GetNode().Destroy();
        return;
    }
    auto* shade = mask.Get<Graphic>();
    // An earlier fade would go on writing the same tint.
    Tween::KillOf(shade);
    shade->SetTint(Color().WithAlpha(0));
    Tween::Property(*shade, &Graphic::Tint, &Graphic::SetTint, {}, Afterimage::Seconds);
}

}  // namespace Game
