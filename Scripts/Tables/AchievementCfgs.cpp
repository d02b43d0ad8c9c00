#include "Scripts/Tables/AchievementCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Conversions.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(AchievementCfgs)

std::vector<AchievementCfgsItem*> AchievementCfgs::GetAllNormalAchievementCfgsItem() const {
    ESex sex = GameDataMgr::_CharacterUserData->Sex;
    return ExtendMethods::_Where(GetListCopy(), [=](auto* row) {
        return row->ActionType != "CompleteAchievement" &&
               !(row->ActionType == "MenAsWomen" && sex == ESex::Female) &&
               !(row->ActionType == "WomenAsMen" && sex == ESex::Male);
    });
}

AchievementCfgsItem* AchievementCfgs::GetCompleteCfg() const {
    auto chain = ExtendMethods::_Where(GetListCopy(),
                                       [](auto* row) { return row->ActionType == "CompleteAchievement"; });
    std::stable_sort(chain.begin(), chain.end(), [](auto* a, auto* b) {
        return ExtendMethods::_ToLong(a->Value1) < ExtendMethods::_ToLong(b->Value1);
    });
    for (auto* row : chain) {
        auto* progress = GameDataMgr::_AchievementUserData->Find(row->ID);
        if (!progress || !progress->CheckProgress() || !progress->HasClaimAward) return row;
    }
    return ExtendMethods::_Last(chain);
}

}  // namespace Game
