#pragma once
#include <memory>

#include "Engine/Draw/DrawList.h"

struct ImDrawData;
struct ImFontAtlas;

namespace Engine {

/// Draws the letters that Dear ImGui uses into a texture. It must live as long as they are used.
std::shared_ptr<Texture> MakeGuiLetters(ImFontAtlas& fonts);

/// Puts a frame of Dear ImGui on top of the list, its display stretched over the whole view. Pictures in it
/// are given as `Texture*`.
void AddGuiShapes(DrawList& list, const ImDrawData& data);

}  // namespace Engine
