#pragma once
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/SystemUnlockSwitchForBtn.h"

namespace Game {

/// The player's vehicle at the door of the live room. A tap opens the garage.
class FBtn_Interact : public FuncButton<FBtn_Interact> {
public:
    void RefreshUI();

private:
    void Enabled() override;
    void LateUpdate() override;
    void OnClickButton() override;

    /// All that is seen of it.
    Ref<Node> Tran_OutsideButton;
    Ref<KKImage> KKImg_Vehicle;
    Ref<SystemUnlockSwitchForBtn> systemUnlockSwitch;
    /// It floats over this place in the room, and goes with it.
    Ref<Node> _targetTrans;

    DESCRIBE(FBtn_Interact, BaseFuncButton, Tran_OutsideButton, KKImg_Vehicle, systemUnlockSwitch)
};

}  // namespace Game
