#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/SystemUnlockCfgs.h"

namespace Game {

/// The features that the player has.
class SystemUnlockUserData : public BaseUserData<SystemUnlockUserData> {
public:
    /// In the order in which they came.
    std::vector<std::string> unlockSystemIds;

    bool CheckSystemIsUnlock(const std::string& id) const;
    /// Does nothing for one that is there already.
    void SetSystemUnlock(const std::string& id);

private:
    DESCRIBE(SystemUnlockUserData, UserDataRecord, unlockSystemIds)
};

}  // namespace Game
