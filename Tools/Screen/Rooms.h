#pragma once
#include "Program/Session.h"
#include "Tests/Engine/System/TemporaryFolder.h"
#include "Tests/Player/Player.h"
#include "Tools/Screen/Belongings.h"

/// The whole game with the player already in the live room: no logo, no gates, no start screen. What it saves
/// is gone afterwards.
class Rooms {
public:
    struct Wishes {
        Engine::ScreenPixels size;
        bool offScreen = true;
        std::string language = "Chinese";
        /// A copy of a player's saves; someone new when empty.
        std::filesystem::path save;
        Belongings belongings;
        /// Whether the guides run that the save has not seen. Otherwise they are behind the player.
        bool guides = false;
    };
    explicit Rooms(const Wishes& wishes);

    Engine::Application& GetApplication() { return session.GetApplication(); }

private:
    void Run(Engine::Routine routine);
    static std::filesystem::path Prepare(const Wishes& wishes, const std::filesystem::path& profile);

    TemporaryFolder profile;
    Session session;

public:
    Test::Player player{session.GetApplication()};
};
