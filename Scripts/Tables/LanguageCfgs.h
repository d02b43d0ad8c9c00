#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// One text in all languages.
struct Translations {
    std::string Chinese, English, German, Russian, French, Japanese, Korean;

    /// Chinese where nothing else is said.
    const std::string& In(MultiLanguageType language) const;
    DESCRIBE(Translations, Plain, Chinese, English, German, Russian, French, Japanese, Korean)
};

/// The text of a language key.
struct LanguageCfg : Translations {
    std::string FID, ID;
    DESCRIBE(LanguageCfg, Translations, FID, ID)
};

/// Anything that brings texts.
class ILanguageData {
public:
    virtual ~ILanguageData() = default;
    virtual std::vector<const LanguageCfg*> GetLanguages() const = 0;
};

/// General texts, grouped by where they appear.
struct LanguageCfgsItem : ILanguageData {
    std::string ID;
    std::vector<LanguageCfg> SoloTalk, RandomEvent, Barrage, Talk, NameOrDes, TipOrGuide, View;

    std::vector<const LanguageCfg*> GetLanguages() const override;
    DESCRIBE(LanguageCfgsItem, Plain, ID, SoloTalk, RandomEvent, Barrage, Talk, NameOrDes, TipOrGuide, View)
};
class LanguageCfgs : public BaseCfgs<LanguageCfgsItem> {};

/// A table whose rows are texts.
class LanguageTable : public BaseCfgs<LanguageCfg>, public ILanguageData {
public:
    std::vector<const LanguageCfg*> GetLanguages() const override;
};
/// What friends write in their chats.
class FriendChatLanguage : public LanguageTable {};
/// What the tutorials say.
class GuideLanguages : public LanguageTable {};

/// A line of a scripted dialogue. It brings its own text, which is shown as it is written.
struct ChatTextCfgsItem : Translations {
    std::string ID, RoleID;

    /// In the player's language.
    const std::string& GetText() const;
    DESCRIBE(ChatTextCfgsItem, Translations, ID, RoleID)
};
class ChatTextCfgs : public BaseCfgs<ChatTextCfgsItem> {};

}  // namespace Game
