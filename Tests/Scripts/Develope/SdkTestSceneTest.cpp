/*
 * Opens an off-screen session on a single scene, taps a point of its debug panel, watches the ad
 * that follows and checks the reward text.
 */
#include <gtest/gtest.h>

#include "Program/Session.h"
#include "Scripts/Services/GamePhone.h"
#include "Tests/Scripts/Ads.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

// Without the game the phone's services answer all the same.
TEST(SdkTestScene, ShowsWhatTheServicesAnswer) {
    KeptLog log;
    TemporaryStorage storage;
    Session session{{.window = {.screen = {720, 1280}, .offScreen = true},
                     .profile = storage.path,
                     .scene = "SdkTestScene"}};
    // WatchAd is handed player and phone as one object; phone only refers into the session, which
    // must outlive it.
    struct {
        ::Test::Player player;
        Phone::SimulatedPhone& phone;
    } game{::Test::Player(session.GetApplication()), session.GetPhone()};
    game.player.patience = std::chrono::milliseconds(1);
    game.player.WaitFor("DebugPanel", 100);
    game.player.Wait(3);
    game.player.TapAt({-202, 147});
    WatchAd(game);
    game.player.Wait(1);
    EXPECT_EQ(game.player.Read("resultText"), "服务器配置广告->发放了奖励");
}
