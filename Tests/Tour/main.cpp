#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <set>
#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Scene.h"
#include "Engine/System/Memory.h"
#include "Scripts/Framework/Neighbour.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Tests/Tour/Album.h"
#include "Tests/Tour/Road.h"
#include "Tests/Tour/WholeTour.h"
#include "Tools/Screen/Screens.h"

namespace {

using Picture = std::function<void(Test::Player& player, const std::string& station)>;

/// All pops that are open now, by the names of their templates.
std::set<std::string> OpenPops() {
    std::set<std::string> names;
    for (auto* component : Engine::Scene::Current().Root().GetAllBelow<Engine::Component>()) {
        const std::string& name = component->GetNode().name;
        if (component->IsRunning() && name.starts_with("Pop_")) names.insert(name.substr(0, name.find('(')));
    }
    return names;
}

/// The pops that the road has not led to: the way to them is long, or they hardly ever come. At last the live
/// room at its fullest.
void ShowTheRest(const Session::Options& options, const std::set<std::string>& shown,
                 const Picture& picture) {
    Session session(options);
    Test::Player player(session.GetApplication());
    Road(player, [](auto&) {}).LaterStart();
    for (auto& name : Screens::Names()) {
        const bool isState = name.find('.') != name.npos, isOfDevelopers = name.starts_with("Pop_Dev");
        if (!name.starts_with("Pop_") || isState || isOfDevelopers || shown.contains(name)) continue;
        Screens::Open(name);
        player.Wait(0.8f);
        picture(player, name);
        Game::PopMgr::Instance()->CloseAll();
        Game::StackPopMgr::Instance()->CloseAll();
        player.Wait(0.2f);
        // Those of the phone's laws stay until they are answered.
        if (auto* pop = player.Find(name)) pop->Destroy();
    }
    Screens::Open("Live.full");
    player.Wait(5);
    picture(player, "all at once in the live room");
}

}  // namespace

/// ./run --tour DIR: the road of a new player, with a numbered picture of every station.
int main(int count, char** words) {
    Engine::UseLargePages(words);
    std::filesystem::path folder, album;
    Session::Options options;
    options.window.offScreen = true;
    auto& screen = options.window.screen;
    bool isUnderstood = count % 2 == 1;
    for (int i = 1; i + 1 < count; i += 2) {
        if (!std::strcmp(words[i], "--tour"))
            folder = words[i + 1];
        else if (!std::strcmp(words[i], "--album"))
            album = words[i + 1];
        else
            isUnderstood &= !std::strcmp(words[i], "--screen") &&
                            std::sscanf(words[i + 1], "%dx%d", &screen.width, &screen.height) == 2 &&
                            std::min(screen.width, screen.height) >= 100;
    }
    if (folder.empty() || !isUnderstood)
        return std::fputs("not understood. ./run --help lists the options\n", stderr), 2;
    int pictures = 0;
    std::set<std::string> shown;
    // What the game logs as an error is a fault on this road, even when the player gets on.
    std::string complaint;
    Engine::OnLogLine().Add([&](const Engine::LogLine& line) {
        if (line.kind >= Engine::LogKind::Error && complaint.empty()) complaint = line.text;
    });
    try {
        options.profile = folder / "profile";
        std::filesystem::remove_all(options.profile);
        std::filesystem::create_directories(options.profile);
        auto picture = [&](Test::Player& player, const std::string& station) {
            char number[16];
            std::snprintf(number, sizeof number, "%03d ", ++pictures);
            player.TakePicture((folder / (number + station + ".png")).string());
            std::printf("%s%s\n", number, station.c_str());
            shown.merge(OpenPops());
            if (!complaint.empty()) throw std::runtime_error("the game complained: " + complaint);
        };
        PlayWholeTour(
            options, [](Engine::Application&, Test::Player&) {}, picture);
        ShowTheRest(options, shown, picture);
        if (!album.empty()) SaveAlbum(folder, album);
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "The tour ended after %d stations: %s\n", pictures, fault.what());
        return 1;
    }
    for (auto& neighbour : Game::NeighbourBase::Unjoined())
        std::printf("Nobody joined the neighbour %s\n", neighbour.c_str());
    std::printf("The whole road was walked. Pictures: %s\n", folder.c_str());
    return 0;
}
