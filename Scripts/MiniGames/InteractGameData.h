#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"

namespace Game {

/// How a game with viewers stands. It lasts until the award is collected, so that the game can be closed at
/// any moment and goes on where it was left.
struct InteractGameDataArgs {
    virtual ~InteractGameDataArgs() = default;
    /// The mission of the tutorial that has counted this game.
    std::string isTutorialID;
};

/// A game that pays by how well it was played.
struct ScoredGameDataArgs : InteractGameDataArgs {
    /// From 0 to 1.
    virtual float Score() const = 0;
    /// By what the room earns and the fans that there are now.
    int64_t CalculateAwardCoin() const;
    int64_t CalculateAwardFans() const;

protected:
    /// The share of those that were done well; none of none is 0.
    template <class T, class F>
    static float ShareOf(const std::vector<T>& all, F isGood) {
        return all.empty() ? 0 : float(std::ranges::count_if(all, isGood)) / float(all.size());
    }
};

/// The rows from that place on, for developers who want to see them in their order.
template <class T>
std::vector<T> RowsFrom(const std::vector<T>& rows, int32_t place) {
    if (rows.empty()) return rows;
    return {rows.begin() + std::clamp(place, 0, int32_t(rows.size()) - 1), rows.end()};
}

/// Any number between those of two texts.
inline float DrawBetween(const std::string& least, const std::string& most) {
    Engine::SeededRandom random(ExtendMethods::GetRandomSeed());
    return ExtendMethods::Range(random, ExtendMethods::_ToFloat(least), ExtendMethods::_ToFloat(most));
}

}  // namespace Game
