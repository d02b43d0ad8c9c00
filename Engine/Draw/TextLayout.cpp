/*
 * Sets a marked-up text into lines inside a box and turns it into textured rectangles for a draw
 * list. The costly part runs once, when a layout is made: markup becomes characters, the font
 * shapes them, and they are broken into lines at a size that fits and given their places. Advances
 * and offsets are parts of the font size, so trying another size needs no new shaping. Drawing
 * makes the quads on first use and remakes them when the pixel density or the font's edition
 * changes. Copies share all of this, quads included.
 */
#include "Engine/Draw/TextLayout.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>

#include <limits>
#include <stdexcept>

#include "Engine/Draw/Emoji.h"
#include "Engine/Draw/Font.h"
#include "Engine/Draw/Markup.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

/// Parts of the font size. Letters of all scripts look centred in a line so measured.
constexpr float LineHeight = 1.2f, Ascent = 0.97f, IconHeight = 1.15f;
/// What a box may lack before a text counts as too large for it.
constexpr float Tolerance = 0.01f;
constexpr float Unlimited = std::numeric_limits<float>::infinity();
/// From here on characters are as wide as they are high and need no place between pixels.
constexpr char32_t FirstWide = 0x2E80;

// `format` and `icon` are indices into the layout's lists; a negative `icon` means a letter. An
// `advance` of 0.5 at size 30 moves the pen by 15 units.
struct Character {
    char32_t code;
    int format;
    int icon;
    float advance = 0;
    bool mayBreakBefore = false;
    Vec2 pen = {};  ///< where it stands in the box
};

struct Glyph {
    uint32_t glyph;
    int character;
    Vec2 offset;  ///< from the character's pen
};

struct Line {
    int first, end;
    float width, size;
};

struct Icon {
    Sprite sprite;
    std::shared_ptr<const void> home;
};

// `area` is in units of the box, before the layout is moved into the world. `page` owns nothing:
// letters rely on `pages`, icons on their `home`.
struct Quad {
    const Texture* page;
    int character;
    bool takesColor;  ///< that of the whole text
    Vertex::Rgba color;
    Rect area, uv;
};

/// Which characters a line may begin with, by the rules of all scripts ("。" never does).
void FindBreaks(std::vector<Character>& characters) {
    // Opened at the first call and kept. All calls set their text on this one iterator, so two
    // must not run at once.
    static UBreakIterator* breaks = [] {
        UErrorCode error = U_ZERO_ERROR;
        UBreakIterator* made = ubrk_open(UBRK_LINE, "", nullptr, 0, &error);
        if (U_FAILURE(error)) throw std::runtime_error("cannot load the rules of line breaking");
        return made;
    }();
    std::u16string text;
    // ICU counts in UTF-16 units, and a code above U+FFFF takes two. For U+1F600 followed by "a"
    // this becomes 0, 0, 1, so a break at unit 2 belongs to character 1.
    std::vector<int> characterAt;
    for (size_t i = 0; i < characters.size(); ++i) {
        char16_t units[2];
        int count = 0;
        U16_APPEND_UNSAFE(units, count, characters[i].code);
        text.append(units, size_t(count));
        characterAt.resize(text.size(), int(i));
    }
    // The iterator only refers to `text`, which must stay unchanged until the loop is over. The
    // last break reported is the end of the text, where no character follows, hence the check.
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(breaks, text.data(), int(text.size()), &error);
    for (int at = ubrk_first(breaks); at != UBRK_DONE; at = ubrk_next(breaks))
        if (size_t(at) < text.size()) characters[characterAt[at]].mayBreakBefore = true;
}

/// Texts that grow and shrink are drawn from glyphs of a few fixed sizes, so that a motion makes no new ones.
float StepFor(float scale) {
    // A step serves up to 5 percent beyond itself: 1.04 still takes 1, while 1.2 takes 1.5 and is
    // drawn smaller.
    for (float step : {0.25f, 0.5f, 0.75f, 1.f, 1.5f, 2.f, 3.f, 4.f})
        if (scale <= step * 1.05f) return step;
    return 6;
}

