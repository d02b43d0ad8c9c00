/*
 * Starts the game on a simulated phone and turns any standard exception into a message and exit
 * code 1. The options choose the storage folder first, since the services, the phone and the
 * pictures all keep their files under it. The services' addresses are settled next, because the
 * phone is given one of them. Then the main scene is instantiated, and it runs either in a window
 * or for ten seconds off screen.
 */
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <stdexcept>
#include <thread>

#include "Backend/Server.h"
#include "Engine/Assets/Resources.h"
#include "Engine/Core/Json.h"
#include "Engine/Run/Application.h"
#include "Engine/Scene/Template.h"
#include "Phone/Screen/PhoneScreen.h"
#include "Phone/SimulatedPhone.h"
#include "Scripts/Data/GameDataSaveHelper.h"
#include "Scripts/Data/GameMgr.h"
#include "Scripts/Framework/Addresses.h"
#include "Scripts/Framework/Storage.h"

namespace {

constexpr const char* Help =
    "game [--screen WxH] [--off-screen] [--profile DIR]\n"
    "  --screen      the phone's screen in pixels; 720x1280 when not given\n"
    "  --off-screen  no window: plays for ten seconds and leaves a picture of each in the profile\n"
    "  --profile     the folder of the player's saves\n";

struct Options {
    Engine::Application::Options window{.title = "Streamer Studio"};
    std::filesystem::path profile;
};

Options ReadOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; i++) {
        std::string name = words[i];
        auto value = [&] {
            // Moves the loop's own index on, so the value is not read as an option in the next
            // round.
            if (++i >= count) throw std::invalid_argument(name + " needs a value\n" + Help);
            return words[i];
        };
        auto& screen = options.window.screen;
        // Catches anything after the height: "720x1280" converts two fields and passes,
        // "720x1280p" converts three and "720" only one, so both are refused.
        char rest;
        if (name == "--off-screen")
            options.window.offScreen = true;
        else if (name == "--profile")
            options.profile = value();
        else if (name != "--screen")
            throw std::invalid_argument("unknown option " + name + "\n" + Help);
        else if (std::sscanf(value(), "%dx%d%c", &screen.width, &screen.height, &rest) != 2 ||
                 std::min(screen.width, screen.height) < 100 || std::max(screen.width, screen.height) > 8192)
            throw std::invalid_argument("--screen needs a size such as 1080x2160");
    }
    return options;
}

/// Writes what was saved last, whatever ends the game.
struct SaveAtEnd {
    ~SaveAtEnd() { Game::GameDataSaveHelper::Finish(); }
};

/// The game's web services: those that the settings name, or a server of its own on this machine.
std::unique_ptr<Backend::Server> ConnectServices() {
    auto& addresses = Game::Addresses::Current();
    if (auto settings = Engine::Resources::Load<Engine::TextAsset>("Addresses"))
        Engine::ReadJson(settings->text, addresses);
    // A maker address in the settings means that the services are elsewhere. Null is returned and
    // no server is started.
    if (!addresses.maker.empty()) return nullptr;
    auto server = std::make_unique<Backend::Server>(
        Backend::Server::Options{.folder = K_SDK::Storage::PersistentFolder() / "services"});
    server->Start();
    // The address and the time port are asked for only after Start.
    addresses = Game::Addresses::AllOn(server->Url(), server->TimePort());
    return server;
}

/// Ten seconds of the game, each with a picture.
void PlayOffScreen(Engine::Application& application) {
    auto folder = K_SDK::Storage::PersistentFolder() / "pictures";
    std::filesystem::create_directories(folder);
    std::printf("Drawing off screen. Pictures: %s\n", folder.c_str());
    for (int second = 1; second <= 10; second++) {
        for (int frame = 0; frame < 60; frame++) {
            // The game moves by exactly 1/60 s a frame, so 60 frames make one second of play. The
            // sleep lets about as much real time pass for work on other threads.
            application.Step(1.f / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        application.TakePicture().SavePng(folder / (std::to_string(second) + ".png"));
    }
}

}  // namespace

int main(int count, char** words) try {
    if (count > 1 && !std::strcmp(words[1], "--help")) return std::fputs(Help, stdout), 0;
    Options options = ReadOptions(count, words);
    // Must come before anything asks for PersistentFolder, or the first files would go to the
    // default place.
    if (!options.profile.empty()) K_SDK::Storage::Use(options.profile);
    auto services = ConnectServices();
    Phone::SimulatedPhone phone(K_SDK::Storage::PersistentFolder() / "phone",
                                Game::Addresses::Current().maker);

    // Locals are destroyed in reverse order, so the last save is written after the application is
    // gone but while the phone and the local server still exist.
    SaveAtEnd saveAtEnd;
    Engine::Application application(options.window);
    application.onPause = phone.onPause = Game::GameMgr::OnApplicationPause;
    phone.onExit = [&] { application.Quit(); };
    Engine::Scene& scene = application.GetScene();
    scene.Get<Phone::PhoneScreen>();
    Engine::Resources::Load<Engine::Template>("MainScene")->Instantiate(scene.Root());
    application.IsOffScreen() ? PlayOffScreen(application) : application.Run();
    return 0;
} catch (const std::exception& fault) {
    // The handler of a function try block runs after main's locals are destroyed, so SaveAtEnd has
    // already done its work here.
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
