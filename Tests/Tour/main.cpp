#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Scripts/Framework/Neighbour.h"
#include "Tests/Tour/WholeTour.h"

/// ./run --tour DIR: the road of a new player, with a numbered picture of every station.
int main(int count, char** words) {
    std::filesystem::path folder;
    Session::Options options;
    options.window.offScreen = true;
    auto& screen = options.window.screen;
    bool isUnderstood = count % 2 == 1;
    for (int i = 1; i + 1 < count; i += 2) {
        if (!std::strcmp(words[i], "--tour"))
            folder = words[i + 1];
        else
            isUnderstood &= !std::strcmp(words[i], "--screen") &&
                            std::sscanf(words[i + 1], "%dx%d", &screen.width, &screen.height) == 2 &&
                            std::min(screen.width, screen.height) >= 100;
    }
    if (folder.empty() || !isUnderstood) return std::fputs("./run --tour DIR [--screen WxH]\n", stderr), 2;
    int pictures = 0;
    // What the game logs as an error is a fault on this road, even when the player gets on.
    std::string complaint;
    Engine::OnLogLine().Add([&](const Engine::LogLine& line) {
        if (line.kind >= Engine::LogKind::Error && complaint.empty()) complaint = line.text;
    });
    try {
        options.profile = folder / "profile";
        std::filesystem::remove_all(options.profile);
        std::filesystem::create_directories(options.profile);
        PlayWholeTour(
            options, [](Engine::Application&, Test::Player&) {},
            [&](Test::Player& player, const std::string& station) {
                char number[16];
                std::snprintf(number, sizeof number, "%02d ", ++pictures);
                player.TakePicture((folder / (number + station + ".png")).string());
                std::printf("%s%s\n", number, station.c_str());
                if (!complaint.empty()) throw std::runtime_error("the game complained: " + complaint);
            });
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "The tour ended after %d stations: %s\n", pictures, fault.what());
        return 1;
    }
    for (auto& neighbour : Game::NeighbourBase::Unjoined())
        std::printf("Nobody joined the neighbour %s\n", neighbour.c_str());
    std::printf("The whole road was walked. Pictures: %s\n", folder.c_str());
    return 0;
}
