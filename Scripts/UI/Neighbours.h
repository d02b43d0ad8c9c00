#pragma once
#include "Scripts/Framework/Neighbours.h"

/// What the interface asks of the guides; they answer when they start.
namespace Game::Neighbours {

/// Whether a guide leads the player now.
inline std::function<bool()> IsGuiding = [] { return false; };
/// Whether the player has been through a guide, such as "ThirdGuide". Without guides all ways are open.
inline std::function<bool(std::string_view guide)> IsGuideComplete = [](std::string_view) { return true; };
/// Lets the player go through a guide, once no other is running. False when that is behind him.
inline std::function<bool(std::string_view guide)> StartGuide = [](std::string_view) { return false; };
/// Hides the hand that shows where to tap, when no guide is running.
inline std::function<void()> HideHandTipClick = [] {};

}  // namespace Game::Neighbours
