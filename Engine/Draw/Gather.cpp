#include "Engine/Draw/Gather.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

/// Between neighbours, so that neither shines through at the other's edge.
constexpr int Padding = 2;

/// The drawing's size in pixels, where it lies in its atlas.
Vec2 PixelsOf(const Sprite& sprite) {
    return {sprite.uv.width * float(sprite.texture->Width()),
            sprite.uv.height * float(sprite.texture->Height())};
}

/// Places them in rows, the tallest first. Returns the height of all rows.
int Arrange(const std::vector<Vec2>& sizes, float scale, int width, std::vector<Vec2>& corners) {
    std::vector<size_t> order(sizes.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return sizes[i].y; });
    auto wholeSteps = [&](float length) {
        int pixels = int(std::ceil(length * scale)) + 2 * Padding;
        return (pixels + Texture::Grid - 1) / Texture::Grid * Texture::Grid;
    };
    int left = 0, top = 0, bottom = 0;
    corners.resize(sizes.size());
    for (size_t i : order) {
        int room = wholeSteps(sizes[i].x);
        if (room > width) return INT32_MAX;
        if (left + room > width) left = 0, top = bottom;
        corners[i] = {float(left + Padding), float(top + Padding)};
        bottom = std::max(bottom, top + wholeSteps(sizes[i].y));
        left += room;
    }
    return bottom;
}

}  // namespace

std::vector<AssetRef<Sprite>> Gather(const std::vector<AssetRef<Sprite>>& drawings, int side) {
    std::vector<Vec2> sizes, corners;
    for (auto& drawing : drawings) sizes.push_back(drawing ? PixelsOf(*drawing) : Vec2{});
    float scale = 1;
    int height = Arrange(sizes, scale, side, corners);
    while (height > side) height = Arrange(sizes, scale *= 0.97f, side, corners);

    auto texture = Texture::Blank(side, std::max(height, 1));
    DrawList list;
    list.Clear({.height = float(texture->Height()),
                .pixelWidth = texture->Width(),
                .pixelHeight = texture->Height()});
    std::vector<AssetRef<Sprite>> gathered(drawings.size());
    for (size_t i = 0; i < drawings.size(); i++) {
        if (!drawings[i] || drawings[i]->cut.width <= 0) continue;
        Sprite copy = *drawings[i];
        Vec2 size = sizes[i] * scale;
        Vec2 middle = list.Seen().ToWorld(corners[i] + size / 2);
        Vec2 toPixels{size.x / copy.cut.width, size.y / copy.cut.height};
        Vec2 offset = copy.cut.Center();
        list.AddSprite(
            copy, Affine::From(middle - Vec2{offset.x * toPixels.x, offset.y * toPixels.y}, 0, toPixels));
        copy.texture = texture.get();
        copy.uv = {corners[i].x / float(texture->Width()), corners[i].y / float(texture->Height()),
                   size.x / float(texture->Width()), size.y / float(texture->Height())};
        gathered[i] = AssetRef<Sprite>::Make(std::move(copy), texture);
    }
    Renderer::Current().DrawInto(*texture, list);
    return gathered;
}

}  // namespace Engine
