#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using LREquipCondition = Condition;
using LREquipGoods = Consumes;

struct LREquipAffects : Affect {
    /// Here a missing value is an empty text.
    std::optional<std::string> GetMainAffectValue() const override {
        return Affect::GetMainAffectValue().value_or("");
    }
    DESCRIBE(LREquipAffects, Affect)
};

/// A piece of furniture or equipment for the live room.
struct LiveRoomEquipCfgsItem {
    /// Where its slot stands in the store; the first piece of a slot decides.
    int64_t Sorting = 0;
    std::string ID, NameID, DescriptionID, ItemIcon, ItemPrefab;
    /// Its slot, an ELiveRoomEquipType.
    std::string DecType;
    /// Percent of the price that the player must have so that an ad adds the rest.
    int64_t VideoFixCoin = 0;
    int64_t DeliverSecond = 0;
    /// Its grade within the slot.
    std::string VerticalType;
    /// 1: everyone starts with it.
    int64_t IsDefault = 0;
    std::vector<LREquipAffects> Affects;
    std::vector<LREquipGoods> BuyConsums;
    std::vector<LREquipCondition> BuyConds, Unlocks;

    DESCRIBE(LiveRoomEquipCfgsItem, Plain, Sorting, ID, NameID, DescriptionID, ItemIcon, ItemPrefab, DecType,
             VideoFixCoin, DeliverSecond, VerticalType, IsDefault, Affects, BuyConsums, BuyConds, Unlocks)
};

class LiveRoomEquipCfgs : public BaseCfgs<LiveRoomEquipCfgsItem> {
public:
    using Item = const LiveRoomEquipCfgsItem;

    const std::vector<Item*>& GetAllData() const { return DesList(); }
    Item* GetDataById(const std::string& id) const { return GetConfig(id); }
    std::vector<Item*> GetDataByType(ELiveRoomEquipType type) const;
    /// The slots in the order of the store.
    const std::vector<ELiveRoomEquipType>& GetSorting() const { return sortingL; }
    int32_t GetEquipTypeCount() const { return int32_t(roomEquipDataByTypeD.size()); }
    std::vector<std::string> GetDefaultEquip() const;

    /// The piece of that grade, or the last of the slot; none for a slot without pieces.
    Item* GetTargetTypeAndLvelData(ELiveRoomEquipType type, int64_t level) const;
    /// For each slot a piece of any grade between the two, both included.
    std::vector<Item*> RandomGetTargteTypeEquip(int64_t minLevel, int64_t maxLevel,
                                                const std::vector<ELiveRoomEquipType>& types) const;

    /// The slot in the player's words.
    static std::string ConvertRoomTypeToString(ELiveRoomEquipType type);
    static std::string ConvertRoomTypeToString(std::string_view text);

    std::vector<ELiveRoomEquipType> sortingL;

private:
    void DoAfterConfigLoaded() override;
    void SetRoomEquipDataByTypeD();
    void SortingType();

    OrderedMap<ELiveRoomEquipType, std::vector<Item*>> roomEquipDataByTypeD;
};

}  // namespace Game
