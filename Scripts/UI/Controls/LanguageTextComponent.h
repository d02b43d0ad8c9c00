#pragma once
#include "Scripts/Game.h"
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// Keeps the texts beside it in the player's language.
///
///     <KKText is="LanguageTextComponent" _LanguageID="Common_Button_1001"/>
class LanguageTextComponent : public Component {
public:
    const std::string& LanguageID() const { return _LanguageID; }
    /// Shows another text from now on.
    void SetLanguageID(std::string key);
    void UpdateLanguage();

private:
    void Ready() override;
    void Enabled() override;
    void Disabled() override;

    std::string _LanguageID;
    /// What shows the text; without them, the texts of its own node.
    Ref<Engine::Text> _Text;
    Ref<CustomImageText> _CustomText;
    std::string _ShownLanguage;

    DESCRIBE(LanguageTextComponent, Component, _LanguageID, _Text, _CustomText)
};

}  // namespace Game