Vertex::Rgba Times(Vertex::Rgba a, Vertex::Rgba b) {
    auto times = [](uint8_t x, uint8_t y) { return uint8_t((x * y + 127) / 255); };
    return {times(a.r, b.r), times(a.g, b.g), times(a.b, b.b), times(a.a, b.a)};
}

}  // namespace

std::function<AssetRef<Sprite>(std::string_view)> TextLayout::findSprite = &FindAsset<Sprite>;

struct TextLayout::Lines {
    TextStyle style;
    std::vector<Markup::Format> formats;
    std::vector<Icon> icons;
    std::vector<Character> characters;
    std::vector<Glyph> glyphs;
    std::vector<Line> lines;
    float fontSize = 0;
    int visible = 0;
    bool fits = true;
    Rect bounds;

    /// The shapes as they go to the draw list, made for one density: pixels an interface unit.
    std::vector<Quad> quads;
    std::vector<std::shared_ptr<const Texture>> pages;
    float density = 0;
    int edition = 0;

    Lines(std::string_view text, const TextStyle& style, const Rect& box);

    void Shape();
    void Break(float width);
    bool FitsInto(const Rect& box) const;
    void Fill(const Rect& box);
    void Balance(float width);
    float LongestWord() const;
    void Place(const Rect& box);
    int EndOfLine(int first, float width) const;
    Line MeasureLine(int first, int end) const;
    float Height() const;

    void MakeQuads(float density);
    void AddLetters(Vec2 shift, float outline, const Color* color);
    void AddIcons();

    float SizeOf(const Character& c) const {
        return formats[c.format].size > 0 ? formats[c.format].size : fontSize;
    }
};

TextLayout::Lines::Lines(std::string_view text, const TextStyle& style, const Rect& box)
    : style(style), fontSize(style.size) {
    Markup markup = Markup::Read(text, {0, style.bold, style.italic, {}}, style.rich);
    Emoji::ToIcons(markup, [](const std::string& name) { return bool(findSprite(name)); });
    formats = std::move(markup.formats);
    characters.reserve(markup.letters.size());
    for (const Markup::Letter& letter : markup.letters)
        characters.push_back({letter.code, letter.format, letter.icon});
    // A sprite that is not found leaves an empty icon rather than none, because characters refer
    // to icons by index.
    for (const std::string& name : markup.icons) {
        AssetRef<Sprite> sprite = findSprite(name);
        icons.push_back(sprite ? Icon{*sprite, sprite.Home()} : Icon{});
    }
    Shape();
    // No line gets longer than the whole text at full size, so a text that fits as one needs no
    // search for breaks. Newlines have no advance and do not disturb the sum.
    if (style.wrap && MeasureLine(0, int(characters.size())).width > box.width) FindBreaks(characters);
    Fill(box);
    if (style.wrap && style.align.x == 0.5f && lines.size() > 1) Balance(box.width);
    Place(box);
}

/// Asks the font for the glyphs of each stretch of equal letters.
void TextLayout::Lines::Shape() {
    auto isLetter = [&](const Character& c) { return c.icon < 0 && c.code != '\n'; };
    glyphs.reserve(characters.size());
    std::u32string run;
    for (size_t first = 0, end; first < characters.size(); first = end) {
        const Character& start = characters[first];
        end = first + 1;
        if (start.icon >= 0) {
            Vec2 size = icons[start.icon].sprite.size;
            characters[first].advance = size.y > 0 ? size.x / size.y * IconHeight : 0;
        }
        if (!isLetter(start)) continue;
        while (end < characters.size() && isLetter(characters[end]) &&
               formats[characters[end].format].SameLetters(formats[start.format]))
            ++end;
        run.clear();
        for (size_t i = first; i < end; ++i) run += characters[i].code;
        for (const Font::Shaped& shaped : Font::Get(formats[start.format].bold).Shape(run)) {
            Character& owner = characters[first + shaped.character];
            // Later glyphs of the same character start where the earlier ones ended, so the offset
            // must be taken before the advance grows.
            glyphs.push_back(
                {shaped.glyph, int(first) + shaped.character, shaped.offset + Vec2{owner.advance, 0}});
            owner.advance += shaped.advance;
        }
    }
}

