/*
 * Converts between UTF-8 and UTF-32 and checks UTF-8 with ICU's macros, which move the index past
 * what they read, so the reading loops have no step of their own.
 */
#include "Engine/Core/Unicode.h"

#include <unicode/utf8.h>

namespace Engine {

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    for (size_t at = 0; at < text.size();) {
        UChar32 code;
        U8_NEXT_OR_FFFD(text.data(), at, text.size(), code);
        characters += char32_t(code);
    }
    return characters;
}

std::string ToUtf8(std::u32string_view characters) {
    std::string text;
    for (char32_t code : characters) {
        // No code point takes more than four bytes in UTF-8.
        char bytes[4];
        size_t length = 0;
        U8_APPEND_UNSAFE(bytes, length, code);
        text.append(bytes, length);
    }
    return text;
}

bool IsUtf8(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        UChar32 code;
        U8_NEXT(text.data(), at, text.size(), code);
        // U8_NEXT reports damage as a negative code, so a U+FFFD that truly stands in the text
        // still passes.
        if (code < 0) return false;
    }
    return true;
}

std::string_view SkipByteOrderMark(std::string_view text) {
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    return text;
}

}  // namespace Engine
