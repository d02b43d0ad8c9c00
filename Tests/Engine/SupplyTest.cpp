/*
 * Checks how packed pictures are unpacked, kept and brought to the screen when sprites are drawn
 * in different sizes. A test wraps a Numbered picture in a texture and a sprite, draws it and
 * reads a pixel back: red tells which copy was used, blue which picture. The record of unpacked
 * copies tells how much work that took. Some copies are unpacked in the background by workers, and
 * Receive has to be called on Supply::Shared() to take in what they finished.
 */
#include "Engine/Draw/Supply.h"

#include <gmock/gmock.h>

#include <atomic>
#include <cmath>
#include <stdexcept>
#include <thread>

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

    // May run on a worker while the test reads the record, hence the lock and the atomic flags.
    // The wait comes before the lock, so a held worker does not block TakeUnpacked. The copy is
    // noted before the throw, so failed attempts are counted too.
    Picture Unpack(int copy) const override {
        isHeld.wait(true);
        const std::lock_guard lock(mutex);
        unpacked.push_back(copy);
        if (isDamaged) throw std::runtime_error("damaged");
        // Width and Height give the copy alone; the picture handed back has a gutter on every side
        // as well.
        Picture picture(Width(copy) + 2 * Gutter, Height(copy) + 2 * Gutter, {uint8_t(copy), 0, blue, 255});
        // With an alpha of 255 multiplied and plain colours are the same, so the numbers can be
        // read back unchanged.
        picture.multiplied = true;
        return picture;
    }
    // Empties the record, so each check sees only what was unpacked since the one before.
    std::vector<int> TakeUnpacked() const {
        const std::lock_guard lock(mutex);
        return std::exchange(unpacked, {});
    }

    uint8_t blue;
    std::atomic<bool> isDamaged = false;
    /// Keeps workers waiting.
    std::atomic<bool> isHeld = false;

private:
    mutable std::mutex mutex;
    mutable std::vector<int> unpacked;
};

/// A screen of 200 × 200 pixels, an interface unit each.
struct SupplyTest : testing::Test {
    Window window{"test", 200, 200, true};
    // Built from the window, so it has to be declared after it and is destroyed before it.
    Renderer renderer{window};
    DrawList list;

    // The size is in interface units and independent of the pixels: a picture of 100 pixels made
    // with size 50 has two pixels to a unit.
    static AssetRef<Sprite> Make(std::shared_ptr<const PackedPicture> packed, float size) {
        auto texture = Texture::From(std::move(packed));
        return AssetRef<Sprite>::Make(WholeSprite(*texture, {size, size}), texture);
    }
    void Clear() { list.Clear({.height = 200, .interfaceUnit = 1, .pixelWidth = 200, .pixelHeight = 200}); }
    /// The pixel in the middle of the sprite, drawn that many times as large as it is.
    Picture::Pixel Show(const Sprite& sprite, float scale) {
        Clear();
        // The origin lies in the middle of the screen, so a sprite without a shift covers pixel
        // 100, 100.
        list.AddSprite(sprite, Affine{scale, 0, 0, scale, 0, 0});
        return renderer.TakePicture(list).At(100, 100);
    }
};

TEST_F(SupplyTest, EachSizeIsDrawnFromTheCopyThatFits) {
    auto packed = std::make_shared<Numbered>(100);
    auto sprite = Make(packed, 50);
    // Making a sprite unpacks nothing; the first drawing does.
    EXPECT_THAT(packed->TakeUnpacked(), IsEmpty());
    // At a scale of 0.25 the sprite covers 12.5 pixels, at 1 it covers 50 and at 2 all 100. The
    // higher the number, the smaller the copy.
    EXPECT_EQ(Show(*sprite, 0.25f).r, 5);
    EXPECT_EQ(Show(*sprite, 1).r, 1);
    // A little smaller, as a pressed button, it stays as it is; much smaller it would glitter.
    EXPECT_EQ(Show(*sprite, 0.9f).r, 1);
    EXPECT_EQ(Show(*sprite, 0.25f).r, 5);
    EXPECT_EQ(Show(*sprite, 2).r, 0);
    // Five drawings needed three copies, because a copy once unpacked serves again.
    EXPECT_THAT(packed->TakeUnpacked(), ElementsAre(5, 1, 0));
}