/// A word that is wider than the whole line breaks anywhere. Blanks may stand over.
int TextLayout::Lines::EndOfLine(int first, float width) const {
    // Gives the index after the line's last character. With a width of 100 and advances of 30
    // units, "ab cd" passes the limit at "c" (120); the last break lies there, at 3, so the line
    // is "ab ".
    float pen = 0;
    int word = first;
    for (int i = first; i < int(characters.size()); ++i) {
        const Character& c = characters[i];
        if (c.code == '\n') return i;
        if (c.mayBreakBefore) word = i;
        pen += c.advance * SizeOf(c);
        // `i > first` lets at least one character into each line, however narrow the box;
        // otherwise `Break` would never get ahead.
        if (style.wrap && pen > width + Tolerance && c.code != ' ' && i > first)
            return word > first ? word : i;
    }
    return int(characters.size());
}

Line TextLayout::Lines::MeasureLine(int first, int end) const {
    Line line{first, end, 0, first == end ? fontSize : 0};
    float pen = 0;
    for (int i = first; i < end; ++i) {
        const Character& c = characters[i];
        line.size = std::max(line.size, SizeOf(c));
        pen += c.advance * SizeOf(c);
        // When wrapping, blanks at the end do not count: "a b " with 30 units each is 90 wide, not
        // 120.
        if (c.code != ' ' || !style.wrap) line.width = pen;
    }
    return line;
}

// Leaves at least one line, even for an empty text, so `lines.back()` exists. A newline belongs to
// no line, and one at the very end is followed by an empty line.
void TextLayout::Lines::Break(float width) {
    lines.clear();
    for (int first = 0;;) {
        int end = EndOfLine(first, width);
        lines.push_back(MeasureLine(first, end));
        if (end == int(characters.size())) return;
        first = characters[end].code == '\n' ? end + 1 : end;
    }
}

// Spacing stretches each line but the last: two lines of size 30 at spacing 1.5 take 54 + 36 = 90
// units.
float TextLayout::Lines::Height() const {
    float height = 0;
    for (const Line& line : lines)
        height += line.size * LineHeight * (&line == &lines.back() ? 1 : style.lineSpacing);
    return height;
}

/// Whether the text stands in the box as it is broken now.
bool TextLayout::Lines::FitsInto(const Rect& box) const {
    bool isIn = Height() <= box.height + Tolerance;
    for (const Line& line : lines) isIn = isIn && line.width <= box.width + Tolerance;
    // Rather a smaller word than a broken one.
    if (style.wrap && style.minSize > 0) isIn = isIn && LongestWord() <= box.width + Tolerance;
    return isIn;
}

/// Breaks the text into lines, smaller and smaller while it must and may shrink, and leaves out what is over.
void TextLayout::Lines::Fill(const Rect& box) {
    // Stops at the first good size, or before the next would fall below `least`. `lines`,
    // `fontSize` and `fits` stay as the last try left them.
    auto shrinkUntil = [&](float least, auto isGood) {
        for (fontSize = style.size;; --fontSize) {
            Break(box.width);
            fits = FitsInto(box);
            if (isGood() || fontSize - 1 < least) return isGood();
        }
    };
    // With size 30, minimum 20 and `unbroken` 0.8, one line is tried from 30 down to 24; failing
    // that, the second pass starts again at 30 and goes down to 20 with more lines. Without a
    // minimum each pass tries once.
    const float least = style.minSize > 0 ? style.minSize : style.size;
    // A line that is a little too long stays one.
    bool isOneLine =
        shrinkUntil(std::max(style.size * style.unbroken, least), [&] { return fits && lines.size() == 1; });
    if (!isOneLine) shrinkUntil(least, [&] { return fits; });
    visible = int(characters.size());
    while (style.cut && lines.size() > 1 && Height() > box.height + Tolerance) {
        visible = lines.back().first;
        lines.pop_back();
    }
}

// Blanks after a word add to `word` but not to `longest`. Where no breaks were sought, everything
// up to a newline counts as one word.
float TextLayout::Lines::LongestWord() const {
    float longest = 0, word = 0;
    for (const Character& c : characters) {
        if (c.mayBreakBefore || c.code == '\n') word = 0;
        word += c.advance * SizeOf(c);
        if (c.code != ' ') longest = std::max(longest, word);
    }
    return longest;
}

