/*
 * Lays out a song as a row of bars with symbols on them, and measures how many bars were filled
 * far enough. The constructor draws duration and number of bars from the settings, places the bars
 * one behind the other and derives the speed from both.
 */
#include "Scripts/MiniGames/Singing/LiveSingingGameData.h"

#include <numeric>

#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GameSettings.h"

namespace Game {

using ExtendMethods::_ToFloat;

namespace {

const SmallGameSettings& Rules() {
    return *GameDataMgr::GameSettings->m_SmallGameSettings;
}

}  // namespace

LiveSingingGameDataArgs::LiveSingingGameDataArgs() {
    constexpr float FirstBar = 400, Gap = 150;
    auto &seconds = Rules().InteractSingDuraction, &counts = Rules().InteractSingCount;
    const float duration = DrawBetween(seconds[0], seconds[1]);
    SeededRandom random(ExtendMethods::GetRandomSeed());
    const int32_t count = random.Next(ExtendMethods::_ToInt(counts[0]), ExtendMethods::_ToInt(counts[1]));
    float x = FirstBar;
    for (int32_t i = 0; i < count; i++) {
        perProgressDatas.push_back(SpawnAProgress({x, i % 2 ? -50.f : 46.f}));
        // Uses the length just drawn for this bar, so the next one begins 150 after its end.
        x += perProgressDatas.back().length + Gap;
    }
    // Two bars of 300 and 250 give 400 + 450 + 400 = 1250, and in 25 seconds that makes a speed of
    // 50.
    speed = x / duration;
}

PerProgressData LiveSingingGameDataArgs::SpawnAProgress(Engine::Vec3 startPos) {
    constexpr float Step = 60, Margin = 20;
    auto& lengths = Rules().InteractBarLength;
    PerProgressData bar{.pos = startPos, .length = DrawBetween(lengths[0], lengths[1])};
    // Keeps symbols more than 20 away from the end: a bar of 200 gets them at 60 and 120, but not
    // at 180.
    for (float x = Step; bar.length - x > Margin; x += Step)
        bar.perSymbosInfos.push_back({.pos = {x, bar.perSymbosInfos.size() % 2 ? -6.1f : 10.8f}});
    return bar;
}

float PerProgressData::GetNowFillLength() const {
    return std::accumulate(perFillInfoDatas.begin(), perFillInfoDatas.end(), 0.f,
                           [](float sum, auto& fill) { return sum + fill.length; });
}

bool PerProgressData::IsFilledTo(const std::string& share) const {
    return GetNowFillLength() >= length * _ToFloat(share);
}

float LiveSingingGameDataArgs::GetWinRate() const {
    return ShareOf(perProgressDatas,
                   [](auto& bar) { return bar.IsFilledTo(Rules().InteractNormalBarPercent); });
}

}  // namespace Game
