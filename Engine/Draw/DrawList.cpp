/*
 * Gathers a frame as vertices, indices and batches, each batch being a run of indices with one
 * texture, clip and effect. Clear starts a frame; a drawing method then asks Reserve for room,
 * which goes on with the last batch or begins another, and fills in the Space it gets. Clips form
 * a stack, and a change to it takes effect at the next Reserve. Revision compares the frame with
 * the one before, so that an unchanged frame keeps its number.
 */
#include "Engine/Draw/DrawList.h"

#include <array>
#include <tuple>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/TextLayout.h"
#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

uint8_t ToByte(float part) {
    return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
}

/// Where the lines of one axis lie when a drawing is stretched: its two ends and, between them, the inner
/// edges of its borders. `from` are places in the drawing, `to` places in the stretched area.
struct Cuts {
    std::array<float, 4> from, to;
    int count = 0;

    // Borders keep their size times `squeeze` and the middle takes up the rest. With size 30,
    // borders of 10, no squeeze and a length of 100, place 5 stays at 5, 15 goes to 50 and 25 to
    // 95.
    Cuts(float size, float cutStart, float cutSize, float border1, float border2, float squeeze, float start,
         float length) {
        float borders = border1 + border2;
        float inner1 = border1 * squeeze, inner2 = length - border2 * squeeze;
        auto stretched = [&](float at) {
            if (at < border1) return at * squeeze;
            if (at > size - border2) return length - (size - at) * squeeze;
            float middle = size - borders;
            return middle > 0 ? inner1 + (at - border1) / middle * (inner2 - inner1) : inner1;
        };
        auto add = [&](float at) {
            from[count] = at;
            to[count++] = start + stretched(at);
        };
        // The cut is measured from the centre of the drawing, the borders from its edges, so half
        // the size is added. A border line counts when it falls inside the cut, which makes two to
        // four lines.
        float first = cutStart + size / 2, last = first + cutSize;
        add(first);
        if (border1 > first && border1 < last) add(border1);
        if (border2 > 0 && size - border2 > first && size - border2 < last) add(size - border2);
        add(last);
    }
};

}  // namespace

Vertex::Rgba ToRgba(const Color& color, Blend blend) {
    if (color == Color{} && blend == Blend::Normal) return {};
    float a = std::clamp(color.a, 0.f, 1.f);
    // Colours are multiplied by alpha here. Under the usual blending for such colours, an alpha of
    // 0 leaves the background whole, so Add puts the light on top: red at half alpha gives 128
    // with alpha 0, not 128.
    return {ToByte(color.r * a), ToByte(color.g * a), ToByte(color.b * a),
            blend == Blend::Add ? uint8_t(0) : ToByte(a)};
}

void DrawList::Clear(const View& view) {
    // Must come before the swap. If nobody asked about the frame that ends here, its change would
    // be lost: a next frame equal to it would keep a number that belongs to an older picture.
    Revision();
    std::swap(now, before);
    now.view = view;
    now.vertices.used = 0;
    now.indices.used = 0;
    now.batches.clear();
    clips.clear();
    effect = {};
    compared = false;
}

static_assert(sizeof(Vertex) == 20, "frames are compared byte by byte: there must be no gaps");

uint64_t DrawList::Revision() const {
    // One counter serves all lists, so two lists don't get the same number. 0 means that none was
    // given yet.
    static uint64_t last = 0;
    if (revision == 0 || (!compared && !(now == before))) revision = ++last;
    // Holds until Clear resets it, so ask when the frame is complete: what is added later doesn't
    // change the number.
    compared = true;
    return revision;
}

// Compares what is set, not how it came about: a clip pushed and popped with nothing drawn in
// between lets the last batch go on.
bool DrawList::IsSetLike(const Batch& batch) const {
    return batch.clipped == !clips.empty() && (clips.empty() || batch.clip == clips.back()) &&
           batch.effect == effect;
}

void DrawList::BeginBatch(const Texture* texture, float shrink) {
    // Holding the texture keeps it alive as long as the batch, so the pointer that Reserve
    // compares can't meanwhile belong to another texture. The index count starts at 0 and grows in
    // Reserve.
    now.batches.push_back({texture ? texture->shared_from_this() : nullptr, !clips.empty(),
                           clips.empty() ? ClipArea{} : clips.back(), effect, shrink, int(now.vertices.used),
                           int(now.indices.used), 0});
}

