#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// Somebody of the game: staff, a friend, a fan, a visitor.
struct RoleCfgsItem {
    std::string ID, NameID, Describe, IconRes, PaintingRes;
    /// What they wear, as costume ids.
    std::vector<std::string> CostumeID;

    DESCRIBE(RoleCfgsItem, Plain, ID, NameID, Describe, IconRes, PaintingRes, CostumeID)
};

/// Everybody of the game. "Role_Player" is the streamer, with the name and the clothes of the moment.
/// For someone unknown the answers are empty, with an error.
class RoleCfgs : public BaseCfgs<RoleCfgsItem> {
public:
    /// Names and descriptions are texts in the player's language.
    std::string GetName(const std::string& id) const;
    std::string GetDes(const std::string& id) const;
    std::vector<std::string> GetCostumeID(const std::string& id) const;
    std::string GetIcon(const std::string& id) const { return Find(id).IconRes; }
    std::string GetPainting(const std::string& id) const { return Find(id).PaintingRes; }

private:
    const RoleCfgsItem& Find(const std::string& id) const;
};

}  // namespace Game
