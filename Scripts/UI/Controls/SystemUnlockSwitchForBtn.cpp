/*
 * Gives a button its closed or open look by whether unlockId is unlocked. Enabling, the
 * condition's listener and the unlock event all lead to Refresh, which asks IsUnlock, sets the
 * three lists of nodes and then runs the owner's action. Taps come through LetsPass, which uses
 * the same check but with a message.
 */
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/UI/Controls/GraphicGroups.h"

namespace Game {
FOUND_BY_NAME(SystemUnlockSwitchForBtn)

void SystemUnlockSwitchForBtn::Enabled() {
    SystemUnlockHelper::AddListenerByCondition(unlockId, {this, &SystemUnlockSwitchForBtn::Refresh});
    MEventCentre::AddListener(this, MEventType::OnSystemUnlockArgs,
                              &SystemUnlockSwitchForBtn::OnSystemUnlock);
    // Nothing was heard while it was disabled, so the look is brought up to date here.
    Refresh();
}

void SystemUnlockSwitchForBtn::Disabled() {
    SystemUnlockHelper::RemoveListener(unlockId, {this, &SystemUnlockSwitchForBtn::Refresh});
    MEventCentre::RemoveListener(this);
}

bool SystemUnlockSwitchForBtn::IsUnlock(bool showMessage) {
    bool isOpen = SystemUnlockHelper::IsUnlock(unlockId);
    if (!isOpen && showMessage) SystemUnlockHelper::ShowUnlockMsg(unlockId);
    return isOpen;
}

bool SystemUnlockSwitchForBtn::CheckIsUnlock() const {
    return SystemUnlockHelper::CheckIsUnlock(unlockId);
}

// Replaces the earlier action without running it; the new one first runs at the next Refresh.
Ref<SystemUnlockSwitchForBtn> SystemUnlockSwitchForBtn::SetOnUnlockCondChange(Delegate<> action) {
    onUnlockCondChange = std::move(action);
    return this;
}

void SystemUnlockSwitchForBtn::Refresh() {
    bool isOpen = IsUnlock(false);
    for (auto& node : lockShow) EngineExtensions::SetActiveTry(node, !isOpen);
    for (auto& node : lockHide) EngineExtensions::SetActiveTry(node, isOpen);
    for (auto& node : lockGray)
        if (node) node->GetOrAdd<UIGrayCommonpent>().SetUIAndChildrenGray(!isOpen);
    // Once open it never closes again.
    if (isOpen) SystemUnlockHelper::RemoveListener(unlockId, {this, &SystemUnlockSwitchForBtn::Refresh});
    // Comes last, so the action finds the nodes already switched. It runs on every Refresh, even
    // if nothing changed.
    onUnlockCondChange();
}

void SystemUnlockSwitchForBtn::OnSystemUnlock(const OnCommonStringArgs& args) {
    if (args.msg == unlockId) Refresh();
}

}  // namespace Game
