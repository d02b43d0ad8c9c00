#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Game.h"

namespace Game {

/// Passes on what the clips of a gift bubble tell.
class GiftAnimEventReciver : public Component {
public:
    void SetAction(Delegate<> action) { OnAnimation_ActiveEnd = std::move(action); }
    void SetDismissEndAction(Delegate<> action) { OnPlayDismissEnd = std::move(action); }

private:
    void OnGift_Animation_ActiveEnd() { OnAnimation_ActiveEnd(); }
    void OnGift_Animation_ExitEnd() { OnPlayDismissEnd(); }

    Delegate<> OnAnimation_ActiveEnd, OnPlayDismissEnd;

    DESCRIBE(GiftAnimEventReciver, Component)
    METHODS(GiftAnimEventReciver, OnGift_Animation_ActiveEnd, OnGift_Animation_ExitEnd)
};

/// Hides a rocket or a ship that has crossed the room, until the next one.
class RockEffAnimEventReciver : public Component {
    void OnAnimOver() { GetNode().SetActive(false); }

    DESCRIBE(RockEffAnimEventReciver, Component)
    METHODS(RockEffAnimEventReciver, OnAnimOver)
};

}  // namespace Game