DrawList::Space DrawList::Reserve(const Texture* texture, int vertexCount, int indexCount, float shrink) {
    // Copies of one size do for all that appear about as large.
    auto isLike = [shrink](float other) { return shrink < other * 1.5f && other < shrink * 1.5f; };
    const Batch* last = now.batches.empty() ? nullptr : &now.batches.back();
    // `shrink` is held against the value the batch began with, so sizes can't drift apart step by
    // step: a batch begun at 2 takes what lies between 1.33 and 3.
    if (!last || last->texture.get() != texture || !isLike(last->shrink) || (isSetAnew && !IsSetLike(*last)))
        BeginBatch(texture, shrink);
    isSetAnew = false;
    now.batches.back().indexCount += indexCount;
    // Read before Take moves it on: the indices of this piece count from here.
    int first = int(now.vertices.used);
    return {now.vertices.Take(vertexCount), now.indices.Take(indexCount), first};
}

DrawList::Space DrawList::Reserve(const Sprite& sprite, const Affine& toWorld, int vertexCount,
                                  int indexCount, Vec2 stretch) {
    if (!sprite.texture || !sprite.texture->IsPacked())
        return Reserve(sprite.texture, vertexCount, indexCount);
    // Texture pixels per unit of the drawing, divided below by screen pixels per unit: 200 pixels
    // across a cut 100 wide, shown at one pixel per unit, give 2. The larger axis counts, and the
    // lower limit avoids dividing by zero when a drawing is scaled to nothing.
    float pixels = sprite.uv.width * float(sprite.texture->Width()) / sprite.cut.width;
    float shown = std::max(Length(toWorld.Right() * stretch.x), Length(toWorld.Up() * stretch.y)) *
                  now.view.PixelsPerUnit();
    return Reserve(sprite.texture, vertexCount, indexCount, pixels / std::max(shown, 1e-6f));
}

void DrawList::AddQuad(const Space& space, const Rect& area, const Rect& uv, const Affine& toWorld,
                       Vertex::Rgba color) {
    Vec2 corner = toWorld * area.Min();
    Vec2 right = toWorld.Right() * area.width, up = toWorld.Up() * area.height;
    // The first corner is the bottom left one and gets the far end of v, since v runs down the
    // texture while the area runs up.
    space.vertices[0] = {corner, color, {uv.x, uv.y + uv.height}};
    space.vertices[1] = {corner + right, color, {uv.x + uv.width, uv.y + uv.height}};
    space.vertices[2] = {corner + right + up, color, {uv.x + uv.width, uv.y}};
    space.vertices[3] = {corner + up, color, {uv.x, uv.y}};
    int* index = space.indices;
    index[0] = index[3] = space.first;
    index[1] = space.first + 1;
    index[2] = index[4] = space.first + 2;
    index[5] = space.first + 3;
}

void DrawList::AddSprite(const Sprite& sprite, const Affine& toWorld, const Color& tint, Blend blend) {
    AddQuad(Reserve(sprite, toWorld, 4, 6), sprite.cut, sprite.uv, toWorld, ToRgba(tint, blend));
}

void DrawList::AddSprite(const Sprite& sprite, const Rect& area, const Affine& toWorld, const Color& tint,
                         Blend blend) {
    // Later steps divide by the width and height of the cut.
    if (sprite.cut.width <= 0 || sprite.cut.height <= 0) return;
    if (sprite.border != Sprite::Border{}) return AddBordered(sprite, area, toWorld, ToRgba(tint, blend));
    Vec2 stretch{area.width / sprite.size.x, area.height / sprite.size.y};
    // The cut lies relative to the centre, so it is stretched about the centre of the area: a cut
    // from -40, 60 wide, at stretch 2 starts 80 left of the centre and is 120 wide.
    Vec2 corner = area.Center() + Scale(sprite.cut.Min(), stretch), size = Scale(sprite.cut.Size(), stretch);
    AddQuad(Reserve(sprite, toWorld, 4, 6, stretch), {corner.x, corner.y, size.x, size.y}, sprite.uv, toWorld,
            ToRgba(tint, blend));
}

