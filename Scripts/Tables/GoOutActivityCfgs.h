#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// An outing.
struct GoOutActivityCfgsItem {
    std::string ID, NameID, DesID, IconRes;
    /// The board, a row of ActivityMapCfg.
    std::string ActivityMapID;
    /// Where it stands in the list: its stars, and its place among those.
    int64_t StarLevel = 0, StarLevelSorting = 0;
    /// Its stamina, and how far the vehicle must go.
    int64_t Power = 0, Mileage = 0;
    /// The goods that are shown as its awards.
    std::vector<std::string> AwardPool;
    std::vector<Condition> Unlock;

    DESCRIBE(GoOutActivityCfgsItem, Plain, ID, NameID, DesID, IconRes, ActivityMapID, StarLevel,
             StarLevelSorting, Power, Mileage, AwardPool, Unlock)
};

/// The outings by their stars.
class GoOutActivityCfgs : public BaseCfgs<GoOutActivityCfgsItem> {
public:
    using Activities = std::vector<const GoOutActivityCfgsItem*>;

    Activities GetDataByStarLevel(int64_t starLevel) const;
    /// Whether outings with so many stars are open: their first one decides. If not, what is missing.
    bool CheckIsUnlockByStarLevel(int64_t starLevel,
                                  std::vector<const ICondition*>* notMeets = nullptr) const;

private:
    void DoAfterConfigLoaded() override { goOutActivityCfgsD.clear(); }
    void DispatchItem(GoOutActivityCfgsItem& row) override {
        goOutActivityCfgsD[row.StarLevel].push_back(&row);
    }

    std::unordered_map<int64_t, Activities> goOutActivityCfgsD;
};

}  // namespace Game
