#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/PackedPicture.h"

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
    /// One that takes no room until it is seen, and only as much as it needs for the size at which it is
    /// seen. It can't be written to.
    static std::shared_ptr<Texture> From(std::shared_ptr<const PackedPicture> packed);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsPacked() const { return packed != nullptr; }
    /// Its pixels as they wait to be seen, or null.
    const std::shared_ptr<const PackedPicture>& Packed() const { return packed; }

    /// Overwrites the pixels from (x, y) on, counted from the top left.
    void Replace(int x, int y, Picture part);
    /// The pixels as they are now, or a part of them. Slow once the texture is on the card.
    Picture Read() const { return Read(0, 0, width, height); }
    Picture Read(int x, int y, int partWidth, int partHeight) const;

private:
    friend class Renderer;
    friend class Supply;
    struct Patch {
        int x, y;
        Picture picture;
    };
    /// A copy of a packed one that lies on the card.
    struct Copy {
        int number;
        size_t bytes;
        std::shared_ptr<const Atlas::Place> place;
        uint64_t lastDrawn;
    };

    Texture(int width, int height, Filter filter) : width(width), height(height), filter(filter) {}
    /// Its name on the card, with all its pixels there.
    uint32_t OnCard() const;
    /// Empty, unless it is given all its pixels.
    void MakeRoom(const Picture* whole) const;
    void Upload(Patch patch) const;
    /// Each of the smaller copies has half the width and height of the one before.
    static constexpr int MostCopies = 3;
    int SmallerCopies() const { return filter == Filter::Smooth ? MostCopies : 0; }

    int width, height;
    Filter filter;
    mutable std::vector<Patch> waiting;
    mutable uint32_t card = 0;
    std::shared_ptr<const PackedPicture> packed;
    mutable std::vector<Copy> copies;

    /// The names of those that are gone. The next frame frees them: no window may be open just now.
    static std::vector<uint32_t> dropped;
    static void FreeDropped();
    /// Counts every change of pixels, so that an unchanged frame can be told.
    static uint64_t changes;
};

}  // namespace Engine
