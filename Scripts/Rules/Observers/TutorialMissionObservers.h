#pragma once
#include <memory>

#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/Observers/BaseActionConditionObsever.h"
#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

struct TutorialMissionCfgsItem;

/// Counts for the tutorial's present mission.
class TutorialMissionObserver : public BaseActionConditionObsever {
public:
    explicit TutorialMissionObserver(const TutorialMissionCfgsItem& mission);

    /// A live or a small game that is under way when the mission begins counts too, but for one mission only.
    void CountWhatIsUnderWay();

    bool CheckProgress() override;
    void AdProgress(int64_t ad = 1) override;
    /// More than the target is kept; only the screen shows less.
    void SetProgress(int64_t count) override;

protected:
    bool HasLocalData() override;

private:
    /// Where the action under way, if it is the one that counts, keeps the mission that has counted it.
    std::string* MissionOfActionUnderWay() const;
};

/// Watches the tutorial's missions, one at a time.
class TutorialMissionObservers : public BaseObserver {
public:
    TutorialMissionObservers() { ObserveCurrentMission(); }
    void Clear() override { _CurrentObserve = nullptr; }

    /// The player may have come to another mission, or to the end.
    void ObserveCurrentMission();
    /// What the present mission asks for; Nil without one.
    EActionConditionType GetActionType() const;

private:
    std::unique_ptr<TutorialMissionObserver> _CurrentObserve;
};

}  // namespace Game
