#pragma once
#include <string>
#include <vector>

/// The texts on the screen that stick out of the panel, button or other drawing that they stand on, or out of
/// the screen, each with how far. What scrolls may go on above and below.
std::vector<std::string> TextsOutOfPlace();

/// The texts on the screen that show their key instead of what it stands for, or a number's place.
std::vector<std::string> BareKeys();
