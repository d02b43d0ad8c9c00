/*
 * Turns text into placed glyphs with HarfBuzz and glyphs into pixels with FreeType. Shape gives
 * distances in parts of the font size, so its results serve every size; Draw rasterizes a glyph
 * for one exact look and remembers where it lies. Both weights share one set of pages. When these
 * are full they are all let go and the edition grows, and each font forgets its remembered glyphs
 * the next time it draws.
 */
#include "Engine/Draw/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb.h>
#include <sys/mman.h>

#include <algorithm>
#include <map>
#include <stdexcept>
#include <string>
#include <unordered_map>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

constexpr int PageSize = 512;
constexpr size_t MostPages = 16;
/// Empty pixels around each glyph, so that neighbours never shine through.
constexpr int Edge = 1;

/// Whether it is a quotation mark, dots or a dash among letters: Chinese has the same ones, as wide as its
/// own.
bool IsNarrow(std::u32string_view text, size_t i) {
    constexpr std::u32string_view shared = U"‘’“”…—";
    if (shared.find(text[i]) == shared.npos) return false;
    // At the start of the text i - 1 wraps to the largest number, which the comparison with the
    // size turns away.
    auto isLetter = [&](size_t at) { return at < text.size() && text[at] > ' ' && text[at] < 0x2000; };
    return isLetter(i - 1) || isLetter(i + 1);
}

bool IsLatin(char32_t c) {
    return c >= ' ' && c <= 0xFF;
}

bool IsChinese(char32_t c) {
    return (c >= 0x4E00 && c < 0xA000) || (c > 0xFF00 && c < 0xFF60);
}

/// The pages that both weights draw their glyphs on, filled in rows from the top. They lie beside the game's
/// drawings, so that a text and the picture under it go to the card together.
struct Pages {
    // The last page is the one being filled; x and y are where the next glyph goes on it.
    std::vector<std::shared_ptr<const Atlas::Place>> pages;
    int x = 0, y = 0, rowHeight = 0;
    int edition = 0;

    /// Puts the glyph on the newest page. It comes with its edge, which it shares with its neighbours.
    Font::Drawn Add(Picture glyph) {
        // Counts one edge only, so the next glyph's edge lies over this one's. A bitmap 10 wide
        // comes as 12 and moves x by 11.
        int width = glyph.width - Edge, height = glyph.height - Edge;
        if (x + glyph.width > PageSize) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (pages.empty() || y + glyph.height > PageSize) {
            if (pages.size() == MostPages) {
                // Letting go of the pages does not pull them from under a Drawn that is still
                // held, for that shares ownership of its place.
                pages.clear();
                ++edition;
            }
            pages.push_back(Atlas::Shared().Reserve(PageSize, PageSize));
            x = y = 0;
            rowHeight = 0;
        }
        const auto& page = pages.back();
        Texture& texture = *page->texture;
        int left = page->left + x, top = page->top + y;
        Vec2 share{1.f / float(texture.Width()), 1.f / float(texture.Height())};
        Vec2 size{float(glyph.width - 2 * Edge), float(glyph.height - 2 * Edge)};
        // Must be worked out before the glyph is moved away below. The page pointer leads to the
        // texture but keeps the whole place in the atlas alive.
        Font::Drawn drawn{
            {page, &texture},
            {float(left + Edge) * share.x, float(top + Edge) * share.y, size.x * share.x, size.y * share.y},
            {},
            size};
        texture.Replace(left, top, std::move(glyph));
        x += width;
        rowHeight = std::max(rowHeight, height);
        return drawn;
    }
};

Pages& ThePages() {
    static Pages pages;
    return pages;
}

struct LookHash {
    size_t operator()(const Font::Look& look) const {
        size_t hash = look.glyph;
        for (int part : {look.size, look.outline, look.quarter, int(look.slanted)})
            hash = hash * 1000003 + size_t(part);
        return hash;
    }
};

