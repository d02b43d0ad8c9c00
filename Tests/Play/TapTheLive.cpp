#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Play/Habits.h"

bool TapTheLive::Act() {
    if (Eyes::TopScreen() != "Window_Main" || !Game::LiveHelper::CheckIsInLive()) return false;
    if (std::uniform_real_distribution()(random) < 0.4) return false;
    for (int tap = 0; tap < 5; tap++) player.TapAt({-60.f + 15 * float(tap), -60});
    return true;
}
