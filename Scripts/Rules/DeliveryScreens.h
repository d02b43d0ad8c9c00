#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Math.h"

namespace Game {

/// The parcel that the player opens, as the door hands it to Pop_DeliveryOpenBox.
struct Pop_DeliveryOpenBoxArgs {
    /// Where it stands on the screen.
    Engine::ScreenPoint startScreenPos;
    /// The pieces in it.
    std::vector<std::string> equipIdL;
};

}  // namespace Game
