#pragma once
#include <string>

namespace Game {

/// A secret as it may stand in a log: its first three and last two characters.
inline std::string Masked(std::string text) {
    size_t start = text.size() > 5 ? 3 : 0, end = text.size() - (text.size() > 5 ? 2 : 0);
    return text.replace(start, end - start, end - start, '*');
}

}  // namespace Game
