/*
 * Gives each picture a rectangle on a shared page, or a texture of its own when it is too large.
 * Add asks the living pages in turn through Page::Take and opens a new one when all decline. The
 * handle it returns has a deleter that holds the page and gives the rectangle back through
 * Page::Release, so a page ends with its last handle; `next` keeps a prepared page alive until its
 * first use. Nothing is locked, so calls and the dropping of handles belong on one thread.
 */
#include "Engine/Assets/Atlas.h"

#include <algorithm>

#include "Engine/Draw/Texture.h"

namespace Engine {

std::shared_ptr<const Atlas::Place> Atlas::Add(Picture picture) {
    // What one leaves behind fits others better.
    auto wholeSteps = [](int length) { return (length + 3) / 4 * 4; };
    // Rounded up to multiples of 4: 5 becomes 8, 8 stays 8.
    int width = wholeSteps(picture.width), height = wholeSteps(picture.height);
    if (std::max(width, height) > PageSize / 2)
        return std::make_shared<Place>(
            Place{Texture::From(std::move(picture), Texture::Filter::Linear), 0, 0});

    Area area{};
    std::shared_ptr<Page> page;
    // Leaves only living pages, so that lock() below never gives null.
    std::erase_if(pages, [](const auto& page) { return page.expired(); });
    for (const auto& known : pages)
        if (page = known.lock(); page->Take(width, height, area)) break;
    // Take writes the area only on success, so a width of 0 means that every page declined.
    if (!area.width) {
        page = AddPage();
        // Can't fail: no side is over 1024 here and the page is empty.
        page->Take(width, height, area);
    }
    // From now on the page's places alone keep it alive.
    if (page == next) next.reset();
    page->texture->Replace(area.left, area.top, std::move(picture));
    auto release = [page, area](const Place* place) {
        page->Release(area);
        delete place;
    };
    return {new Place{page->texture, area.left, area.top}, release};
}

std::shared_ptr<const Texture> Atlas::Prepare() {
    /// What the largest ask for.
    constexpr int Side = PageSize / 2;
    auto hasRoom = [](const Area& area) { return area.width >= Side && area.height >= Side; };
    std::erase_if(pages, [](const auto& page) { return page.expired(); });
    // A single one may do for good: the start screen's does.
    if (pages.size() < 2) return nullptr;
    // A prepared page that is still unused counts as well, so calling again adds no other.
    for (const auto& known : pages)
        if (auto page = known.lock(); std::ranges::any_of(page->free, hasRoom)) return nullptr;
    next = AddPage();
    return next->texture;
}

std::shared_ptr<Atlas::Page> Atlas::AddPage() {
    auto page = std::make_shared<Page>(
        Page{Texture::Blank(PageSize, PageSize, Texture::Filter::Linear), {{0, 0, PageSize, PageSize}}});
    // Only a weak reference: the page is gone unless the caller holds on to it.
    pages.push_back(page);
    return page;
}

Atlas& Atlas::Shared() {
    static Atlas atlas;
    return atlas;
}

bool Atlas::Page::Take(int width, int height, Area& taken) {
    // What is left over on the tighter side, less being better: 40x48 in 100x50 leaves min(60, 2)
    // = 2. PageSize stands for "doesn't fit".
    auto rest = [&](const Area& area) {
        int least = std::min(area.width - width, area.height - height);
        return least < 0 ? PageSize : least;
    };
    auto best = std::ranges::min_element(free, {}, rest);
    if (best == free.end() || rest(*best) == PageSize) return false;

    taken = {best->left, best->top, width, height};
    // Taking 1000x400 from an empty page leaves 1048 to the right and 1648 below, so `below` grows
    // to 2048x1648 and `right` stays 1048x400.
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
    // Only areas with a whole edge in common join, because the union must be a rectangle again:
    // 100x50 and 60x50 side by side make 160x50.
    auto joins = [&](const Area& other) {
        bool beside = other.top == area.top && other.height == area.height &&
                      (other.left + other.width == area.left || area.left + area.width == other.left);
        bool above = other.left == area.left && other.width == area.width &&
                     (other.top + other.height == area.top || area.top + area.height == other.top);
        return beside || above;
    };
    // Each join can make the area fit another neighbour, so the search starts over until none is
    // left.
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
