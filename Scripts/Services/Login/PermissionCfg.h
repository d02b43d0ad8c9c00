#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// Some permissions of the phone in the player's words.
struct PermissionItem {
    std::vector<std::string> permission;
    std::string name, des;
    /// The name of a drawing.
    std::string icon;

    DESCRIBE(PermissionItem, Plain, permission, name, des, icon)
};

/// All that the game can explain, from the resource "Cfg/PermissionCfg".
struct PermissionCfg {
    std::vector<PermissionItem> permissionItems;

    /// Null for one that nothing is said about.
    const PermissionItem* Find(const std::string& permission) const;

    DESCRIBE(PermissionCfg, Plain, permissionItems)
};

/// Whether the player has accepted the agreement: "0" is no.
struct IPermission {
    virtual ~IPermission() = default;
    virtual std::string GetIsAgreement() = 0;
    virtual void SaveAgreement(const std::string& status) = 0;
};

/// Kept in the preferences.
struct DefaultPermission : IPermission {
    std::string GetIsAgreement() override;
    void SaveAgreement(const std::string& status) override;
};

}  // namespace Game