Picture ToPicture(const FT_Bitmap& bitmap) {
    const int width = int(bitmap.width), height = int(bitmap.rows);
    Picture picture(width + 2 * Edge, height + 2 * Edge);
    // Rows of the bitmap may be longer than its width, hence the pitch. White everywhere, with the
    // coverage as alpha.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            picture.At(x + Edge, y + Edge) = {255, 255, 255, bitmap.buffer[y * bitmap.pitch + x]};
    return picture;
}

}  // namespace

struct Font::Data {
    /// The whole file, mapped once for both libraries.
    hb_blob_t* file;
    /// One for each font, since both may be opened on another thread.
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    float unitsPerEm = 1000;
    std::unordered_map<Look, Drawn, LookHash> drawn;
    // The edition of the pages that `drawn` points to.
    int edition = 0;
    /// How letters stand that were placed before: alone, or before another one.
    std::map<std::pair<hb_script_t, std::u32string>, Shaped> known;

    Data(const std::string& path, int index) : file(hb_blob_create_from_file(path.c_str())) {
        // So that nothing is lost when its memory is given back.
        hb_blob_make_immutable(file);
        if (FT_Init_FreeType(&library)) throw std::runtime_error("cannot start the font library");
        unsigned length;
        auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file, &length));
        // FreeType reads from these bytes without copying them, so the blob has to outlive the
        // face.
        if (FT_New_Memory_Face(library, bytes, FT_Long(length), index, &face))
            throw std::runtime_error("the font " + path + " is missing: install the package fonts-noto-cjk");
        hb_face_t* shapes = hb_face_create(file, unsigned(index));
        shaper = hb_font_create(shapes);
        hb_face_destroy(shapes);
        unitsPerEm = float(face->units_per_EM);
    }
    // Users go before what they use: the face before its library, and the file last.
    ~Data() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaper);
        FT_Done_Face(face);
        FT_Done_FreeType(library);
        hb_blob_destroy(file);
    }

    /// Fills the buffer, and returns the script that the text is taken for.
    hb_script_t Read(std::u32string_view text);
    /// Places what was read.
    std::vector<Shaped> Place(std::u32string_view text);
    Drawn Rasterize(const Look& look);
};

std::string Font::File(bool bold) {
    return std::string("/usr/share/fonts/opentype/noto/NotoSansCJK-") + (bold ? "Bold" : "Regular") + ".ttc";
}

Font::Font(bool bold) : data(std::make_unique<Data>(File(bold), NumberInFile)) {}

Font::~Font() = default;

Font& Font::Get(bool bold) {
    if (bold) {
        static Font strong(true);
        return strong;
    }
    static Font plain(false);
    return plain;
}

void Font::Rest() {
    for (bool bold : {false, true}) {
        unsigned length;
        const char* bytes = hb_blob_get_data(Get(bold).data->file, &length);
        // The file is mapped from its beginning, so the address lies on a page boundary, as
        // madvise demands. What is dropped comes back from the file at the next touch.
        madvise(const_cast<char*>(bytes), length, MADV_DONTNEED);
    }
}

int Font::Edition() {
    return ThePages().edition;
}

std::optional<float> Font::Advance(char32_t character, float size) {
    hb_codepoint_t glyph;
    // Looks the character up without shaping, so neighbours have no influence. With 1000 units to
    // the em, 500 units at size 20 give 10.
    if (!hb_font_get_nominal_glyph(data->shaper, character, &glyph)) return std::nullopt;
    return float(hb_font_get_glyph_h_advance(data->shaper, glyph)) / data->unitsPerEm * size;
}

// Plain Latin and Chinese is put together from remembered letters: "AVA中" asks for "AV", "VA", "A"
// and "中", and takes the first glyph of each. Anything else, such as curly quotes, is placed as a
// whole, because there the neighbours matter.
std::vector<Font::Shaped> Font::Shape(std::u32string_view text) {
    const hb_script_t script = data->Read(text);
    auto isSimple = [](char32_t c) { return IsLatin(c) || IsChinese(c); };
    if (!std::all_of(text.begin(), text.end(), isSimple)) return data->Place(text);
    std::vector<Shaped> shaped;
    shaped.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        // All that moves a Latin letter is another one after it, and nothing moves a Chinese one.
        const bool isPair = i + 1 < text.size() && IsLatin(text[i]) && IsLatin(text[i + 1]);
        const std::u32string letters(text.substr(i, isPair ? 2 : 1));
        auto [place, isNew] = data->known.try_emplace({script, letters});
        if (isNew) {
            data->Read(letters);
            // A letter or two may be taken for another script than the whole text, so the guess is
            // overruled. The script is also part of the key.
            hb_buffer_set_script(data->buffer, script);
            place->second = data->Place(letters).front();
        }
        shaped.push_back(place->second);
        // The remembered glyph counts from its own pair, not from this text.
        shaped.back().character = int(i);
    }
    return shaped;
}

