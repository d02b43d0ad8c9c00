#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GoodsItem.h"

namespace Game {

/// A step of a new player's way through the game.
struct TutorialMissionCfgsItem {
    std::string ID;
    /// Its place in the chain, from 1 on.
    int64_t Order = 0;
    std::string NameID, DescriptionID;
    /// What is counted (an EActionConditionType), how often (a whole number), and of what.
    std::string ActionType, Value1, Value2, Value3;
    std::vector<GoodsItem> Awards;

    const std::string& GetActionType() const { return ActionType; }
    std::vector<std::string> GetActionValues() const { return {Value1, Value2, Value3}; }
    DESCRIBE(TutorialMissionCfgsItem, Plain, ID, Order, NameID, DescriptionID, ActionType, Value1, Value2,
             Value3, Awards)
};

/// The chain of the tutorial's missions, in its order.
class TutorialMissionCfgs : public BaseCfgs<TutorialMissionCfgsItem> {
public:
    /// Null outside the chain.
    const TutorialMissionCfgsItem* GetMissionByOrder(int32_t order) const;

private:
    void DoAfterConfigLoaded() override;
};

}  // namespace Game
