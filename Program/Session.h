#pragma once
#include <filesystem>
#include <memory>

#include "Engine/Run/Application.h"
#include "Engine/System/Claim.h"

namespace Backend {
class Server;
}
namespace Game {
class GamePhone;
}

/// The whole game on its phone: the player's profile, the web services, the phone, and the scene with the
/// game in it. One exists at a time. At its end, what was saved last is on the disk.
class Session {
public:
    struct Options {
        Engine::Application::Options window{.title = "Streamer Studio"};
        /// The folder of the player's saves; that of this computer's user when empty.
        std::filesystem::path profile;
        /// The resource that is the scene.
        const char* scene = "MainScene";
    };
    /// Throws, with a reason for the player, when it cannot run.
    explicit Session(const Options& options);
    ~Session();

    Engine::Application& GetApplication() { return *application; }
    Game::GamePhone& GetPhone() { return *phone; }
    /// The local server, or null when the settings name real hosts.
    Backend::Server* GetServer() { return server.get(); }

private:
    /// Two games would overwrite each other's saves.
    std::unique_ptr<Engine::Claim> claim;
    std::unique_ptr<Backend::Server> server;
    std::unique_ptr<Engine::Application> application;
    std::unique_ptr<Game::GamePhone> phone;
};
