#pragma once
#include <string>
#include <vector>

#include "Engine/Assets/BundleFile.h"

namespace Packer {

/// A drawing as pixels, without its empty margins.
struct Rendering {
    Engine::Picture picture;
    /// Where the picture lies in the whole drawing, in pixels from the upper left.
    int left = 0, top = 0;
};

/// The largest side of a page. A drawing larger than that gets a page of its own.
constexpr int PageSize = 2048;

/// Lays the pictures out on as few pages as possible. Around each is a gutter filled with its own edge, so
/// that a neighbour never shines through.
struct Atlas {
    struct Place {
        int page, left, top;
    };
    std::vector<Engine::Picture> pages;
    std::vector<Place> places;  ///< of each picture, in the order given

    explicit Atlas(const std::vector<const Engine::Picture*>& pictures);
};

}  // namespace Packer
