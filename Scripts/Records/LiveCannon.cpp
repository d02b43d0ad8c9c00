/*
 * Counts duels and wins and moves the difficulty one step at a time, saving each change.
 */
#include "Scripts/Records/LiveCannon.h"

#include <algorithm>

#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"

namespace Game {

RECORD(LiveCannonUserData)

void LiveCannonUserData::AddPlayCount() {
    playCount++;
    SaveData();
}

void LiveCannonUserData::AddWinCount() {
    winCount++;
    SaveData();
}

void LiveCannonUserData::SetDiffLevel() {
    auto highest = int32_t(GameDataMgr::LiveCannonCfgs->DesList().size()) - 1;
    // Exactly half is not enough: 5 wins of 10 step down, 6 of 10 step up.
    bool isWinner = playCount > 0 && double(winCount) / playCount > 0.5;
    int32_t next = playCount <= 0 ? 0 : isWinner ? std::min(diffLevel + 1, highest) : diffLevel - 1;
    diffLevel = std::max(0, next);
    SaveData();
}

}  // namespace Game
