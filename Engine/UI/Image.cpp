/*
 * Draws a sprite, or a plain rectangle when there is none, whole or filled up to a share from one
 * side. The setters go through Change, and drawing works out the area afresh from the node's
 * rectangle, the sprite's size and keepAspect. Sprites that arrive late come in through
 * AwaitSprite, where a running number decides which delivery still counts.
 */
#include "Engine/UI/Image.h"

#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Image)

namespace {

/// The part of 0 to 1 both ways that shows.
Rect Shown(float share, FillFrom from) {
    switch (from) {
        case FillFrom::Left:
            return {0, 0, share, 1};
        case FillFrom::Right:
            return {1 - share, 0, share, 1};
        case FillFrom::Bottom:
            return {0, 0, 1, share};
        default:
            return {0, 1 - share, 1, share};
    }
}

Rect Inside(const Rect& area, const Rect& share) {
    return {area.x + share.x * area.width, area.y + share.y * area.height, share.width * area.width,
            share.height * area.height};
}

}  // namespace

void Image::SetSprite(AssetRef<Sprite> wanted) {
    // Makes deliveries that are still under way count as outdated.
    request++;
    Change(awaits, false);
    Change(sprite, wanted);
}

Delegate<const AssetRef<Sprite>&> Image::AwaitSprite(Delegate<> shown) {
    Change(awaits, true);
    // Only the newest request may deliver: if request 1 arrives after request 2 was made, it is
    // dropped and its shown is not called.
    return {this, [this, mine = ++request, shown](const AssetRef<Sprite>& arrived) {
                if (mine != request) return;
                SetSprite(arrived);
                shown();
            }};
}

void Image::SetFill(float share) {
    Change(filled, true);
    Change(fill, std::clamp(share, 0.f, 1.f));
}

// Without a rectangle the sprite has its own size, centred on the node. With keepAspect it is the
// largest that fits: 100 × 50 in 200 × 200 is scaled by min(2, 4) = 2 to 200 × 100, in the middle.
Rect Image::Area() const {
    Rect area = GetNode().LocalRect();
    const bool isStretched = GetNode().HasRect() && !keepAspect;
    const Sprite* drawing = isStretched ? nullptr : sprite.Get();
    if (!drawing) return area;
    Vec2 size = drawing->size;
    if (!GetNode().HasRect()) return {-size.x / 2, -size.y / 2, size.x, size.y};
    if (size.x <= 0 || size.y <= 0) return area;
    size = size * std::min(area.width / size.x, area.height / size.y);
    return {area.Center().x - size.x / 2, area.Center().y - size.y / 2, size.x, size.y};
}

void Image::DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) {
    // A missing sprite would otherwise show as a plain rectangle until it arrives.
    if (awaits && !sprite) return;
    if (filled) return DrawFilled(list, toWorld, shade);
    if (const Sprite* drawing = sprite.Get())
        list.AddSprite(*drawing, Area(), toWorld, shade);
    else
        list.AddRect(Area(), toWorld, shade);
}

void Image::DrawFilled(DrawList& list, const Affine& toWorld, const Color& shade) {
    const Rect share = Shown(fill, fillFrom), area = Inside(Area(), share);
    if (share.width <= 0 || share.height <= 0) return;
    const Sprite* drawing = sprite.Get();
    if (!drawing) return list.AddRect(area, toWorld, shade);
    // A bar with round ends keeps them, any other drawing is cut off.
    const Sprite::Border& border = drawing->border;
    bool stretches = border.left + border.right + border.bottom + border.top > 0;
    // Cutting the picture by the same share as the area keeps its scale: at 0.25 a quarter of it
    // fills a quarter of the area.
    list.AddSprite(stretches ? *drawing : drawing->Part(share), area, toWorld, shade);
}

}  // namespace Engine
