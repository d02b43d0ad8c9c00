#pragma once
#include "Engine/Core/Math.h"

namespace Engine {

/// A point on the screen in pixels, counted from its lower left corner.
struct ScreenPoint {
    float x = 0, y = 0;
    constexpr ScreenPoint operator-(ScreenPoint o) const { return {x - o.x, y - o.y}; }
    constexpr bool operator==(const ScreenPoint&) const = default;
};

/// The screen in pixels. Set smaller than the window, it shows a coarser picture.
struct ScreenPixels {
    int width = 720, height = 1280;
};
ScreenPixels ScreenSize();
void SetScreenSize(ScreenPixels size);

}  // namespace Engine
