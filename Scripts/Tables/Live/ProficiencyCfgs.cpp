/*
 * Turns points of proficiency into a level, and into the number of styles that a game takes.
 * Levels are searched row by row, while styles use a list of thresholds that GenericDicEnd sorts,
 * because the binary searches depend on that order. The player's points and styles for a game come
 * from Neighbours::ProgressOfGame.
 */
#include "Scripts/Tables/Live/ProficiencyCfgs.h"

#include <algorithm>

#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(ProficiencyCfgs)
TABLE(ProficiencyUnlockStyleCfgs)

int64_t ProficiencyCfgs::GetLevel(int64_t value, int64_t* overflowValue, int64_t* range) const {
    // Stands in when no row matches; its zeros give level 0 and range 0.
    const ProficiencyCfgsItem outside, *found = &outside;
    for (auto* row : DesList())
        if (row->StartValue <= value && value <= row->EndValue) {
            found = row;
            break;
        }
    // For a level from 100 to 199, 150 points give an overflow of 50 and a range of 99.
    if (overflowValue) *overflowValue = found == &outside ? 0 : value - found->StartValue;
    if (range) *range = found->EndValue - found->StartValue;
    return found->Level;
}

const ProficiencyCfgsItem* ProficiencyCfgs::GetDataByLevel(int64_t level) const {
    for (auto* row : DesList())
        if (row->Level == level) return row;
    return nullptr;
}

int64_t ProficiencyCfgs::GetMaxProficiencyValue() const {
    int64_t highest = 0;
    for (auto* row : DesList()) highest = std::max(highest, row->EndValue);
    return highest;
}

// ---- styles

void ProficiencyUnlockStyleCfgs::GenericDicEnd() {
    thresholds.clear();
    for (auto* row : DesList()) thresholds.push_back(row->UnlockStyleValue);
    std::sort(thresholds.begin(), thresholds.end());
}

int32_t ProficiencyUnlockStyleCfgs::GetTotalUnlockStyleCount(int64_t proficiencyValue) const {
    // A threshold counts as reached when the points equal it: with thresholds 10 and 20, 20 points
    // give 1 + 2 = 3.
    auto reached = std::upper_bound(thresholds.begin(), thresholds.end(), proficiencyValue);
    return 1 + int32_t(reached - thresholds.begin());
}

int32_t ProficiencyUnlockStyleCfgs::GetCanUnlockStyleCount(const std::string& targetGameId) const {
    auto game = Neighbours::ProgressOfGame(targetGameId);
    return game ? GetTotalUnlockStyleCount(game->proficiency) - game->styles : 0;
}

int64_t ProficiencyUnlockStyleCfgs::GetTargetUnlockStyleValue(const std::string& targetGameId) const {
    auto game = Neighbours::ProgressOfGame(targetGameId);
    // A game without progress counts as 0 points and so gets the first threshold above 0.
    auto next = std::upper_bound(thresholds.begin(), thresholds.end(), game ? game->proficiency : 0);
    return next == thresholds.end() ? 0 : *next;
}

}  // namespace Game