void DrawList::AddBordered(const Sprite& sprite, const Rect& area, const Affine& toWorld,
                           Vertex::Rgba color) {
    const auto& [size, cut, border] = std::tie(sprite.size, sprite.cut, sprite.border);
    // Where there is too little room for the borders they shrink both ways, so that round corners stay round.
    auto shrink = [](float borders, float length) { return borders > length ? length / borders : 1; };
    // Borders of 20 and 20 in a width of 30 give 0.75, which then holds for the height too.
    float squeeze = std::min(shrink(border.left + border.right, area.width),
                             shrink(border.bottom + border.top, area.height));
    Cuts x(size.x, cut.x, cut.width, border.left, border.right, squeeze, area.x, area.width);
    Cuts y(size.y, cut.y, cut.height, border.bottom, border.top, squeeze, area.y, area.height);
    // A full grid of 4 by 4 lines has 16 vertices and 9 cells, so 54 indices. The squeeze is
    // passed as the stretch, so the scale of the borders picks the batch, not that of the middle.
    Space space =
        Reserve(sprite, toWorld, x.count * y.count, (x.count - 1) * (y.count - 1) * 6, {squeeze, squeeze});
    for (int row = 0; row < y.count; ++row)
        for (int column = 0; column < x.count; ++column) {
            float u = (x.from[column] - x.from[0]) / cut.width, v = (y.from[row] - y.from[0]) / cut.height;
            *space.vertices++ = {
                toWorld * Vec2{x.to[column], y.to[row]},
                color,
                {sprite.uv.x + u * sprite.uv.width, sprite.uv.y + (1 - v) * sprite.uv.height}};
        }
    for (int row = 0; row + 1 < y.count; ++row)
        for (int column = 0; column + 1 < x.count; ++column) {
            int corner = space.first + row * x.count + column;
            // Two triangles for each cell, wound as in AddQuad; with four columns the offsets are
            // 0, 1, 5 and 0, 5, 4.
            for (int offset : {0, 1, x.count + 1, 0, x.count + 1, x.count})
                *space.indices++ = corner + offset;
        }
}

void DrawList::AddRect(const Rect& area, const Affine& toWorld, const Color& color, Blend blend) {
    // A white spot beside the game's drawings: what is plain and what is not go to the card together.
    constexpr int Spot = 4;
    // Kept for the rest of the run, so the spot's place is not given to another picture.
    static const auto white = Atlas::Shared().Add(Picture(Spot, Spot, {}));
    const Texture& texture = *white->texture;
    // Without width or height all four corners read the middle of the spot, away from its
    // neighbours on the page.
    Rect middle{(float(white->left) + Spot / 2) / float(texture.Width()),
                (float(white->top) + Spot / 2) / float(texture.Height()), 0, 0};
    AddQuad(Reserve(&texture, 4, 6), area, middle, toWorld, ToRgba(color, blend));
}

void DrawList::AddText(const TextLayout& text, const Affine& toWorld, const Color& color, int shown) {
    text.Draw(*this, toWorld, color, shown);
}

void DrawList::AddMesh(const Texture* texture, std::span<const Vertex> vertices,
                       std::span<const int> indices) {
    float shrink = 1;
    // The first triangle speaks for the whole mesh. The root of the ratio of areas is a ratio of
    // lengths: 400 square pixels on 100 square units make 2 pixels per unit. Both areas are
    // doubled alike, which cancels out.
    if (texture && texture->IsPacked() && indices.size() >= 3) {
        auto corner = [&](int i) -> const Vertex& { return vertices[size_t(indices[size_t(i)])]; };
        auto area = [](Vec2 a, Vec2 b) { return std::abs(a.x * b.y - a.y * b.x); };
        float shown = area(corner(1).position - corner(0).position, corner(2).position - corner(0).position);
        float pixels = area(corner(1).uv - corner(0).uv, corner(2).uv - corner(0).uv) *
                       float(texture->Width()) * float(texture->Height());
        shrink = std::sqrt(pixels / std::max(shown, 1e-12f)) / now.view.PixelsPerUnit();
    }
    Space space = Reserve(texture, int(vertices.size()), int(indices.size()), shrink);
    std::copy(vertices.begin(), vertices.end(), space.vertices);
    // The mesh counts its vertices from 0, the list from the start of the frame.
    for (int index : indices) *space.indices++ = space.first + index;
}

ClipArea ClipArea::Within(const ClipArea& outer) const {
    const Rect left = area.Intersect(outer.area);
    // Of two edges that fade, the one counts that lets things appear further in.
    const float fromLeft = std::max(area.x + soft.left, outer.area.x + outer.soft.left),
                fromBelow = std::max(area.y + soft.bottom, outer.area.y + outer.soft.bottom),
                fromRight = std::min(area.Right() - soft.right, outer.area.Right() - outer.soft.right),
                fromAbove = std::min(area.Top() - soft.top, outer.area.Top() - outer.soft.top);
    // The fades are measured again from the new edges. If the outer area starts at 0 and fades
    // over 10, and the inner one starts at 5 and fades over 2, the result starts at 5 and fades
    // over 5.
    return {left,
            {std::max(0.f, fromLeft - left.x), std::max(0.f, fromBelow - left.y),
             std::max(0.f, left.Right() - fromRight), std::max(0.f, left.Top() - fromAbove)}};
}

void DrawList::PushClip(const ClipArea& clip) {
    // Each entry is already cut down by those beneath it, so the top one alone describes what may
    // be seen.
    clips.push_back(clips.empty() ? clip : clip.Within(clips.back()));
    isSetAnew = true;
}

// Needs a PushClip before it: the stack must not be empty.
void DrawList::PopClip() {
    clips.pop_back();
    isSetAnew = true;
}

}  // namespace Engine
