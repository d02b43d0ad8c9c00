#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// A gift that viewers send.
struct LiveGiftCfgsItem {
    std::string ID;
    /// An EGiftType.
    std::string Type;
    std::string NameID;
    /// Coins.
    int64_t Value = 0;
    int64_t Weight = 0;
    std::string Prefab, Icon, Des;

    int32_t GetWeight() const { return int32_t(Weight); }
    DESCRIBE(LiveGiftCfgsItem, Plain, ID, Type, NameID, Value, Weight, Prefab, Icon, Des)
};

/// The rows are shared: who changes a weight changes it for all.
class LiveGiftCfgs : public BaseCfgs<LiveGiftCfgsItem> {
public:
    /// None, with an error, for an unknown gift.
    const LiveGiftCfgsItem* GetDataById(const std::string& id) const;
    std::vector<const LiveGiftCfgsItem*> GetDataByType(EGiftType type) const;
    /// A gift that comes while no live runs; none when there is no such gift.
    const LiveGiftCfgsItem* RandomGetANotLiveCfgByWeight() const;
};

}  // namespace Game
