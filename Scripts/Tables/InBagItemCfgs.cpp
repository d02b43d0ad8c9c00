/*
 * Answers questions about goods from their rows and gathers rows by ID prefix in a cache, which is
 * emptied when the table has loaded.
 */
#include "Scripts/Tables/InBagItemCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(InBagItemCfgs)

const InBagItemCfgsItem* InBagItemCfgs::GetDataById(const std::string& id) const {
    const InBagItemCfgsItem* row = GetConfig(id);
    if (!row) Log::e("未查询到id为:" + id + "的背包配置数据");
    return row;
}

std::string InBagItemCfgs::GetItemNameID(const std::string& id) const {
    auto* row = GetDataById(id);
    return row ? row->NameID : "";
}

std::string InBagItemCfgs::GetItemIconRes(const std::string& id) const {
    auto* row = GetDataById(id);
    return row ? row->IconResName : "";
}

int64_t InBagItemCfgs::GetTotalMaxAmount(const std::string& id) const {
    auto* row = GetDataById(id);
    if (!row) return 0;
    // No limit becomes INT64_MAX, so callers can compare without a special case but must not add
    // to it.
    return row->TotalCount <= 0 ? INT64_MAX : row->TotalCount;
}

const std::vector<const InBagItemCfgsItem*>& InBagItemCfgs::GetDataByIDPreFix(
    const std::string& prefix) const {
    // A new prefix gets an empty entry here; one that matches nothing stays empty and is searched
    // again at each call.
    auto& rows = preFixItemD[prefix];
    if (rows.empty())
        for (auto* row : DesList())
            if (row->ID.starts_with(prefix)) rows.push_back(row);
    return rows;
}

}  // namespace Game
