#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

/// Leads to the player's platform and its battles.
class FBtn_Platform : public FuncButton<FBtn_Platform> {
    void OnClickButton() override;
    DESCRIBE(FBtn_Platform, BaseFuncButton)
};

}  // namespace Game
