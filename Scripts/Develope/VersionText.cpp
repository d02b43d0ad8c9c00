/*
 * Writes the app's version and version code on the text beside it and, in developer builds, lets a
 * tap toggle the developer panel.
 */
#include "Scripts/Develope/VersionText.h"

#include "Engine/UI/Button.h"
#include "Scripts/Develope/DevelopeManager.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/GameView/MainWindow/SettingButtons.h"

namespace Develope {
FOUND_BY_NAME(VersionText)

void VersionText::Started() {
    auto* text = Get<KKText>();
    text->SetText("Ver:" + Tools::GetAppVersion() + "_" + Tools::GetAppVersionCode());
    // For players it is no button.
    text->raycastTarget = Tools::IsDev();
    if (auto* button = Get<Engine::Button>()) button->onClick.Set({this, &VersionText::ClickDevBtn});
}

void VersionText::ClickDevBtn() {
    // Asked again here, because ClickDevBtn is public and can be called without a tap.
    if (!Tools::IsDev()) return;
    DevelopeManager::Toggle();
    if (auto settings = FBtn_Setting::Instance) settings->ClickButton();
}

}  // namespace Develope
