#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

struct OnCommonStringArgs;

/// Keeps a button closed until the player has earned its feature: it looks different, and a tap tells what is
/// missing. It opens under the player's eyes.
class SystemUnlockSwitchForBtn : public Component, public ButtonGate {
public:
    /// Looks at the condition too, and opens the feature for good when that holds.
    bool IsUnlock(bool showMessage);
    /// Only whether it was opened.
    bool CheckIsUnlock() const;
    /// Runs whenever the button has taken its closed or open look.
    Ref<SystemUnlockSwitchForBtn> SetOnUnlockCondChange(Delegate<> action);
    bool LetsPass() override { return IsUnlock(true); }

private:
    void Enabled() override;
    void Disabled() override;
    void Refresh();
    void OnSystemUnlock(const OnCommonStringArgs& args);

    /// A row of SystemUnlockCfgs.
    std::string unlockId;
    /// What is seen only once it is open, what only until then, and what is grey until then.
    std::vector<Ref<Node>> lockHide, lockShow, lockGray;
    Delegate<> onUnlockCondChange;

    DESCRIBE(SystemUnlockSwitchForBtn, Component, unlockId, lockHide, lockShow, lockGray)
};

}  // namespace Game
