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
    if (std::uniform_real_distribution()(random) < skill) return games.PlayWhatIsOpen(), true;
    fumbled = game;
    return false;
}
