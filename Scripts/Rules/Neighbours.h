#pragma once
#include "Scripts/Records/Neighbours.h"

/// What the rules ask of the rooms above them. The screens and features answer when they start; until then
/// the answer is that there are none.
namespace Game::Neighbours {

/// Offers the player stamina for an ad. The stamina button of the main window answers.
inline std::function<void()> ShowAddPowerPop = [] {};

}  // namespace Game::Neighbours
