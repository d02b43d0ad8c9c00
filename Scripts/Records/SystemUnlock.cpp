/*
 * Keeps the list of system ids that the player has; SetSystemUnlock asks CheckSystemIsUnlock
 * first, so an id is stored, saved and broadcast only once, and listeners hear of it after the
 * save.
 */
#include "Scripts/Records/SystemUnlock.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/DefineRecord.h"

namespace Game {

RECORD(SystemUnlockUserData)

bool SystemUnlockUserData::CheckSystemIsUnlock(const std::string& id) const {
    return std::find(unlockSystemIds.begin(), unlockSystemIds.end(), id) != unlockSystemIds.end();
}

void SystemUnlockUserData::SetSystemUnlock(const std::string& id) {
    if (CheckSystemIsUnlock(id)) return;
    unlockSystemIds.push_back(id);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnSystemUnlockArgs, OnCommonStringArgs{id});
}

}  // namespace Game
