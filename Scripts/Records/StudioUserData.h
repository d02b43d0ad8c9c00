#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

struct StudioStaffLvs;

/// Someone of the staff, from the day of hiring. Times are server seconds.
struct StudioStaffUserDataArgs {
    std::string StaffID;
    int64_t Level = 0;
    /// The shift of work that runs or was the last.
    int64_t TrainStartTime = 0, TrainEndTime = 0;
    /// When the level changed, and from when on it may change again.
    int64_t StartUpLevelTime = 0, NextUpLevelTime = 0;
    EStudioTrainStatus StudioTrainStatus = EStudioTrainStatus::None;

    bool CheckIsInUpLevelCD() const;
    DESCRIBE(StudioStaffUserDataArgs, Plain, StaffID, Level, TrainStartTime, TrainEndTime, StartUpLevelTime,
             NextUpLevelTime, StudioTrainStatus)
};

/// The studio: who works there, at what, and how long the manager drives them. For someone who was not hired,
/// changes do nothing and answers are neutral.
class StudioUserData : public BaseUserData<StudioUserData> {
public:
    /// Read by nobody.
    int64_t lastRecoverSmallGameTime = 0;
    /// While the manager is there, work goes twice as fast.
    int64_t mgrSpeedStartTime = 0, mgrSpeedEndTime = 0;
    /// Exp books that came while the player looked elsewhere, still to be told.
    int64_t totalNotShowAward = 0;
    /// In the order of hiring. Nobody ever leaves.
    std::list<Game::StudioStaffUserDataArgs> StudioStaffUserDataArgs;

    // ---- the staff
    Game::StudioStaffUserDataArgs* GetStaffUserDataById(const std::string& id);
    int64_t GetStaffLevel(const std::string& id);
    EStudioTrainStatus GetStudioStaffStatus(const std::string& id);
    /// The levels of all together, as far as the table still knows them.
    int64_t GetStaffAllLevel();
    std::vector<Game::StudioStaffUserDataArgs*> GetDataByTrainStatus(
        const std::vector<EStudioTrainStatus>& statuses);

    /// Brings someone to a level, and hires who is not there yet. The level's effects begin. Nothing happens
    /// above the highest level.
    void SetStaffLevelData(const std::string& id, int64_t upLevelCD, int64_t level);
    /// The next level may come now.
    void ClearStaffUpLevelWaitCD(const std::string& id);

    // ---- their work
    /// Begins a shift of so many seconds, now or at another time.
    void Train(const std::string& id, int64_t duration, bool isRobot, int64_t startTime = 0);
    /// Seconds that a shift takes at the present level.
    int64_t GetNowTrainTime(const std::string& id);
    /// Seconds left of the shift. Those under the manager count twice.
    int64_t GetTrainRemainTime(const std::string& id);
    void ClearTrainTime(const std::string& id);
    void ClearTrainTimeAll();
    /// Pays the exp books of a shift. With `addToNotShowAward` the player is told of them later.
    bool GetStaffWorkAward(const std::string& id, bool addToNotShowAward);
    /// After the pay: ready for the next shift.
    void ChangeStudioToNotTrain(const std::string& id);
    /// The exp books that one shift of all brings.
    int64_t GetNowStudioTotalPerProduceExpBook();

    // ---- the manager
    /// Calls the manager, or keeps him longer; never beyond the limit of the settings.
    void AddMgrAddSpeedTime(int64_t seconds);
    int64_t GetRemainMgrAddSpeedTime() const;
    /// What such a call would add: less near the limit.
    int64_t GetMgrTimeToAdd(int64_t seconds) const;

    void SetlastRecoverTime(int64_t time);
    /// Says whom the tables have forgotten since. They stay in the record.
    void AfterAllLoaded() override;

    DESCRIBE(StudioUserData, UserDataRecord, lastRecoverSmallGameTime, mgrSpeedStartTime, mgrSpeedEndTime,
             totalNotShowAward, StudioStaffUserDataArgs)

private:
    /// The table's row for the present level.
    const StudioStaffLvs* LevelRow(const std::string& id);
    /// Seconds that a shift has gained so far because the manager was there.
    int64_t GainedUnderManager(const Game::StudioStaffUserDataArgs& shift) const;
};

}  // namespace Game
