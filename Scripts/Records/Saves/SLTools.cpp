/*
 * Keeps the loaded records in one map by file name and carries them to the save files. The
 * header's Load reads through SaveReader and registers the result; Save turns a record into text
 * and passes it to GameDataSaveHelper::WriteNow on the calling thread. Recover has to run before
 * the first Load, since it can swap the whole save folder.
 */
#include "Scripts/Records/Saves/SLTools.h"

#include "Engine/System/Files.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Records/Saves/SaveFile.h"
#include "Scripts/Records/Saves/SaveText.h"

namespace Game {

namespace {

// Shares ownership, so a record lives on here when its loader lets go. Loading the same file again
// replaces the entry, and SaveAll then writes the newer object.
OrderedMap<std::string, std::shared_ptr<ISaveable>> _userData;

}  // namespace

const std::string& SLTools::persistentDataPath() {
    return SaveFile::Folder();
}

// Has no effect once a folder is chosen, and the first call of persistentDataPath chooses one.
void SLTools::SetPersistentDataPath(const std::string& folder) {
    SaveFile::SetFolder(folder);
}

void SLTools::Register(const std::string& fileName, std::shared_ptr<ISaveable> record) {
    _userData[fileName] = std::move(record);
}

void SLTools::Save(ISaveable* record) {
    if (!record) return Log::i(" Nul Obj To Save");
    std::string fileName = record->DefaultFileName();
    // An exception from BeforeSave or WriteText costs this record its write, but SaveAll goes on
    // with the next.
    try {
        record->BeforeSave();
        auto outcome = GameDataSaveHelper::WriteNow(fileName, record->WriteText());
        if (outcome == SaveFile::Outcome::NoBackup) ReportSaveTrouble("备份档文件写入不成功_" + fileName);
        if (outcome == SaveFile::Outcome::NotWritten) ReportSaveTrouble("主存档文件写入不成功_" + fileName);
    } catch (const std::exception& error) {
        Log::w(fileName + " Error:" + error.what());
    }
}

void SLTools::SaveAll() {
    for (auto& [name, record] : _userData) Save(record.get());
}

const OrderedMap<std::string, std::shared_ptr<ISaveable>>& SLTools::Records() {
    return _userData;
}

void SLTools::Recover() {
    // Goes first because it may put the former save folder back; the drafts are then cleared in
    // the folder that stays.
    Engine::Guard("recovering an exchange of saves", &SaveExchange::Recover);
    Engine::Guard("clearing drafts", [] {
        SaveFile::RemoveDrafts();
        Engine::Files::RemoveDrafts(Storage::PersistentFolder());
    });
}

void SLTools::Reset() {
    SaveFile::Reset();
    SaveReader::signError = false;
    _userData.clear();
}

// A text that can't be deciphered comes back empty, not as none: LoadFromAB answers none with a
// null pointer, but an unusable text with a new record.
std::optional<std::string> SLTools::ReadPacked(const std::string& bundle, const std::string& fileName) {
    if (auto asset = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(bundle, fileName))
        return SaveText::Decipher(std::string(asset->text));
    Log::e("$Load " + fileName + " Fail");
    return {};
}

void SLTools::ReportBadPacked(const std::string& className, const std::string& fileName,
                              const std::string& json) {
    Engine::WriteLog(Engine::LogKind::Info, json.empty() ? fileName + "json is null"
                                                         : "Can not conver from json, fileName=" + fileName);
    ReportSaveTrouble("存档反序列化错误" + className);
    Engine::WriteLog(Engine::LogKind::Info, Engine::Format("创建新存档,T={0}", className));
}

}  // namespace Game
