#pragma once
#include <functional>
#include <memory>
#include <string>

#include "Engine/Core/Json.h"
#include "Scripts/Game.h"
#include "Scripts/Tables/Storable.h"

namespace Game {

/// Save files: where they lie, their backups, who owns them, how they are read and written.
///
/// Beside each file stand two copies: in Backup/ the state before the last write, in Backup/BackupC/ the one
/// that the game last started with. A damaged file is replaced by the newest copy that is whole, and as long
/// as the file is not known to be good again, no copy is overwritten.
class SLTools {
public:
    /// The save folder. It can be set once; without that it lies in the game's own folder.
    static const std::string& persistentDataPath();
    static void SetPersistentDataPath(const std::string& folder);

    /// Some record belongs to another player. Stays set as long as the process lives.
    static bool signError();

    /// The record as it was saved, or a new one when there is none or no copy is whole. `isSign`: it must
    /// belong to this account or device.
    template <class T>
    static std::shared_ptr<T> Load(const std::string& fileName, bool isSign) {
        std::shared_ptr<T> record;
        auto read = [&](std::string_view json) -> ILoadable* {
            record = std::make_shared<T>();
            return Parse(json, Engine::ValueTypeOf<T>(), record.get(), fileName) ? record.get() : nullptr;
        };
        if (!LoadCopies(fileName, isSign, read)) {
            record = std::make_shared<T>();
            record->OnLoadFailAndNew();
            record->AfterLoaded();
        }
        Register(fileName, record);
        return record;
    }
    template <class T>
    static std::shared_ptr<T> Load(bool isSign) {
        return Load<T>(Engine::PrettyTypeName(typeid(T)), isSign);
    }

    /// Writes one record now, on this thread.
    static void Save(ISaveable* record, bool isMainThread);
    /// Writes all records that were loaded, on the main thread: before a cloud save is made or taken.
    static void SaveAll();
    /// Writes a record's text as its save file. False when the disk did not take it: it may be tried again.
    static bool SaveText(const std::string& fileName, const std::string& json, bool isMainThread);

    /// A record from a packed text instead of a save file.
    template <class T>
    static std::shared_ptr<T> LoadFromAB(const std::string& bundle = "gamedatas",
                                         std::string fileName = Engine::PrettyTypeName(typeid(T))) {
        std::string json;
        if (!ReadPacked(bundle, fileName, json)) return nullptr;
        auto record = std::make_shared<T>();
        if (Parse(json, Engine::ValueTypeOf<T>(), record.get(), fileName)) {
            record->AfterLoaded();
            Engine::WriteLog(Engine::LogKind::Info, "读取 " + fileName + " 成功");
            return record;
        }
        ReportBadPacked(Engine::PrettyTypeName(typeid(T)), fileName, json);
        record = std::make_shared<T>();
        record->OnLoadFailAndNew();
        return record;
    }

    /// Forgets what is known of the files, as a new process would.
    static void Reset();

private:
    using Reader = std::function<ILoadable*(std::string_view json)>;

    static bool LoadCopies(const std::string& fileName, bool isSign, const Reader& read);
    static bool LoadUserDataFromString(const std::string& text, const std::string& fileName, bool isSign,
                                       bool isMainData, const Reader& read);
    static bool IsOwner(const ILoadable& record, const std::string& fileName);
    static bool Parse(std::string_view json, const Engine::ValueType& type, void* record,
                      const std::string& fileName);
    static void Register(const std::string& fileName, std::shared_ptr<ISaveable> record);
    static bool ReadPacked(const std::string& bundle, const std::string& fileName, std::string& json);
    static void ReportBadPacked(const std::string& className, const std::string& fileName,
                                const std::string& json);
    static bool WriteFileToSave(const std::string& fileName, const std::string& text, bool isMainThread);
};

}  // namespace Game
