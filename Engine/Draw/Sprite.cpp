/*
 * Cuts pieces out of packed drawings and wraps whole textures as drawings.
 */
#include "Engine/Draw/Sprite.h"

namespace Engine {

Sprite Sprite::Part(const Rect& share) const {
    Rect piece{(share.x - 0.5f) * size.x, (share.y - 0.5f) * size.y, share.width * size.x,
               share.height * size.y};
    Rect held = cut.Intersect(piece);
    Sprite part;
    part.texture = texture;
    part.size = piece.Size();
    // A piece that lies wholly in the margins keeps its size but holds no pixels.
    if (held.width <= 0 || held.height <= 0) return part;
    part.cut = {held.x - piece.Center().x, held.y - piece.Center().y, held.width, held.height};
    // Heights on the texture count downwards, so this measures from the tops: the lower half of a
    // full cut starts at 0.5 of its height.
    part.uv = {uv.x + (held.x - cut.x) / cut.width * uv.width,
               uv.y + (cut.Top() - held.Top()) / cut.height * uv.height, held.width / cut.width * uv.width,
               held.height / cut.height * uv.height};
    return part;
}

Sprite WholeSprite(const Texture& texture, Vec2 size) {
    return {"", &texture, {0, 0, 1, 1}, size, {-size.x / 2, -size.y / 2, size.x, size.y}, {}};
}

}  // namespace Engine
