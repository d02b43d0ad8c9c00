#pragma once
#include <string>
#include <vector>

#include "Engine/Draw/Picture.h"

namespace Packer {

/// A drawing as pixels, without its empty margins.
struct Rendering {
    /// As Engine::PackedPicture describes them, each drawn anew from the SVG.
    std::vector<Engine::Picture> copies;
    /// What is left of the whole drawing, in pixels of the first copy from the upper left.
    int left = 0, top = 0, width = 0, height = 0;
};

/// Draws an SVG at `density` pixels per interface unit and cuts off its empty margins. Throws
/// std::runtime_error when it is no drawing that can be rendered.
Rendering Render(const std::string& svg, Engine::Vec2 size, float density);

}  // namespace Packer
