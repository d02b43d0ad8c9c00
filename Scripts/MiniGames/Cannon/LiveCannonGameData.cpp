/*
 * Sets up a battle from the config row for the player's level and settles it at the end. The
 * constructor picks the row first, because speeds, hearts and intervals come from it. End marks
 * the battle as over, counts it, and fixes the award from the damage done, so a lost battle is
 * also reckoned.
 */
#include "Scripts/MiniGames/Cannon/LiveCannonGameData.h"

#include <cmath>

#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveFormulas.h"

namespace Game {

using ExtendMethods::_ToFloat;

LiveCannonGameDataArgs::LiveCannonGameDataArgs() {
    const int64_t level = GameDataMgr::_LiveCannonUserData->diffLevel;
    auto rows = GameDataMgr::LiveCannonCfgs->GetListCopy();
    // Where a level has no row, the nearest one serves.
    cfg = *std::ranges::min_element(rows, {}, [level](auto* row) { return std::abs(row->Level - level); });
    // One draw serves both ships, so they set off in the same direction, though each gets its own
    // speed below.
    player.dir = enemy.dir = RandomADir();
    player.defaultShootInterval = _ToFloat(cfg->ShootMinInterval);
    enemy.defaultShootInterval = _ToFloat(cfg->AIShootInterval);
    for (auto* side : {&player, &enemy}) {
        side->hp = int32_t(cfg->HP);
        side->moveSpeed = RandomMoveSpeed();
    }
}

int32_t LiveCannonGameDataArgs::RandomADir() {
    SeededRandom random(ExtendMethods::GetRandomSeed());
    return random.NextDouble() > 0.5 ? 1 : -1;
}

float LiveCannonGameDataArgs::RandomMoveSpeed() const {
    return DrawBetween(cfg->MoveSpeedMin, cfg->MoveSpeedMax);
}

void LiveCannonGameDataArgs::End() {
    isEnd = true;
    auto& record = *GameDataMgr::_LiveCannonUserData;
    record.AddPlayCount();
    if (enemy.hp <= 0) record.AddWinCount();
    CalculatAward();
    record.SetDiffLevel();
}

void LiveCannonGameDataArgs::CalculatAward() {
    // With HP 5 and 2 hearts left to the enemy, the damage is 3; on a win it equals HP.
    const int64_t damage = cfg->HP - enemy.hp;
    auto part = [&](float full, int64_t least, int64_t most) {
        return std::to_string(LiveFormulas::SeaAward(damage, cfg->HP, full, least, most));
    };
    const float income = float(GameDataMgr::_LiveRoomUserData->perMinAward);
    const float fans = float(GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Fans));
    // Pop_LiveCannon reads the entries by position: coins first, fans second. A CoinAwardTime of
    // 90 and an income of 200 give a full coin amount of 300.
    award = {{GoodsID::ID_Coin,
              part(float(cfg->CoinAwardTime) / 60 * income, cfg->CoinAwardMin, cfg->CoinAwardMax)},
             {GoodsID::ID_Fans, part(_ToFloat(cfg->FansRatio) * fans, cfg->FansAwardMin, cfg->FansAwardMax)}};
}

}  // namespace Game
