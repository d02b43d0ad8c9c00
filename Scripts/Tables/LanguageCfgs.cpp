/*
 * Picks one language out of a text and flattens grouped texts into the plain lists that
 * LanguageMgr::AddLanguage takes in.
 */
#include "Scripts/Tables/LanguageCfgs.h"

#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/LanguageMgr.h"

namespace Game {

TABLE(LanguageCfgs)
TABLE(FriendChatLanguage)
TABLE_OF_SAME_ROWS(GuideLanguages)
TABLE(ChatTextCfgs)

const std::string& Translations::In(MultiLanguageType language) const {
    switch (language) {
        case MultiLanguageType::English:
            return English;
        case MultiLanguageType::German:
            return German;
        case MultiLanguageType::Russian:
            return Russian;
        case MultiLanguageType::French:
            return French;
        case MultiLanguageType::Japanese:
            return Japanese;
        case MultiLanguageType::Korean:
            return Korean;
        default:
            // MultiLanguageType::None ends here too. An empty translation is returned empty, not
            // replaced by Chinese.
            return Chinese;
    }
}

std::vector<const LanguageCfg*> LanguageCfgsItem::GetLanguages() const {
    std::vector<const LanguageCfg*> texts;
    // The order matters when a key occurs twice in a row: LanguageMgr keeps the first, so View
    // wins over SoloTalk. The pointers lead into this row's own vectors and hold only while those
    // stay unchanged.
    for (auto* group : {&View, &TipOrGuide, &NameOrDes, &Talk, &Barrage, &RandomEvent, &SoloTalk})
        for (auto& text : *group) texts.push_back(&text);
    return texts;
}

std::vector<const LanguageCfg*> LanguageTable::GetLanguages() const {
    auto rows = GetListCopy();
    return {rows.begin(), rows.end()};
}

const std::string& ChatTextCfgsItem::GetText() const {
    return In(LanguageMgr::Instance().Language);
}

}  // namespace Game
