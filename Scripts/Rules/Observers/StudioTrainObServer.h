#pragma once
#include <string>
#include <vector>

#include "Scripts/Rules/Observers/BaseObserver.h"

namespace Game {

struct StudioStaffUserDataArgs;

/// The shifts of the studio's staff. While the player plays, a shift that is over waits to be paid. While the
/// player is away, the manager pays it and begins the next, for as long as he is there.
class StudioTrainObServer : public BaseObserver {
public:
    StudioTrainObServer();
    void Clear() override;

    /// A shift has begun.
    void AddAStaffToTrainList(const std::string& staffId);
    /// Ends the shifts that are over.
    void CheckTrainIsDone();
    /// What the manager has done since the last look.
    void DealOfflineStaffAward();

private:
    void CheckStaffInTrain();
    void CheckIsNeedRepeatCheck() {
        if (!trainStaffIDL.empty()) timer.Start();
    }
    void SettleShifts(const std::string& id);
    void AutoTrain(StudioStaffUserDataArgs& staff, int64_t startTime);

    std::vector<std::string> trainStaffIDL;
    bool isInit = false;
    ObserverTimer timer{TimerKeyEnum::StudioTrainObServer, 1, {this, &StudioTrainObServer::CheckTrainIsDone}};
};

}  // namespace Game
