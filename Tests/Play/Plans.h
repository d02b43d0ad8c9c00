#pragma once
#include <random>
#include <string>
#include <vector>

/// What somebody does next who wants to get on, knows the prices and remembers what is needed for what.
namespace Plans {

/// A tap on the way to something: the thing's name, and what is to be read on it or beside it where there are
/// several.
struct Step {
    std::string thing, mark = "";
    /// Of several, the one farthest down.
    bool isLowest = false;
};
using Way = std::vector<Step>;

struct Purchase {
    std::string id;
    /// In coins, and weighed by how much it brings on: the lowest comes first.
    double weight;
    Way way;
};
/// All that can be bought and paid now.
std::vector<Purchase> Purchases();

/// Where a live can be tapped on; empty for who is there.
Way GoToTheLiveRoom();
/// To a live with the game that promises the most fans.
Way GoLive(std::mt19937& random);
/// To what a stamina bar is good for besides lives: a duel, an outing, a talk ... Empty when the player
/// fancies one that is not possible now.
Way DoSomethingElse(std::mt19937& random);
/// To a note under the door or somebody who stands there; empty when nobody does.
Way SeeWhoWaits();
/// To an ad that doubles what gifts are worth; empty while they are.
Way DoubleTheIncome();
/// To the contract of a platform that takes the player now; empty when none does.
Way SignWithPlatform();
/// Awards that wait in the lists of missions and achievements, or none.
Way ClaimMissions();

}  // namespace Plans
