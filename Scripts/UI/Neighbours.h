#pragma once
#include "Scripts/Rules/Neighbours.h"

/// What the interface asks of the guides; they answer when they start.
namespace Game::Neighbours {

/// Lets the player go through a guide, once no other is running. False when that is behind him.
inline std::function<bool(std::string_view guide)> StartGuide = [](std::string_view) { return false; };
/// A hand points at something that the player may do next, or not.
inline std::function<void(const Ref<Node>& target)> ShowWeekHand = [](const Ref<Node>&) {};
/// Hides the hand that shows where to tap, when no guide is running.
inline std::function<void()> HideHandTipClick = [] {};

}  // namespace Game::Neighbours
