#pragma once
#include "Scripts/Game.h"
#include "Scripts/MiniGames/InteractGameData.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

struct LiveCannonCfgsItem;

/// How one of the two ships stands.
struct LiveCannonSideInfo {
    int32_t hp = 0;
    /// Seconds until it can fire again, after a shot and now.
    float defaultShootInterval = 0, remainCanShootSec = 0;
    /// 1 to the right, -1 to the left.
    int32_t dir = 1;
    int32_t shootCount = 0;
    /// Of its cannon, in interface units a second; and where that is.
    float moveSpeed = 0, xPos = 0;
    /// Its balls in the air, and where in the world they were last.
    OrderedMap<std::string, Vec2> shellPosD;
};

/// A battle at sea. The more of them the player wins, the harder the next one is.
struct LiveCannonGameDataArgs : InteractGameDataArgs {
    LiveCannonSideInfo player, enemy;
    const LiveCannonCfgsItem* cfg = nullptr;
    /// Coins and fans, once the battle has ended.
    std::vector<DefaultGoods> award;
    bool isStart = false, isEnd = false;

    LiveCannonGameDataArgs();
    static int32_t RandomADir();
    float RandomMoveSpeed() const;
    void Start() { isStart = true; }
    /// A ship has sunk: the battle counts, and the award is fixed.
    void End();
    void CalculatAward();
};

}  // namespace Game
