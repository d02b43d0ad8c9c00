#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/Tables/ActivityMapCfg.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// What waits on one square.
struct EventGridInfo {
    ActivityEnum kind;
    /// The rule that put it there.
    const EventsItem* eventsItem;
    /// How far a forward or back square moves the vehicle.
    int32_t steps = 0;
    /// The random event that it will show.
    std::string randomEventId = {};
    /// What is found there.
    std::vector<GoodsItem> goodsItems = {};
};

/// By the number of the square; the first is 1.
using BoardPlan = std::map<int32_t, EventGridInfo>;

/// Strews a board's events over a road of so many squares, anew for every outing.
BoardPlan PlanBoard(const ActivityMapCfgItem& map, int32_t squares);

}  // namespace Game
