#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Scripts/UI/UGUIBase.h"

/// The screens that can be opened by name, for looking at them and for tests.
///
/// A window, pop, stacked pop or banner is known by its template. One that needs something to open with joins
/// in a line of its feature's file in Tools/Screen/Screens; so does each further state worth a look:
///
///     static const bool joined = Screens::Join({
///         {"Pop_Warning", [] { Pop_Warning::Open()->SetDes("这款游戏很贵，真的要买吗？"); }},
///     });
class Screens {
public:
    using Opener = std::function<void()>;
    static bool Join(const std::vector<std::pair<std::string, Opener>>& screens);

    /// All of the bundles that are open, and those that have joined.
    static std::vector<std::string> Names();
    /// Throws when there is no such screen. With `data` it is opened with that, even when it has joined.
    static void Open(const std::string& name, const Game::OpenData& data = {});
};
