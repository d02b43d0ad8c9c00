#include "Engine/Draw/Supply.h"

#include <gmock/gmock.h>

#include <atomic>
#include <stdexcept>

#include "Engine/Draw/Gather.h"
#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Each copy is as red as its number, in a colour that tells the picture.
struct Numbered : PackedPicture {
    Numbered(int side, uint8_t blue = 0) : PackedPicture(side, side), blue(blue) {}

    Picture Unpack(int copy) const override {
        const std::lock_guard lock(mutex);
        unpacked.push_back(copy);
        if (isDamaged) throw std::runtime_error("damaged");
        Picture picture(Width(copy) + 2 * Gutter, Height(copy) + 2 * Gutter, {uint8_t(copy), 0, blue, 255});
        picture.multiplied = true;
        return picture;
    }
    std::vector<int> TakeUnpacked() const {
        const std::lock_guard lock(mutex);
        return std::exchange(unpacked, {});
    }

    uint8_t blue;
    std::atomic<bool> isDamaged = false;

private:
    mutable std::mutex mutex;
    mutable std::vector<int> unpacked;
};

/// A screen of 200 × 200 pixels, an interface unit each.
struct SupplyTest : testing::Test {
    Window window{"test", 200, 200, true};
    Renderer renderer{window};
    DrawList list;

    static AssetRef<Sprite> Make(std::shared_ptr<const PackedPicture> packed, float size) {
        auto texture = Texture::From(std::move(packed));
        return AssetRef<Sprite>::Make(WholeSprite(*texture, {size, size}), texture);
    }
    void Clear() { list.Clear({.height = 200, .interfaceUnit = 1, .pixelWidth = 200, .pixelHeight = 200}); }
    /// The pixel in the middle of the sprite, drawn that many times as large as it is.
    Picture::Pixel Show(const Sprite& sprite, float scale) {
        Clear();
        list.AddSprite(sprite, Affine{scale, 0, 0, scale, 0, 0});
        return renderer.TakePicture(list).At(100, 100);
    }
};

TEST_F(SupplyTest, EachSizeIsDrawnFromTheCopyThatFits) {
    auto packed = std::make_shared<Numbered>(100);
    auto sprite = Make(packed, 50);
    EXPECT_THAT(packed->TakeUnpacked(), IsEmpty());
    EXPECT_EQ(Show(*sprite, 0.25f).r, 5);
    EXPECT_EQ(Show(*sprite, 1).r, 1);
    // A little smaller, as a pressed button, it stays as it is; much smaller it would glitter.
    EXPECT_EQ(Show(*sprite, 0.9f).r, 1);
    EXPECT_EQ(Show(*sprite, 0.25f).r, 5);
    EXPECT_EQ(Show(*sprite, 2).r, 0);
    EXPECT_THAT(packed->TakeUnpacked(), ElementsAre(5, 1, 0));
}

TEST_F(SupplyTest, WhatIsDrawnTogetherLiesTogether) {
    auto one = Make(std::make_shared<Numbered>(40, 100), 20),
         other = Make(std::make_shared<Numbered>(30, 200), 20);
    Clear();
    list.AddSprite(*one, Affine{1, 0, 0, 1, -50, 0});
    list.AddSprite(*other, Affine{1, 0, 0, 1, 50, 0});
    list.AddRect({-10, -10, 20, 20}, {}, {0, 1, 0, 1});
    Picture picture = renderer.TakePicture(list);
    EXPECT_EQ(picture.At(50, 100).b, 100);
    EXPECT_EQ(picture.At(100, 100), (Picture::Pixel{0, 255, 0, 255}));
    EXPECT_EQ(picture.At(150, 100).b, 200);
    auto& sources = Supply::Shared().Bring(list);
    EXPECT_EQ(sources[0].page, sources[1].page);
    EXPECT_EQ(sources[0].page, sources[2].page);
}

TEST_F(SupplyTest, TheLongestUnseenMakesRoom) {
    // Each takes 16 MB.
    std::vector<std::shared_ptr<Numbered>> packed;
    std::vector<AssetRef<Sprite>> sprites;
    for (int i = 0; i < 6; ++i) {
        packed.push_back(std::make_shared<Numbered>(2000));
        sprites.push_back(Make(packed.back(), 2000));
        Show(*sprites.back(), 1);
        Show(*sprites.front(), 1);
    }
    for (auto& each : packed) EXPECT_THAT(each->TakeUnpacked(), ElementsAre(0));
    Show(*sprites[0], 1);
    Show(*sprites[5], 1);
    Show(*sprites[1], 1);
    EXPECT_THAT(packed[0]->TakeUnpacked(), IsEmpty());
    EXPECT_THAT(packed[5]->TakeUnpacked(), IsEmpty());
    EXPECT_THAT(packed[1]->TakeUnpacked(), ElementsAre(0));
}

TEST_F(SupplyTest, ADamagedDrawingShowsNothingAndIsNotTriedForEver) {
    auto packed = std::make_shared<Numbered>(40, 200);
    packed->isDamaged = true;
    auto sprite = Make(packed, 40);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Show(*sprite, 1), (Picture::Pixel{0, 0, 0, 255}));
    EXPECT_EQ(packed->TakeUnpacked().size(), 1u);
}

TEST_F(SupplyTest, GatheredDrawingsKeepTheirPlaceInAllSizes) {
    std::vector<AssetRef<Sprite>> drawings{Make(std::make_shared<Numbered>(60, 100), 60), nullptr,
                                           Make(std::make_shared<Numbered>(90, 200), 90)};
    for (int side : {200, 100}) {
        auto gathered = Gather(drawings, side);
        EXPECT_FALSE(gathered[1]);
        EXPECT_EQ(gathered[0]->texture, gathered[2]->texture);
        EXPECT_LE(gathered[0]->texture->Height(), side);
        for (float scale : {1.f, 0.5f, 0.2f}) {
            EXPECT_EQ(Show(*gathered[0], scale).b, 100) << side << " " << scale;
            EXPECT_EQ(Show(*gathered[2], scale).b, 200) << side << " " << scale;
        }
    }
}

}  // namespace
}  // namespace Engine
