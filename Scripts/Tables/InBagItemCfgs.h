#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// A kind of goods.
struct InBagItemCfgsItem {
    std::string ID, NameID, DescriptionID, IconResName;
    int64_t DefaultAmount = 0;
    /// How much there can be by the everyday ways; for stamina, up to where it recovers by itself. 0 and
    /// less: no limit.
    int64_t MaxNumber = 0;
    /// An EInBagItemType.
    std::string ItemType;
    std::string AffectDescriptionID, AccessDescriptionID;
    /// How much can be stored at all. 0 and less: no limit.
    int64_t TotalCount = 0;
    /// What one is worth when it is used.
    std::string SingleValue;

    DESCRIBE(InBagItemCfgsItem, Plain, ID, NameID, DescriptionID, IconResName, DefaultAmount, MaxNumber,
             ItemType, AffectDescriptionID, AccessDescriptionID, TotalCount, SingleValue)
};

/// All goods that can be counted, coins and fans among them.
class InBagItemCfgs : public BaseCfgs<InBagItemCfgsItem> {
public:
    /// None, with an error, for unknown goods.
    const InBagItemCfgsItem* GetDataById(const std::string& id) const;
    /// Empty for unknown goods.
    std::string GetItemNameID(const std::string& id) const;
    std::string GetItemIconRes(const std::string& id) const;
    /// The storage limit; 0 for unknown goods.
    int64_t GetTotalMaxAmount(const std::string& id) const;
    /// The goods whose ID begins so.
    const std::vector<const InBagItemCfgsItem*>& GetDataByIDPreFix(const std::string& prefix) const;

private:
    void DoAfterConfigLoaded() override { preFixItemD.clear(); }

    mutable std::unordered_map<std::string, std::vector<const InBagItemCfgsItem*>> preFixItemD;
};

}  // namespace Game
