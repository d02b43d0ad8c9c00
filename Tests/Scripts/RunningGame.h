#pragma once
#include "Backend/Server.h"
#include "Program/Session.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Services/GamePhone.h"
#include "Tests/Player/Player.h"
#include "Tests/Scripts/Instead.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

/// The whole game as a player has it after a fresh install. Its first frame comes when the test first waits:
///
///     RunningGame game;
///     game.PassGates();
///     game.WaitFor("Window_Start");
///     game.player.Tap("Btn_Guest");
struct RunningGame {
    explicit RunningGame(Engine::ScreenPixels size = {360, 640});
    ~RunningGame();

    /// Makes the player one who has agreed long ago and is known to be of age.
    void PassGates();
    /// As a guest, from the login to the last question before the rooms: are these the streamer's looks?
    void CreateStreamer();
    /// From the start screen into the rooms, with the streamer that there is.
    void TapToStart();
    /// Runs until it is so, giving services and workers real time to answer. Throws when it never is.
    void WaitUntil(const std::function<bool()>& condition, const std::string& what);
    void WaitFor(const std::string& name) {
        WaitUntil([&] { return player.Sees(name); }, name);
    }

    /// What comes after this game in the same process has its own guides.
    Game::Instead<decltype(Game::Neighbours::IsGuideComplete)> guides{Game::Neighbours::IsGuideComplete,
                                                                      Game::Neighbours::IsGuideComplete};
    KeptLog log;
    TemporaryStorage storage;
    Session session;
    Backend::Server& server = *session.GetServer();
    Game::GamePhone& phone = session.GetPhone();
    Engine::Application& application = session.GetApplication();
    Test::Player player{application};

    /// Forgets what lives as long as the program, and returns what a first start on that profile needs.
    static Session::Options Fresh(const std::filesystem::path& profile, Engine::ScreenPixels size);
};
