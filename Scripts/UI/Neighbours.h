#pragma once
#include "Scripts/Framework/Neighbours.h"

/// What the interface asks of the guides; they answer when they start.
namespace Game::Neighbours {

/// Whether a guide leads the player now.
inline std::function<bool()> IsGuiding = [] { return false; };
/// Hides the hand that shows where to tap, when no guide is running.
inline std::function<void()> HideHandTipClick = [] {};

}  // namespace Game::Neighbours
