#include "Engine/Draw/Atlas.h"

#include <algorithm>
#include <climits>

#include "Engine/Draw/Texture.h"

namespace Engine {

std::shared_ptr<const Atlas::Place> Atlas::Add(Picture picture) {
    // What one leaves behind fits others better.
    auto wholeSteps = [](int length) { return (length + 3) / 4 * 4; };
    const int width = wholeSteps(picture.width), height = wholeSteps(picture.height);
    Area area{};
    PageRef page;
    if (std::max(width, height) > PageSize) {
        page = FindEmpty(picture.width, picture.height);
        page->free.clear();
    } else {
        auto hasRoom = [&](const PageRef& page) { return !IsSpare(page) && page->Take(width, height, area); };
        auto known = std::ranges::find_if(pages, hasRoom);
        if (known != pages.end()) {
            page = *known;
        } else {
            page = FindEmpty(PageSize, PageSize);
            page->Take(width, height, area);
        }
    }
    page->texture->Replace(area.left, area.top, std::move(picture));
    auto release = [page, area](const Place* place) {
        page->Release(area);
        delete place;
    };
    return {new Place{page->texture, area.left, area.top}, release};
}

Atlas::PageRef Atlas::FindEmpty(int width, int height) {
    PageRef found;
    size_t most = 2 * size_t(width) * size_t(height) * sizeof(Picture::Pixel);
    for (const PageRef& page : pages) {
        const Texture& texture = *page->texture;
        if (!IsSpare(page) || texture.Width() < width || texture.Height() < height || page->Bytes() > most)
            continue;
        found = page;
        most = page->Bytes();
    }
    if (!found) {
        found = std::make_shared<Page>(Page{Texture::Blank(width, height, Texture::Filter::Linear), {}});
        pages.push_back(found);
    }
    found->free = {{0, 0, found->texture->Width(), found->texture->Height()}};
    return found;
}

void Atlas::DropSpare() {
    constexpr size_t Kept = 48 << 20;
    size_t spare = 0;
    for (const PageRef& page : pages) spare += IsSpare(page) ? page->Bytes() : 0;
    std::erase_if(pages, [&](const PageRef& page) {
        if (!IsSpare(page) || spare <= Kept) return false;
        spare -= page->Bytes();
        return true;
    });
}

Atlas& Atlas::Shared() {
    static Atlas atlas;
    return atlas;
}

size_t Atlas::Page::Bytes() const {
    return size_t(texture->Width()) * size_t(texture->Height()) * sizeof(Picture::Pixel);
}

bool Atlas::Page::Take(int width, int height, Area& taken) {
    auto rest = [&](const Area& area) {
        int least = std::min(area.width - width, area.height - height);
        return least < 0 ? INT_MAX : least;
    };
    auto best = std::ranges::min_element(free, {}, rest);
    if (best == free.end() || rest(*best) == INT_MAX) return false;

    taken = {best->left, best->top, width, height};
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
