#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// The rules of solo duels. Texts hold numbers with a fraction.
struct SoloSettingCfgsItem {
    std::string ID;
    /// Seconds between two duels.
    int64_t SoloCD = 0;
    /// How quickly the opponent taps, and how often they must to win.
    std::string EnemyTapIntv;
    int64_t EnemyTapCount = 0;
    /// Two taps of the player closer than this are one.
    std::string PlayerMinTapIntv;
    /// How often a day an ad ends the wait.
    int64_t RemoveSoloCDTimes = 0;
    /// Read by nobody.
    int64_t MaxLevelDvalue = 0;
    /// Fans for a victory: of 10000 that the player has, and between which limits.
    int64_t AwardFansPecent = 0, FansMinLimit = 0, FansMaxLimit = 0;
    /// The opponent's level to begin with.
    int64_t SoloEnemyDefaultLevel = 0;
    /// Seconds of the sniper's game.
    int64_t QTETime = 0;
    /// How quickly the sight swings: 1 against someone far below the player, 7 against someone far above.
    std::string QTEIntervalSightSpeed1, QTEIntervalSightSpeed2, QTEIntervalSightSpeed3,
        QTEIntervalSightSpeed4, QTEIntervalSightSpeed5, QTEIntervalSightSpeed6, QTEIntervalSightSpeed7;

    DESCRIBE(SoloSettingCfgsItem, Plain, ID, SoloCD, EnemyTapIntv, EnemyTapCount, PlayerMinTapIntv,
             RemoveSoloCDTimes, MaxLevelDvalue, AwardFansPecent, FansMinLimit, FansMaxLimit,
             SoloEnemyDefaultLevel, QTETime, QTEIntervalSightSpeed1, QTEIntervalSightSpeed2,
             QTEIntervalSightSpeed3, QTEIntervalSightSpeed4, QTEIntervalSightSpeed5, QTEIntervalSightSpeed6,
             QTEIntervalSightSpeed7)
};

class SoloSettingCfgs : public BaseCfgs<SoloSettingCfgsItem> {
public:
    const SoloSettingCfgsItem* soloSetting = nullptr;

private:
    void DoAfterConfigLoaded() override { soloSetting = FirstRow(); }
};

}  // namespace Game
