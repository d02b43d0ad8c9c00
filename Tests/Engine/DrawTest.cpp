/*
 * Draws lists of shapes through a real window and renderer, reads the result back and compares
 * single pixels. The fixture clears the list with a view in which 0.01 world units make one pixel,
 * so shapes can be given in pixels from the centre with y upwards, while pictures count from the
 * top left with y downwards. A test fills the list in painting order, then has it rendered into a
 * picture or a texture. Exact colours are compared where blending is predictable, and tolerances
 * stand where filtering is involved.
 */
#include <gmock/gmock.h>
#include <imgui.h>

#include "Engine/Draw/Blur.h"
#include "Engine/Draw/GuiShapes.h"
#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {

using Pixel = Picture::Pixel;

// The test framework finds this by its name and argument type when a comparison fails. The casts
// print the channels as numbers instead of characters.
static void PrintTo(const Pixel& p, std::ostream* out) {
    *out << int(p.r) << " " << int(p.g) << " " << int(p.b) << " " << int(p.a);
}

/// A picture of 100 × 200 pixels that shows 1 × 2 world units around the origin.
class DrawTest : public testing::Test {
protected:
    DrawTest() : window("test", 100, 200, true), renderer(window) { list.Clear(view); }

    // The order of these members matters: the renderer is built from the window, so the window
    // must come first and go last.
    Window window;
    Renderer renderer;
    View view{{0, 0}, 2, 0.01f, 100, 200};
    // Turns pixel measures into world units. A point x, y lands at column 50 + x and row 100 - y,
    // so -30, 80 becomes column 20, row 20.
    Affine unit{0.01f, 0, 0, 0.01f, 0, 0};
    DrawList list;
};

TEST_F(DrawTest, SpritesBlendClipAndStandWhereTheWorldSays) {
    Picture two(2, 1, {255, 0, 0, 255});
    two.At(1, 0) = {0, 255, 0, 255};
    auto texture = Texture::From(two, Texture::Filter::Sharp);
    list.AddSprite(WholeSprite(*texture, {20, 10}), unit * Affine{1, 0, 0, 1, -30, 80});
    list.AddRect({-50, -100, 100, 20}, unit, {0, 0, 1, 1});
    // Half red over blue gives 128, 0, 127 on the left. The additive rectangle on the right keeps
    // the blue whole and gives 128, 0, 255.
    list.AddRect({-50, -100, 50, 20}, unit, {1, 0, 0, 0.5f});
    list.AddRect({0, -100, 50, 20}, unit, {1, 0, 0, 0.5f}, Blend::Add);
    // Nested clips intersect: the first leaves columns 0 to 50 and rows 90 to 110, the second
    // starts at column 40. Only columns 40 to 50 turn white, hence the checks at 35, 45 and 55.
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
    // The half pixel matters because the sprite is three pixels wide: it then covers columns 14 to
    // 17 exactly, each texel on one pixel, and no colours mix.
    list.AddSprite(WholeSprite(*texture, {3, 2}), unit * Affine{1, 0, 0, 1, 0.5f, 0});
    texture->Replace(1, 1, Picture(1, 1, {9, 9, 9, 255}));
    renderer.DrawInto(*canvas, list);

    EXPECT_EQ(texture->Read(2, 0, 1, 2).pixels, (std::vector<Pixel>{{0, 255, 0, 255}, {200, 100, 50, 255}}));
    EXPECT_EQ(texture->Read().At(1, 1), (Pixel{9, 9, 9, 255}));
    EXPECT_EQ(canvas->Read().At(16, 9), (Pixel{0, 255, 0, 255}));
    EXPECT_EQ(canvas->Read().At(16, 10), (Pixel{200, 100, 50, 255}));
    // The transparent texel must leave the canvas as empty as it was.
    EXPECT_EQ(canvas->Read().At(14, 9), (Pixel{0, 0, 0, 0}));
}

TEST_F(DrawTest, FineLinesStaySmoothWhenSmallAndNeighboursApart) {
    // One column in four is white, and 64 texels shrink to 16 pixels, so a smooth result is 255 /
    // 4, about 64. The red half beside it in the texture would show as a difference between red
    // and green if it bled in.
    Picture stripes(64, 64, {0, 0, 0, 255});
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; x += 4) stripes.At(x, y) = {255, 255, 255, 255};
    auto texture = Texture::Blank(128, 64);
    texture->Replace(0, 0, stripes);
    texture->Replace(64, 0, Picture(64, 64, {255, 0, 0, 255}));
    Sprite small = WholeSprite(*texture, {16, 16});
    small.uv = {0, 0, 0.5f, 1};
    list.AddSprite(small, unit);
    Picture picture = renderer.TakePicture(list);
    // The sprite covers columns 42 to 58. The outermost column on each side is left out.
    for (int x = 43; x < 57; ++x) {
        EXPECT_NEAR(picture.At(x, 100).r, 64, 3) << x;
        EXPECT_EQ(picture.At(x, 100).r, picture.At(x, 100).g) << x;
    }
}

