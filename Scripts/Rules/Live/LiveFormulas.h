#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

/// What a live brings, as plain numbers: no record, no clock, no screen. The game feeds them from its
/// records, the simulation of a career from its own books. What is random takes its source, so that it can be
/// repeated.
///
/// Sums are of single precision, rounded after every step: rewards depend on it.
namespace Game::LiveFormulas {

// ---- viewers

/// From that moment on so many viewers come each second.
struct AudienceRate {
    int64_t since = 0;
    float perSecond = 0;
};

float ViewersPerSecond(int64_t perMinute, int64_t equipmentPerMinute);

/// The viewers until now. `end` is the end of the live by its own clock. Skipped seconds lengthen the last
/// rate only.
int64_t Viewers(int64_t atStart, std::vector<AudienceRate> rates, int64_t end, int64_t now, int64_t skipped);

/// The seconds that a friend with this percentage of help skips at the start.
int64_t HeadStart(float percent, int64_t liveTime);

// ---- what they leave

/// `tenThousandths`: coins for 10,000 viewers. Rounded up.
int64_t Coins(int64_t viewers, int64_t tenThousandths);
/// A game that nobody talks about any more brings only a part of its fans.
int64_t Fans(int64_t fansOfLevel, int64_t hot, float shareWithoutHot);

/// How many gifts or comments are due after so many seconds: none for an interval of 0 or less, and never
/// more than a thousand at once.
int64_t Due(float seconds, float interval);

// ---- gifts

struct Gift {
    std::string id;
    int64_t weight = 0;

    int32_t GetWeight() const { return int32_t(weight); }
};
/// How many of each gift are still to come.
using GiftPool = OrderedMap<std::string, int64_t>;

/// All gifts of a live: each kind by its weight, one more of each, and four by chance.
GiftPool FillPool(const std::vector<Gift>& gifts, int64_t liveTime, float interval, SeededRandom& random);
/// Takes one out, each kind as likely as the other; empty when nothing is left.
std::string DrawGift(GiftPool& pool, SeededRandom& random);
/// `multiple` comes with the game's level, `fanPercent` from the fan of that game.
int64_t GiftPrice(int64_t value, float multiple, int64_t fanPercent);

// ---- games with viewers

/// What a well played game is worth, rounded up and within its bounds.
int64_t GameAward(float earned, int64_t least, int64_t most);
/// The battle at sea pays for each hit, cut to whole numbers at every step.
int64_t SeaAward(int64_t hits, int64_t allHits, float full, int64_t least, int64_t most);

// ---- energy

/// What a tap that speeds the live up leaves. The last one takes what there is.
int64_t EnergyAfterTap(int64_t energy, int64_t cost);

struct EnergyGain {
    int64_t energy = 0;
    /// Part of it was more than fits.
    bool isFull = false;
};
EnergyGain AddEnergy(int64_t energy, int64_t gain, int64_t limit);

}  // namespace Game::LiveFormulas
