/*
 * Lays out short texts and checks lines, sizes, widths and drawn pictures. Most tests use sizes at
 * which a Chinese letter is as wide as the font size, so the expected numbers can be worked out by
 * hand. Some replace the static TextLayout::findSprite and put the old one back, since later tests
 * share it. The last ones follow a layout into a DrawList and a rendered picture.
 */
#include <gmock/gmock.h>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/Font.h"
#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/TextLayout.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {
namespace {

// Scales by a hundredth without moving, so 100 units of a layout become 1 in the world.
constexpr Affine Unit{0.01f, 0, 0, 0.01f, 0, 0};

// Six letters take exactly 60 and break at 59. A stop or comma may not begin a line: at 40 the
// second long text becomes 一二三, 四，五六 and 七八。. An empty text still has one line, and a line break
// at the end opens another.
TEST(TextLayout, BreaksLinesByTheRulesOfEachScript) {
    struct Case {
        const char* text;
        float width;
        int lines;
    };
    // Letters of 10 units: a Chinese one is just as wide.
    for (auto [text, width, lines] : std::initializer_list<Case>{
             {"", 100, 1},
             {"一二三四五六", 60, 1},
             {"一二三四五六", 59, 2},
             {"一二三四五六。", 60, 2},        // the stop takes a letter along
             {"一二三四，五六七八。", 40, 3},  // and so does the comma
             {"one two", 30, 2},
             {"one two   ", 62, 1},             // blanks may stand over
             {"incomprehensibilities", 40, 3},  // longer than a line: breaks anywhere
             {"一\n\n二\n", 100, 4},
         }) {
        EXPECT_EQ(TextLayout(text, {.size = 10}, {0, 0, width, 100}).LineCount(), lines) << text;
    }
    EXPECT_EQ(TextLayout("一二三四五六", {.size = 10, .wrap = false}, {0, 0, 20, 100}).LineCount(), 1);
}

// Known tags take no character, a sprite counts as one, and whatever is no known tag stays as
// written: the text with "<unknown>" keeps its 22 characters. A return and line feed count as one,
// and so does a byte that is not UTF-8.
TEST(TextLayout, ReadsMarkupAndForgivesLoneTags) {
    struct Case {
        const char* text;
        int characters;
    };
    for (auto [text, characters] : std::initializer_list<Case>{
             {"<color=#ff0000>红</color>色", 2},
             {"红</color>色</b>", 2},
             {"<color=#ff00>半<b>开", 2},
             {"<sprite name=Coin>+5", 3},
             {"<Sprite=Coin/>+5", 3},
             {"1 < 2 > 0 <3 <unknown>", 22},
             {"<size=>一</size>", 1},
             {"a\r\nb", 3},
             {"\xff<", 2},
         })
        EXPECT_EQ(TextLayout(text, {}, {}).CharacterCount(), characters) << text;
    // With markup off, the tag's three signs count beside the letter.
    EXPECT_EQ(TextLayout("<b>a", {.rich = false}, {}).CharacterCount(), 4);
}

TEST(TextLayout, ShrinksUntilAllIsSeenAndLeavesOutTheRest) {
    TextStyle style{.size = 20, .minSize = 8, .cut = true};
    Rect box{0, 0, 100, 24};
    TextLayout fits("一二三四五", style, box), shrunk("一二三四五六七八九十", style, box);
    EXPECT_EQ(fits.FontSize(), 20);
    // Ten letters on one line of 100 leave 10 for each, while five fit at the full 20.
    EXPECT_EQ(shrunk.FontSize(), 10);
    EXPECT_TRUE(shrunk.Fits());

    TextLayout tooLong("一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十", style, box);
    EXPECT_EQ(tooLong.FontSize(), 8);
    EXPECT_FALSE(tooLong.Fits());
    // At the smallest size of 8, 12 letters take 96 of the 100. Two such lines fit into the height
    // of 24, which leaves 6 of the 30 letters out.
    EXPECT_EQ(tooLong.VisibleCharacters(), 24);
    EXPECT_EQ(tooLong.CharacterCount(), 30);

    // Rather a smaller word than a broken one.
    TextLayout word("unmissverständlich", {.size = 20, .minSize = 8}, {0, 0, 100, 60});
    // The box has height for a second line, so breaking the word would allow larger letters.
    EXPECT_EQ(word.LineCount(), 1);
    EXPECT_LT(word.FontSize(), 15);
}

TEST(TextLayout, ShowsEmojiThatAreDrawn) {
    auto before = std::exchange(TextLayout::findSprite, [](std::string_view name) {
        // Sprites are named by code points in hex, with at least four digits and dashes between
        // them. The variation selector is left out: "1️⃣" asks for 0031-20e3.
        bool isDrawn = name == "Emoji_1f600" || name == "Emoji_1f469" || name == "Emoji_1f469-200d-1f373" ||
                       name == "Emoji_0031-20e3" || name == "Emoji_2665";
        return isDrawn ? AssetRef<Sprite>::Make({.size = {30, 30}}) : AssetRef<Sprite>();
    });
    struct Case {
        const char* text;
        int characters;
        /// Of a plain text that is just as wide, in letters of the emoji's width.
        int emoji;
    };
    // Measured while the replaced lookup is in place, so that it is the width of a sprite.
    float one = TextLayout::Measure("😀", {}).x;
    // The cook with a skin tone falls back to the picture without one. A joined pair that has no
    // picture of its own falls apart into two.
    for (auto [text, characters, emoji] :
         {Case{"😀😀", 2, 2}, Case{"👩‍🍳", 1, 1}, Case{"👩🏽‍🍳", 1, 1},
          Case{"👩‍😀", 2, 2}, Case{"1️⃣", 1, 1}, Case{"♥️", 1, 1}}) {
        EXPECT_EQ(TextLayout(text, {}, {}).CharacterCount(), characters) << text;
        EXPECT_FLOAT_EQ(TextLayout::Measure(text, {}).x, one * float(emoji)) << text;
    }
    EXPECT_EQ(TextLayout::Measure("🇩🇪", {}), TextLayout::Measure("DE", {})) << "countries are letters";
    // Without the variation selector the heart is text, and the font's letter wins over the
    // sprite.
    EXPECT_NE(TextLayout::Measure("♥", {}).x, one) << "the font has a plain one";
    TextLayout::findSprite = before;
}

TEST(TextLayout, ShrinksALittleBeforeItBreaks) {
    // One line may shrink to 0.75 of 20, which is 15, before it is broken. Six letters need 100 /
    // 6, rounded down to 16, and stay on one line; eight would need 12.5, so they break and keep
    // the 20.
    TextStyle style{.size = 20, .minSize = 8, .unbroken = 0.75f};
    struct Case {
        const char* text;
        int lines;
        float size;
    };
    for (auto [text, lines, size] :
         {Case{"一二三四五", 1, 20}, Case{"一二三四五六", 1, 16}, Case{"一二三四五六七八", 2, 20}})
        EXPECT_THAT(TextLayout(text, style, {0, 0, 100, 60}),
                    testing::AllOf(testing::Property(&TextLayout::LineCount, lines),
                                   testing::Property(&TextLayout::FontSize, size)))
            << text;
}

TEST(TextLayout, SetsLinesInTheMiddleEquallyLong) {
    auto width = [](const char* text, float align) {
        return TextLayout(text, {.size = 10, .align = {align, 0.5f}}, {0, 0, 80, 60}).Bounds().width;
    };
    // Ten letters need 100 in a width of 80. At the left they fill the first line, 8 and 2; in the
    // middle they are shared out, 5 and 5. A written line break is kept, so the last text stays at
    // 4 and 8.
    EXPECT_FLOAT_EQ(width("一二三四五六七八九十", 0), 80);
    EXPECT_FLOAT_EQ(width("一二三四五六七八九十", 0.5f), 50);
    EXPECT_FLOAT_EQ(width("一二三四\n一二三四五六七八", 0.5f), 80);
}

TEST(TextLayout, SetsWesternQuotesNarrow) {
    // Between Latin letters the quote adds less than half the font size; around a Chinese letter
    // each quote takes the full 10.
    EXPECT_LT(TextLayout::Measure("d’un", {.size = 10}).x, TextLayout::Measure("dun", {.size = 10}).x + 5);
    EXPECT_FLOAT_EQ(TextLayout::Measure("“一”", {.size = 10}).x, 30);
}

TEST(TextLayout, PlacesLettersOneByOneAsInAWholeText) {
    for (std::u32string text : {U"AVATAR, To. V. 11:47 + 1,171", U"观众 AV 12: +7.1，Type: T.", U"11 74 / 7.",
                                U"AVATAR 观众 11. Große Éclair, Łódź"}) {
        // No simple letter: with it, all are placed together.
        const std::u32string together = text + U'\u3000';
        auto one = Font::Get(false).Shape(text), all = Font::Get(false).Shape(together);
        ASSERT_EQ(one.size() + 1, all.size());
        // The last letter is left out, because in the longer text it has a neighbour that it lacks
        // in the shorter one.
        for (size_t i = 0; i + 1 < one.size(); ++i) {
            EXPECT_EQ(one[i].glyph, all[i].glyph) << i;
            EXPECT_EQ(one[i].character, all[i].character) << i;
            EXPECT_EQ(one[i].advance, all[i].advance) << i;
        }
    }
}

TEST(TextLayout, MeasuresWithoutWrappingUnlessAskedTo) {
    Vec2 free = TextLayout::Measure("一二三四五六", {.size = 10});
    EXPECT_FLOAT_EQ(free.x, 60);
    // A width of 30 holds three letters, so six make two lines and twice the height.
    EXPECT_FLOAT_EQ(TextLayout::Measure("一二三四五六", {.size = 10}, 30.f).y, free.y * 2);
    EXPECT_FLOAT_EQ(Font::Get(false).Advance(U'一', 10).value(), 10);
    // A private code point that the font lacks gives no advance rather than a width of zero.
    EXPECT_EQ(Font::Get(false).Advance(char32_t(0xE000), 10), std::nullopt);
}

TEST(Font, LettersStayCleanWhereOtherPicturesLay) {
    // Kept for the whole test, as it tells which page the letters are expected on.
    const auto neighbour = Atlas::Shared().Add(Picture(8, 8));
    // Opaque red makes leftovers visible: a trace of it beside a letter would have alpha.
    Atlas::Shared().Add(Picture(1000, 1000, {255, 0, 0, 255}));
    const uint32_t glyph = Font::Get(false).Shape(U"永").front().glyph;
    for (int size = 10; size < 60; ++size) {
        const Font::Drawn& letter = Font::Get(false).Draw({glyph, size * 64});
        ASSERT_EQ(letter.page, neighbour->texture);
        const int left = int(std::lround(letter.uv.x * float(letter.page->Width()))),
                  top = int(std::lround(letter.uv.y * float(letter.page->Height())));
        const int right = int(letter.size.x) + 1, bottom = int(letter.size.y) + 1;
        // Reads the letter with a rim of one pixel. A letter 10 wide gives right = 11 and 12
        // columns, of which 0 and 11 are the rim and must be clear, or smooth sampling would pull
        // in foreign colour.
        const Picture seen = letter.page->Read(left - 1, top - 1, right + 1, bottom + 1);
        for (int x = 0; x <= right; ++x) ASSERT_EQ(seen.At(x, 0).a + seen.At(x, bottom).a, 0) << size;
        for (int y = 0; y <= bottom; ++y) ASSERT_EQ(seen.At(0, y).a + seen.At(right, y).a, 0) << size;
    }
}

TEST(TextLayout, AlignsInsideItsBox) {
    Rect box{100, 200, 60, 50};
    for (Vec2 align : {Vec2{0, 0}, Vec2{0.5f, 0.5f}, Vec2{1, 1}}) {
        Rect bounds = TextLayout("一二", {.size = 10, .align = align}, box).Bounds();
        // Two letters take 20 of the 60, so 40 are left to share: the middle begins at 120, the
        // right at 140.
        EXPECT_FLOAT_EQ(bounds.x, 100 + align.x * 40);
        EXPECT_FLOAT_EQ(bounds.y, 200 + align.y * (50 - bounds.height));
    }
}

TEST(TextLayout, ShowsTheFirstCharactersWhileItIsTyped) {
    auto texture = Texture::From(Picture(8, 8));
    auto coin = AssetRef<Sprite>::Make(WholeSprite(*texture, {8, 8}), texture);
    auto bundles = std::exchange(TextLayout::findSprite,
                                 [&](std::string_view name) { return name == "Coin" ? coin : nullptr; });
    TextLayout text("<color=#ff0000>一二</color><sprite name=Coin><sprite name=None>三", {}, {0, 0, 300, 40});
    // Put back before drawing, so the layout has to hold the sprite it found.
    TextLayout::findSprite = bundles;
    // Five characters, but the unknown sprite draws nothing: 4 shown give 3 quads, 5 give 4, and
    // more than there are is no error. A quad has four vertices.
    for (auto [shown, drawn] : {std::pair{0, 0}, {1, 1}, {2, 2}, {3, 3}, {4, 3}, {5, 4}, {99, 4}}) {
        DrawList list;
        list.Clear();
        list.AddText(text, Unit, {}, shown);
        EXPECT_EQ(list.Vertices().size(), size_t(drawn) * 4) << shown;
    }
}

TEST(TextLayout, StaysCrispWhereverTheCameraStands) {
    Window window("test", 120, 40, true);
    Renderer renderer(window);
    auto picture = [&](Vec2 camera) {
        DrawList list;
        // A height of 0.4 over 40 pixels makes a pixel 0.01. Moves of 0.003 and 0.002 are below
        // half a pixel and change nothing; 0.01 is a whole one and shifts the picture.
        list.Clear({.center = camera, .height = 0.4f, .pixelWidth = 120, .pixelHeight = 40});
        list.AddText(TextLayout("直播 Live", {.size = 20}, {-60, -20, 120, 40}), Unit);
        return renderer.TakePicture(list);
    };
    Picture still = picture({0, 0});
    EXPECT_EQ(still.pixels, picture({0.003f, -0.002f}).pixels);
    EXPECT_NE(still.pixels, picture({0.01f, 0}).pixels);
}

}  // namespace
}  // namespace Engine
