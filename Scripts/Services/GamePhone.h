#pragma once
#include "Phone/SimulatedPhone.h"

namespace Engine {
class Application;
}

namespace Game {

/// The phone with the game on it: dialogs show in the game's window, the game asks this phone for everything,
/// and hears when the player leaves it or comes back.
///
///     Engine::Application application(options);
///     GamePhone phone(application);
///
/// Its own files lie below the game's. The application must outlive it.
class GamePhone : public Phone::SimulatedPhone {
public:
    explicit GamePhone(Engine::Application& application);
    ~GamePhone();
};

}  // namespace Game
