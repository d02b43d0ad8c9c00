#include "Tests/Play/Habits.h"
#include "Tests/Tour/SmallGames.h"

bool PlaySmallGames::Act() {
    const std::string screen = Eyes::TopScreen();
    if (screen == fumbled) return false;
    fumbled.clear();
    if (std::uniform_real_distribution()(random) < skill) return SmallGames(player).PlayWhatIsOpen();
    fumbled = screen;
    return false;
}
