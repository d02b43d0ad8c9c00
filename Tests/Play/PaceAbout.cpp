/*
 * Swipes to and fro over the floor at home while a bought game is due within three seconds or
 * overdue, so that its arrival meets a player in motion.
 */
#include <algorithm>

#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Play/Habits.h"

namespace {

bool IsDownloadEnding() {
    constexpr int64_t Soon = 3;
    const int64_t soon = Game::TimeHelper::GetServerTime() + Soon;
    return std::ranges::any_of(Game::GameDataMgr::_LiveGameUserData->liveGameUserDatas, [&](auto& game) {
        return game.Status == Game::EStoreGameStatus::AreadyBuyNotHave && game.EndTimeStamp <= soon;
    });
}

}  // namespace

bool PaceAbout::Act() {
    if (!Game::GameMgr::IsInRooms || !IsDownloadEnding()) return false;
    constexpr Engine::Vec2 Floor{0, 60};
    int walks = 0;
    // Twelve swipes take about four seconds, so a download that does not end cannot hold the
    // player here.
    for (float way = 250; walks < 12 && IsDownloadEnding() && Eyes::IsHome(Eyes::Things()); walks++) {
        player.PressAt(Floor);
        player.MoveTo(Floor + Engine::Vec2{way, 0}, 0.15f);
        player.Release();
        player.Wait(0.2f);
        way = -way;
    }
    return walks > 0;
}
