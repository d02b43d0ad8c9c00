#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A level of being at home in a game, by points.
struct ProficiencyCfgsItem {
    std::string ID;
    int64_t Level = 0;
    /// Both belong to the level.
    int64_t StartValue = 0, EndValue = 0;
    /// "goods:amount" to go on from its end; none: it goes on by itself.
    std::vector<std::string> ConsumeInfo;

    DESCRIBE(ProficiencyCfgsItem, Plain, ID, Level, StartValue, EndValue, ConsumeInfo)
};

class ProficiencyCfgs : public BaseCfgs<ProficiencyCfgsItem> {
public:
    /// The level of so many points, how far they reach into it, and how wide it is. All 0 outside the levels.
    int64_t GetLevel(int64_t value, int64_t* overflowValue = nullptr, int64_t* range = nullptr) const;
    const ProficiencyCfgsItem* GetDataByLevel(int64_t level) const;
    /// There are no more points than this.
    int64_t GetMaxProficiencyValue() const;
};

struct ProficiencyUnlockStyleCfgsItem {
    std::string ID;
    int64_t UnlockStyleValue = 0;

    DESCRIBE(ProficiencyUnlockStyleCfgsItem, Plain, ID, UnlockStyleValue)
};

/// The points at which a game takes one more style.
class ProficiencyUnlockStyleCfgs : public BaseCfgs<ProficiencyUnlockStyleCfgsItem> {
public:
    /// How many styles a game takes, the one that it begins with included.
    int32_t GetTotalUnlockStyleCount(int64_t proficiencyValue) const;
    /// How many more the player can give it now; none for a game that was not bought.
    int32_t GetCanUnlockStyleCount(const std::string& targetGameId) const;
    /// The points for the next style; 0 when there is no next.
    int64_t GetTargetUnlockStyleValue(const std::string& targetGameId) const;

private:
    void GenericDicEnd() override;

    std::vector<int64_t> thresholds;
};

}  // namespace Game
