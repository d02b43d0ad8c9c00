#pragma once
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Draw/Sprite.h"

namespace Engine {

/// Copies of drawings, side by side on one texture of their own, so that what is always shown together goes
/// to the card in one piece. The texture is at most `side` pixels wide and high; where that is too small, all
/// drawings become coarser alike. Empty ones stay empty.
std::vector<AssetRef<Sprite>> Gather(const std::vector<AssetRef<Sprite>>& drawings, int side);

}  // namespace Engine
