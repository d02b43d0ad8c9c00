#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Math.h"

namespace Engine {

class Texture;

/// One weight of the game's typeface, which covers Latin, Chinese, Japanese and Korean. Sizes and distances
/// are independent of the screen; glyphs are drawn at the size in pixels at which they appear.
class Font {
public:
    static Font& Get(bool bold);
    /// Both weights take no memory for their files until they are read again.
    static void Rest();
    /// Where it lies.
    static std::string File(bool bold);
    /// Of the fonts in that file, the one with the Chinese way of writing what Asian languages share.
    static constexpr int NumberInFile = 2;

    /// How far the character moves the pen, or nothing when the font cannot describe it.
    std::optional<float> Advance(char32_t character, float size);

    struct Shaped {
        uint32_t glyph;
        /// Which character of the text it belongs to.
        int character;
        /// In parts of the font size.
        float advance;
        Vec2 offset;
    };
    /// Chooses and places the glyphs of a piece of text.
    std::vector<Shaped> Shape(std::u32string_view text);

    /// A glyph as it lies on a page of drawn glyphs. Without a page there is nothing to draw.
    struct Drawn {
        std::shared_ptr<const Texture> page;
        Rect uv;
        /// The upper left corner from the pen, y downwards, and the size, in pixels.
        Vec2 corner, size;
    };
    struct Look {
        uint32_t glyph;
        /// In 64ths of a pixel.
        int size;
        /// Widened by so much all around, in 64ths of a pixel.
        int outline = 0;
        /// Where between two pixels the pen stands, in quarters.
        int quarter = 0;
        bool slanted = false;
        bool operator==(const Look&) const = default;
    };
    const Drawn& Draw(const Look& look);

    /// Grows when the pages were full and drawing began anew: glyphs taken before may be let go.
    static int Edition();

private:
    explicit Font(bool bold);
    ~Font();
    struct Data;
    std::unique_ptr<Data> data;
};

}  // namespace Engine
