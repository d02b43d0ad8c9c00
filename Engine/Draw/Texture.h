#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Picture.h"

namespace Engine {

/// A picture that sprites are drawn from. It moves to the graphics card when it is first drawn; whoever is
/// still to draw it keeps it alive, so it may be let go at any moment of a frame.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    enum class Filter : uint8_t { Smooth, Sharp };

    static std::shared_ptr<Texture> From(Picture picture, Filter filter = Filter::Smooth);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    /// Overwrites the pixels from (x, y) on, counted from the top left.
    void Replace(int x, int y, Picture part);
    /// The pixels as they are now, or a part of them. Slow once the texture is on the card.
    Picture Read() const { return Read(0, 0, width, height); }
    Picture Read(int x, int y, int partWidth, int partHeight) const;

private:
    friend class Renderer;
    struct Patch {
        int x, y;
        Picture picture;
    };

    Texture(int width, int height, Filter filter) : width(width), height(height), filter(filter) {}
    /// Its name on the card, with all its pixels there.
    uint32_t OnCard() const;
    void TakeOffCard();

    int width, height;
    Filter filter;
    mutable std::vector<Patch> waiting;
    mutable uint32_t card = 0;

    /// What lies on the card of the one open renderer.
    static std::vector<Texture*> onCard;
    /// Counts every change of pixels, so that an unchanged frame can be told.
    static uint64_t changes;
};

}  // namespace Engine
