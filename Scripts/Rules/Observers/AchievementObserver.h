#pragma once
#include <memory>

#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Rules/Observers/BaseActionConditionObsever.h"
#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

/// Counts for one achievement.
class AchievementObseverSimple : public BaseActionConditionObsever {
public:
    explicit AchievementObseverSimple(const std::string& id);

    AchievementUserDataArgs* GetLocalData() const;
    bool CheckProgress() override;
    void AdProgress(int64_t ad) override;
    void SetProgress(int64_t count) override;

protected:
    bool HasLocalData() override { return GetLocalData(); }
};

/// Watches all achievements, also those that the list does not show and those that are claimed.
class AchievementObserver : public BaseObserver {
public:
    AchievementObserver();
    void Clear() override { _ActiveAchieveObsever.clear(); }

    /// In the order of the table.
    const auto& GetObservers() const { return _ActiveAchieveObsever; }

private:
    std::vector<std::unique_ptr<AchievementObseverSimple>> _ActiveAchieveObsever;
};

}  // namespace Game
