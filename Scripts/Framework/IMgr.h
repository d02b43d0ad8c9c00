#pragma once

namespace Game {

/// A manager that the start of the game sets up and a restart clears.
class IMgr {
public:
    virtual ~IMgr() = default;
    virtual void Init() = 0;
    virtual void Clear() = 0;
};

}  // namespace Game
