#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// Something that a duel may bring.
struct SoloAwardInfo {
    std::string FID;
    /// What must hold; an empty type always does.
    std::string UnlockConditionType;
    std::vector<std::string> UnlockConditionValue;
    /// 1: for winning, 0: for losing.
    int64_t IsWinAward = 0;
    /// 1: it is always given.
    int64_t IsMustGet = 0;
    std::string GoodsID;
    int64_t Weight = 0;
    /// How much, the second included in a duel.
    int64_t MinLimit = 0, MaxLimit = 0;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(SoloAwardInfo, Plain, FID, UnlockConditionType, UnlockConditionValue, IsWinAward, IsMustGet,
             GoodsID, Weight, MinLimit, MaxLimit)
};

/// Opponents of some levels.
struct SoloCharacterCfgsItem {
    std::string ID;
    /// The lowest and the highest level.
    std::vector<std::string> LeveRange;
    /// Victories that lead to the next level.
    int64_t NeedWinTimes = 0;
    /// The grades of the things in the opponent's room.
    std::vector<std::string> EquipLevel;
    int64_t SoloConsumePower = 0;
    /// How many things are drawn after a victory and after a defeat.
    int64_t WinSoloAwardCount = 0, WinMustAwardCount = 0, LoseSoloAwardCount = 0, LoseMustAwardCount = 0;
    /// The chance, from 0 to 1, that a drawn one is really given.
    std::string GetSoloAwardPr;
    std::vector<Game::SoloAwardInfo> SoloAwardInfo;

    DESCRIBE(SoloCharacterCfgsItem, Plain, ID, LeveRange, NeedWinTimes, EquipLevel, SoloConsumePower,
             WinSoloAwardCount, WinMustAwardCount, LoseSoloAwardCount, LoseMustAwardCount, GetSoloAwardPr,
             SoloAwardInfo)
};

/// The opponents of solo duels.
class SoloCharacterCfgs : public BaseCfgs<SoloCharacterCfgsItem> {
public:
    /// Null when no row has that level. A row whose range is no range ends the search, with an error.
    const SoloCharacterCfgsItem* GetDataByEnemyLevel(int64_t level) const;
    /// The things of that kind whose conditions hold. `row` may be null.
    std::vector<const SoloAwardInfo*> GetSoloAward(const SoloCharacterCfgsItem* row, int64_t isWin,
                                                   int64_t isMust) const;
};

}  // namespace Game
