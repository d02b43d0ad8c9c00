#pragma once
#include "Scripts/Framework/NamedRoutines.h"

namespace K_SDK {

/// Calls actions later. It outlives every screen and a restart of the game.
///
///     DelayCallAction::Instance()->DelayStart(0.5f, {this, &Pop_Solo::ShowResult});
class DelayCallAction : public Game::NamedRoutines {
public:
    static Ref<DelayCallAction> Instance();
    /// Makes sure that it is there.
    static void Create() { Instance(); }

    /// Calls the action after so many seconds of game time, in the next frame at the earliest. Nothing takes
    /// the call back, except that an action whose object is gone stays silent.
    void DelayStart(float seconds, Delegate<> action);
    void DelayAction(float seconds, Delegate<> action) { DelayStart(seconds, std::move(action)); }
    void NextFrame(Delegate<> action) { DelayStart(0, std::move(action)); }
};

}  // namespace K_SDK
