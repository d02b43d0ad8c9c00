/*
 * Chooses the digging row whose range holds the sum of the streamer's skill levels, read afresh at
 * each call.
 */
#include "Scripts/Tables/Live/GetPotencyCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(GetPotencyCfgs)

const GetPotencyCfgsItem* GetPotencyCfgs::GetNowCfgItem() const {
    int64_t total = Neighbours::SkillLevels(), max = 0;
    auto rows = GetListCopy();
    const GetPotencyCfgsItem* fitting = nullptr;
    // The loop doesn't stop at a hit, so where ranges overlap the last row wins. With ranges 0 to
    // 10 and 10 to 20, a total of 10 takes the second.
    for (auto* row : rows) {
        if (row->RoleAttrRange.size() != 2) continue;
        max = ExtendMethods::_ToLong(row->RoleAttrRange[1]);
        if (ExtendMethods::_ToLong(row->RoleAttrRange[0]) <= total && total < max) fitting = row;
    }
    if (fitting || rows.empty()) return fitting;
    if (max < total) {
        Log::e("角色属性等级值超过了最大区间值,默认使用最后一条配置");
        return rows.back();
    }
    Log::e("未找到对应角色属性等级区间值,默认使用第一条配置");
    return rows.front();
}

}  // namespace Game
