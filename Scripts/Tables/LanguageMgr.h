#pragma once
#include <optional>

#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class ILanguageData;
class LanguageCfgs;
struct LanguageCfg;

/// The texts of the game by their keys, in the player's language. A key without a text shows itself.
///
/// Screens use ExtendMethods::_ToLanguage.
class LanguageMgr : public Singleton<LanguageMgr>, public IMgr {
public:
    LanguageMgr();
    ~LanguageMgr() override;

    /// Whether texts are shown, or their keys: developers look for them.
    bool isShowLanguage = true;
    /// None until the game has started.
    MultiLanguageType Language = MultiLanguageType::None;

    void OnSingletonInit() override;
    void Init() override;
    /// Texts and language outlive a restart.
    void Clear() override {}

    /// The first text of a key stays: later ones are told in the log.
    void AddLanguage(const LanguageCfgs& table);
    void AddLanguage(const ILanguageData& texts);

    /// The text of a key; blanks around the key don't matter. Without a language, in the player's.
    std::string GetText(std::string_view key, std::optional<MultiLanguageType> language = {}) const;
    /// The text with its escapes ("\n") resolved; what is no escape stays as it is written.
    std::string Get(const LanguageCfg& row, std::optional<MultiLanguageType> language = {}) const;

    /// All that is on the screen changes with it.
    void ChangeLanguage(MultiLanguageType language);

private:
    std::unordered_map<std::string, LanguageCfg> _LanguageData;
};

}  // namespace Game
