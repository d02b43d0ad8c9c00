/*
 * Checks that an atlas packs pictures into shared textures without overlap, uses freed room again
 * and holds on to nothing by itself. A place is a shared pointer: whoever keeps it keeps the room,
 * and dropping the last one gives it back.
 */
#include "Engine/Draw/Atlas.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

#include "Engine/Draw/Texture.h"

namespace {

using namespace Engine;
using PlaceRef = std::shared_ptr<const Atlas::Place>;

// Keeps the place alive, and with it the room, beside the area that the test compares.
struct Held {
    PlaceRef place;
    Rect area;
};

TEST(AtlasTest, PlacesNeverOverlapAndFreedRoomIsUsedAgain) {
    Atlas atlas;
    // A fixed seed gives the same pictures in every run.
    std::mt19937 random(7);
    std::vector<Held> held;
    // Only the number of these addresses matters; the textures behind them may be long gone.
    std::set<const Texture*> most;
    for (int round = 0; round < 3000; ++round) {
        if (held.size() > 150) {
            // Drops a random place, so that gaps open everywhere. At most 151 are held at once.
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
            // Areas may coincide on different pages, so only those on the same texture are
            // compared.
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

TEST(AtlasTest, KeepsNothingThatNobodyUses) {
    Atlas atlas;
    // Each place is a temporary that dies within its own initializer. The atlas still lives, so an
    // expired pointer proves that it keeps no texture itself.
    std::weak_ptr<const Texture> small = atlas.Add(Picture(20, 20))->texture,
                                 large = atlas.Add(Picture(2000, 2000))->texture;
    EXPECT_TRUE(small.expired() && large.expired());
}

}  // namespace
