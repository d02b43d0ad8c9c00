#include "Engine/Draw/Atlas.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <set>

#include "Engine/Draw/Texture.h"

namespace {

using namespace Engine;
using PlaceRef = std::shared_ptr<const Atlas::Place>;

struct Held {
    PlaceRef place;
    Rect area;
};

TEST(AtlasTest, PlacesNeverOverlapAndFreedRoomIsUsedAgain) {
    Atlas atlas;
    std::mt19937 random(7);
    std::vector<Held> held;
    std::set<const Texture*> most;
    for (int round = 0; round < 3000; ++round) {
        if (held.size() > 150) {
            std::swap(held[random() % held.size()], held.back());
            held.pop_back();
        }
        int width = 4 + int(random() % 250), height = 4 + int(random() % 250);
        PlaceRef place = atlas.Add(Picture(width, height));
        Rect area{float(place->left), float(place->top), float(width), float(height)};
        EXPECT_LE(area.Right(), place->texture->Width());
        EXPECT_LE(area.Top(), place->texture->Height());
        std::set<const Texture*> pages;
        for (const Held& other : held) {
            pages.insert(other.place->texture.get());
            ASSERT_FALSE(other.place->texture == place->texture && other.area.Overlaps(area));
        }
        if (pages.size() > most.size()) most = pages;
        held.push_back({place, area});
    }
    // All that is ever held at once fills less than three pages, and comes and goes in all sizes.
    EXPECT_LE(most.size(), 5u);
}

TEST(AtlasTest, LargePicturesStandAlone) {
    Atlas atlas;
    PlaceRef large = atlas.Add(Picture(1500, 20)), small = atlas.Add(Picture(20, 20));
    EXPECT_EQ(large->texture->Width(), 1500);
    EXPECT_NE(large->texture, small->texture);
}

TEST(AtlasTest, WhatIsGivenBackServesTheNextPictureOfAboutItsSize) {
    Atlas atlas;
    const Texture* large = atlas.Add(Picture(1300, 2000))->texture.get();
    atlas.DropSpare();
    EXPECT_NE(atlas.Add(Picture(20, 20))->texture.get(), large);
    PlaceRef next = atlas.Add(Picture(1200, 1500));
    EXPECT_EQ(next->texture.get(), large);
    EXPECT_NE(atlas.Add(Picture(1200, 1500))->texture.get(), large) << "while it is in use";
}

TEST(AtlasTest, KeepsLittleThatNobodyUses) {
    Atlas atlas;
    std::vector<std::weak_ptr<const Texture>> textures;
    std::vector<PlaceRef> held;
    // 16 MB each.
    for (int i = 0; i < 6; ++i)
        textures.push_back(held.emplace_back(atlas.Add(Picture(2048, 2048)))->texture);
    held.clear();
    atlas.DropSpare();
    EXPECT_EQ(std::ranges::count_if(textures, [](auto& texture) { return !texture.expired(); }), 3);
}

}  // namespace