// Has to come before each Place, since shaping replaces the characters in the buffer with glyphs.
// The direction is set after the guess, which could otherwise choose right to left.
hb_script_t Font::Data::Read(std::u32string_view text) {
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    return hb_buffer_get_script(buffer);
}

std::vector<Font::Shaped> Font::Data::Place(std::u32string_view text) {
    // Ligatures are off: one would swallow the second letter of a pair, and Shape keeps only the
    // first glyph.
    std::vector<hb_feature_t> features{{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)}};
    for (unsigned i = 0; i < text.size(); ++i)
        if (IsNarrow(text, i)) features.push_back({HB_TAG('p', 'w', 'i', 'd'), 1, i, i + 1});
    hb_shape(shaper, buffer, features.data(), unsigned(features.size()));
    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    std::vector<Shaped> shaped(count);
    for (unsigned i = 0; i < count; ++i)
        shaped[i] = {infos[i].codepoint,
                     int(infos[i].cluster),
                     float(places[i].x_advance) / unitsPerEm,
                     {float(places[i].x_offset) / unitsPerEm, float(places[i].y_offset) / unitsPerEm}};
    return shaped;
}

const Font::Drawn& Font::Draw(const Look& look) {
    // The other weight may have used up the pages since the last call.
    if (data->edition != Edition()) {
        data->drawn.clear();
        data->edition = Edition();
    }
    if (auto found = data->drawn.find(look); found != data->drawn.end()) return found->second;
    Drawn drawn = data->Rasterize(look);
    // Rasterize itself may have begun the pages anew. Then the older entries go, while the new
    // glyph already lies on a new page and is kept. The returned reference holds until the next
    // such clearing.
    if (data->edition != Edition()) {
        data->drawn.clear();
        data->edition = Edition();
    }
    return data->drawn[look] = std::move(drawn);
}

Font::Drawn Font::Data::Rasterize(const Look& look) {
    // At 72 dots per inch a point is a pixel, so a size of 1280 means 20 pixels.
    FT_Set_Char_Size(face, look.size, look.size, 72, 72);
    FT_Glyph glyph;
    if (FT_Load_Glyph(face, look.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
        FT_Get_Glyph(face->glyph, &glyph))
        return {};
    if (look.slanted) {
        // In 16.16 fixed point: 0x3800 is 0.21875, so a point 16 pixels above the baseline moves
        // 3.5 to the right.
        FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
        FT_Glyph_Transform(glyph, &slant, nullptr);
    }
    if (look.outline) {
        FT_Stroker stroker;
        FT_Stroker_New(library, &stroker);
        FT_Stroker_Set(stroker, look.outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Replaces the glyph with its outer border, which is filled when drawn, and frees the old
        // one.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    // In 64ths of a pixel: quarter 3 gives 48, which is 0.75.
    FT_Vector shift{look.quarter * 16, 0};
    Drawn drawn;
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true)) {
        auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(glyph);
        // A blank has no width and gets no page. The widest that passes is 510, which fills the
        // 512 exactly with both edges.
        if (bitmap->bitmap.width && bitmap->bitmap.width < PageSize - Edge &&
            bitmap->bitmap.rows < PageSize - Edge)
            drawn = ThePages().Add(ToPicture(bitmap->bitmap));
        drawn.corner = {float(bitmap->left), float(-bitmap->top)};
    }
    FT_Done_Glyph(glyph);
    return drawn;
}

}  // namespace Engine
