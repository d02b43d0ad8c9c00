/*
 * Turns a colour written as text into four float parts. A text with "#" goes straight to the hex
 * reader; any other is looked up in a table whose digits run through that same reader. NeedColor
 * turns an empty result into an exception.
 */
#include "Engine/Core/ParseColor.h"

#include <charconv>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

constexpr struct {
    std::string_view name, digits;
} Names[] = {
    {"aqua", "00ffff"},    {"black", "000000"},    {"blue", "0000ff"},      {"brown", "a52a2a"},
    {"cyan", "00ffff"},    {"darkblue", "0000a0"}, {"fuchsia", "ff00ff"},   {"gray", "808080"},
    {"green", "008000"},   {"grey", "808080"},     {"lightblue", "add8e6"}, {"lime", "00ff00"},
    {"magenta", "ff00ff"}, {"maroon", "800000"},   {"navy", "000080"},      {"olive", "808000"},
    {"orange", "ffa500"},  {"purple", "800080"},   {"red", "ff0000"},       {"silver", "c0c0c0"},
    {"teal", "008080"},    {"white", "ffffff"},    {"yellow", "ffff00"},
};

std::optional<Color> FromDigits(std::string_view digits) {
    std::string full;
    if (digits.size() == 3 || digits.size() == 4)
        for (char digit : digits) full.append(2, digit);
    else
        full = digits;
    // Doubling comes first, so "f80" grows to "ff8800" and then gets full opacity as "ff8800ff".
    if (full.size() == 6) full += "ff";
    uint32_t value = 0;
    auto [end, error] = std::from_chars(full.data(), full.data() + full.size(), value, 16);
    // The end is checked as well as the error: in "12345g78" reading stops at the "g" without
    // reporting one.
    if (full.size() != 8 || error != std::errc() || end != full.data() + full.size()) return std::nullopt;
    auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Color> ParseColor(std::string_view text) {
    if (text.starts_with('#')) return FromDigits(text.substr(1));
    // The match is exact, so "Red" finds nothing.
    for (const auto& [name, digits] : Names)
        if (text == name) return FromDigits(digits);
    return std::nullopt;
}

Color NeedColor(std::string_view text) {
    if (auto color = ParseColor(text)) return *color;
    throw std::runtime_error("no colour: " + std::string(text));
}

}  // namespace Engine
