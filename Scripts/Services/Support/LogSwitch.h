#pragma once
#include <cstdint>

namespace Game {

/// A hidden spot: every fifth tap on it switches the log of a release build on or off, and says which.
class LogSwitch {
public:
    void Tap();

private:
    int32_t touchCount = 0;
};

}  // namespace Game
