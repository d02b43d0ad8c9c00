/*
 * Swaps emoji sequences in a marked-up text for the icons that draw them. ToIcons first looks
 * whether the text has any sign at all; only then does the Replacer walk the letters once.
 * IsPicture decides whether a letter begins an emoji, Find measures how far its sequence reaches,
 * and what is kept goes to a new list, which takes the place of the old one at the end.
 */
#include "Engine/Draw/Emoji.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <cstdio>

#include "Engine/Draw/Font.h"

namespace Engine {
namespace {

constexpr char32_t Joiner = 0x200D, AsPicture = 0xFE0F, Keycap = 0x20E3;
constexpr char32_t FirstFlagLetter = 0x1F1E6, LastFlagLetter = 0x1F1FF;

bool Is(char32_t character, UProperty property) {
    return u_hasBinaryProperty(UChar32(character), property);
}

class Replacer {
public:
    Replacer(Markup& markup, const std::function<bool(const std::string&)>& isDrawn)
        : markup(markup), letters(markup.letters), isDrawn(isDrawn) {}

    void Run() {
        std::vector<Markup::Letter> replaced;
        for (size_t i = 0; i < letters.size();) {
            Markup::Letter letter = letters[i];
            // What is an icon already, or no picture, is passed by itself. When only the beginning
            // of a sequence has a drawing, the walk goes on right behind that, so the rest gets
            // its own chance.
            auto [name, end] = letter.icon < 0 && IsPicture(i) ? Find(i) : Found{"", i + 1};
            if (!name.empty()) {
                markup.ShowIcon(letter, "Emoji_" + name);
            } else if (letter.code >= FirstFlagLetter && letter.code <= LastFlagLetter) {
                // Countries have no flags here, but letters.
                letter.code = letter.code - FirstFlagLetter + 'A';
            }
            if (letter.icon >= 0 || (letter.code != AsPicture && letter.code != Joiner))
                replaced.push_back(letter);
            i = end;
        }
        letters = std::move(replaced);
    }

private:
    struct Found {
        std::string name;
        size_t end;
    };

    // Zero past the end and for icons, so that looking ahead needs no checks and no sequence runs
    // across an icon.
    char32_t At(size_t place) const {
        return place < letters.size() && letters[place].icon < 0 ? letters[place].code : 0;
    }

    bool IsPicture(size_t place) const {
        char32_t character = At(place), next = At(place + 1);
        if (next == AsPicture || next == Keycap) return true;
        // Digits, # and * are emoji to Unicode too, so below 0x2000 only a mark that follows makes
        // a picture.
        if (character < 0x2000 || !Is(character, UCHAR_EMOJI)) return false;
        return Is(character, UCHAR_EMOJI_PRESENTATION) || next == Joiner || Is(next, UCHAR_EMOJI_MODIFIER) ||
               !Font::Get(false).Advance(character, 1);
    }

    /// The longest sequence from there on that has a drawing; no name when there is none.
    Found Find(size_t place) const {
        Found found{"", place + 1};
        std::string name;
        while (true) {
            char code[12];
            std::snprintf(code, sizeof code, "%04x", unsigned(At(place)));
            name += code;
            for (place++; At(place) == AsPicture || Is(At(place), UCHAR_EMOJI_MODIFIER); place++) {
            }
            if (At(place) == Keycap) {
                name += "-20e3";
                place++;
            }
            // Asked at every joint, since the longer sequence may lack a drawing: 1f469, 200d,
            // 1f373 asks for "Emoji_1f469", then for "Emoji_1f469-200d-1f373".
            if (isDrawn("Emoji_" + name)) found = {name, place};
            if (At(place) != Joiner || !Is(At(place + 1), UCHAR_EMOJI)) return found;
            name += "-200d-";
            place++;
        }
    }

    Markup& markup;
    std::vector<Markup::Letter>& letters;
    const std::function<bool(const std::string&)>& isDrawn;
};

}  // namespace

bool Emoji::IsPart(char32_t character) {
    return character == Joiner || character == AsPicture || character == Keycap ||
           (character >= 0x2000 && Is(character, UCHAR_EMOJI));
}

void Emoji::ToIcons(Markup& markup, const std::function<bool(const std::string&)>& isDrawn) {
    // Most texts have no signs at all.
    auto isSign = [](const Markup::Letter& letter) {
        return letter.code >= 0x1F000 || (letter.code >= 0x2000 && letter.code < 0x3000);
    };
    if (std::any_of(markup.letters.begin(), markup.letters.end(), isSign)) Replacer(markup, isDrawn).Run();
}

}  // namespace Engine
