#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "Engine/Core/Math.h"

namespace Engine {

class Texture;
struct Sprite;

/// One corner of a drawn shape, laid out as the graphics library wants it.
struct Vertex {
    Vec2 position;
    struct Rgba {
        uint8_t r = 255, g = 255, b = 255, a = 255;
    } color;
    Vec2 uv;
};

Vertex::Rgba ToRgba(Color color);

enum class Blend : uint8_t { Normal, Add };

/// What one frame shows, in the order of drawing. Positions are world units; neighbours that share a
/// texture, a blend mode and a clip become one batch.
class DrawList {
public:
    void Clear();

    /// Adds the sprite as it was drawn, its centre at the transform's origin, one interface unit a pixel of
    /// its drawing.
    void AddSprite(const Sprite& sprite, const Affine& toWorld, Color tint = {}, Blend blend = Blend::Normal);
    /// Adds triangles. No texture means plain colour.
    void AddMesh(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                 Blend blend = Blend::Normal);
    /// Room for `vertexCount` corners and `indexCount` indices (counted from the first of those corners),
    /// for shapes that write themselves in place.
    struct Space {
        Vertex* vertices;
        int* indices;
        int firstVertex;
    };
    Space Reserve(const Texture* texture, int vertexCount, int indexCount, Blend blend = Blend::Normal);

    /// Until the matching Pop, only what lies inside the rectangle (and inside the clips around it) shows.
    void PushClip(const Rect& world);
    void PopClip();

    struct Batch {
        const Texture* texture;
        Blend blend;
        bool clipped;
        Rect clip;
        int firstIndex, indexCount;
    };
    std::span<const Batch> Batches() const { return batches; }
    std::span<const Vertex> Vertices() const { return vertices; }
    std::span<const int> Indices() const { return indices; }

private:
    Batch& BatchFor(const Texture* texture, Blend blend);

    std::vector<Vertex> vertices;
    std::vector<int> indices;
    std::vector<Batch> batches;
    std::vector<Rect> clips;
};

}  // namespace Engine
