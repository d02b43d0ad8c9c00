#pragma once
#include "Scripts/Tables/GameEnums.h"

namespace Game {

struct LiveGameCfgsItem;

/// What a live of a game scores now: by the hardware and the decoration of the room, and by the streamer's
/// skill in what the game asks for.
struct LiveScore {
    int64_t hardware = 0, decoration = 0, skill = 0;
    int64_t Total() const { return hardware + decoration + skill; }

    static LiveScore Of(const LiveGameCfgsItem& game);
};

/// How many of a game's trophies a score is worth.
int32_t TrophiesFor(const LiveGameCfgsItem& game, int64_t score);
/// Where a score stands on the bar with the three trophies, from 0 to 1.
float CaluteScoreProgress(const LiveGameCfgsItem& game, int64_t score);
/// Where on that bar a trophy stands, counted from 0.
float TrophyPlace(int32_t trophy);

}  // namespace Game
