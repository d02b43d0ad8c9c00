/*
 * Counts frames against real time and writes the rate and a smoothed frame time into the text
 * beside it, as long as it is visible.
 */
#include "Scripts/Develope/FPS.h"

#include <cstdio>

#include "Scripts/Framework/Tools.h"

namespace Develope {
FOUND_BY_NAME(FPS)

void FPS::Created() {
    Instance = this;
    IsVisible = Tools::IsDev();
}

void FPS::Update() {
    auto& text = *Get<KKText>();
    // Only the text is switched off; this method goes on checking IsVisible, so it can be turned
    // on again.
    text.SetEnabled(IsVisible);
    if (!IsVisible) return;
    Measure();
    char line[60];
    std::snprintf(line, sizeof line, "FPS: %.2f (%04.1f ms)", fps, double(deltaTime) * 1000);
    text.SetText(line);
}

void FPS::Measure() {
    auto& time = GetScene().Time();
    if (std::exchange(firstTime, false)) {
        lastUpdate = time.realNow;
        frames = 0;
        return;
    }
    frames++;
    const double passed = time.realNow - lastUpdate;
    // The rate is an average over more than half a second: 31 frames in 0.51 seconds give 60.78.
    if (passed > updateInterval && frames > requiredFrames) {
        fps = frames / passed;
        lastUpdate = time.realNow;
        frames = 0;
    }
    // Moves a tenth of the way to the latest frame. It starts at 0, so with frames of 20 ms the
    // first value is 2 ms, and it climbs from there.
    deltaTime += (time.realDelta - deltaTime) * 0.1f;
}

}  // namespace Develope
