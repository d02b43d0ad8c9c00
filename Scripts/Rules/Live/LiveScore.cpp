/*
 * Adds up a live's score from the room and the streamer, and places it on the trophy bar by the
 * thresholds in the game's row.
 */
#include "Scripts/Rules/Live/LiveScore.h"

#include <algorithm>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"

namespace Game {

LiveScore LiveScore::Of(const LiveGameCfgsItem& game) {
    LiveScore score{GameDataMgr::_LiveRoomUserData->hardwareScore,
                    GameDataMgr::_LiveRoomUserData->decorationScore};
    if (auto skill = FromText<ECharacterProperty>(game.CharacterProp))
        score.skill = GameDataMgr::_CharacterUserData->GetTargetPropertyScore(*skill);
    return score;
}

int32_t TrophiesFor(const LiveGameCfgsItem& game, int64_t score) {
    return int32_t(std::ranges::count_if(
        game.Score, [&](auto& needed) { return score >= EngineExtensions::ToLong(needed); }));
}

float TrophyPlace(int32_t trophy) {
    constexpr float step = 0.33f;
    // The last trophy stands at exactly 1, where three steps would end at 0.99.
    return trophy >= 2 ? 1 : step * float(trophy + 1);
}

float CaluteScoreProgress(const LiveGameCfgsItem& game, int64_t score) {
    const int32_t won = TrophiesFor(game, score);
    // The number of trophies won doubles as the index of the next threshold, so Score has to be in
    // ascending order.
    if (won >= 3 || size_t(won) >= game.Score.size()) return 1;
    constexpr float step = 0.33f;
    const int64_t from = won ? EngineExtensions::ToLong(game.Score[size_t(won) - 1]) : 0;
    const int64_t to = EngineExtensions::ToLong(game.Score[size_t(won)]);
    // With thresholds 100, 300 and 600, a score of 200 has won one trophy and is halfway to the
    // next: 0.33 + 0.5 * 0.33 = 0.495.
    return std::min(step * float(won) + float(score - from) / float(to - from) * step, 1.f);
}

}  // namespace Game
