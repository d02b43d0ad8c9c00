#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// A goal for good.
struct AchievementCfgsItem {
    std::string ID, NameID, DescriptionID;
    /// What is counted (an EActionConditionType), how often (a whole number), and of what.
    std::string ActionType, Value1, Value2, Value3;
    /// 1: an ad reveals what it is about.
    int64_t IsSecretAchievement = 0;
    std::vector<AwardsItem> Awards;

    DESCRIBE(AchievementCfgsItem, Plain, ID, NameID, DescriptionID, ActionType, Value1, Value2, Value3,
             IsSecretAchievement, Awards)
};

class AchievementCfgs : public BaseCfgs<AchievementCfgsItem> {
public:
    /// Those of the list: without the chain of GetCompleteCfg, and without what the streamer's sex rules out.
    std::vector<const AchievementCfgsItem*> GetAllNormalAchievementCfgsItem() const;
    /// The goal of reaching so many achievements that the player is at; null when there is none at all.
    const AchievementCfgsItem* GetCompleteCfg() const;
};

}  // namespace Game
