/*
 * Finds the outings of a star level and tells whether that level is open, judged by the conditions
 * of its lowest-sorted outing.
 */
#include "Scripts/Tables/GoOutActivityCfgs.h"

#include <algorithm>

#include "Scripts/Framework/Lists.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(GoOutActivityCfgs)

GoOutActivityCfgs::Activities GoOutActivityCfgs::GetDataByStarLevel(int64_t starLevel) const {
    return ExtendMethods::_TryGetValueSafely(goOutActivityCfgsD, starLevel);
}

bool GoOutActivityCfgs::CheckIsUnlockByStarLevel(int64_t starLevel,
                                                 std::vector<const ICondition*>* notMeets) const {
    if (notMeets) notMeets->clear();
    auto activities = GetDataByStarLevel(starLevel);
    // With equal sorting the earlier table row wins: for 2, 1, 1 the second row decides.
    auto first = std::min_element(activities.begin(), activities.end(),
                                  [](auto* a, auto* b) { return a->StarLevelSorting < b->StarLevelSorting; });
    // A level without outings counts as closed, yet notMeets stays empty, so an empty list alone
    // doesn't mean open.
    if (first == activities.end()) return false;
    bool isUnlocked = true;
    // The loop runs on after a failure so that notMeets gets every unmet condition. The pointers
    // lead into the table's row.
    for (auto& condition : (*first)->Unlock) {
        if (Neighbours::IsMeetCondition(condition)) continue;
        isUnlocked = false;
        if (notMeets) notMeets->push_back(&condition);
    }
    return isUnlocked;
}

}  // namespace Game
