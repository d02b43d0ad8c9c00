#pragma once
#include <string>
#include <string_view>

#include "Engine/Core/Math.h"

namespace Engine {

class Texture;

/// A drawing inside an atlas. Its empty margins are cut off when it is packed; `size` is the drawing's full
/// size in interface units and `cut` the part of it that the atlas holds, counted from the drawing's centre.
struct Sprite {
    static constexpr std::string_view AssetKind = "sprite";

    std::string name;
    const Texture* texture = nullptr;
    /// Where the atlas holds it: 0 to 1, (x, y) the upper left corner, height counted downwards.
    Rect uv;
    Vec2 size;
    Rect cut;
    /// Left, bottom, right and top borders that keep their size when the sprite is stretched (interface
    /// units).
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Border&) const = default;
    } border;

    /// The piece of the drawing inside `share` (0 to 1 both ways, from the lower left), as a drawing of its
    /// own: what a bar shows that is partly full.
    Sprite Part(const Rect& share) const;
};

/// A whole texture as one drawing of the given size.
Sprite WholeSprite(const Texture& texture, Vec2 size);

}  // namespace Engine
