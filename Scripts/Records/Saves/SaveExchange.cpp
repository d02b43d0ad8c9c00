#include "Scripts/Records/Saves/SaveExchange.h"

#include "Engine/Core/Unicode.h"
#include "Engine/System/Files.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Game.h"
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SaveReader.h"
#include "Scripts/Records/Saves/SaveText.h"

namespace Game {

namespace fs = std::filesystem;

namespace {

// Every step between two states is one renaming, which happens wholly or not at all.
fs::path Saves() {
    return Storage::PersistentFolder() / "kestrum";
}
fs::path Offered() {
    return Storage::PersistentFolder() / "kestrum.offered";
}
fs::path Former() {
    return Storage::PersistentFolder() / "kestrum.former";
}

fs::path NewOldCopy() {
    fs::path copies = Storage::PersistentFolder() / "backOld";
    fs::create_directories(copies);
    int64_t time = Tools::GetNowTimeStamp();
    while (fs::exists(copies / std::to_string(time))) time++;
    return copies / std::to_string(time);
}

/// A record's JSON; empty when the file holds none.
std::string ReadSave(const fs::path& file) {
    auto text = Engine::Files::Read(file);
    return text ? SaveText::Decipher(std::string(Engine::SkipByteOrderMark(*text))) : "";
}

/// Any record, for the stamp that says whose it is.
struct StampedRecord : UserDataRecord {
    std::string WriteText() const override { return ""; }
    DESCRIBE(StampedRecord, UserDataRecord)
};

/// The game would not start with another player's saves, and the player could not get at the own ones.
void CheckOwner(const fs::path& records) {
    for (auto& file : fs::directory_iterator(records)) {
        StampedRecord record;
        if (file.is_regular_file() && Engine::ReadJson(ReadSave(file), record) &&
            !SaveReader::BelongsToPlayer(record) && !Tools::IsDev())
            throw std::runtime_error(file.path().filename().string() + " belongs to another player");
    }
}

void TakeBack() {
    if (!fs::exists(Former())) return;
    fs::remove_all(Saves());
    fs::rename(Former(), Saves());
}

}  // namespace

void SaveExchange::Offer(const fs::path& folder) {
    CheckOwner(folder / "VCData");
    Decline();
    fs::rename(folder, Offered());
}

std::string SaveExchange::ReadOffered(const std::string& fileName) {
    std::string json;
    Engine::Guard("reading a save on offer", [&] { json = ReadSave(Offered() / "VCData" / fileName); });
    return json;
}

bool SaveExchange::Accept() {
    GameDataSaveHelper::Stop();
    auto exchange = [] {
        fs::path oldCopy = NewOldCopy();
        fs::create_directories(Saves());
        fs::rename(Saves(), Former());
        fs::rename(Offered(), Saves());
        fs::rename(Former(), oldCopy);
    };
    if (Engine::Guard("exchanging saves", exchange)) return true;
    Engine::Guard("taking back saves", &TakeBack);
    GameDataSaveHelper::Start();
    return false;
}

void SaveExchange::Decline() {
    fs::remove_all(Offered());
}

void SaveExchange::Recover() {
    TakeBack();
    Decline();
}

}  // namespace Game
