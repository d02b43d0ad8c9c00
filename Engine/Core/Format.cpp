/*
 * Fills numbered places in one pass from left to right, so braces inside an inserted value are
 * never read as places.
 */
#include "Engine/Core/Format.h"

#include <charconv>

namespace Engine {

std::string Format(std::string_view pattern, std::initializer_list<std::string> values) {
    std::string text;
    while (!pattern.empty()) {
        size_t open = pattern.find('{');
        text += pattern.substr(0, open);
        if (open == pattern.npos) break;
        pattern.remove_prefix(open);
        size_t close = pattern.find('}'), place = 0;
        const char* end = pattern.data() + std::min(close, pattern.size());
        auto [read, error] = std::from_chars(pattern.data() + 1, end, place);
        // The number must fill the braces: "{1a}" and "{}" stay text. Only their opening brace is
        // consumed, so "{{0}" still fills the inner place.
        if (close != pattern.npos && error == std::errc{} && read == end && place < values.size()) {
            text += values.begin()[place];
            pattern.remove_prefix(close + 1);
        } else {
            text += '{';
            pattern.remove_prefix(1);
        }
    }
    return text;
}

}  // namespace Engine