TEST_F(SupplyTest, WhatIsDrawnTogetherLiesTogether) {
    auto one = Make(std::make_shared<Numbered>(40, 100), 20),
         other = Make(std::make_shared<Numbered>(30, 200), 20);
    Clear();
    // Shifted by 50 either way from the middle, the sprites of size 20 cover pixels 40 to 60 and
    // 140 to 160, which leaves the middle to the rectangle.
    list.AddSprite(*one, Affine{1, 0, 0, 1, -50, 0});
    list.AddSprite(*other, Affine{1, 0, 0, 1, 50, 0});
    list.AddRect({-10, -10, 20, 20}, {}, {0, 1, 0, 1});
    Picture picture = renderer.TakePicture(list);
    EXPECT_EQ(picture.At(50, 100).b, 100);
    EXPECT_EQ(picture.At(100, 100), (Picture::Pixel{0, 255, 0, 255}));
    EXPECT_EQ(picture.At(150, 100).b, 200);
    auto& sources = Supply::Shared().Bring(list);
    EXPECT_EQ(sources[0].page, sources[1].page);
    // The rectangle has no picture of its own, yet it is filled from the same page, so all three
    // can be drawn from one texture.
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
        // Showing the first sprite after each new one keeps it recently seen, although it is the
        // oldest.
        Show(*sprites.front(), 1);
    }
    for (auto& each : packed) EXPECT_THAT(each->TakeUnpacked(), ElementsAre(0));
    Show(*sprites[0], 1);
    Show(*sprites[5], 1);
    // Unseen since its own round, this one had to make room and is unpacked a second time, while
    // the first and the last are still there.
    Show(*sprites[1], 1);
    EXPECT_THAT(packed[0]->TakeUnpacked(), IsEmpty());
    EXPECT_THAT(packed[5]->TakeUnpacked(), IsEmpty());
    EXPECT_THAT(packed[1]->TakeUnpacked(), ElementsAre(0));
}

