#pragma once
#include "Scripts/Game.h"

namespace Game {

/// Lets the player drag the board along the road, between two moves.
class ActivityGameCamera : public Component {
public:
    /// The finger that is down, or was last, has dragged: it taps nothing on the board.
    bool HasDragged() const;

private:
    void Update() override;
    bool MayBegin() const;
    float FingerX() const;

    bool isHeld = false, hasDragged = false;
    /// The point of the world that the finger took hold of.
    float heldX = 0;

    DESCRIBE(ActivityGameCamera, Component)
};

}  // namespace Game
