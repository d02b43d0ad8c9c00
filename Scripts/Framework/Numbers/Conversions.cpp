/*
 * Turns texts and amounts into numbers, language texts, sprite tags, colours, parts of texts and
 * times. The functions keep no state of their own, and most are thin steps over the engine's
 * parsers, Neighbours or BigNumTool. Number parsing falls back to the caller's default, while the
 * display functions build a new string.
 */
#include "Scripts/Framework/Numbers/Conversions.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "Engine/Core/ParseColor.h"
#include "Engine/Core/ParseNumber.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Numbers/BigNumTool.h"

namespace Game {

using Engine::Color;
using Engine::Format;

int32_t EngineExtensions::ToInt(std::string_view text, int32_t defaultValue) {
    size_t point = text.find('.');
    // Only a single point is cut. "1.2.3" goes to the parser whole, so that it isn't taken for 1.
    if (point != text.npos && text.find('.', point + 1) == text.npos) text = text.substr(0, point);
    return Engine::ParseNumber<int32_t>(text).value_or(defaultValue);
}

int64_t EngineExtensions::ToLong(std::string_view text, int64_t defaultValue) {
    return Engine::ParseNumber<int64_t>(text).value_or(defaultValue);
}

float EngineExtensions::ToFloat(std::string_view text, float defaultValue) {
    return Engine::ParseNumber<float>(text).value_or(defaultValue);
}

namespace ExtendMethods {

std::string _ToLanguage(std::string_view key) {
    return Neighbours::GetText(key, Neighbours::Language::Current);
}

std::string _ToLanguageChinese(std::string_view key) {
    return Neighbours::GetText(key, Neighbours::Language::Chinese);
}

std::string _ToLanguageEnglish(std::string_view key) {
    return Neighbours::GetText(key, Neighbours::Language::English);
}

std::string _ToBigNumStr(std::string_view digits) {
    return BigNumTool::GetValue(digits);
}

std::string _ToBigNumStr(int64_t amount) {
    // The minus sign stays in the text, so a negative amount comes back as "0".
    return BigNumTool::GetValue(std::to_string(amount));
}

std::string _FilterEmoji(std::string_view text) {
    std::string kept;
    for (int32_t at = 0, length = int32_t(text.size()); at < length;) {
        int32_t start = at;
        UChar32 character;
        // Moves `at` behind one whole character, which is why `start` was saved; the bytes between
        // them are copied unchanged. Ill-formed UTF-8 gives a negative character.
        U8_NEXT(text.data(), at, length, character);
        bool isDingbat = character >= 0x2702 && character <= 0x27B0;
        // Everything above 0xFFFF is dropped as if it were a surrogate, emoji and rare ideographs
        // alike, and so are ill-formed bytes.
        bool isBeyondBasicPlane = character > 0xFFFF || character < 0;
        int8_t type = isBeyondBasicPlane ? int8_t(U_SURROGATE) : u_charType(character);
        if (!isDingbat && type != U_SURROGATE && type != U_PRIVATE_USE_CHAR && type != U_UNASSIGNED)
            kept += text.substr(size_t(start), size_t(at - start));
    }
    return kept;
}

std::string _ToSpriteText(std::string_view spriteName) {
    // This only reports; the name is wrapped once more all the same.
    if (spriteName.find("<Sprite=") != spriteName.npos) Log::e("==图文混排重复转换");
    return Format("<Sprite={0}/>", spriteName);
}

Color _ToColor(std::string_view text) {
    if (text.empty()) return {1, 1, 1, 1};
    std::string code(text);
    // Reading the first character relies on the empty text having returned above.
    if (code[0] != '#') code.insert(0, "#");
    return Engine::ParseColor(code).value_or(Color{0, 0, 0, 0});
}

std::string _SplitLast(std::string_view text, char separator) {
    // Without a separator, npos + 1 wraps to 0 and the whole text is kept.
    return std::string(text.substr(text.rfind(separator) + 1));
}

std::string _SubString(std::string_view text, char separator) {
    return std::string(text.substr(0, text.find(separator)));
}

std::string _ToDayHourMin(int64_t value) {
    // Each count is a total, not a remainder, hence the modulo below: 97200 seconds are 27 hours,
    // so 1 day and 27 % 24 = 3 hours. A smaller part of 0 is still shown.
    int32_t seconds = int32_t(value), minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    if (days > 0) return Format("{0}天{1}时", days, hours % 24);
    if (hours > 0) return Format("{0}时{1}分", hours, minutes % 60);
    if (minutes > 0) return Format("{0}分{1}秒", minutes, seconds % 60);
    return Format("{0}秒", seconds);
}

std::string _ToMinSecond(int64_t value) {
    int32_t seconds = int32_t(value);
    // Pads but never cuts: 3675 seconds give "61:15".
    auto twoDigits = [](int32_t number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60);
}

}  // namespace ExtendMethods
}  // namespace Game
