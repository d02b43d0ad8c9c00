#pragma once
#include <functional>
#include <string>
#include <unordered_map>

#include "Scripts/Game.h"

namespace Game {

/// Who acts at which step of the road from launch to play, and of the way back that a restart takes. GameMgr
/// knows the steps and their order; what another folder does at them stands in its StartSteps.cpp:
///
///     static const bool joined = StartRoad::Join({{"UIMgr.Init", [] { UIMgr::Instance->Init(); }}});
class StartRoad {
public:
    static bool Join(const std::vector<std::pair<std::string, std::function<void()>>>& steps);
    static bool Join(const char* step, std::function<void()> action) { return Join({{step, action}}); }
    using Steps = std::unordered_map<std::string, std::function<void()>>;
    /// All who have joined.
    static Steps& Actions();
    /// Takes the step. Does nothing when nobody has joined; what fails is logged, and the road goes on.
    static void Take(const std::string& step);

    /// The end of a road that cannot go on: tells the player, who can only quit. Without a reason the player
    /// knows already. Never ends.
    static Routine Block(std::string_view reason);
};

}  // namespace Game
