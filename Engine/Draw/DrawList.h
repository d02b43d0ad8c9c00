#pragma once
#include <cstdint>
#include <cstring>
#include <memory>
#include <span>
#include <vector>

#include "Engine/Core/Math.h"
#include "Engine/Draw/View.h"

namespace Engine {

class TextLayout;
class Texture;
struct Sprite;

enum class Blend : uint8_t { Normal, Add };

/// One corner of a drawn shape, laid out as the graphics library wants it.
struct Vertex {
    Vec2 position;
    struct Rgba {
        uint8_t r = 255, g = 255, b = 255, a = 255;
        bool operator==(const Rgba&) const = default;
    } color;
    Vec2 uv;
    bool operator==(const Vertex&) const = default;
};

/// The colour as corners carry it: already multiplied by its alpha. What adds light has none left, so both
/// ways of blending share a batch.
Vertex::Rgba ToRgba(const Color& color, Blend blend = Blend::Normal);

/// What is done to the colours of a shape before it is drawn.
struct Effect {
    float grey = 0;        ///< how far it loses its colours: 1 for what is locked or switched off
    float silhouette = 0;  ///< how far it shows only its outer shape, in the colour it is tinted with
    /// How much of it has burnt away, and the glow of the edge that eats into it.
    float dissolved = 0;
    Color edge = {};
    bool operator==(const Effect&) const = default;
};

/// A part of the world outside of which nothing shows.
struct ClipArea {
    Rect area;
    /// How wide its edges fade out, in world units.
    struct Softness {
        float left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Softness&) const = default;
    } soft = {};

    /// What is left of it inside another one.
    ClipArea Within(const ClipArea& outer) const;
    bool operator==(const ClipArea&) const = default;
};

/// What one frame shows, in the order of drawing. Positions are world units; neighbours that share a texture
/// and a clip become one batch.
class DrawList {
public:
    /// Begins a new frame, seen through `view`.
    void Clear(const View& view = {});
    const View& Seen() const { return now.view; }

    /// Adds the sprite as it was drawn, its centre at the transform's origin. `toWorld` takes interface units
    /// to the world.
    void AddSprite(const Sprite& sprite, const Affine& toWorld, const Color& tint = {},
                   Blend blend = Blend::Normal);
    /// Adds the sprite stretched over `area` (interface units); its borders keep their width.
    void AddSprite(const Sprite& sprite, const Rect& area, const Affine& toWorld, const Color& tint = {},
                   Blend blend = Blend::Normal);
    /// Adds a plain rectangle.
    void AddRect(const Rect& area, const Affine& toWorld, const Color& color, Blend blend = Blend::Normal);
    /// Adds a text in `color`; parts with a colour of their own take only its alpha. Of a text that is being
    /// typed, only the first `shown` characters appear.
    void AddText(const TextLayout& text, const Affine& toWorld, const Color& color = {}, int shown = 1 << 30);
    /// Adds triangles. No texture means plain colour. Texture coordinates stay within 0 to 1.
    void AddMesh(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

    /// Holds for all that is added from now on, until another one is set.
    void SetEffect(const Effect& wanted) {
        effect = wanted;
        isSetAnew = true;
    }

    /// Room for a shape that writes itself in place: its corners, and indices that count from `first`.
    struct Space {
        Vertex* vertices;
        int* indices;
        int first;
    };
    /// `shrink`: how many pixels of the texture go to one of the picture. It chooses the copy of a packed
    /// one.
    Space Reserve(const Texture* texture, int vertexCount, int indexCount, float shrink = 1);
    /// For a shape that shows the sprite, stretched by so much. `toWorld` takes interface units to the world.
    Space Reserve(const Sprite& sprite, const Affine& toWorld, int vertexCount, int indexCount,
                  Vec2 stretch = {1, 1});

    /// Until the matching Pop, only what lies inside the clip (and inside those around it) shows.
    void PushClip(const ClipArea& clip);
    void PopClip();

    /// Triangles that have all but their corners in common.
    struct Batch {
        std::shared_ptr<const Texture> texture;
        bool clipped;
        ClipArea clip;
        Effect effect;
        float shrink;
        int firstVertex, firstIndex, indexCount;
        bool operator==(const Batch&) const = default;
    };
    std::span<const Batch> Batches() const { return now.batches; }
    std::span<const Vertex> Vertices() const { return now.vertices.Used(); }
    std::span<const int> Indices() const { return now.indices.Used(); }

    /// Stays the same for as long as frame after frame shows the same. Ask when the list is complete.
    uint64_t Revision() const;

private:
    friend class TextLayout;
    void BeginBatch(const Texture* texture, float shrink);
    /// Whether the batch is drawn with the clip and the effect that hold now.
    bool IsSetLike(const Batch& batch) const;
    void AddBordered(const Sprite& sprite, const Rect& area, const Affine& toWorld, Vertex::Rgba color);
    static void AddQuad(const Space& space, const Rect& area, const Rect& uv, const Affine& toWorld,
                        Vertex::Rgba color);

    /// A store that keeps its old contents when it is emptied, so that refilling it costs nothing extra.
    template <class T>
    struct Store {
        std::vector<T> items;
        size_t used = 0;

        T* Take(int count) {
            used += size_t(count);
            if (used > items.size()) items.resize(used * 2);
            return items.data() + used - count;
        }
        std::span<const T> Used() const { return {items.data(), used}; }
        bool operator==(const Store& o) const {
            return used == o.used &&
                   (used == 0 || std::memcmp(items.data(), o.items.data(), used * sizeof(T)) == 0);
        }
    };
    struct Frame {
        View view;
        Store<Vertex> vertices;
        Store<int> indices;
        std::vector<Batch> batches;
        bool operator==(const Frame&) const = default;
    };

    Frame now, before;
    std::vector<ClipArea> clips;
    Effect effect;
    /// A clip or the effect changed since the last shape.
    bool isSetAnew = false;
    mutable uint64_t revision = 0;
    mutable bool compared = false;
};

}  // namespace Engine
