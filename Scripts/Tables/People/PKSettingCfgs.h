#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// The rules of PK battles.
struct PKSettingCfgsItem {
    std::string ID;
    /// What a point of proficiency is worth in a battle.
    int64_t ProficiencyTransferCE = 0;
    /// Battles a day, how often an ad brings more, and how many.
    int64_t DailyPKTimes = 0, AdAddPKTimesLimit = 0, AdAddPKTimes = 0;
    /// For a card of the round's kind of game.
    int64_t PlatformAddCE = 0;
    /// Stamina after a battle, from the first to the second number.
    std::vector<std::string> PKWinAwardPowerCount, PKLoseAwardPowerCount;

    DESCRIBE(PKSettingCfgsItem, Plain, ID, ProficiencyTransferCE, DailyPKTimes, AdAddPKTimesLimit,
             AdAddPKTimes, PlatformAddCE, PKWinAwardPowerCount, PKLoseAwardPowerCount)
};

class PKSettingCfgs : public BaseCfgs<PKSettingCfgsItem> {
public:
    const PKSettingCfgsItem* pkSetting = nullptr;

private:
    void DoAfterConfigLoaded() override { pkSetting = FirstRow(); }
};

}  // namespace Game
