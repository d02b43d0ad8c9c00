/*
 * Shortens an amount by counting its digits, without ever turning it into a number.
 */
#include "Scripts/Framework/Numbers/BigNumTool.h"

namespace Game {

std::string BigNumTool::GetValue(std::string_view digits) {
    static constexpr std::string_view suffixes[] = {"K", "M", "B", "T", "Q", "Aa", "Ab", "Ac", "Ad", "Ae"};
    if (digits.find('-') != digits.npos) return "0";
    if (digits.size() < 4) return std::string(digits);
    // Five digits, as in 12345, give group 0 and kept 2: "12.3K". `kept` runs from 1 to 3, so a
    // digit for the decimal remains.
    size_t group = (digits.size() - 4) / 3, kept = (digits.size() - 1) % 3 + 1;
    if (group >= std::size(suffixes)) return "";
    std::string text(digits.substr(0, kept));
    text += '.';
    text += digits[kept];
    text += suffixes[group];
    return text;
}

}  // namespace Game
