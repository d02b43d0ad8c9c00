#pragma once
#include <string>

#include "Scripts/Framework/Neighbour.h"

/// What the services ask of each other and of the rooms above them.
namespace Game::Neighbours {

/// A rewarded ad is asked for at a place that analytics knows by that name; the answer names the order. And
/// that order has been paid.
inline Neighbour<std::string(const std::string& place)> OnReward_Start{"OnReward_Start", "MStatistics"};
inline Neighbour<void(const std::string& order, const std::string& place)> OnReward_Complete{
    "OnReward_Complete", "MStatistics"};

}  // namespace Game::Neighbours
