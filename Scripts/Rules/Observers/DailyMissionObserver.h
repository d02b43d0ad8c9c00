#pragma once
#include <memory>

#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Rules/Observers/BaseActionConditionObsever.h"
#include "Scripts/Rules/Observers/BaseObserver.h"
#include "Scripts/Tables/AwardOrPunishment.h"

namespace Game {

/// Counts for one of today's missions.
class DailyMissionObseverSimple : public BaseActionConditionObsever {
public:
    explicit DailyMissionObseverSimple(const std::string& id);

    DailyMissionUserDatasArgs* GetLocalData() const;
    bool CheckProgress() override;
    void AdProgress(int64_t ad) override;
    void SetProgress(int64_t count) override;

protected:
    bool HasLocalData() override { return GetLocalData(); }

private:
    DailyMissionUserDatasArgs* LoggedData() const;
};

/// Watches today's missions, and knows what each will bring: it is drawn once, so that the player gets what
/// was shown.
class DailyMissionObserver : public BaseObserver {
public:
    using Awards = std::vector<AwardOrPunishmentInfo>;

    DailyMissionObserver();
    void Clear() override;

    /// Begins anew with the missions that today has now.
    void Init();
    /// Empty for a mission that today does not have.
    Awards GetTargetMissionAward(const std::string& id) const;

private:
    void OnDailyMissionReset(const OnDailyMissionResetArgs& args);

    struct Watched {
        std::unique_ptr<DailyMissionObseverSimple> observer;
        Awards awards;
    };
    std::vector<Watched> _ActiveDailyMissionObsever;
};

}  // namespace Game
