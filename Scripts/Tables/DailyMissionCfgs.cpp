/*
 * Builds the list of daily goals open to the player from conditions tested afresh at each call,
 * and instantiates the tables of goals and of their types.
 */
#include "Scripts/Tables/DailyMissionCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(DailyMissionCfgs)
TABLE(DailyMissionTypeCfgs)

std::vector<const DailyMissionCfgsItem*> DailyMissionCfgs::GetUnlockMissionsPool() const {
    std::vector<const DailyMissionCfgsItem*> pool;
    for (auto* row : DesList()) {
        if (!Neighbours::IsMeet(row->UnlockConditionType, row->UnlockConditionValue)) continue;
        // An empty type bars nothing, so it never reaches IsMeet. A row that passed the unlock
        // test drops out only if this second condition holds as well.
        if (!row->InvalidConditionType.empty() &&
            Neighbours::IsMeet(row->InvalidConditionType, row->InvalidConditionValue))
            continue;
        pool.push_back(row);
        Log::i(Format("每日任务 任务池加入:{0},其条件:【{1}】【{2}】", row->ID, row->UnlockConditionType,
                      ExtendMethods::GetString(row->UnlockConditionValue, ',')));
    }
    return pool;
}

}  // namespace Game
