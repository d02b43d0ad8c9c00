/*
 * Looks up the text for _LanguageID and writes it into a plain text, an image text or both. The
 * lookup runs on enabling, on a new key and, while enabled, on each language event.
 */
#include "Scripts/UI/Controls/LanguageTextComponent.h"

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {
FOUND_BY_NAME(LanguageTextComponent)

static const bool mayStayEmpty =
    Engine::Template::MayStayEmpty<LanguageTextComponent>({"_Text", "_CustomText"});

void LanguageTextComponent::Ready() {
    if (!_Text) _Text = Get<Engine::Text>();
    if (!_CustomText) _CustomText = Get<CustomImageText>();
}

void LanguageTextComponent::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLanguageChanged_NoArgs,
                              &LanguageTextComponent::UpdateLanguage);
    UpdateLanguage();
}

void LanguageTextComponent::Disabled() {
    MEventCentre::RemoveListener(this);
}

void LanguageTextComponent::SetLanguageID(std::string key) {
    _LanguageID = std::move(key);
    UpdateLanguage();
}

void LanguageTextComponent::UpdateLanguage() {
    if (_LanguageID.empty()) return;
    std::string text = ExtendMethods::_ToLanguage(_LanguageID);
    // Compares with the text last written here, not with what the controls hold now: something set
    // from elsewhere stays until the looked-up text differs.
    if (text == _ShownLanguage) return;
    _ShownLanguage = text;
    if (_Text) _Text->SetText(text);
    if (_CustomText) _CustomText->SetText(text);
}

}  // namespace Game
