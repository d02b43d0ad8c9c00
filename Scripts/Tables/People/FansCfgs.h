#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// A hard-core fan with a favourite game.
struct FansCfgsItem {
    std::string ID, RoleID, GameID;
    /// What they say when they come; empty for nothing.
    std::string UnlockChatID;
    /// 1: an ad reveals what brings them.
    int64_t IsGatherHide = 0;
    std::vector<Condition> Unlocks;
    /// What they do while their game is played live.
    std::vector<Affect> Affects;

    DESCRIBE(FansCfgsItem, Plain, ID, RoleID, GameID, UnlockChatID, IsGatherHide, Unlocks, Affects)
};

class FansCfgs : public BaseCfgs<FansCfgsItem> {
public:
    /// The fan whose favourite game that is; empty when there is none.
    std::string GetFansIdByGameID(const std::string& gameID) const {
        for (auto* fan : DesList())
            if (fan->GameID == gameID) return fan->ID;
        return "";
    }
};

}  // namespace Game
