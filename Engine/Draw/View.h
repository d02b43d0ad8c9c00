#pragma once
#include "Engine/Core/Math.h"

namespace Engine {

/// What happens to a whole picture while time flies by.
struct Lens {
    float flash = 0;   ///< how far it turns white
    float ripple = 0;  ///< how strongly rings run outwards through it, as if it were water
    float phase = 0;   ///< how many rings have left the centre so far
    bool operator==(const Lens&) const = default;
};

/// The part of the world that a picture shows, and the picture's size in pixels (y grows downwards there).
struct View {
    Vec2 center;
    float height = 11.38f;
    /// How large an interface unit is in the world.
    float interfaceUnit = 0.01f;
    int pixelWidth = 640, pixelHeight = 1138;
    Lens lens = {};

    float PixelsPerUnit() const { return float(pixelHeight) / height; }
    Vec2 ToPixels(Vec2 world) const {
        float k = PixelsPerUnit();
        return {(world.x - center.x) * k + float(pixelWidth) / 2,
                (center.y - world.y) * k + float(pixelHeight) / 2};
    }
    Vec2 ToWorld(Vec2 pixels) const {
        float k = PixelsPerUnit();
        return {(pixels.x - float(pixelWidth) / 2) / k + center.x,
                (float(pixelHeight) / 2 - pixels.y) / k + center.y};
    }
    Rect Visible() const {
        float width = float(pixelWidth) / PixelsPerUnit();
        return {center.x - width / 2, center.y - height / 2, width, height};
    }
    bool operator==(const View&) const = default;
};

}  // namespace Engine
