#include "Tests/Play/Habits.h"
#include "Tests/Tour/SmallGames.h"

bool PlaySmallGames::Act() {
    SmallGames games(player);
    const std::string game = games.WhatIsOpen();
    if (game.empty()) fumbled.clear();
    if (game.empty() || game == fumbled || Eyes::TopScreen() != game) return false;
    // Cards are dealt, ships sail in, and a guide may have something to say first.
    player.Wait(2);
    if (player.Sees("GuideManager/Mask")) return true;
    if (std::uniform_real_distribution()(random) >= skill) {
        fumbled = game;
        return false;
    }
    try {
        games.PlayWhatIsOpen();
    } catch (const std::exception&) {
        // A live that is rated takes its game along.
        if (games.WhatIsOpen() == game) throw;
    }
    return true;
}
