#include "Tests/Play/Habits.h"
#include "Tests/Tour/SmallGames.h"

bool PlaySmallGames::Act() {
    SmallGames games(player);
    const std::string game = games.WhatIsOpen();
    if (game.empty()) fumbled.clear();
    if (game.empty() || game == fumbled || Eyes::TopScreen() != game) return false;
    if (std::uniform_real_distribution()(random) < skill) return games.PlayWhatIsOpen(), true;
    fumbled = game;
    return false;
}