/// Gives the workers time. False when it never is so.
template <class Condition>
bool WaitUntil(Condition condition) {
    // Up to 5000 pauses of a millisecond, so a condition that stays false costs at least five
    // seconds. Receive follows each pause, since a condition may depend on what it takes in.
    for (int i = 0; i < 5000; ++i) {
        if (condition()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Supply::Shared().Receive();
    }
    return false;
}

TEST_F(SupplyTest, WhatGrowsIsDrawnFromTheCopyAtHandUntilTheBetterOneIsThere) {
    auto packed = std::make_shared<Numbered>(100);
    auto sprite = Make(packed, 50);
    auto shownPixels = [&] {
        auto source = Supply::Shared().Bring(list, Supply::Sharpness::AtHand).at(0);
        // The scale is the share of the page that the copy covers, so multiplied by the page width
        // it gives the width of the copy in pixels.
        return std::lround(source.scale.x * float(source.page->Width()));
    };
    Show(*sprite, 0.5f);
    const long small = shownPixels();
    Clear();
    list.AddSprite(*sprite, {});
    // While the workers are held the better copy cannot arrive, so both calls have to fall back on
    // the small one. The second call must not order the better one again, which the count of 2
    // below would reveal.
    packed->isHeld = true;
    EXPECT_EQ(shownPixels(), small);
    EXPECT_EQ(shownPixels(), small);
    packed->isHeld = false;
    // A thread waiting on an atomic is woken by a notification; storing false alone could leave
    // the worker asleep.
    packed->isHeld.notify_all();
    EXPECT_TRUE(WaitUntil([&] { return shownPixels() == packed->Width(1); }));
    EXPECT_EQ(packed->TakeUnpacked().size(), 2u) << "each copy once";

    // A picture that is kept never shows a stand-in.
    EXPECT_EQ(Show(*sprite, 2).r, 0);
}

TEST_F(SupplyTest, WhatIsForeseenIsThereWhenItIsDrawnAndTakesNoRoomFromWhatIsSeen) {
    auto packed = std::make_shared<Numbered>(100);
    auto sprite = Make(packed, 50);
    Clear();
    list.AddSprite(*sprite, {});
    Supply::Shared().Foresee(list);
    // The condition empties the record when it succeeds, so the check after Show proves that
    // drawing did not unpack the copy again.
    EXPECT_TRUE(WaitUntil([&] { return !packed->TakeUnpacked().empty(); }));
    EXPECT_EQ(Show(*sprite, 1).r, 1);
    EXPECT_THAT(packed->TakeUnpacked(), IsEmpty());

    // Each takes 16 MB: three are seen, of eight more only one has room.
    std::vector<AssetRef<Sprite>> seen;
    for (int i = 0; i < 3; ++i) Show(*seen.emplace_back(Make(std::make_shared<Numbered>(2000), 2000)), 1);
    std::vector<std::shared_ptr<Numbered>> crowd;
    std::vector<AssetRef<Sprite>> sprites;
    Clear();
    for (int i = 0; i < 8; ++i) {
        sprites.push_back(Make(crowd.emplace_back(std::make_shared<Numbered>(1500)), 1500));
        list.AddSprite(*sprites.back(), {});
    }
    int unpacked = 0;
    for (int i = 0; i < 50; ++i) {
        // The list is foreseen again in every round, so the limit has to hold against repeated
        // requests and not just for the first.
        Supply::Shared().Foresee(list);
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        Supply::Shared().Receive();
        for (auto& each : crowd) unpacked += int(each->TakeUnpacked().size());
    }
    // None at all would pass too: the point is that foreseen pictures do not push out the three
    // that are seen.
    EXPECT_LE(unpacked, 1);
}

TEST_F(SupplyTest, ADamagedDrawingShowsNothingAndIsNotTriedForEver) {
    auto packed = std::make_shared<Numbered>(40, 200);
    packed->isDamaged = true;
    auto sprite = Make(packed, 40);
    // The result is the bare background, opaque black. Three drawings lead to a single attempt, as
    // the count below shows.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Show(*sprite, 1), (Picture::Pixel{0, 0, 0, 255}));
    EXPECT_EQ(packed->TakeUnpacked().size(), 1u);
}

TEST_F(SupplyTest, GatheredDrawingsKeepTheirPlaceInAllSizes) {
    // An eye and much hair: to have room together, the hair becomes coarser.
    std::vector<AssetRef<Sprite>> drawings{Make(std::make_shared<Numbered>(60, 100), 60), nullptr,
                                           Make(std::make_shared<Numbered>(450, 200), 90)};
    // The hair has 450 pixels for 90 units, five to a unit, and the eye 60 for 60, only one. So
    // the hair has detail to spare when both must fit.
    for (int side : {200, 100}) {
        auto gathered = Gather(drawings, side);
        // A null drawing keeps an empty place, so the indices of the result match those of the
        // input.
        EXPECT_FALSE(gathered[1]);
        EXPECT_EQ(gathered[0]->texture, gathered[2]->texture);
        EXPECT_LE(gathered[0]->texture->Height(), side);
        // At 0.2 the eye is only 12 pixels wide. Even then the small copies of the shared texture
        // must not mix the blue of 100 with the neighbouring 200.
        for (float scale : {1.f, 0.5f, 0.2f}) {
            EXPECT_EQ(Show(*gathered[0], scale).b, 100) << side << " " << scale;
            EXPECT_EQ(Show(*gathered[2], scale).b, 200) << side << " " << scale;
        }
    }
}

}  // namespace
}  // namespace Engine
