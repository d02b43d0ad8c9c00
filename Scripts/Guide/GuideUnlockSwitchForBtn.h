#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

/// Keeps a button from being used during some steps of the guides. Unless a template names others these are
/// the ones in which the player taps the room and the screen is not darkened.
class GuideUnlockSwitchForBtn : public Component, public ButtonGate {
public:
    bool CheckCanClick() const;
    void ShowMsg() const;
    bool LetsPass() override;

private:
    std::vector<std::string> guideId{"cguide_1011", "cguide_1016"};

    DESCRIBE(GuideUnlockSwitchForBtn, Component, guideId)
};

}  // namespace Game
