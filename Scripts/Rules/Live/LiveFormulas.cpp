/*
 * Holds the arithmetic of a live: viewers from audience rates, coins and fans from viewers, the
 * pool of gifts, and energy. The functions keep nothing between calls; FillPool and DrawGift
 * advance the random source they are given, and DrawGift also lowers the pool. How each result is
 * rounded differs from function to function and is part of the result.
 */
#include "Scripts/Rules/Live/LiveFormulas.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game::LiveFormulas {
namespace {

/// Kinds of gifts that come by chance, beside what their weights bring.
constexpr int ExtraGifts = 4;

/// Halves go to the even neighbour.
int64_t Round(float value) {
    return int64_t(std::nearbyint(value));
}

}  // namespace

// ---- viewers

float ViewersPerSecond(int64_t perMinute, int64_t equipmentPerMinute) {
    return float(perMinute + equipmentPerMinute) / 60;
}

int64_t Viewers(int64_t atStart, std::vector<AudienceRate> rates, int64_t end, int64_t now, int64_t skipped) {
    // Each rate lasts until the next one begins, so they must be in order of time. Of two with the
    // same start, the earlier in the list lasts 0 seconds and the later one counts.
    std::ranges::stable_sort(rates, {}, &AudienceRate::since);
    float viewers = float(atStart);
    for (size_t i = 0; i < rates.size(); i++) {
        // Example: 1 per second from 0 and 2 per second from 60, with end 300, now 100 and 20
        // skipped. The first lasts 60 seconds, the last until 120, which makes 60 + 120 = 180
        // viewers.
        const int64_t until =
            i + 1 < rates.size() ? std::min(rates[i + 1].since, end) : std::min(now + skipped, end);
        const int64_t lasted = until - rates[i].since;
        if (lasted > 0) viewers += rates[i].perSecond * float(lasted);
    }
    return int64_t(std::floor(viewers));
}

int64_t HeadStart(float percent, int64_t liveTime) {
    // Rounded up: 15 percent of 125 seconds is 18.75, so 19 are skipped.
    return int64_t(std::ceil(percent / 100 * float(liveTime)));
}

// ---- what they leave

int64_t Coins(int64_t viewers, int64_t tenThousandths) {
    return int64_t(std::ceil(float(tenThousandths) / 10000 * float(viewers)));
}

int64_t Fans(int64_t fansOfLevel, int64_t hot, float shareWithoutHot) {
    // The reduced share is cut, not rounded: half of 101 fans is 50.
    return hot > 0 ? fansOfLevel : int64_t(shareWithoutHot * float(fansOfLevel));
}

// ---- gifts

int64_t Due(float seconds, float interval) {
    // Limited while still a float, so that a tiny interval cannot give a number too large for the
    // cast. 95 seconds at an interval of 10 make 9.
    return interval > 0 ? int64_t(std::clamp(std::floor(seconds / interval), 0.f, 1000.f)) : 0;
}

GiftPool FillPool(const std::vector<Gift>& gifts, int64_t liveTime, float interval, SeededRandom& random) {
    GiftPool pool;
    int64_t total = 0;
    for (auto& gift : gifts) total += gift.weight;
    const float due = float(Due(float(liveTime), interval));
    for (auto& gift : gifts) {
        // Weights 3 and 1 with 10 gifts due give 7 and 2, since fractions are dropped. With the
        // one added below it is 8 and 3, and the chance gifts bring the pool to 15.
        const int64_t share = total > 0 ? int64_t(std::floor(float(gift.weight) / float(total) * due)) : 0;
        pool[gift.id] += std::max<int64_t>(share, 0) + 1;
    }
    // A kind that has won once takes part twice from then on.
    std::vector<Gift> extended = gifts;
    for (int i = 0; i < ExtraGifts && !gifts.empty(); i++) {
        extended.push_back(extended[ExtendMethods::PlaceByWeight(extended, random)]);
        pool[extended.back().id]++;
    }
    return pool;
}

std::string DrawGift(GiftPool& pool, SeededRandom& random) {
    std::vector<std::string> left;
    // Kinds that have run out stay in the pool at 0 and are passed over.
    for (auto& [id, count] : pool)
        if (count > 0) left.push_back(id);
    if (left.empty()) return "";
    const std::string& drawn = left[size_t(random.Next(int32_t(left.size())))];
    pool[drawn]--;
    return drawn;
}

int64_t GiftPrice(int64_t value, float multiple, int64_t fanPercent) {
    // The price is rounded before the fan's part is taken from it: 25 times 1.5 is 37.5, so 38; 10
    // percent of that is 3.8, so 4, and the gift is worth 42.
    const int64_t price = Round(multiple * float(value));
    return price + Round(float(fanPercent) / 100 * float(price));
}

// ---- games with viewers

int64_t GameAward(float earned, int64_t least, int64_t most) {
    if (earned > float(most)) return most;
    return earned < float(least) ? least : int64_t(std::ceil(earned));
}

int64_t SeaAward(int64_t hits, int64_t allHits, float full, int64_t least, int64_t most) {
    // With 7 of 9 hits and a full award of 50.8, 50 is used: 350 / 9 gives 38.
    const auto earned = int64_t(std::floor(float(hits) * std::floor(full) / float(allHits)));
    return std::max(std::min(earned, most), least);
}

// ---- energy

int64_t EnergyAfterTap(int64_t energy, int64_t cost) {
    return std::max<int64_t>(0, energy - cost);
}

EnergyGain AddEnergy(int64_t energy, int64_t gain, int64_t limit) {
    // Reaching the limit exactly is not full: 80 + 20 of 100 gives false, 90 + 20 gives 100 and
    // true.
    return {std::min(limit, energy + gain), energy + gain > limit};
}

}  // namespace Game::LiveFormulas
