/*
 * Checks names that players type, shortens texts and makes up random Chinese words. CheckName runs
 * the tests in order and stops at the first that fails; the two searches return what they found,
 * and an empty string means nothing was found.
 */
#include "Scripts/UI/Controls/InputFieldHelp.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "Engine/Assets/Resources.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/Unicode.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(InputFieldHelp)

namespace {

struct BannedWords {
    std::vector<std::string> words;
    DESCRIBE(BannedWords, Plain, words)
};

}  // namespace

// Read at the first call and kept from then on. If the list can't be loaded it stays empty, and no
// word is refused.
const std::vector<std::string>& InputFieldHelp::SensitiveWords() {
    static const BannedWords _SensitiveWord = [] {
        BannedWords banned;
        if (auto list = Engine::Resources::Load<Engine::TextAsset>("Cfg/BannedWords"))
            Engine::ReadJson(list->text, banned);
        return banned;
    }();
    return _SensitiveWord.words;
}

std::string InputFieldHelp::GetSensitiveWords() const {
    std::string text = Get<Engine::InputField>()->GetText();
    for (auto& word : SensitiveWords())
        if (text.find(word) != text.npos) return word;
    return "";
}

std::string InputFieldHelp::GetNotNameWords() const {
    // Letters, decimal digits, nonspacing marks and connectors such as the underscore pass.
    // "Ann_7" is fine, while "Ann 7" returns the space.
    constexpr uint32_t inNames = U_GC_L_MASK | U_GC_ND_MASK | U_GC_MN_MASK | U_GC_PC_MASK;
    std::string text = ExtendMethods::_FilterEmoji(Get<Engine::InputField>()->GetText());
    for (char32_t character : Engine::ToCharacters(text))
        if (!(U_GET_GC_MASK(UChar32(character)) & inNames)) return Engine::ToUtf8({&character, 1});
    return "";
}

bool InputFieldHelp::CheckName(const Engine::InputField& field) {
    auto refuse = [](const char* reason) {
        UIMgr::ShowMessageCenter(reason);
        return false;
    };
    if (field.GetText().empty()) return refuse("请至少输入一个字符");
    auto* rules = field.Get<InputFieldHelp>();
    // A field without this component is refused as well, but just the log tells why.
    if (!rules) return Log::w("未进行名称规范检查"), false;
    if (!rules->GetSensitiveWords().empty()) return refuse("名称中含有敏感词汇");
    if (!rules->GetNotNameWords().empty()) return refuse("名称中不能含有特殊字符");
    return true;
}

std::string InputFieldHelp::CutStr(int32_t maxLength, const std::string& text) {
    // Counted in units of 16 bits, of which an emoji takes two; so half an emoji never stays.
    auto width = [](char32_t character) {
        return (character >= 0x4E00 && character <= 0x9FA5) || character > 0xFFFF ? 2 : 1;
    };
    std::u32string characters = Engine::ToCharacters(text);
    int32_t total = 0;
    for (char32_t character : characters) total += width(character);
    if (total <= maxLength) return text;
    // A text that is too long is cut to three units below the limit. With a limit of 10, six
    // Chinese characters count 12 and lose three, which leaves 6. A limit of 3 or less leaves
    // nothing.
    while (!characters.empty() && total > maxLength - 3) {
        total -= width(characters.back());
        characters.pop_back();
    }
    return Engine::ToUtf8(characters);
}

std::string GenerateChineseWordHelper::GenerateChineseWord(int32_t count, int32_t seed) {
    // The areas 16 to 55 of the old character set hold the most common characters.
    SeededRandom random(seed == -1 ? Random::Range(0, INT32_MAX) : seed);
    std::string bytes;
    for (int32_t i = 0; i < count; i++) {
        int32_t area = random.Next(16, 56);
        // An area has 94 places, but the last one used here, 55, is filled just up to 89.
        int32_t position = random.Next(1, area == 55 ? 90 : 95);
        // Each character is two bytes, area and place, both raised by 0xA0: area 16, place 1
        // becomes B0 A1. They are converted together at the end.
        bytes += char(0xA0 + area);
        bytes += char(0xA0 + position);
    }
    std::string word;
    return icu::UnicodeString(bytes.data(), int32_t(bytes.size()), "GB2312").toUTF8String(word);
}

}  // namespace Game
