#pragma once
#include <string>
#include <string_view>

namespace Game {

/// Shortens large amounts for display.
struct BigNumTool {
    /// "1999" becomes "1.9K": one decimal, cut and not rounded, and a suffix for each three digits. Below
    /// 1000 the digits stay; a negative amount shows as "0"; more than 33 digits have no short form and give
    /// "".
    static std::string GetValue(std::string_view digits);
};

}  // namespace Game
