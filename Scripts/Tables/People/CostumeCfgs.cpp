/*
 * Sorts the costume rows by type and by default sex as DispatchItem receives them, then answers
 * from these lists or from the whole table. The random suit goes through the types and joins draws
 * from the pool with the search for the row that means no wings.
 */
#include "Scripts/Tables/People/CostumeCfgs.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(CostumeCfgs)

void CostumeCfgs::DoAfterConfigLoaded() {
    // This has to come before DispatchItem: clearing afterwards would empty the lists, and not
    // clearing would leave the rows of an earlier load in them.
    maleDefaultCostume.clear();
    femaleDefaultCostume.clear();
    costumeD.clear();
}

void CostumeCfgs::DispatchItem(CostumeCfgsItem& row) {
    // A 3 files the row in both lists, a 0 in neither.
    if (row.IsDefaultSex == 1 || row.IsDefaultSex == 3) maleDefaultCostume.push_back(&row);
    if (row.IsDefaultSex == 2 || row.IsDefaultSex == 3) femaleDefaultCostume.push_back(&row);
    // A Type that names no ECostumeType leaves the row out of costumeD, so the lookups by type
    // miss it.
    if (auto type = FromText<ECostumeType>(row.Type)) costumeD[*type].push_back(&row);
}

const CostumeCfgsItem* CostumeCfgs::GetDataById(const std::string& id) const {
    // Old records still know the missing wings by their first name.
    const std::string& known = id == "wing_1001" ? "wing_void" : id;
    const CostumeCfgsItem* row = GetConfig(known);
    if (!row) Log::e("未查询到id为:" + known + "的服饰配置数据");
    return row;
}

CostumeCfgs::Costumes CostumeCfgs::GetDataBySex(ESex sex) const {
    return ExtendMethods::_Where(DesList(), [name = ToText(sex)](auto* row) { return row->Sex == name; });
}

CostumeCfgs::Costumes CostumeCfgs::GetDatabyType(ECostumeType type, bool includeNotShowShop) const {
    return ExtendMethods::_Where(ExtendMethods::_TryGetValueSafely(costumeD, type),
                                 [=](auto* row) { return includeNotShowShop || row->IsShowStore == 1; });
}

CostumeCfgs::Costumes CostumeCfgs::GetTargetTypeDefaultData(ECostumeType type) const {
    return ExtendMethods::_Where(GetDatabyType(type, true), [](auto* row) { return row->IsDefault == 1; });
}

const CostumeCfgsItem* CostumeCfgs::GetNoWingData() const {
    // Looks at wings outside the shop too; the first with a default sex wins, whichever sex that
    // is.
    for (auto* row : GetDatabyType(ECostumeType::Wing, true))
        if (row->IsDefaultSex != 0) return row;
    return nullptr;
}

const CostumeCfgs::Costumes& CostumeCfgs::GetSexDefaultCostumeCfg(ESex sex) const {
    return sex == ESex::Female ? femaleDefaultCostume : maleDefaultCostume;
}

const CostumeCfgsItem* CostumeCfgs::RandomGetATargetTypeData(ECostumeType type) const {
    return ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(GetDatabyType(type, true), [](auto* row) { return row->IsRandomPool == 1; }));
}

CostumeCfgs::Costumes CostumeCfgs::RandomGetASuitOfCostume(bool expectWing) const {
    Costumes suit;
    for (auto& member : Engine::EnumMembers<ECostumeType>()) {
        auto type = ECostumeType(member.value);
        // A true expectWing puts the no-wings row in the wing slot; false draws wings like the
        // other types.
        bool isBare = type == ECostumeType::Wing && expectWing;
        suit.push_back(isBare ? GetNoWingData() : RandomGetATargetTypeData(type));
    }
    return suit;
}

}  // namespace Game
