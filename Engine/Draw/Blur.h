#pragma once
#include "Engine/Core/AssetRef.h"
#include "Engine/Draw/Sprite.h"

namespace Engine {

/// The drawing as if seen out of focus, with a picture of its own. `radius` is in interface units.
AssetRef<Sprite> Blurred(const Sprite& sprite, float radius);

}  // namespace Engine
