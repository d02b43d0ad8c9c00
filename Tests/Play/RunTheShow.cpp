/*
 * On the main window, in about six acts of ten, taps the streaming button if no live runs or the
 * button glows, and otherwise five spots in a row.
 */
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

bool RunTheShow::Act() {
    if (Eyes::TopScreen() != "Window_Main" || std::uniform_real_distribution()(random) < 0.4) return false;
    auto things = Eyes::Things();
    auto button = std::ranges::find(things, "Window_Main/FBtn_Streaming", &Eyes::Thing::name);
    if (button == things.end()) return false;
    if (!Game::LiveHelper::CheckIsInLive() || button->glows) return watch.Tap(*button), true;
    for (int tap = 0; tap < 5; tap++) player.TapAt({-60.f + 15 * float(tap), -60});
    return true;
}
