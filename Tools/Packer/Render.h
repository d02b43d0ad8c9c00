#pragma once
#include <string>

#include "Engine/Draw/Picture.h"

namespace Packer {

/// A drawing as pixels, without its empty margins but with the gutter that bundles want around it.
struct Rendering {
    Engine::Picture picture;
    /// Where what is left lies in the whole drawing, in pixels from the upper left, gutter not counted.
    int left = 0, top = 0;
};

/// Draws an SVG at `density` pixels per interface unit and cuts off its empty margins. Throws
/// std::runtime_error when it is no drawing that can be rendered.
Rendering Render(const std::string& svg, Engine::Vec2 size, float density);

}  // namespace Packer
