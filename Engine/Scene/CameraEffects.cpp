/*
 * Animates the lens of the camera on the same node from the time since the effect was enabled.
 * Both effects change only their own fields of a copy of the lens and set it again, so they can
 * run side by side.
 */
#include "Engine/Scene/CameraEffects.h"

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"

namespace Engine {
FOUND_BY_NAME(WhiteFlash)
FOUND_BY_NAME(Distortion)

namespace {

/// Changes the lens of the camera on the same node.
template <class Change>
void ChangeLens(const Component& effect, Change change) {
    auto* camera = effect.Get<Camera>();
    if (!camera) return;
    Lens lens = camera->GetLens();
    change(lens);
    camera->SetLens(lens);
}

}  // namespace

void WhiteFlash::Update() {
    constexpr float Pause = 1.2f;
    age += GetScene().Time().delta;
    float peak = age < Pause ? 0.8f : 0.35f;
    // Each flare starts anew every 1.2 seconds and fades: at age 1.5 it is 0.35 * exp(-4 * 0.3),
    // about 0.11.
    ChangeLens(*this, [&](Lens& lens) { lens.flash = peak * std::exp(-4 * std::fmod(age, Pause)); });
}

void WhiteFlash::Disabled() {
    ChangeLens(*this, [](Lens& lens) { lens.flash = 0; });
}

void Distortion::Update() {
    age += GetScene().Time().delta;
    ChangeLens(*this, [&](Lens& lens) {
        // Grows to full strength within half a second.
        lens.ripple = 0.3f * std::min(age * 2, 1.f);
        lens.phase = age * 1.2f;
    });
}

void Distortion::Disabled() {
    ChangeLens(*this, [](Lens& lens) { lens.ripple = 0; });
}

}  // namespace Engine
