#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Format.h"
#include "Engine/Core/Math.h"

namespace Game {

/// Numbers from the texts of tables and records. What is no number, or too large for the type, gives the
/// default. Blanks around it and a sign are fine.
namespace EngineExtensions {

/// Cut at the point: "12.7" is 12.
int32_t ToInt(std::string_view text, int32_t defaultValue = 0);
/// Not cut: "12.7" is no whole number.
int64_t ToLong(std::string_view text, int64_t defaultValue = 0);
float ToFloat(std::string_view text, float defaultValue = 0);

}  // namespace EngineExtensions

namespace ExtendMethods {

inline int32_t _ToInt(std::string_view text, int32_t defaultValue = 0) {
    return EngineExtensions::ToInt(text, defaultValue);
}
inline int64_t _ToLong(std::string_view text, int64_t defaultValue = 0) {
    return EngineExtensions::ToLong(text, defaultValue);
}
inline float _ToFloat(std::string_view text, float defaultValue = 0) {
    return EngineExtensions::ToFloat(text, defaultValue);
}

/// The text that the player reads for a language key.
std::string _ToLanguage(std::string_view key);
std::string _ToLanguageChinese(std::string_view key);
std::string _ToLanguageEnglish(std::string_view key);

/// An amount in short: "1.9K".
std::string _ToBigNumStr(std::string_view digits);
std::string _ToBigNumStr(int64_t amount);

/// The text without emoji, dingbats and characters that have no common meaning.
std::string _FilterEmoji(std::string_view text);
/// The tag that shows a sprite within a text.
std::string _ToSpriteText(std::string_view spriteName);
/// "#RRGGBB" or "#RRGGBBAA", also without the "#". An empty text is white, one that is no colour transparent.
Engine::Color _ToColor(std::string_view text);
/// What follows the last separator; the whole text when there is none.
std::string _SplitLast(std::string_view text, char separator);
/// What stands before the first separator; the whole text when there is none.
std::string _SubString(std::string_view text, char separator);

/// The items in one text, without separators at its end.
template <class T>
std::string GetString(const std::vector<T>& items, char separator) {
    std::string text;
    for (auto& item : items) text += Engine::ToText(item) + separator;
    text.erase(text.find_last_not_of(separator) + 1);
    return text;
}

/// The two largest parts of a time: "1天3时", "5分9秒", "42秒".
std::string _ToDayHourMin(int64_t seconds);
/// "01:15"; minutes go beyond 59.
std::string _ToMinSecond(int64_t seconds);

}  // namespace ExtendMethods
}  // namespace Game
