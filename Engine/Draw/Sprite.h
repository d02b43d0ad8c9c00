#pragma once
#include <string>

#include "Engine/Core/Math.h"

namespace Engine {

class Texture;

/// A drawing inside an atlas. Its empty margins are cut off when it is packed; `size` is the drawing's full
/// size in interface units and `cut` the part of it that the atlas holds, counted from the drawing's centre.
struct Sprite {
    std::string name;
    const Texture* texture = nullptr;
    Rect uv;
    Vec2 size;
    Rect cut;
    /// Left, bottom, right and top borders that keep their size when the sprite is stretched (interface units).
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
    } border;
};

}  // namespace Engine
