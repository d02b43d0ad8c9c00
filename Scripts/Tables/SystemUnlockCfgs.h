#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A feature that the player has to earn: what must hold, and what opening it costs.
struct SystemUnlockCfgsItem {
    std::string ID, Name;
    /// An EConditionType and its values.
    std::string Type;
    std::vector<std::string> Value;
    /// No goods or an amount of 0: it costs nothing.
    std::string GoodsID;
    int64_t GoodsValue = 0;

    DESCRIBE(SystemUnlockCfgsItem, Plain, ID, Name, Type, Value, GoodsID, GoodsValue)
};
class SystemUnlockCfgs : public BaseCfgs<SystemUnlockCfgsItem> {};

}  // namespace Game
