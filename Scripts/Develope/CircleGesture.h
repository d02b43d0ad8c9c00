#pragma once
#include "Engine/Core/Math.h"

namespace Engine {
class Input;
}

namespace Develope {

/// Counts the circles that a finger draws before it leaves the screen.
class CircleGesture {
public:
    /// Asked once a frame. Yes once, in the frame that completes so many circles one way round.
    bool Draws(const Engine::Input& input, int circles);

private:
    bool isDone = false;
    Engine::Vec2 last, way;
    /// How far its way has turned, in radians.
    float turned = 0;
};

}  // namespace Develope
