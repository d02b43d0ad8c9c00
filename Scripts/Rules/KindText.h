#pragma once
#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

#include "Engine/Core/Describe.h"

namespace Game {

/// The kind of a rule as tables write it: exactly a member's name, or its number. A number that no member has
/// is a kind too; who meets it says so in the log.
template <class Kind>
std::optional<Kind> ParseKind(std::string_view text) {
    if (auto member = Engine::FromText<Kind>(text)) return member;
    int32_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return {};
    return Kind(number);
}

/// An empty kind, and "null" or "nil" in any letters: there is no rule.
bool IsNoKind(std::string_view text);

}  // namespace Game
