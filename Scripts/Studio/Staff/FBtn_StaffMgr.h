#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

/// Leads to the staff.
class FBtn_StaffMgr : public FuncButton<FBtn_StaffMgr> {
    void OnClickButton() override;
    DESCRIBE(FBtn_StaffMgr, BaseFuncButton)
};

}  // namespace Game
