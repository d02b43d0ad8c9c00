#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using CostumeConsumes = Consumes;
using CostumeCondition = Condition;

struct CostumeAffects : IAffect {
    std::string FID, AffectType;
    std::vector<std::string> AffectValue;

    const std::string& GetAffectType() const override { return AffectType; }
    const std::vector<std::string>& GetAffectValues() const override { return AffectValue; }
    DESCRIBE(CostumeAffects, Plain, FID, AffectType, AffectValue)
};

/// A picture, and which slot of the figure's skin it fills (an EquipType).
struct CostumeInfoItem {
    std::string FID, Res, EquipType;
    DESCRIBE(CostumeInfoItem, Plain, FID, Res, EquipType)
};

/// Something to wear: a hairdo, eyes, clothes, a mouth, wings.
struct CostumeCfgsItem {
    std::string ID, NameID;
    /// An ESex and an ECostumeType.
    std::string Sex, Type;
    std::string IconRes;
    /// In coins.
    int64_t Price = 0;
    int64_t IsShowStore = 0;
    /// 1: among the choices for a new character.
    int64_t IsDefault = 0;
    /// Whose first outfit it belongs to: 1 his, 2 hers, 3 both. Wings that have it are "no wings".
    int64_t IsDefaultSex = 0;
    int64_t IsRandomPool = 0;
    /// What it costs besides the coins.
    std::vector<Consumes> CostumeConsumes;
    std::vector<Game::CostumeAffects> CostumeAffects;
    std::vector<CostumeCondition> Unlock;
    std::vector<CostumeInfoItem> CostumeInfo;

    DESCRIBE(CostumeCfgsItem, Plain, ID, NameID, Sex, Type, IconRes, Price, IsShowStore, IsDefault,
             IsDefaultSex, IsRandomPool, CostumeConsumes, CostumeAffects, Unlock, CostumeInfo)
};

/// All costumes. Lists are in the order of the table.
class CostumeCfgs : public BaseCfgs<CostumeCfgsItem> {
public:
    using Costumes = std::vector<const CostumeCfgsItem*>;

    /// None, with an error, when there is no such costume.
    const CostumeCfgsItem* GetDataById(const std::string& id) const;
    const Costumes& GetAllData() const { return DesList(); }
    Costumes GetDataBySex(ESex sex) const;
    Costumes GetDatabyType(ECostumeType type, bool includeNotShowShop) const;
    /// What a new character may choose from.
    Costumes GetTargetTypeDefaultData(ECostumeType type) const;
    const CostumeCfgsItem* GetNoWingData() const;
    /// The outfit that a new character begins in.
    const Costumes& GetSexDefaultCostumeCfg(ESex sex) const;

    const CostumeCfgsItem* RandomGetATargetTypeData(ECostumeType type) const;
    /// One costume of each type, in the order of the types. Null where the table has none to draw.
    Costumes RandomGetASuitOfCostume(bool expectWing) const;

private:
    void DoAfterConfigLoaded() override;
    void DispatchItem(CostumeCfgsItem& row) override;

    Costumes maleDefaultCostume, femaleDefaultCostume;
    std::unordered_map<ECostumeType, Costumes> costumeD;
};

}  // namespace Game
