#pragma once
#include "Engine/System/SystemClock.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Rules/Neighbours.h"
#include "Tests/Player/GuidedPlayer.h"
#include "Tests/Scripts/PlayedGame.h"

/// The rooms of a player who has just been through the guides, with rules, observers and the main window at
/// work, on a clock that only the test moves.
struct RoomsInPlay {
    Engine::SystemClock::Held clock{0, 1700000000};
    PlayedGame game;
    ::Test::Player& player = game.player;

    /// Someone new, whom the guides are still to lead, when that is wanted.
    explicit RoomsInPlay(bool isNew = false) {
        if (!isNew) ::Test::FinishGuides();
        game.scene.Root().Add<Ticker>();
        for (auto* step :
             {"Rules.Init", "TopNotificationMgr.Init", "ReddotMgr.Init", "Live.Init", "Store.Init",
              "Staff.Init", "Guide.Init", "GameObserverMgr.Init", "GuideManager.Init"})
            Game::StartRoad::Take(step);
        game.OpenRooms();
        Game::Window_Main::Open();
        Game::MEventCentre::Broadcast(Game::MEventType::OnGameInited_NoArgs);
        player.Wait(0.1f);
    }
    ~RoomsInPlay() { Game::TimerMgr::Dispose(); }

    /// Timers go by the frames, the trusted time by the clock.
    void Pass(double seconds) {
        clock.Advance(seconds);
        player.Wait(1.1f);
    }

private:
    /// What comes after this game in the same process has its own guides.
    Game::Instead<decltype(Game::Neighbours::IsGuideComplete)> guides{Game::Neighbours::IsGuideComplete,
                                                                      Game::Neighbours::IsGuideComplete};

    struct Ticker : Engine::Component {
        void Update() override { Game::TimerMgr::Instance().Update(); }
    };
};
