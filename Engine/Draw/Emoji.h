#pragma once
#include <functional>
#include <string>

#include "Engine/Draw/Markup.h"

namespace Engine {

/// Emoji in texts are drawings, called by their characters in hexadecimal: "Emoji_1f600",
/// "Emoji_1f469-200d-1f373". Shades of skin share one.
struct Emoji {
    /// Whether the character is one, or joins or changes others.
    static bool IsPart(char32_t character);
    /// Puts an icon in the place of each emoji that has a drawing. What a font can show as a plain sign stays
    /// one unless the text asks for the picture.
    static void ToIcons(Markup& markup, const std::function<bool(const std::string& name)>& isDrawn);
};

}  // namespace Engine
