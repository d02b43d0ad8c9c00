#pragma once
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {

/// What a new player goes through before the game begins.
class OpeningWindow : public WindowBase {
public:
    /// Ends a frame after the player is through; the window itself goes a second later.
    Routine Complete() {
        Ref self = this;
        co_await Until([&] { return !self || self->isClose; });
        co_await NextFrame();
    }

protected:
    /// The player is through. Once is enough.
    void Leave() {
        if (std::exchange(isClose, true)) return;
        DelayCallAction::Instance()->DelayAction(1, {this, &WindowBase::Close});
    }
    bool isClose = false;

    DESCRIBE(OpeningWindow, WindowBase)
};

}  // namespace Game
