/*
 * Splits the achievements in two: the ordinary goals for the list, and the chain of goals that
 * count completed achievements, of which one is current at a time.
 */
#include "Scripts/Tables/AchievementCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(AchievementCfgs)

std::vector<const AchievementCfgsItem*> AchievementCfgs::GetAllNormalAchievementCfgsItem() const {
    ESex sex = Neighbours::PlayerSex();
    return ExtendMethods::_Where(DesList(), [=](auto* row) {
        return row->ActionType != "CompleteAchievement" &&
               !(row->ActionType == "MenAsWomen" && sex == ESex::Female) &&
               !(row->ActionType == "WomenAsMen" && sex == ESex::Male);
    });
}

const AchievementCfgsItem* AchievementCfgs::GetCompleteCfg() const {
    auto chain =
        ExtendMethods::_Where(DesList(), [](auto* row) { return row->ActionType == "CompleteAchievement"; });
    // Compared as numbers, since as text "10" would come before "9". Rows with equal values keep
    // their file order.
    std::stable_sort(chain.begin(), chain.end(), [](auto* a, auto* b) {
        return ExtendMethods::_ToLong(a->Value1) < ExtendMethods::_ToLong(b->Value1);
    });
    for (auto* row : chain) {
        if (!Neighbours::HasClaimed(row->ID)) return row;
    }
    // With every step claimed, the last and highest one stays current.
    return ExtendMethods::_Last(chain);
}

}  // namespace Game
