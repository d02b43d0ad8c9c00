/*
 * Packs pictures into rectangles of shared square textures and takes each rectangle back when its
 * last holder lets go. Add reserves room and copies the pixels in; Reserve tries the living pages
 * in order and opens a new one when none has room. The list holds its pages weakly while the
 * deleter of each shared place holds its page strongly, so a page goes with its last place.
 */
#include "Engine/Draw/Atlas.h"

#include <algorithm>
#include <climits>

#include "Engine/Draw/Texture.h"

namespace Engine {

std::shared_ptr<const Atlas::Place> Atlas::Add(Picture picture) {
    auto place = Reserve(picture.width, picture.height);
    place->texture->Replace(place->left, place->top, std::move(picture));
    return place;
}

std::shared_ptr<const Atlas::Place> Atlas::Reserve(int width, int height) {
    if (std::max(width, height) > PageSize)
        return std::make_shared<Place>(Place{Texture::Blank(width, height, Texture::Filter::Linear), 0, 0});
    // What one leaves behind fits others better.
    auto wholeSteps = [](int length) { return (length + 3) / 4 * 4; };
    // PageSize is itself a multiple of 4, so rounding up can't push a side past it: 1025 becomes
    // 1028, which a fresh page still holds.
    width = wholeSteps(width);
    height = wholeSteps(height);

    Area area{};
    std::shared_ptr<Page> page;
    std::erase_if(pages, [](const auto& page) { return page.expired(); });
    for (size_t i = 0; i < pages.size() && !area.width; ++i) {
        page = pages[i].lock();
        page->Take(width, height, area);
    }
    if (!area.width) {
        page = std::make_shared<Page>(
            Page{Texture::Blank(PageSize, PageSize, Texture::Filter::Linear), {{0, 0, PageSize, PageSize}}});
        page->Take(width, height, area);
        pages.push_back(page);
    }
    // A Place keeps no size, so the deleter remembers the rounded area that has to go back.
    auto release = [page, area](const Place* place) {
        page->Release(area);
        delete place;
    };
    return {new Place{page->texture, area.left, area.top}, release};
}

Atlas& Atlas::Shared() {
    static Atlas atlas;
    return atlas;
}

bool Atlas::Page::Take(int width, int height, Area& taken) {
    // The tighter side decides: for 16 by 8, a free 20 by 8 leaves 0 and beats an empty page.
    // Areas that are too small sort last.
    auto rest = [&](const Area& area) {
        int least = std::min(area.width - width, area.height - height);
        return least < 0 ? INT_MAX : least;
    };
    auto best = std::ranges::min_element(free, {}, rest);
    if (best == free.end() || rest(*best) == INT_MAX) return false;

    taken = {best->left, best->top, width, height};
    // Taking 40 by 20 from 100 by 60 leaves 60 to the right and 40 below, so the right part
    // becomes 60 by 60 and the lower one 40 by 40.
    Area right{best->left + width, best->top, best->width - width, height};
    Area below{best->left, best->top + height, width, best->height - height};
    // The larger of the two remainders gets the corner between them.
    if (right.width > below.height)
        right.height = best->height;
    else
        below.width = best->width;
    free.erase(best);
    for (const Area& area : {right, below})
        if (area.width > 0 && area.height > 0) free.push_back(area);
    return true;
}

void Atlas::Page::Release(Area area) {
    auto joins = [&](const Area& other) {
        bool beside = other.top == area.top && other.height == area.height &&
                      (other.left + other.width == area.left || area.left + area.width == other.left);
        bool above = other.left == area.left && other.width == area.width &&
                     (other.top + other.height == area.top || area.top + area.height == other.top);
        return beside || above;
    };
    // Joining needs a whole shared edge, so the union stays a rectangle. The search starts again
    // each time because the grown area may now line up with others.
    for (auto other = std::ranges::find_if(free, joins); other != free.end();
         other = std::ranges::find_if(free, joins)) {
        int right = std::max(area.left + area.width, other->left + other->width);
        int bottom = std::max(area.top + area.height, other->top + other->height);
        area.left = std::min(area.left, other->left);
        area.top = std::min(area.top, other->top);
        area.width = right - area.left;
        area.height = bottom - area.top;
        free.erase(other);
    }
    free.push_back(area);
}

}  // namespace Engine
