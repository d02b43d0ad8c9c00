/*
 * Starts the game from the command line. The options are read and checked first, then a Session is
 * built from them, and its application either runs by itself or is stepped by hand for a fixed
 * time while pictures are written. A failure along this path reaches main as an exception, whose
 * text is printed before the program ends with 1.
 */
#include <cstdio>
#include <stdexcept>
#include <thread>

#include "Engine/System/Memory.h"
#include "Program/Session.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Tools.h"

namespace {

std::invalid_argument NotUnderstood(const std::string& what) {
    return std::invalid_argument(what + ". ./run --help lists the options");
}

Session::Options ReadOptions(int count, char** words) {
    Session::Options options;
    bool testsServices = false;
    for (int i = 1; i < count; i++) {
        std::string name = words[i];
        // Moves i onto the value, so the loop does not read it again as an option. name is a copy
        // and still holds the option for the message.
        auto value = [&] {
            if (++i >= count) throw NotUnderstood(name + " needs a value");
            return words[i];
        };
        auto& screen = options.window.screen;
        // Catches what follows the size: 1080x2160 fills two fields, 1080x2160p fills three and is
        // refused.
        char rest;
        if (name == "--off-screen")
            options.window.offScreen = true;
        else if (name == "--profile")
            options.profile = value();
        else if (name == "--services")
            testsServices = true;
        else if (name != "--screen")
            throw NotUnderstood("unknown option " + name);
        else if (std::sscanf(value(), "%dx%d%c", &screen.width, &screen.height, &rest) != 2 ||
                 std::min(screen.width, screen.height) < 100 || std::max(screen.width, screen.height) > 8192)
            throw std::invalid_argument("--screen needs a size such as 1080x2160");
    }
    if (testsServices) {
        if (!options.profile.empty()) K_SDK::Storage::Use(options.profile);
        if (!K_SDK::Tools::IsDev()) throw NotUnderstood("unknown option --services");
        options.scene = "SdkTestScene";
    }
    return options;
}

/// Ten seconds of the game, each with a picture.
void PlayOffScreen(Engine::Application& application) {
    auto folder = K_SDK::Storage::PersistentFolder() / "pictures";
    std::filesystem::create_directories(folder);
    std::printf("There is no display: drawing off screen. Pictures: %s\n", folder.c_str());
    for (int second = 1; second <= 10; second++) {
        // A step is 1/60 of a second of play, however long drawing it takes.
        for (int frame = 0; frame < 60; frame++) {
            application.Step(1.f / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        application.TakePicture().SavePng(folder / (std::to_string(second) + ".png"));
    }
}

}  // namespace

// The session belongs to the try block, so it is already destroyed when the handler prints.
int main(int count, char** words) try {
    Engine::UseLargePages(words);
    Session session(ReadOptions(count, words));
    Engine::Application& application = session.GetApplication();
    application.IsOffScreen() ? PlayOffScreen(application) : application.Run();
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
