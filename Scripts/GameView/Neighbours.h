#pragma once
#include "Engine/Core/Math.h"
#include "Scripts/Framework/Neighbour.h"

/// What the rooms ask of the features that can be seen in them. These answer when they start.
namespace Game::Neighbours {

// ---- the live's window answers, as long as it is open

/// A tap at that place of the world has sped the live up.
inline Neighbour<void(Engine::Vec2 place)> ShowSpeedUp{"ShowSpeedUp", "Window_Live", AtTimes()};
/// One has not, for want of energy.
inline Neighbour<void(Engine::Vec2 place)> ShowEnergyNotEnough{"ShowEnergyNotEnough", "Window_Live",
                                                               AtTimes()};

}  // namespace Game::Neighbours
