#pragma once
#include "Tools/Packer/Atlas.h"
#include "Tools/Packer/Drawings.h"

namespace Packer {

/// Draws an SVG at `density` pixels per interface unit and cuts off its empty margins. Throws
/// std::runtime_error when it is no drawing that can be rendered.
Rendering Render(const std::string& svg, Engine::Vec2 size, float density);

/// A rendering as bytes, to be kept, and back.
std::string ToBytes(const Rendering& rendering);
Rendering FromBytes(const std::string& bytes);

}  // namespace Packer
