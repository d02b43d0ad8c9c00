#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Picture.h"

namespace Engine {

class Texture;

/// Lays the pictures in use side by side on few textures, so that what is drawn together goes to the card
/// together and nothing unused takes memory. A place is free again when nobody holds it any more.
class Atlas {
public:
    struct Place {
        std::shared_ptr<Texture> texture;
        int left = 0, top = 0;
    };

    /// Both sides of a shared texture: enough for a dressed figure. Larger pictures get one of their own.
    static constexpr int PageSize = 1028;

    std::shared_ptr<const Place> Add(Picture picture);
    /// Room to draw into: it may still show what lay there before.
    std::shared_ptr<const Place> Reserve(int width, int height);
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

    /// A page lives as long as one of its places.
    std::vector<std::weak_ptr<Page>> pages;
};

}  // namespace Engine
