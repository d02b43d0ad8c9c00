/*
 * Holds the texts of the loaded tables by key and turns a key into text with its escapes resolved.
 * Tables enter through AddLanguage, which copies each row into the map; GetText then finds the
 * row, picks the language and unescapes. Texts are stored as they are written, so unescaping
 * happens at each read. Keys asked for before their table was added come back as they are.
 */
#include "Scripts/Tables/LanguageMgr.h"

#include <charconv>

#include "Engine/Core/ParseNumber.h"
#include "Engine/Core/Unicode.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/LanguageCfgs.h"

namespace Game {
namespace {

/// Reads digits of a number and takes them from the text. None when there are fewer than `least`.
std::optional<char32_t> TakeNumber(std::string_view& text, size_t least, size_t most, int base) {
    uint32_t number = 0;
    auto digits = text.substr(0, most);
    // Without a single digit the end stays at the start, the count is 0 and the text is left
    // alone. Callers ask for four hex digits at most, so the number cannot overflow.
    auto end = std::from_chars(digits.data(), digits.data() + digits.size(), number, base).ptr;
    auto count = size_t(end - digits.data());
    if (count < least) return {};
    text.remove_prefix(count);
    return number;
}

/// The character that an escape stands for, without its backslash; it is taken from the text. None, and the
/// text as it was, for what is no escape.
std::optional<char32_t> TakeEscape(std::string_view& text) {
    constexpr std::string_view letters = "abefnrtv", meanings = "\a\b\x1b\f\n\r\t\v";
    if (text.empty()) return {};
    // Work goes on in a copy, so a failed escape leaves the text untouched. The first character is
    // skipped as the escape's letter; octal starts over from the text, because there it is already
    // a digit: 101 gives 65, an A.
    std::string_view rest = text.substr(1);
    std::optional<char32_t> character;
    if (size_t place = letters.find(text[0]); place != std::string_view::npos)
        character = char32_t(meanings[place]);
    else if (text[0] == 'u')
        character = TakeNumber(rest, 4, 4, 16);
    else if (text[0] == 'x')
        character = TakeNumber(rest, 2, 2, 16);
    else if (text[0] >= '0' && text[0] <= '7')
        character = TakeNumber(rest = text, 1, 3, 8);
    else if (!isalnum(uint8_t(text[0])) && uint8_t(text[0]) < 0x80)
        character = char32_t(text[0]);
    // A character beyond the first plane comes as two halves.
    if (character && *character >= 0xD800 && *character < 0xDC00 && rest.starts_with("\\u")) {
        // The second half is read from another copy, so that if it doesn't fit, rest still stands
        // before it.
        std::string_view second = rest.substr(2);
        auto low = TakeNumber(second, 4, 4, 16);
        if (low && *low >= 0xDC00 && *low < 0xE000) {
            // Each half carries ten bits: D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
            character = 0x10000 + ((*character - 0xD800) << 10) + (*low - 0xDC00);
            rest = second;
        }
    }
    // A half without its partner is no character and has no UTF-8 form, so it is refused and stays
    // in the text as written.
    if (character && (*character < 0xD800 || *character >= 0xE000))
        text = rest;
    else
        character.reset();
    return character;
}

std::string Unescape(std::string_view text) {
    std::string plain;
    for (size_t place; (place = text.find('\\')) != std::string_view::npos;) {
        plain += text.substr(0, place);
        text.remove_prefix(place + 1);
        auto character = TakeEscape(text);
        // When there is no escape only the backslash is put back, and the search goes on behind
        // it. Resolved characters are not searched again: two backslashes and an n become one
        // backslash and an n, not a line break.
        plain += character ? Engine::ToUtf8({&*character, 1}) : "\\";
    }
    return plain.append(text);
}

}  // namespace

LanguageMgr::LanguageMgr() = default;
LanguageMgr::~LanguageMgr() = default;

void LanguageMgr::OnSingletonInit() {
    // Other languages than these two mean the player's own, looked up at the time of the call.
    Neighbours::GetText = [](std::string_view key, Neighbours::Language language) {
        switch (language) {
            case Neighbours::Language::Chinese:
                return Instance().GetText(key, MultiLanguageType::Chinese);
            case Neighbours::Language::English:
                return Instance().GetText(key, MultiLanguageType::English);
            default:
                return Instance().GetText(key);
        }
    };
}

void LanguageMgr::Init() {
    // A language that was chosen earlier is kept.
    if (Language == MultiLanguageType::None) Language = MultiLanguageType::Chinese;
}

void LanguageMgr::AddLanguage(const LanguageCfgs& table) {
    for (auto* row : table.DesList()) AddLanguage(*row);
}

void LanguageMgr::AddLanguage(const ILanguageData& texts) {
    auto rows = texts.GetLanguages();
    if (rows.empty()) Log::e("missing language ");
    for (auto* row : rows) {
        auto [held, isNew] = _LanguageData.try_emplace(row->ID, *row);
        if (!isNew)
            Log::w("发现重复多语言ID=" + row->ID + ",即将忽略已有内容:" + held->second.Chinese +
                   ",希望替换为:" + row->Chinese);
    }
}

std::string LanguageMgr::GetText(std::string_view key, std::optional<MultiLanguageType> language) const {
    if (!isShowLanguage) return std::string(key);
    if (key.empty()) return Log::e("多语言ID为空"), "";
    // Only the search uses the trimmed key; a key that isn't found comes back with its blanks.
    auto found = _LanguageData.find(std::string(Engine::Trim(key)));
    return found == _LanguageData.end() ? std::string(key) : Get(found->second, language);
}

std::string LanguageMgr::Get(const LanguageCfg& row, std::optional<MultiLanguageType> language) const {
    return Unescape(row.In(language.value_or(Language)));
}

void LanguageMgr::ChangeLanguage(MultiLanguageType language) {
    Log::w("Change Language " + ToText(language));
    // Set before the broadcast, so that listeners who fetch their texts again already get the new
    // language.
    Language = language;
    MEventCentre::Broadcast(MEventType::OnLanguageChanged_NoArgs);
}

}  // namespace Game
