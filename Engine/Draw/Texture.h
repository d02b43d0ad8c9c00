#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Picture.h"

namespace Engine {

/// A picture that sprites are drawn from. It moves to the graphics card when it is first drawn; whoever is
/// still to draw it keeps it alive, so it may be let go at any moment of a frame.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    /// How it looks at other sizes than its own. Smooth ones keep smaller copies of themselves, so that their
    /// edges do not break when they appear small.
    enum class Filter : uint8_t { Smooth, Linear, Sharp };

    static std::shared_ptr<Texture> From(Picture picture, Filter filter = Filter::Smooth);
    /// One that shows nothing yet.
    static std::shared_ptr<Texture> Blank(int width, int height, Filter filter = Filter::Smooth);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    /// Overwrites the pixels from (x, y) on, counted from the top left.
    void Replace(int x, int y, Picture part);
    /// Each of the smaller copies has half the width and height of the one before. Pictures that share a
    /// texture stay apart in all of them when they begin at multiples of this.
    static constexpr int MostCopies = 3, Grid = 1 << MostCopies;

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
    void MakeRoom() const;
    void Upload(Patch patch) const;
    int SmallerCopies() const { return filter == Filter::Smooth ? MostCopies : 0; }

    int width, height;
    Filter filter;
    mutable std::vector<Patch> waiting;
    mutable uint32_t card = 0;

    /// The names of those that are gone. The next frame frees them: no window may be open just now.
    static std::vector<uint32_t> dropped;
    static void FreeDropped();
    /// Counts every change of pixels, so that an unchanged frame can be told.
    static uint64_t changes;
};

}  // namespace Engine
