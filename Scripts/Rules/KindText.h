#pragma once
#include <algorithm>
#include <cctype>
#include <cstdint>
#include <optional>
#include <string_view>

#include "Engine/Core/Describe.h"
#include "Engine/Core/ParseNumber.h"

namespace Game {

/// The kind of a rule as tables write it: exactly a member's name, or its number. A number that no member has
/// is a kind too; who meets it says so in the log.
template <class Kind>
std::optional<Kind> ParseKind(std::string_view text) {
    if (auto member = Engine::FromText<Kind>(text)) return member;
    if (auto number = Engine::ParseNumber<int32_t>(text)) return Kind(*number);
    return {};
}

/// No kind, or "null" or "nil" in any letters: there is no rule.
inline bool IsNoKind(std::string_view text) {
    auto reads = [=](std::string_view word) {
        return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                          [](char a, char b) { return std::tolower(uint8_t(a)) == b; });
    };
    return reads("") || reads("null") || reads("nil");
}

}  // namespace Game
