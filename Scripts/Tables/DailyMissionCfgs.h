#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// A goal for a day.
struct DailyMissionCfgsItem {
    std::string ID, NameID;
    /// A row of DailyMissionTypeCfgs.
    std::string TypeID;
    /// What must hold, and what must not, so that a day can have it. An empty type asks for nothing.
    std::string UnlockConditionType;
    std::vector<std::string> UnlockConditionValue;
    std::string InvalidConditionType;
    std::vector<std::string> InvalidConditionValue;
    /// What is counted (an EActionConditionType), how often, and of what.
    std::string ActionType;
    int64_t Value1 = 0;
    std::string Value2, Value3;
    std::vector<AwardOrPublishItem> Awards;

    /// The goal of reaching all the others; it also says how many others there are.
    bool IsCompleteAll() const { return ActionType == "CompleteDailyMission"; }
    DESCRIBE(DailyMissionCfgsItem, Plain, ID, NameID, TypeID, UnlockConditionType, UnlockConditionValue,
             InvalidConditionType, InvalidConditionValue, ActionType, Value1, Value2, Value3, Awards)
};

class DailyMissionCfgs : public BaseCfgs<DailyMissionCfgsItem> {
public:
    /// The goals that today can have.
    std::vector<const DailyMissionCfgsItem*> GetUnlockMissionsPool() const;
    bool CheckMissionTypeIsCompleteAllMission(const std::string& id) const {
        auto* row = GetConfig(id);
        return row && row->IsCompleteAll();
    }
};

/// A type of daily goals, so that each day has some of everything.
struct DailyMissionTypeCfgsItem {
    std::string ID, Type;
    /// So many every day.
    int64_t MustAppearCount = 0;
    /// For one more.
    int64_t Weight = 0;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(DailyMissionTypeCfgsItem, Plain, ID, Type, MustAppearCount, Weight)
};

class DailyMissionTypeCfgs : public BaseCfgs<DailyMissionTypeCfgsItem> {};

}  // namespace Game
