/*
 * Keeps a table of named start actions, runs them by name, and holds the start when it cannot go
 * on.
 */
#include "Scripts/Framework/StartRoad.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Framework/Tools.h"

namespace Game {

StartRoad::Steps& StartRoad::Actions() {
    // Made on first use, so steps can join during static initialisation, in whatever order that
    // runs.
    static Steps actions;
    return actions;
}

bool StartRoad::Join(const std::vector<std::pair<std::string, std::function<void()>>>& steps) {
    // A name that joins again replaces the earlier action.
    for (auto& [step, action] : steps) Actions()[step] = action;
    return true;
}

// A step nobody has joined does nothing.
void StartRoad::Take(const std::string& step) {
    auto action = Actions().find(step);
    if (action != Actions().end()) Engine::Guard(step, action->second);
}

// Never finishes, so a routine that awaits it goes no further.
Routine StartRoad::Block(std::string_view reason) {
    // It would lie over the button that is left to the player.
    Neighbours::HideTransition();
    if (!reason.empty()) {
        Log::e("启动失败: " + std::string(reason));
        Tools::ShowNativeAlert("启动失败", "游戏数据加载失败，请重新启动游戏。\n" + std::string(reason),
                               "退出游戏", "", [] { Tools::ExitGame(); });
    }
    while (true) co_await NextFrame();
}

}  // namespace Game
