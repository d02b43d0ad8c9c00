#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// Where a new player stands in the chain of the tutorial's missions. Past the last one, the chain is done.
class TutorialMissionUserData : public BaseUserData<TutorialMissionUserData> {
public:
    int32_t CurrentMissionOrder = 0;
    int64_t ActionProgress = 0;

    void OnLoadFailAndNew() override;

    /// These two are not saved by themselves.
    void SetActionProgress(int64_t value);
    void SetCurrentMissionOrder(int32_t order);

    /// Goes to a mission and begins it anew. Past the end only the place changes, without a save.
    void SetMiSSion(int32_t order);
    void PrevMission();
    /// The mission is done. False when it was the last.
    bool NextMission();

    bool HasDone() const;
    bool HasMission() const;

    /// Tell analytics, if there is such a mission.
    void SetMissionStart(int32_t order) const;
    void SetMissionComplete(int32_t order) const;

    DESCRIBE(TutorialMissionUserData, UserDataRecord, CurrentMissionOrder, ActionProgress)

private:
    bool MoveTo(int32_t order);
};

}  // namespace Game
