#pragma once
#include "Scripts/Game.h"

namespace Game {

/// Makes the change, and lets the mask of a layer fade from where it lay to where it lies then.
void FadeMask(Node& mask, const Delegate<>& change);

}  // namespace Game
