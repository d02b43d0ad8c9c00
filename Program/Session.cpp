/*
 * Starts the game in a fixed order and ends it in reverse. The profile picks the save folder, the
 * folder is claimed, the services are connected, and then come the application, the phone and the
 * first scene. A failed claim ends this before a server or a window exists.
 */
#include "Program/Session.h"

#include "Backend/Server.h"
#include "Engine/Assets/Resources.h"
#include "Engine/Core/Json.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Services/GamePhone.h"

namespace {

/// The game's web services: those that the settings name, or a server of its own on this machine.
std::unique_ptr<Backend::Server> ConnectServices() {
    auto& addresses = Game::Addresses::Current();
    // Cleared first, so that nothing from an earlier session remains where the settings name no
    // address.
    addresses = {};
    if (auto settings = Engine::Resources::Load<Engine::TextAsset>("Addresses"))
        Engine::ReadJson(settings->text, addresses);
    // Settings that name a maker mean outside services; the null result says that no server of our
    // own runs.
    if (!addresses.maker.empty()) return nullptr;
    auto server = std::make_unique<Backend::Server>(
        Backend::Server::Options{.folder = K_SDK::Storage::PersistentFolder() / "services"});
    server->Start();
    // Asked for only after Start, once the server is running.
    addresses = Game::Addresses::AllOn(server->Url(), server->TimePort());
    return server;
}

std::unique_ptr<Engine::Claim> ClaimSaves() {
    const std::filesystem::path& folder = K_SDK::Storage::PersistentFolder();
    try {
        return std::make_unique<Engine::Claim>(folder);
    } catch (const std::system_error& fault) {
        // This code means that another process holds the claim; other faults concern the folder
        // itself.
        if (fault.code() == std::errc::resource_unavailable_try_again)
            throw std::runtime_error("The game is running already, with the saves in " + folder.string());
        throw std::runtime_error("No saves can be kept in " + folder.string() + ": " +
                                 fault.code().message());
    }
}

}  // namespace

Session::Session(const Options& options) {
    // Before all else, since both the claim and the local server use the folder that this selects.
    if (!options.profile.empty()) K_SDK::Storage::Use(options.profile);
    claim = ClaimSaves();
    server = ConnectServices();
    application = std::make_unique<Engine::Application>(options.window);
    phone = std::make_unique<Game::GamePhone>(*application);
    Engine::Resources::Load<Engine::Template>(options.scene)->Instantiate(application->GetScene().Root());
}

Session::~Session() {
    // Saving is finished while everything still exists. The phone then goes before the application
    // it was built on; the server and the claim on the folder outlast both.
    Game::GameDataSaveHelper::Finish();
    phone.reset();
    application.reset();
}
