#pragma once
#include "Scripts/UI/Controls/KKText.h"

namespace Develope {

using namespace Game;

/// How many pictures the game draws in a second, in a corner of the screen. Developer builds show it from the
/// start. It takes no touches.
class FPS : public Component {
public:
    static inline Ref<FPS> Instance;
    bool IsVisible = false;

private:
    void Created() override;
    void Update() override;
    void Measure();

    /// All in real seconds.
    double updateInterval = 0.5, lastUpdate = 0;
    int32_t frames = 0, requiredFrames = 0;
    double fps = 0;
    bool firstTime = true;
    /// How long a frame takes, smoothed.
    float deltaTime = 0;

    DESCRIBE(FPS, Component)
};

}  // namespace Develope
