/*
 * Plays along with a running live from the home screen. It ends the live if little enough time
 * remains, otherwise reaches for gifts and comments, and then either opens an interaction or, with
 * energy left, taps five times. Away from home, without a live or when curiosity wins, it does
 * nothing and returns false.
 */
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Tests/Play/Habits.h"

bool TapTheLive::Act() {
    const auto things = Eyes::Things();
    if (!Eyes::IsHome(things) || !Game::LiveHelper::CheckIsInLive()) return false;
    std::uniform_real_distribution<double> chance;
    if (chance(random) < curiosity) return false;
    // Tells whether the thing was there: without a streaming button the act goes on to the other
    // taps.
    auto tap = [&](const char* name) {
        const auto found = Eyes::Find(things, name, "");
        if (!found.empty()) player.TapAt(found.front().place);
        return !found.empty();
    };
    // Close to its end it may be ended at once.
    if (Game::LiveHelper::GetLiveRemainTime() <=
            Game::GameDataMgr::GameSettings->m_CommonSettings->FreeImmEndRemainTime &&
        tap("Window_Main/FBtn_Streaming"))
        return true;
    // Gifts and bad comments bring the energy for more taps.
    for (auto* catchable : {"Room/UIBtn_Gift", "Room/kkImgClickArea"})
        if (chance(random) < skill) tap(catchable);
    if (Game::LiveHelper::CheckCanStartNewInteract() &&
        Game::SystemUnlockHelper::CheckIsUnlock(Game::SysID::ID_Interact))
        if (const auto button = Eyes::Find(things, "Room/uiBtn", ""); !button.empty())
            return player.TapAt(button.front().place), true;
    // Energy is asked for once, before the first of the five taps.
    if (Game::LiveHelper::nowEnergy() > 0)
        for (int i = 0; i < 5; i++) {
            player.TapAt({-60.f + 15 * float(i), -382});
            // The game leaves out taps that follow any sooner.
            constexpr float Rest = 0.05f;
            player.Wait(Rest);
        }
    return true;
}
