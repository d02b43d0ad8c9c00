#pragma once
#include "Scripts/Tables/RuleFields.h"

namespace Game {

struct InBagItemCfgsItem;

/// An amount of goods in a row: an award or a price.
struct GoodsItem : IGoods {
    std::string FID, GoodsID;
    int64_t GoodsCount = 0;

    const std::string& GetGoodsID() const override { return GoodsID; }
    std::string GetGoodsCount() const override { return std::to_string(GoodsCount); }
    bool IsEmptyGoods() const { return GoodsCount == 0; }

    /// What the goods are; none, with a warning, when nobody knows them. The texts are then empty.
    const InBagItemCfgsItem* GetConfig() const;
    std::string GetGoodsName() const;
    std::string GetGoodsDescription() const;
    std::string GetIconResName() const;
    DESCRIBE(GoodsItem, Plain, FID, GoodsID, GoodsCount)
};

}  // namespace Game
