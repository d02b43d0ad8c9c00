#include "Scripts/Records/Saves/SaveExchange.h"

#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Game.h"

namespace Game {

namespace fs = std::filesystem;

namespace {

// Every step between two states is one renaming, which happens wholly or not at all.
fs::path Saves() {
    return Storage::PersistentFolder() / "kestrum";
}
fs::path Former() {
    return Storage::PersistentFolder() / "kestrum.former";
}
fs::path OldCopies() {
    return Storage::PersistentFolder() / "backOld";
}

}  // namespace

void SaveExchange::Begin(const fs::path& folder) {
    fs::create_directories(OldCopies());
    fs::create_directories(Saves());
    // Whoever exchanges twice goes back to the first.
    fs::exists(Former()) ? void(fs::remove_all(Saves())) : fs::rename(Saves(), Former());
    try {
        fs::rename(folder, Saves());
    } catch (...) {
        TakeBack();
        throw;
    }
}

bool SaveExchange::Accept() {
    auto keepFormer = [] {
        int64_t time = Tools::GetNowTimeStamp();
        while (fs::exists(OldCopies() / std::to_string(time))) time++;
        if (fs::exists(Former())) fs::rename(Former(), OldCopies() / std::to_string(time));
    };
    if (Engine::Guard("accepting saves", keepFormer)) return true;
    Engine::Guard("taking back saves", &TakeBack);
    return false;
}

void SaveExchange::TakeBack() {
    if (!fs::exists(Former())) return;
    fs::remove_all(Saves());
    fs::rename(Former(), Saves());
}

}  // namespace Game
