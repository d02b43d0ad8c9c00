#include <gmock/gmock.h>

#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {

using Pixel = Picture::Pixel;

static void PrintTo(const Pixel& p, std::ostream* out) {
    *out << int(p.r) << " " << int(p.g) << " " << int(p.b) << " " << int(p.a);
}

/// A picture of 100 × 200 pixels that shows 1 × 2 world units around the origin.
class DrawTest : public testing::Test {
protected:
    DrawTest() : window("test", 100, 200, true), renderer(window) { list.Clear(view); }

    Window window;
    Renderer renderer;
    View view{{0, 0}, 2, 0.01f, 100, 200};
    Affine unit{0.01f, 0, 0, 0.01f, 0, 0};
    DrawList list;
};

TEST_F(DrawTest, SpritesBlendClipAndStandWhereTheWorldSays) {
    Picture two(2, 1, {255, 0, 0, 255});
    two.At(1, 0) = {0, 255, 0, 255};
    auto texture = Texture::From(two, Texture::Filter::Sharp);
    list.AddSprite(WholeSprite(*texture, {20, 10}), unit * Affine{1, 0, 0, 1, -30, 80});
    list.AddRect({-50, -100, 100, 20}, unit, {0, 0, 1, 1});
    list.AddRect({-50, -100, 50, 20}, unit, {1, 0, 0, 0.5f});
    list.AddRect({0, -100, 50, 20}, unit, {1, 0, 0, 0.5f}, Blend::Add);
    list.PushClip({-0.5f, -0.1f, 0.5f, 0.2f});
    list.PushClip({-0.1f, -1, 1, 2});
    list.AddRect({-50, -100, 100, 200}, unit, {});
    list.PopClip();
    list.PopClip();
    Picture picture = renderer.TakePicture(list);

    EXPECT_EQ(picture.At(15, 20), (Pixel{255, 0, 0, 255}));
    EXPECT_EQ(picture.At(25, 20), (Pixel{0, 255, 0, 255}));
    EXPECT_EQ(picture.At(31, 20), (Pixel{0, 0, 0, 255}));
    EXPECT_EQ(picture.At(25, 190), (Pixel{128, 0, 127, 255}));
    EXPECT_EQ(picture.At(75, 190), (Pixel{128, 0, 255, 255}));
    EXPECT_EQ(picture.At(45, 100), (Pixel{255, 255, 255, 255}));
    EXPECT_EQ(picture.At(35, 100), (Pixel{0, 0, 0, 255}));
    EXPECT_EQ(picture.At(55, 100), (Pixel{0, 0, 0, 255}));
}

TEST_F(DrawTest, PicturesGoThroughTheCardUnharmed) {
    Picture mixed(3, 2, {200, 100, 50, 255});
    mixed.At(0, 0) = {0, 0, 0, 0};
    mixed.At(2, 0) = {0, 255, 0, 255};
    auto texture = Texture::From(mixed);
    auto canvas = Texture::From(Picture(30, 20));
    list.Clear({.height = 0.2f, .pixelWidth = 30, .pixelHeight = 20});
    list.AddSprite(WholeSprite(*texture, {3, 2}), unit * Affine{1, 0, 0, 1, 0.5f, 0});
    texture->Replace(1, 1, Picture(1, 1, {9, 9, 9, 255}));
    renderer.DrawInto(*canvas, list);

    EXPECT_EQ(texture->Read(2, 0, 1, 2).pixels, (std::vector<Pixel>{{0, 255, 0, 255}, {200, 100, 50, 255}}));
    EXPECT_EQ(texture->Read().At(1, 1), (Pixel{9, 9, 9, 255}));
    EXPECT_EQ(canvas->Read().At(16, 9), (Pixel{0, 255, 0, 255}));
    EXPECT_EQ(canvas->Read().At(16, 10), (Pixel{200, 100, 50, 255}));
    EXPECT_EQ(canvas->Read().At(14, 9), (Pixel{0, 0, 0, 0}));
}

TEST_F(DrawTest, AnUnchangedFrameIsNotDrawnAgain) {
    auto texture = Texture::From(Picture(4, 4, {255, 255, 255, 255}));
    auto build = [&](float x) {
        list.Clear(view);
        list.AddSprite(WholeSprite(*texture, {20, 10}), unit * Affine{1, 0, 0, 1, x, 0});
        return renderer.Show(list);
    };
    EXPECT_TRUE(build(0));
    EXPECT_FALSE(build(0));
    EXPECT_FALSE(renderer.Show(list));
    EXPECT_TRUE(build(1));
    texture->Replace(0, 0, Picture(1, 1));
    EXPECT_TRUE(build(1));
    EXPECT_FALSE(build(1));
}

}  // namespace Engine