TEST_F(DrawTest, EffectsHoldUntilTheNext) {
    // Each strip is 10 pixels wide and is checked in its middle: x = -50 covers columns 0 to 10
    // and is read at 5.
    auto draw = [&](float x, const Effect& effect) {
        list.SetEffect(effect);
        list.AddRect({x, -10, 10, 20}, unit, {1, 0, 0, 1});
    };
    auto green = Texture::From(Picture(1, 1, {0, 255, 0, 255}));
    draw(-50, {});
    draw(-40, {.grey = 1});
    draw(-30, {.dissolved = 1});
    // A silhouette takes its colour from the tint alone. Multiplied as usual, the green texture
    // and the blue tint would give black.
    list.SetEffect({.silhouette = 1});
    list.AddSprite(WholeSprite(*green, {10, 20}), unit * Affine{1, 0, 0, 1, -15, 0}, {0, 0, 1, 1});
    draw(-10, {});
    Picture picture = renderer.TakePicture(list);
    EXPECT_EQ(picture.At(5, 100), (Pixel{255, 0, 0, 255}));
    EXPECT_NEAR(picture.At(15, 100).r, picture.At(15, 100).b, 20);
    EXPECT_GT(picture.At(15, 100).r, 50);
    EXPECT_EQ(picture.At(25, 100), (Pixel{0, 0, 0, 255}));
    EXPECT_EQ(picture.At(35, 100), (Pixel{0, 0, 255, 255}));
    EXPECT_EQ(picture.At(45, 100), (Pixel{255, 0, 0, 255}));
}

TEST_F(DrawTest, TheLensBleachesTheWholePicture) {
    view.lens = {.flash = 0.5f, .ripple = 1, .phase = 0.3f};
    // The constructor has already cleared the list with the plain view, so it must be cleared
    // again for the lens to count.
    list.Clear(view);
    // A shape without a texture, the first of this window, must not keep out what follows.
    const Vertex corners[] = {{{-0.5f, -1}, {255, 0, 0, 255}, {}},
                              {{0.5f, -1}, {255, 0, 0, 255}, {}},
                              {{0.5f, 1}, {255, 0, 0, 255}, {}}};
    list.AddMesh(nullptr, corners, std::vector{0, 1, 2});
    list.AddRect({-50, -100, 100, 200}, unit, {1, 0, 0, 1});
    Picture picture = renderer.TakePicture(list);
    // Half a flash takes red halfway to white. As the picture is red all over, the ripple may
    // shift it but must not pull in anything from beyond the edges.
    for (Pixel pixel : picture.pixels) ASSERT_EQ(pixel, (Pixel{255, 128, 128, 255}));
}

TEST_F(DrawTest, BlurSpreadsLightAndKeepsTheSize) {
    Picture halves(40, 10, {0, 0, 0, 255});
    for (int y = 0; y < 10; ++y)
        for (int x = 20; x < 40; ++x) halves.At(x, y) = {255, 255, 255, 255};
    auto texture = Texture::From(halves);
    Sprite sprite = WholeSprite(*texture, {80, 20});
    AssetRef<Sprite> blurred = Blurred(sprite, 16);
    Picture picture = blurred->texture->Read();
    EXPECT_EQ(blurred->size, sprite.size);
    EXPECT_EQ(picture.At(0, 5), (Pixel{0, 0, 0, 255}));
    // Just right of the edge the value is a little over half of 255, and it rises from there. The
    // far ends lie out of reach of the blur and keep pure black and white.
    EXPECT_NEAR(picture.At(20, 5).r, 140, 10);
    EXPECT_GT(picture.At(24, 5).r, picture.At(20, 5).r);
    EXPECT_EQ(picture.At(39, 5), (Pixel{255, 255, 255, 255}));
}

TEST_F(DrawTest, DrawsImGuiOnTop) {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Keeps ImGui from reading or writing a settings file.
    io.IniFilename = nullptr;
    io.DisplaySize = {100, 200};
    auto letters = MakeGuiLetters(*io.Fonts);
    ImGui::NewFrame();
    ImDrawList& shapes = *ImGui::GetForegroundDrawList();
    // ImGui counts pixels from the top left like the picture does, so the numbers carry over. The
    // clip cuts the rectangle at column 50, which leaves columns 20 to 50 and rows 10 to 30.
    shapes.PushClipRect({0, 0}, {50, 200});
    shapes.AddRectFilled({20, 10}, {80, 30}, IM_COL32(255, 0, 0, 128));
    ImGui::Render();
    list.AddRect({-50, -100, 100, 200}, unit, {0, 0, 1, 1});
    AddGuiShapes(list, *ImGui::GetDrawData());
    // The picture has to be taken before the context goes, and the letters stay alive until the
    // end of the test.
    Picture picture = renderer.TakePicture(list);
    ImGui::DestroyContext();
    EXPECT_EQ(picture.At(25, 20), (Pixel{128, 0, 127, 255}));
    for (auto [x, y] : {std::pair{15, 20}, {55, 20}, {25, 35}})
        EXPECT_EQ(picture.At(x, y), (Pixel{0, 0, 255, 255}));
}

TEST_F(DrawTest, AnUnchangedFrameIsNotDrawnAgain) {
    auto texture = Texture::From(Picture(4, 4, {255, 255, 255, 255}));
    // Show tells whether it drew. The list is built anew each time, so the comparison must look at
    // the contents and not at which list it is.
    auto build = [&](float x) {
        list.Clear(view);
        list.AddSprite(WholeSprite(*texture, {20, 10}), unit * Affine{1, 0, 0, 1, x, 0});
        return renderer.Show(list);
    };
    EXPECT_TRUE(build(0));
    EXPECT_FALSE(build(0));
    EXPECT_FALSE(renderer.Show(list));
    EXPECT_TRUE(build(1));
    // The list that follows equals the last one, but the texture's pixels have changed, and that
    // alone must cause a new drawing.
    texture->Replace(0, 0, Picture(1, 1));
    EXPECT_TRUE(build(1));
    EXPECT_FALSE(build(1));
}

}  // namespace Engine