/// Lines in the middle look best when all are about equally long: the narrowest that need no more room.
void TextLayout::Lines::Balance(float width) {
    const size_t count = lines.size();
    float least = LongestWord(), most = width;
    // Breaking anew would bring back lines that were cut, or split a word that is wider than the
    // box in more places.
    if (visible < int(characters.size()) || least > most) return;
    // `most` stays a width known to keep the number of lines, while `least` moves up when a try
    // needs more. The last try may have been too narrow, hence the final `Break(most)`.
    for (int step = 0; step < 8; ++step) {
        float middle = (least + most) / 2;
        Break(middle);
        (lines.size() > count ? least : most) = middle;
    }
    Break(most);
}

void TextLayout::Lines::Place(const Rect& box) {
    // y grows upwards: `top` is the upper edge of the text and lines go down from it. At `align.y`
    // 0 the lower edge meets that of the box.
    float height = Height(), top = box.y + (box.height - height) * style.align.y + height;
    float left = Unlimited, right = -Unlimited;
    bounds = {0, top - height, 0, height};
    for (const Line& line : lines) {
        Vec2 pen{box.x + (box.width - line.width) * style.align.x, top - line.size * Ascent};
        left = std::min(left, pen.x);
        right = std::max(right, pen.x + line.width);
        for (int i = line.first; i < line.end; ++i) {
            characters[i].pen = pen;
            pen.x += characters[i].advance * SizeOf(characters[i]);
        }
        top -= line.size * LineHeight * style.lineSpacing;
    }
    bounds.x = left;
    bounds.width = right - left;
}

void TextLayout::Lines::MakeQuads(float wanted) {
    density = wanted;
    // Noted before any glyph is drawn, so that a change of edition during that work is noticed at
    // the next `Draw`.
    edition = Font::Edition();
    quads.clear();
    quads.reserve(glyphs.size());
    pages.clear();
    // The order is that of drawing: what is added later covers what came before. The shadow is as
    // wide as the outlined letters.
    if (style.shadow.offset != Vec2{})
        AddLetters(style.shadow.offset, style.outline.width, &style.shadow.color);
    if (style.outline.width > 0) AddLetters({}, style.outline.width, &style.outline.color);
    AddLetters({}, 0, nullptr);
    AddIcons();
}

/// Adds all letters once, in `color` or in their own. Each lands on whole pixels, so that it stays crisp.
void TextLayout::Lines::AddLetters(Vec2 shift, float outline, const Color* color) {
    for (const Glyph& glyph : glyphs) {
        if (glyph.character >= visible) break;
        const Character& c = characters[glyph.character];
        const Markup::Format& format = formats[c.format];
        Vec2 pen = (c.pen + glyph.offset * SizeOf(c) + shift) * density;
        // Narrow letters may stand on quarters of a pixel. A pen at 10.3 gives place 41, that is
        // column 10 and quarter 1; at -0.3 it gives -1, column -1 and quarter 3. Plain division
        // would leave a negative quarter there.
        int steps = c.code >= FirstWide ? 1 : 4;
        int place = int(std::floor(pen.x * float(steps) + 0.5f));
        int column = place >= 0 ? place / steps : (place - steps + 1) / steps;
        const Font::Drawn& drawn = Font::Get(format.bold)
                                       .Draw({glyph.glyph, int(std::lround(SizeOf(c) * density * 64)),
                                              int(std::lround(outline * density * 64)),
                                              (place - column * steps) * 4 / steps, format.italic});
        if (!drawn.page) continue;
        if (pages.empty() || pages.back() != drawn.page) pages.push_back(drawn.page);
        const std::optional<Color>& own = color ? std::optional(*color) : format.color;
        // Back to units of the box. `drawn.corner.y` counts downwards, so `y` is the upper edge
        // and the area begins `size.y` below it.
        float x = (float(column) + drawn.corner.x) / density;
        float y = (std::floor(pen.y + 0.5f) - drawn.corner.y) / density;
        Vec2 size = drawn.size / density;
        quads.push_back({drawn.page.get(),
                         glyph.character,
                         !own,
                         ToRgba(own.value_or(Color{})),
                         {x, y - size.y, size.x, size.y},
                         drawn.uv});
    }
}

