#pragma once
#include <functional>
#include <string>

/// What the services ask of each other and of the rooms above them.
namespace Game::Neighbours {

/// A rewarded ad is asked for at a place that analytics knows by that name; the answer names the order. And
/// that order has been paid. Analytics answers.
inline std::function<std::string(const std::string& place)> OnReward_Start = [](const std::string&) {
    return std::string();
};
inline std::function<void(const std::string& order, const std::string& place)> OnReward_Complete =
    [](const std::string&, const std::string&) {};

}  // namespace Game::Neighbours
