/*
 * Looks up gift rows by id or by type, and draws a gift for the time without a live by a weighted
 * pick among the rows of one type.
 */
#include "Scripts/Tables/Live/LiveGiftCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(LiveGiftCfgs)

const LiveGiftCfgsItem* LiveGiftCfgs::GetDataById(const std::string& id) const {
    auto* row = GetConfig(id);
    if (!row) Log::e("未查询到id为:" + id + "的直播礼物配置数据");
    return row;
}

std::vector<const LiveGiftCfgsItem*> LiveGiftCfgs::GetDataByType(EGiftType type) const {
    auto rows = GetListCopy();
    // Erases from a copy, so the table's own list keeps its rows.
    std::erase_if(rows, [name = ToText(type)](auto* row) { return row->Type != name; });
    return rows;
}

const LiveGiftCfgsItem* LiveGiftCfgs::RandomGetANotLiveCfgByWeight() const {
    return ExtendMethods::_GetRandElementByWeight(GetDataByType(EGiftType::NotLive));
}

}  // namespace Game
