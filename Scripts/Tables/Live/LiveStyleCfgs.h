#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A way to play a game live.
struct LiveStyleCfgsItem {
    std::string ID, NameID;
    /// 1: every game has it from the start.
    int64_t IsDeafault = 0;
    std::string StyleIcon;

    DESCRIBE(LiveStyleCfgsItem, Plain, ID, NameID, IsDeafault, StyleIcon)
};

class LiveStyleCfgs : public BaseCfgs<LiveStyleCfgsItem> {
public:
    const LiveStyleCfgsItem* GetDataById(const std::string& id) const { return GetConfig(id); }
    const std::vector<const LiveStyleCfgsItem*>& GetAllData() const { return DesList(); }
    const LiveStyleCfgsItem* GetDefaultStyle() const {
        for (auto* row : DesList())
            if (row->IsDeafault == 1) return row;
        return nullptr;
    }
};

}  // namespace Game