void TextLayout::Lines::AddIcons() {
    for (int i = 0; i < visible; ++i) {
        const Character& c = characters[i];
        if (c.icon < 0 || !icons[c.icon].sprite.texture) continue;
        const Sprite& sprite = icons[c.icon].sprite;
        float size = SizeOf(c), scale = size * IconHeight / sprite.size.y;
        // The middle of the line lies 0.97 - 0.6 = 0.37 font sizes above the baseline. `cut` is
        // measured from the sprite's centre.
        Vec2 center = c.pen + Vec2{c.advance / 2, Ascent - LineHeight / 2} * size;
        Vec2 corner = center + sprite.cut.Min() * scale, extent = sprite.cut.Size() * scale;
        quads.push_back({sprite.texture, i, false, {}, {corner.x, corner.y, extent.x, extent.y}, sprite.uv});
    }
}

TextLayout::TextLayout() : TextLayout("", {}, {}) {}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, const Rect& box)
    : lines(std::make_shared<Lines>(text, style, box)) {}

Vec2 TextLayout::Measure(std::string_view text, TextStyle style, std::optional<float> width) {
    // Without a width, lines end only at newlines. Shrinking and cutting are off, so the box's
    // height of 0 does not change the size.
    style.wrap = width.has_value();
    style.minSize = 0;
    style.cut = false;
    return TextLayout(text, style, {0, 0, width.value_or(0), 0}).Bounds().Size();
}

float TextLayout::FontSize() const {
    return lines->fontSize;
}
int TextLayout::LineCount() const {
    return int(lines->lines.size());
}
int TextLayout::CharacterCount() const {
    return int(lines->characters.size());
}
int TextLayout::VisibleCharacters() const {
    return lines->visible;
}
bool TextLayout::Fits() const {
    return lines->fits;
}
const Rect& TextLayout::Bounds() const {
    return lines->bounds;
}

void TextLayout::Draw(DrawList& list, const Affine& toWorld, const Color& color, int shown) const {
    const View& view = list.Seen();
    const float scale = Length(toWorld.Up()) / view.interfaceUnit;
    if (scale <= 0 || color.a <= 0) return;
    const float step = StepFor(scale), density = view.PixelsPerUnit() * view.interfaceUnit * step;
    // Since copies share the quads, two of them drawn in turn at different densities remake them
    // each time.
    if (lines->density != density || lines->edition != Font::Edition()) lines->MakeQuads(density);

    Affine place = toWorld;
    // Whole pixels help only an upright text drawn at the very size of its glyphs. Adding 0.53
    // rather than 0.5 sends both 10.499 and 10.501 to 11, so tiny errors around half a pixel cause
    // no jump.
    if (place.b == 0 && place.c == 0 && std::abs(scale / step - 1) < 0.001f) {
        Vec2 pixel = view.ToPixels({place.tx, place.ty});
        Vec2 snapped = view.ToWorld({std::floor(pixel.x + 0.53f), std::floor(pixel.y + 0.53f)});
        place.tx = snapped.x;
        place.ty = snapped.y;
    }
    // Letters with a colour of their own, outlines, shadows and icons take just the alpha of
    // `color`.
    const Vertex::Rgba plain = ToRgba(color), faded = ToRgba({1, 1, 1, color.a});
    const std::vector<Quad>& quads = lines->quads;
    auto isShown = [shown](const Quad& quad) { return quad.character < shown; };
    // Stretches keep the order of the quads; sorting by page could put an outline over finished
    // letters.
    for (size_t first = 0, end; first < quads.size(); first = end) {
        // Neighbours on one page go to the list together.
        auto goesAlong = [&](const Quad& quad) {
            return quad.page == quads[first].page && isShown(quad) == isShown(quads[first]);
        };
        for (end = first + 1; end < quads.size() && goesAlong(quads[end]);) ++end;
        if (!isShown(quads[first])) continue;
        const int count = int(end - first);
        DrawList::Space space = list.Reserve(quads[first].page, count * 4, count * 6);
        for (size_t i = first; i < end; ++i) {
            const Quad& quad = quads[i];
            list.AddQuad(space, quad.area, quad.uv, place,
                         quad.takesColor ? plain : Times(quad.color, faded));
            space = {space.vertices + 4, space.indices + 6, space.first + 4};
        }
    }
}

}  // namespace Engine
