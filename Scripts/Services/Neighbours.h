#pragma once
#include "Scripts/Framework/Neighbour.h"

/// What the services ask of the rooms above them.
namespace Game::Neighbours {

/// The game goes to the background or comes back.
inline Neighbour<void(bool paused)> OnApplicationPause{"OnApplicationPause", "GameMgr"};
/// Goes back to the start window and reads all records again.
inline Neighbour<void()> ReStart{"ReStart", "GameMgr"};

}  // namespace Game::Neighbours
