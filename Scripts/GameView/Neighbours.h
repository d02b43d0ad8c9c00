#pragma once
#include <functional>

#include "Engine/Core/Math.h"

/// What the rooms ask of the features that can be seen in them. These answer when they start.
namespace Game::Neighbours {

// ---- the live's window answers, as long as it is open

/// A tap at that place of the world has sped the live up.
inline std::function<void(Engine::Vec2 place)> ShowSpeedUp = [](Engine::Vec2) {};
/// One has not, for want of energy.
inline std::function<void(Engine::Vec2 place)> ShowEnergyNotEnough = [](Engine::Vec2) {};

}  // namespace Game::Neighbours
