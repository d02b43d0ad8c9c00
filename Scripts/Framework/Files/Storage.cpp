/*
 * Holds one folder together with its preferences, made at first use unless Use has chosen another.
 */
#include "Scripts/Framework/Files/Storage.h"

#include <SDL.h>

#include <memory>

namespace K_SDK::Storage {
namespace {

struct Place {
    std::filesystem::path folder;
    Engine::Preferences preferences;

    explicit Place(const std::filesystem::path& folder)
        : folder(folder), preferences(folder / "preferences.json") {}
};

std::unique_ptr<Place>& Current() {
    // Never destroyed: the last save may come late.
    static auto& place = *new std::unique_ptr<Place>;
    if (!place) {
        std::unique_ptr<char, decltype(&SDL_free)> home(SDL_GetPrefPath("", "StreamerStudio"), SDL_free);
        // Without a folder from SDL, "save" under the current directory serves.
        std::filesystem::path folder = home ? home.get() : "save/";
        // Both paths end in a separator, which parent_path takes off: "save/" becomes "save".
        place = std::make_unique<Place>(folder.parent_path());
    }
    return place;
}

}  // namespace

const std::filesystem::path& PersistentFolder() {
    return Current()->folder;
}

Engine::Preferences& Preferences() {
    return Current()->preferences;
}

void Use(const std::filesystem::path& folder) {
    // Destroys the former place, so references obtained earlier from PersistentFolder or
    // Preferences no longer hold.
    Current() = std::make_unique<Place>(folder);
}

}  // namespace K_SDK::Storage
