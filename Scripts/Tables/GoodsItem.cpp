/*
 * Resolves an amount of goods to its row in InBagItemCfgs anew at each call, so that table must be
 * there before a name, description or icon is asked for, and unknown goods warn each time.
 */
#include "Scripts/Tables/GoodsItem.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Tables/GameTables.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

const InBagItemCfgsItem* GoodsItem::GetConfig() const {
    auto* row = GameTables::InBagItemCfgs->GetConfig(GoodsID);
    if (!row) Log::w("==未获得 Config");
    return row;
}

std::string GoodsItem::GetGoodsName() const {
    auto* row = GetConfig();
    return row ? row->NameID : "";
}
std::string GoodsItem::GetGoodsDescription() const {
    auto* row = GetConfig();
    return row ? row->DescriptionID : "";
}
std::string GoodsItem::GetIconResName() const {
    auto* row = GetConfig();
    return row ? row->IconResName : "";
}

}  // namespace Game
