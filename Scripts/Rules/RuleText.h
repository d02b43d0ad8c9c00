#pragma once
#include <algorithm>
#include <cctype>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Describe.h"
#include "Engine/Core/ParseNumber.h"
#include "Scripts/Framework/Numbers/Conversions.h"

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

/// The values of a rule by their places, read as whatever its kind takes them for. One that the rule lacks,
/// or that is no number, is 0.
class RuleValues {
public:
    explicit RuleValues(const std::vector<std::string>& texts) : texts(texts) {}

    size_t Count() const { return texts.size(); }
    std::string operator[](size_t place) const { return place < texts.size() ? texts[place] : ""; }
    int64_t Number(size_t place) const { return EngineExtensions::ToLong((*this)[place]); }
    /// For small numbers; cut at the point.
    int32_t Int(size_t place) const { return EngineExtensions::ToInt((*this)[place]); }
    /// Shares are of single precision, so that 0.1 of 500 is 50 and not a little more.
    float Share(size_t place) const { return EngineExtensions::ToFloat((*this)[place]); }
    double ExactShare(size_t place) const { return Engine::ParseNumber<double>((*this)[place]).value_or(0); }

private:
    const std::vector<std::string>& texts;
};

}  // namespace Game
