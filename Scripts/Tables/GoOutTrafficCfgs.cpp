/*
 * Looks up the levels of the vehicle by walking the whole table at each call, so rows may stand in
 * any order; on an empty table level 0 already counts as the highest.
 */
#include "Scripts/Tables/GoOutTrafficCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(GoOutTrafficCfgs)

const GoOutTrafficCfgsItem* GoOutTrafficCfgs::GetDataByLevel(int64_t level) const {
    for (auto* row : DesList())
        if (row->Level == level) return row;
    Log::e(Format("未查询到等级为:{0}的交通工具", level));
    return nullptr;
}

bool GoOutTrafficCfgs::CheckIsMaxLevel(int64_t level) const {
    int64_t highest = 0;
    for (auto* row : DesList()) highest = std::max(highest, row->Level);
    return level >= highest;
}

}  // namespace Game
