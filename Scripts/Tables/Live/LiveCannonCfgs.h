#pragma once
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

/// One level of the duel between two ships. Texts are read as real numbers.
struct LiveCannonCfgsItem {
    std::string ID;
    int64_t Level = 0, ObstacleAmount = 0;
    /// Each ship draws its speed from here.
    std::string MoveSpeedMin, MoveSpeedMax;
    /// The least seconds between two shots of the enemy, and the one of how many that it aims.
    std::string AIShootInterval;
    int64_t AIXroundHit = 0;
    std::string ShootMinInterval;
    int64_t HP = 0;
    /// The distance between the things that float between the ships.
    int64_t Obstacle = 0;
    int64_t HitAwardEnergy = 0, MissAwardEnergy = 0;
    /// A full win pays so many seconds of idle income, and this share of the fans.
    int64_t CoinAwardTime = 0, CoinAwardMin = 0, CoinAwardMax = 0;
    std::string FansRatio;
    int64_t FansAwardMin = 0, FansAwardMax = 0;

    DESCRIBE(LiveCannonCfgsItem, Plain, ID, Level, ObstacleAmount, MoveSpeedMin, MoveSpeedMax,
             AIShootInterval, AIXroundHit, ShootMinInterval, HP, Obstacle, HitAwardEnergy, MissAwardEnergy,
             CoinAwardTime, CoinAwardMin, CoinAwardMax, FansRatio, FansAwardMin, FansAwardMax)
};
class LiveCannonCfgs : public BaseCfgs<LiveCannonCfgsItem> {};

}  // namespace Game
