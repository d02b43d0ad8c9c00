#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using StaffUnlock = Condition;

/// What someone of that level does for the studio.
struct StaffAffects : IAffect {
    std::string FID;
    int64_t Level = 0;
    std::string AffectType;
    std::vector<std::string> AffectValue;

    const std::string& GetAffectType() const override { return AffectType; }
    const std::vector<std::string>& GetAffectValues() const override { return AffectValue; }
    DESCRIBE(StaffAffects, Plain, FID, Level, AffectType, AffectValue)
};

/// What must hold before that level.
struct StaffLvConds : ICondition {
    std::string FID;
    int64_t Level = 0;
    std::string ConditionType;
    std::vector<std::string> ConditionValue;

    const std::string& GetConditionType() const override { return ConditionType; }
    const std::vector<std::string>& GetConditionValues() const override { return ConditionValue; }
    DESCRIBE(StaffLvConds, Plain, FID, Level, ConditionType, ConditionValue)
};

/// What that level costs besides its price.
struct StaffConsumes : Consumes {
    int64_t Level = 0;
    DESCRIBE(StaffConsumes, Consumes, Level)
};

/// One level of someone of the staff; the first is that of a new one.
struct StudioStaffLvs {
    std::string FID;
    int64_t Level = 0;
    /// 1: the level is a star.
    int64_t IsStage = 0;
    /// A shift of work: its seconds, its coins, and the exp books that it brings.
    int64_t TrainTime = 0, TrainConsum = 0, TrainAward = 0;
    /// The desk at this level.
    std::string EquipmentPrefabRes;
    /// Seconds until the next level may come.
    int64_t UpLevelCD = 0;
    /// The price of the level.
    std::string GoodsID;
    int64_t Price = 0;
    /// Percent of the price that the player must have so that an ad adds the rest; 0: no ad.
    int64_t VideoFixCoin = 0;

    DESCRIBE(StudioStaffLvs, Plain, FID, Level, IsStage, TrainTime, TrainConsum, TrainAward,
             EquipmentPrefabRes, UpLevelCD, GoodsID, Price, VideoFixCoin)
};

/// Someone who can work in the studio.
struct StudioStaffCfgsItem {
    std::string ID, RoleID;
    /// An EStudioEquipType.
    std::string JobType;
    std::vector<Game::StaffAffects> StaffAffects;
    std::vector<Game::StaffLvConds> StaffLvConds;
    std::vector<Game::StaffConsumes> StaffConsumes;
    std::vector<Game::StudioStaffLvs> StudioStaffLvs;
    std::vector<StaffUnlock> Unlock;

    /// The first of that level, or null.
    const Game::StudioStaffLvs* GetLevelData(int64_t level) const;
    const Game::StaffConsumes* GetLevelConsumes(int64_t level) const;
    const Game::StaffLvConds* GetLevelConds(int64_t level) const;
    /// The job in the player's words.
    std::string ConvertJobDutyToString() const;

    DESCRIBE(StudioStaffCfgsItem, Plain, ID, RoleID, JobType, StaffAffects, StaffLvConds, StaffConsumes,
             StudioStaffLvs, Unlock)
};

/// The staff of the studio. For someone unknown, answers are null, 0 or empty.
class StudioStaffCfgs : public BaseCfgs<StudioStaffCfgsItem> {
public:
    const StudioStaffCfgsItem* GetDataById(const std::string& id) const { return GetConfig(id); }
    const std::vector<const StudioStaffCfgsItem*>& GetAllData() const { return DesList(); }
    const StudioStaffCfgsItem* GetDataByType(EStudioEquipType type) const;

    const StudioStaffLvs* GetTargetIDLevelData(const std::string& id, int64_t level) const;
    const StudioStaffLvs* GetTargetTypeLevelData(EStudioEquipType type, int64_t level) const;
    std::vector<const IAffect*> GetTargetIDLevelAffect(const std::string& id, int64_t level) const;
    std::vector<const ICondition*> GetTargetIDLevelCondition(const std::string& id, int64_t level) const;
    std::vector<const IGoods*> GetTargetLevelConsume(const std::string& id, int64_t level) const;
    int64_t GetStaffMaxLevel(const std::string& id) const;
    /// The stars at that level.
    int32_t GetTargetLevelNeedUpStageCount(const std::string& staffId, int64_t level) const;
};

}  // namespace Game
