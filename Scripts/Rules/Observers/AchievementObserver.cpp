/*
 * Makes a counter for each row of the achievement table and starts it at once, so the table must
 * be loaded before the observer is made. Events reach a counter through its AdProgress and
 * SetProgress. The number itself lives in the achievement's record, which is looked up anew on
 * every call; without a record nothing is counted.
 */
#include "Scripts/Rules/Observers/AchievementObserver.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/AchievementCfgs.h"

namespace Game {

AchievementObseverSimple::AchievementObseverSimple(const std::string& id)
    : BaseActionConditionObsever(id, GameDataMgr::AchievementCfgs->GetConfig(id)) {}

AchievementUserDataArgs* AchievementObseverSimple::GetLocalData() const {
    return GameDataMgr::_AchievementUserData ? GameDataMgr::_AchievementUserData->Find(ObserveID) : nullptr;
}

bool AchievementObseverSimple::CheckProgress() {
    auto* achievement = GetLocalData();
    return achievement && achievement->CheckProgress();
}

void AchievementObseverSimple::AdProgress(int64_t ad) {
    auto* achievement = GetLocalData();
    if (achievement && !achievement->CheckProgress()) SetProgress(achievement->ProgressValue + ad);
}

void AchievementObseverSimple::SetProgress(int64_t count) {
    auto* achievement = GetLocalData();
    // At 8 of 10, adding 5 gives 13 and stores 10. A value that changes nothing is neither
    // announced nor saved.
    count = std::min(count, config->Target());
    if (!achievement || std::exchange(achievement->ProgressValue, count) == count) return;
    MEventCentre::Broadcast(MEventType::OnAchievementProgressUpdateArgs,
                            OnAchievementProgressUpdateArgs{ObserveID, CheckProgress()});
    GameDataMgr::_AchievementUserData->SaveData();
}

AchievementObserver::AchievementObserver() {
    for (auto* row : GameDataMgr::AchievementCfgs->DesList()) {
        _ActiveAchieveObsever.push_back(std::make_unique<AchievementObseverSimple>(row->ID));
        _ActiveAchieveObsever.back()->Init();
    }
}

}  // namespace Game
