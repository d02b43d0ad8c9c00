#pragma once
#include <string>
#include <vector>

namespace Game {
struct LiveGameUserDataArgs;
}

/// What the player of a prepared save has.
struct Belongings {
    /// The streamer's name. A save's own stays when this is empty.
    std::string name;
    /// Anything by its id, goods with an amount: "PC_Game_1003", "goods_coin:5000" or just "coin:5000". "all"
    /// is one of each.
    std::vector<std::string> things;

    /// Puts it into the records that are loaded. Throws when no table knows a thing.
    void Give() const;
};

/// The player has the game, ready to go live with.
Game::LiveGameUserDataArgs& OwnGame(const std::string& id);
