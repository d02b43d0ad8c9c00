/*
 * Sorts the tutorial's missions by Order and finds one by its number, which less one is its place
 * in the list.
 */
#include "Scripts/Tables/TutorialMissionCfgs.h"

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(TutorialMissionCfgs)

void TutorialMissionCfgs::DoAfterConfigLoaded() {
    // GetMissionByOrder relies on this sort to find Order 1 at place 0.
    if (datas) ExtendMethods::_OrderBy(*datas, [](auto& row) { return row->Order; });
}

const TutorialMissionCfgsItem* TutorialMissionCfgs::GetMissionByOrder(int32_t order) const {
    int64_t count = datas ? int64_t(datas->size()) : 0, index = int64_t(order) - 1;
    if (index >= count) {
        Log::i(Format("获取引导任务 order:{0}> maxCount:{1}", order, count));
        return nullptr;
    }
    if (index < 0) {
        Log::e(Format("Index Error, index={0},tutorialMissionCfgs.Count={1}", index, count));
        return nullptr;
    }
    auto* mission = (*datas)[size_t(index)].get();
    // Orders must have no gaps: with 1, 2 and 4, asking for 3 logs an error and still returns 4.
    if (mission->Order != order)
        Log::e(Format("Config order not match,result.Order={0},request order={1}", mission->Order, order));
    return mission;
}

}  // namespace Game
