#include "Scripts/Studio/InputFieldHelp.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "Engine/Assets/Resources.h"
#include "Engine/Core/Json.h"
#include "Engine/Core/Unicode.h"
#include "Scripts/Framework/Conversions.h"

namespace Game {
namespace {

struct BannedWords {
    std::vector<std::string> words;
    DESCRIBE(BannedWords, Plain, words)
};

}  // namespace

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
    constexpr uint32_t inNames = U_GC_L_MASK | U_GC_ND_MASK | U_GC_MN_MASK | U_GC_PC_MASK;
    std::string text = ExtendMethods::_FilterEmoji(Get<Engine::InputField>()->GetText());
    for (char32_t character : Engine::ToCharacters(text))
        if (!(U_GET_GC_MASK(UChar32(character)) & inNames)) return Engine::ToUtf8({&character, 1});
    return "";
}

std::string GenerateChineseWordHelper::GenerateChineseWord(int32_t count, int32_t seed) {
    // The areas 16 to 55 of the old character set hold the most common characters.
    SeededRandom random(seed == -1 ? Random::Range(0, INT32_MAX) : seed);
    std::string bytes;
    for (int32_t i = 0; i < count; i++) {
        int32_t area = random.Next(16, 56);
        int32_t position = random.Next(1, area == 55 ? 90 : 95);
        bytes += char(0xA0 + area);
        bytes += char(0xA0 + position);
    }
    std::string word;
    return icu::UnicodeString(bytes.data(), int32_t(bytes.size()), "GB2312").toUTF8String(word);
}

}  // namespace Game
