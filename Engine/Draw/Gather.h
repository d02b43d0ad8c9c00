#pragma once
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Draw/Sprite.h"

namespace Engine {

/// The drawings, side by side on one packed texture of their own, so that what is always shown together goes
/// to the card in one piece. The texture is at most `side` pixels wide and high; where that is too small, the
/// largest drawings become coarser. Empty ones stay empty, and those that are not packed stay as they are.
std::vector<AssetRef<Sprite>> Gather(const std::vector<AssetRef<Sprite>>& drawings, int side);

}  // namespace Engine
