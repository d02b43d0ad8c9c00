#pragma once
#include "Engine/Scene/Component.h"

namespace Engine {

/// Beside a camera: while it is switched on, white light flares up over the whole picture again and again.
class WhiteFlash : public Component {
    void Enabled() override { age = 0; }
    void Update() override;
    void Disabled() override;
    float age = 0;

    DESCRIBE(WhiteFlash, Component)
};

/// Beside a camera: while it is switched on, rings run through the whole picture as if it were water.
class Distortion : public Component {
    void Enabled() override { age = 0; }
    void Update() override;
    void Disabled() override;
    float age = 0;

    DESCRIBE(Distortion, Component)
};

}  // namespace Engine
