#pragma once
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Rules/Neighbours.h"
#include "Tests/Player/GuidedPlayer.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tests/Scripts/RunningTimers.h"

/// The rooms of a player who has just been through the guides, with rules, observers and the main window at
/// work, on a clock that only the test moves.
struct RoomsInPlay {
    Engine::SystemClock::Held clock{0, 1700000000};
    PlayedGame game;
    ::Test::Player& player = game.player;
    Game::RunningTimers timers{game.scene};

    /// Someone new, whom the guides are still to lead, when that is wanted.
    explicit RoomsInPlay(bool isNew = false, Engine::ScreenPixels screen = {360, 640}) : game(screen) {
        if (!isNew) ::Test::FinishGuides();
        game.Take({"Rules.Init", "TopNotificationMgr.Init", "ReddotMgr.Init", "Live.Init", "Store.Init",
                   "Staff.Init", "Guide.Init", "GameObserverMgr.Init", "GuideManager.Init"});
        game.OpenRooms();
        Game::Window_Main::Open();
        Game::MEventCentre::Broadcast(Game::MEventType::OnGameInited_NoArgs);
        player.Wait(0.1f);
    }

    /// Timers go by the frames, the trusted time by the clock.
    void Pass(double seconds) {
        clock.Advance(seconds);
        player.Wait(1.1f);
    }

private:
    /// What comes after this game in the same process has its own guides.
    Game::Instead<decltype(Game::Neighbours::IsGuideComplete)> guides{Game::Neighbours::IsGuideComplete,
                                                                      Game::Neighbours::IsGuideComplete};
};
