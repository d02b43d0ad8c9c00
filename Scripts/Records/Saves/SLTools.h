#pragma once
#include <memory>
#include <string>

#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Game.h"
#include "Scripts/Records/Saves/SaveReader.h"

namespace Game {

/// Loads and saves the player's records, each a file. SaveFile tells where the files lie and what copies they
/// have, SaveReader which copy is taken, GameDataSaveHelper when they are written.
class SLTools {
public:
    /// The save folder. It can be set once; without that it lies in the game's own folder.
    static const std::string& persistentDataPath();
    static void SetPersistentDataPath(const std::string& folder);

    /// Some record belongs to another player. Stays set as long as the process lives.
    static bool signError() { return SaveReader::signError; }

    /// The record as it was saved, or a new one when there is none or no copy will do.
    template <class T>
    static std::shared_ptr<T> Load(const std::string& fileName, SaveOwner owner) {
        std::shared_ptr<T> record;
        auto parse = [&](std::string_view json) {
            record = JsonUtil::FromJson<T>(json, fileName);
            return record.get();
        };
        if (!SaveReader(fileName, owner, parse).Load()) {
            record = std::make_shared<T>();
            record->OnLoadFailAndNew();
            record->AfterLoaded();
        }
        Register(fileName, record);
        return record;
    }
    template <class T>
    static std::shared_ptr<T> Load(SaveOwner owner) {
        return Load<T>(Engine::PrettyTypeName(typeid(T)), owner);
    }

    /// Writes one record now, on the main thread. What the disk does not take is tried again later.
    static void Save(ISaveable* record);
    /// Writes all records that were loaded: before a cloud save is made or taken.
    static void SaveAll();
    /// All that were loaded, by their files.
    static const OrderedMap<std::string, std::shared_ptr<ISaveable>>& Records();

    /// For the start, before anything is read: clears up what an earlier run was killed in the middle of.
    static void Recover();

    /// A record from a packed text instead of a save file.
    template <class T>
    static std::shared_ptr<T> LoadFromAB(const std::string& bundle = "gamedatas",
                                         std::string fileName = Engine::PrettyTypeName(typeid(T))) {
        auto json = ReadPacked(bundle, fileName);
        if (!json) return nullptr;
        if (std::shared_ptr<T> record = JsonUtil::FromJson<T>(*json, fileName)) {
            record->AfterLoaded();
            Engine::WriteLog(Engine::LogKind::Info, "读取 " + fileName + " 成功");
            return record;
        }
        ReportBadPacked(Engine::PrettyTypeName(typeid(T)), fileName, *json);
        auto record = std::make_shared<T>();
        record->OnLoadFailAndNew();
        return record;
    }

    /// Forgets what is known of the files, as a new process would.
    static void Reset();

private:
    static void Register(const std::string& fileName, std::shared_ptr<ISaveable> record);
    /// None, with an error, when the asset is missing.
    static std::optional<std::string> ReadPacked(const std::string& bundle, const std::string& fileName);
    static void ReportBadPacked(const std::string& className, const std::string& fileName,
                                const std::string& json);
};

}  // namespace Game
