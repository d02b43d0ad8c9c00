/*
 * Refuses a button's click while the running guide stands at one of the listed steps, and tells
 * the player to finish the guide first.
 */
#include "Scripts/Guide/GuideUnlockSwitchForBtn.h"

#include <algorithm>

#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(GuideUnlockSwitchForBtn)

bool GuideUnlockSwitchForBtn::CheckCanClick() const {
    auto guides = GuideManager::Instance();
    auto* step = guides->CurrentGuideCfg();
    // Without a running guide or a current step the click passes.
    return !guides->IsGuiding() || !step || std::ranges::find(guideId, step->ID) == guideId.end();
}

void GuideUnlockSwitchForBtn::ShowMsg() const {
    UIMgr::ShowMessageCenter("请先完成引导", 1.5f);
}

bool GuideUnlockSwitchForBtn::LetsPass() {
    const bool can = CheckCanClick();
    if (!can) ShowMsg();
    return can;
}

}  // namespace Game
