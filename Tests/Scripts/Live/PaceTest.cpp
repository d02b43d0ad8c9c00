/*
 * Plays whole lives at a given tapping speed and compares their length, the time on fire and the
 * lowest energy. The work is done in the constructor of PlayedLive, whose rooms go away at its
 * end, so the lives run one after another and just the three numbers remain.
 */
#include <gtest/gtest.h>

#include "Engine/Room/TouchSelection.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Scripts/RoomsInPlay.h"

namespace Game {
namespace {

/// The first game live, played until it may end for free by someone who never misses a gift or a comment and
/// taps as often as that between them.
struct PlayedLive {
    float seconds = 0, onFire = 0;
    int64_t leastEnergy = 1000;

    explicit PlayedLive(float tapsPerSecond, bool isDouble = false) {
        RoomsInPlay rooms;
        rooms.game.scene.Root().AddChild("Touches").Add<Engine::TouchSelection>();
        GameDataMgr::_LiveGameUserData->AddANewGame("PC_Game_1001", 0);
        LiveHelper::StartStreaming("PC_Game_1001", "Style_1001", "", {});
        // 1000 seconds outlast the 120 that the loop allows, so double income covers the whole
        // live.
        if (isDouble) GameDataMgr::_DailyUserData->_DoubleGiftDailyUserDataArgs.AddDoubleGiftKeepTime(1000);
        const float step = 1 / tapsPerSecond;
        // The limit of 120 seconds ends the loop even if the live does not get near its end.
        for (; LiveHelper::GetLiveRemainTime() > 30 && seconds < 120; seconds += step) {
            auto& room = *RoomCanvas::Instance;
            if (auto comment = room.Barrages->GetCanAutoDealBarrages())
                comment->Deal();
            else if (auto gift = room.Gifts->GetCanAutoDealBarrages())
                gift->AutoDeal();
            else
                rooms.player.TapAt({0, -382});
            rooms.clock.Advance(step);
            rooms.player.Wait(step);
            // Looked at once a step and counted as a whole step, which is 0.2 seconds at five taps
            // a second.
            if (rooms.player.Sees("Streamer_Fire")) onFire += step;
            leastEnergy = std::min(leastEnergy, LiveHelper::nowEnergy());
        }
    }
};

TEST(PaceOfALive, QuickTapsSetTheRoomOnFireAndUseTheEnergyUp) {
    const PlayedLive calm(1), quick(5), rich(5, true);
    EXPECT_EQ(calm.onFire, 0);
    EXPECT_GT(quick.onFire, 5);
    EXPECT_LT(quick.seconds, calm.seconds);
    EXPECT_GT(quick.seconds, 30) << "long enough to see it";
    EXPECT_EQ(quick.leastEnergy, 0);
    EXPECT_LT(rich.leastEnergy, 10) << "double income brings more, but less than the taps take";
}

}  // namespace
}  // namespace Game
