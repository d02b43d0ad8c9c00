/*
 * Finds the opponent row for a level, and picks from such a row the awards for one outcome whose
 * conditions hold at the time of the call.
 */
#include "Scripts/Tables/People/SoloCharacterCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(SoloCharacterCfgs)

const SoloCharacterCfgsItem* SoloCharacterCfgs::GetDataByEnemyLevel(int64_t level) const {
    for (auto* row : DesList()) {
        if (row->LeveRange.size() < 2) {
            Log::e("Solo角色配置数据错误,id:" + row->ID + " 角色属性等级区间配置数据小于2");
            return nullptr;
        }
        // Both ends count and the first matching row wins: with ranges 1 to 5 and 5 to 9, level 5
        // gets the former.
        if (ExtendMethods::_ToLong(row->LeveRange[0]) <= level &&
            level <= ExtendMethods::_ToLong(row->LeveRange[1]))
            return row;
    }
    return nullptr;
}

std::vector<const SoloAwardInfo*> SoloCharacterCfgs::GetSoloAward(const SoloCharacterCfgsItem* row,
                                                                  int64_t isWin, int64_t isMust) const {
    // The pointers lead into the row's own SoloAwardInfo, so they last no longer than it does.
    std::vector<const SoloAwardInfo*> awards;
    if (row)
        for (auto& award : row->SoloAwardInfo)
            if (award.IsWinAward == isWin && award.IsMustGet == isMust &&
                Neighbours::IsMeet(award.UnlockConditionType, award.UnlockConditionValue))
                awards.push_back(&award);
    return awards;
}

}  // namespace Game
