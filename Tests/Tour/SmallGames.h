#pragma once
#include <functional>
#include <string>

#include "Scripts/Tables/GameEnums.h"
#include "Tests/Player/Player.h"

/// Someone who plays the small games well, each from its beginning until its award is collected.
class SmallGames {
public:
    /// `arrived` runs at each moment worth a look, with its name.
    explicit SmallGames(
        Test::Player& player, std::function<void(const std::string& station)> arrived = [](auto&) {})
        : player(player), arrived(std::move(arrived)) {}

    void PlayAll();
    void Play(Game::EInteractGame game);
    /// Plays the one that is open until its award is collected.
    void PlayWhatIsOpen();
    /// Its name; empty when there is none.
    std::string WhatIsOpen() const;
    void Dig();

private:
    void Quiz();
    void Report();
    void Battle();
    void Song();
    /// The training of the staff: finds all pairs.
    void Cards();
    void Collect(const char* pop);
    /// Frame by frame, as something happens.
    void Watch(const std::string& what, int frames);

    Test::Player& player;
    std::function<void(const std::string&)> arrived;
};
