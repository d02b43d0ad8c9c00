/*
 * Packs pictures into pages, one page per turn of a loop, until none is waiting. Each rectangle
 * carries the index of its picture as its id, which leads back to the pixels and to the entry in
 * places, whatever order the packer works in.
 */
#include "Tools/Packer/Atlas.h"

#include <algorithm>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace Packer {

using Engine::Picture;

namespace {

constexpr int Gutter = 2;

/// Copies a picture onto a page, its edge pixels repeated into the gutter.
void Paste(const Picture& picture, Picture& page, int left, int top) {
    // Clamping makes rows -2 and -1 repeat row 0, and columns likewise.
    for (int y = -Gutter; y < picture.height + Gutter; ++y)
        for (int x = -Gutter; x < picture.width + Gutter; ++x)
            page.At(left + x, top + y) =
                picture.At(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1));
}

}  // namespace

Atlas::Atlas(const std::vector<const Picture*>& pictures) : places(pictures.size()) {
    std::vector<stbrp_rect> waiting;
    for (size_t i = 0; i < pictures.size(); ++i)
        waiting.push_back(
            {int(i), pictures[i]->width + 2 * Gutter, pictures[i]->height + 2 * Gutter, 0, 0, 0});

    while (!waiting.empty()) {
        // The gutters count too: a picture 2044 wide just fits with 2044 + 4 = 2048, one of 2045
        // gets its own page. Whatever remains fits an empty page, so each turn places something
        // and the loop ends.
        auto large = std::ranges::find_if(waiting, [](auto& r) { return std::max(r.w, r.h) > PageSize; });
        std::vector<stbrp_rect> round = waiting;
        if (large != waiting.end()) {
            round = {*large};
            round[0].was_packed = 1;
        } else {
            std::vector<stbrp_node> nodes(PageSize);
            stbrp_context context;
            stbrp_init_target(&context, PageSize, PageSize, nodes.data(), PageSize);
            stbrp_pack_rects(&context, round.data(), int(round.size()));
        }
        std::erase_if(round, [](auto& r) { return !r.was_packed; });

        // The page is only as large as what landed on it.
        int width = 0, height = 0;
        for (const stbrp_rect& r : round) {
            width = std::max(width, r.x + r.w);
            height = std::max(height, r.y + r.h);
        }
        Picture page(width, height);
        for (const stbrp_rect& r : round) {
            places[r.id] = {int(pages.size()), r.x + Gutter, r.y + Gutter};
            Paste(*pictures[r.id], page, r.x + Gutter, r.y + Gutter);
            std::erase_if(waiting, [&](auto& other) { return other.id == r.id; });
        }
        pages.push_back(std::move(page));
    }
}

}  // namespace Packer
