#pragma once
#include <vector>

namespace Game {

/// What reads each of the game's tables, in their fixed order: later ones lean on earlier ones.
const std::vector<void (*)()>& TableLoaders();

}  // namespace Game
