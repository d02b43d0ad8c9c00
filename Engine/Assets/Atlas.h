#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Picture.h"

namespace Engine {

class Texture;

/// Lays the pictures in use side by side on few large textures, so that what is drawn together goes to the
/// card together and nothing unused takes memory. A place is free again when nobody holds it any more.
class Atlas {
public:
    struct Place {
        std::shared_ptr<Texture> texture;
        int left = 0, top = 0;
    };

    /// Both sides of a shared texture. Pictures larger than half of it get a texture of their own.
    static constexpr int PageSize = 2048;

    std::shared_ptr<const Place> Add(Picture picture);
    /// Makes the next page once the others are nearly full, so that no picture has to wait for it: that takes
    /// long and is for a frame with time to spare. None when there is room.
    std::shared_ptr<const Texture> Prepare();
    /// The one that all bundles share.
    static Atlas& Shared();

private:
    struct Area {
        int left, top, width, height;
    };
    struct Page {
        std::shared_ptr<Texture> texture;
        std::vector<Area> free;

        /// Takes room from the free area that fits best. False when there is none.
        bool Take(int width, int height, Area& taken);
        void Release(Area area);
    };

    std::shared_ptr<Page> AddPage();

    /// A page lives as long as one of its places.
    std::vector<std::weak_ptr<Page>> pages;
    /// The one that waits for its first.
    std::shared_ptr<Page> next;
};

}  // namespace Engine
