#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/Live/LiveCannonCfgs.h"

namespace Game {

/// How the player does in that duel, and how hard it is therefore.
class LiveCannonUserData : public BaseUserData<LiveCannonUserData> {
public:
    int32_t playCount = 0, winCount = 0, diffLevel = 0;

    void AddPlayCount();
    void AddWinCount();
    /// After each duel: harder for who has won more than half of all, else easier.
    void SetDiffLevel();

private:
    DESCRIBE(LiveCannonUserData, UserDataRecord, playCount, winCount, diffLevel)
};

}  // namespace Game
