#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Math.h"

namespace Engine {

/// A text taken apart into letters, their formats and the names of the icons between them. Understands
/// <color=…>, <b>, <i>, <size=…> and <sprite name=…>. A lone closing tag changes nothing, an open tag holds
/// to the end, and what is no tag is text.
struct Markup {
    struct Format {
        float size = 0;  ///< 0: that of the whole text
        bool bold = false, italic = false;
        std::optional<Color> color;

        bool SameLetters(const Format& o) const {
            return size == o.size && bold == o.bold && italic == o.italic;
        }
    };
    struct Letter {
        char32_t code;
        int format;
        int icon = -1;  ///< an index into `icons` instead of a letter
    };
    std::vector<Format> formats;
    std::vector<Letter> letters;
    std::vector<std::string> icons;

    /// Without `rich`, tags are text.
    static Markup Read(std::string_view text, const Format& start, bool rich);
    /// Puts an icon in the letter's place. Lines break around it as around a Chinese character.
    void ShowIcon(Letter& letter, std::string name) {
        letter.code = U'文';
        letter.icon = int(icons.size());
        icons.push_back(std::move(name));
    }
};

}  // namespace Engine
