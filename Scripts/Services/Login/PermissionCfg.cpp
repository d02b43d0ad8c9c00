/*
 * Finds the explanation for a phone permission and keeps the player's answer to the agreement.
 */
#include "Scripts/Services/Login/PermissionCfg.h"

#include <algorithm>

#include "Scripts/Framework/Files/Storage.h"

namespace Game {

// The first item that lists the permission wins. The pointer leads into permissionItems, so it is
// only good while that vector stays unchanged.
const PermissionItem* PermissionCfg::Find(const std::string& permission) const {
    for (auto& item : permissionItems)
        if (std::find(item.permission.begin(), item.permission.end(), permission) != item.permission.end())
            return &item;
    return nullptr;
}

std::string DefaultPermission::GetIsAgreement() {
    return Storage::Preferences().GetText("IsAgreement", "0");
}
void DefaultPermission::SaveAgreement(const std::string& status) {
    Storage::Preferences().Set("IsAgreement", status);
}

}  // namespace Game
