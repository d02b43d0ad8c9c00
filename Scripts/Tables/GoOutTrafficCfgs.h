#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// The vehicle for outings at one of its levels.
struct GoOutTrafficCfgsItem {
    std::string ID, NameID, DesID, IconRes;
    int64_t Level = 0;
    /// How far it goes.
    int64_t Mileage = 0;
    /// New fans when it gets there.
    int64_t AwardFans = 0;
    /// What this level costs.
    std::vector<Consumes> TraffLvConsum;

    DESCRIBE(GoOutTrafficCfgsItem, Plain, ID, NameID, DesID, IconRes, Level, Mileage, AwardFans,
             TraffLvConsum)
};

class GoOutTrafficCfgs : public BaseCfgs<GoOutTrafficCfgsItem> {
public:
    /// None, with an error, when there is no such level.
    const GoOutTrafficCfgsItem* GetDataByLevel(int64_t level) const;
    bool CheckIsMaxLevel(int64_t level) const;
};

}  // namespace Game
