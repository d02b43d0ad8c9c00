#pragma once
#include <string>
#include <vector>

#include "Engine/Draw/Screen.h"
#include "Tools/Screen/Belongings.h"

/// What the command line asks for.
struct Wishes {
    static const char* const Help;
    /// Throws std::invalid_argument that says what was not understood.
    Wishes(int count, char** words);

    /// One thing that the player does: "tap" and what.
    struct Step {
        std::string deed, what;
    };

    /// No file: a window.
    std::string screen, file;
    std::vector<Engine::ScreenPixels> sizes{{720, 1280}};
    std::vector<std::string> languages{"Chinese"};
    /// What the opener hands over, such as an id.
    std::string with;
    std::vector<Step> steps;
    int frames = 1;
    float every = 0.1f;
    std::string save;
    Belongings belongings;
    bool guides = false, tree = false;

private:
    void Take(const std::string& option, const std::string& value);
};
