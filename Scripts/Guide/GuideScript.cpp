/*
 * Polls once a frame for the buttons and conditions that lessons wait for, under a time limit, and
 * keeps their progress marks in the guide model under the name of the script's group.
 */
#include "Scripts/Guide/GuideScript.h"

#include "Scripts/Guide/GuideManager.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {

Routine GuideScript::IClick(Finder find, std::string_view row) {
    Ref<UIButton> button;
    const float end = GameTime() + SoonSeconds;
    // When time runs out the button is still null, and it goes on to the click wait like that.
    co_await Until([&] { return (button = find()) || GameTime() > end; });
    co_await IWaitUntilClickButton(button, row);
}

Routine GuideScript::IWaitFor(std::function<bool()> holds, float most) {
    float end = GameTime() + most;
    while (!holds() && GameTime() < end) {
        // A playing curtain sets the limit anew, so the full time counts from its last frame.
        if (UITransitions::Instance()->IsPlay()) end = GameTime() + most;
        co_await NextFrame();
    }
}

std::string GuideScript::Mark() const {
    return GuideManager::Instance()->_Model.GetLastGuideStepId(ToText(m_GuideGroupType));
}

void GuideScript::Remember(const std::string& step) const {
    GuideManager::Instance()->_Model.SetLastGuideStep(ToText(m_GuideGroupType), step);
}

void GuideScript::Spectacle::SetClear(bool isClear) {
    if (auto mask = GuideManager::Instance()->_Mask()) mask->ToggleMaskColor(isClear);
}

}  // namespace Game
