#pragma once
#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>
#include <type_traits>

namespace Engine {

constexpr std::string_view Blanks = " \t\r\n\v\f";

/// The text without the blanks around it, or without other characters.
constexpr std::string_view Trim(std::string_view text, std::string_view what = Blanks) {
    size_t first = text.find_first_not_of(what);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(what) - first + 1);
}

/// The number that a text is, with blanks around it and a sign if it likes. Nothing for any other text, and
/// for a number that the type can't hold.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(number)) return {};
    return number;
}

}  // namespace Engine
