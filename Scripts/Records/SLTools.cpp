/*
 * Reads and writes the save files and decides which copy of a file to believe. A load tries the
 * main file, then both backups and the mirror, and each text is deciphered, parsed and checked for
 * its owner before it counts. A save encrypts the text, proves that it can be read back, copies
 * the old file to Backup/ and then writes. Both ways share one flag for each file, which says
 * whether the main file is whole; it decides whether that file may replace a backup.
 */
#include "Scripts/Records/SLTools.h"

#include <atomic>
#include <filesystem>
#include <mutex>
#include <unordered_map>

#include "Engine/System/Files.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/MEventCentre.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataSaveHelper.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/SecretHelper.h"

namespace Game {

namespace Files = Engine::Files;

namespace {
std::string folder;
bool foreign = false;

// What is known of the files, and the copying of backups, belong to whoever holds the lock. Nobody who holds
// it may wait for the thread that writes: that one waits for it.
std::mutex filesLock;
// True after the main file was read or written whole, false after either failed. A name that is
// not in here counts as not good.
std::unordered_map<std::string, bool> dataFlagDic;
OrderedMap<std::string, std::shared_ptr<ISaveable>> _userData;

Files::Path MainFile(const std::string& name) {
    return Files::Path(SLTools::persistentDataPath()) / name;
}
Files::Path FirstBackup(const std::string& name) {
    return Files::Path(SLTools::persistentDataPath()) / "Backup" / name;
}
Files::Path SecondBackup(const std::string& name) {
    return Files::Path(SLTools::persistentDataPath()) / "Backup" / "BackupC" / name;
}

/// Reports trouble with a save file, from whatever thread.
void Report(const std::string& what, bool isMainThread = true) {
    // The text is captured by value, since the lambda may run after the caller has returned.
    auto tell = [what] { Neighbours::OnEvent("存档异常", {{"触发条件", what}}); };
    isMainThread ? tell() : Loom::QueueOnMainThread(tell);
}

std::string ReadCopy(const Files::Path& file) {
    try {
        // A missing file, an empty one and one that can't be read all give "", which the loading
        // takes as no copy.
        return std::string(Files::SkipByteOrderMark(Files::Read(file).value_or("")));
    } catch (const std::exception& error) {
        Log::w(error.what());
        return "";
    }
}

bool CopyBackup(const std::string& fileName, const Files::Path& to, bool isMainThread) {
    try {
        // With no main file there is nothing to keep, and that counts as success; otherwise a save
        // would be refused for want of a backup.
        if (std::filesystem::exists(MainFile(fileName))) Files::Copy(MainFile(fileName), to);
        return true;
    } catch (const std::exception& error) {
        Log::w(error.what());
        if (isMainThread) Report("备份档文件写入不成功_" + fileName);
        return false;
    }
}

/// Keeps a save that nobody can read beside the others: someone may still be able to help.
void PutAside(const std::string& fileName) {
    Engine::Guard("keeping a damaged save", [&] {
        Files::Copy(MainFile(fileName), Storage::PersistentFolder() / "backOld" / "damaged" / fileName);
    });
}

/// Tells the player that saving fails, once until it works again.
void TellWhetherSaved(bool written) {
    static std::atomic<bool> told = false;
    if (written)
        told = false;
    else if (!told.exchange(true))
        Loom::QueueOnMainThread([] { Neighbours::ShowMessage("Save_Tip_1002"); });
}

std::string Decipher(const std::string& text) {
    // Saves made in development are plain JSON and begin with a brace; whatever begins otherwise
    // is taken as encrypted.
    return text.starts_with('{') ? text : SecretHelper::AESDecrypt(text);
}
}  // namespace

const std::string& SLTools::persistentDataPath() {
    if (folder.empty()) {
        folder = Storage::PersistentFolder().string() + "/kestrum/VCData";
        std::error_code ignored;
        std::filesystem::create_directories(folder, ignored);
    }
    return folder;
}

void SLTools::SetPersistentDataPath(const std::string& path) {
    // Has an effect only before the first use of the folder, because persistentDataPath() fills it
    // in as well. After Reset() it can be set again.
    if (folder.empty()) folder = path;
}

bool SLTools::signError() {
    return foreign;
}

void SLTools::Reset() {
    std::lock_guard lock(filesLock);
    folder.clear();
    foreign = false;
    dataFlagDic.clear();
    _userData.clear();
}

// ---- reading

bool SLTools::Parse(std::string_view json, const Engine::ValueType& type, void* record,
                    const std::string& fileName) {
    std::string error;
    if (Engine::ReadJson(json, type, record, &error)) return true;
    Engine::WriteLog(Engine::LogKind::Info, fileName + "-----json字符串序列化为对象 异常-----" + error);
    return false;
}

bool SLTools::IsOwner(const ILoadable& record, const std::string& fileName) {
    std::string account = Neighbours::AccountId();
    // One match is enough: a record of account A and device D still loads for account B on device
    // D. Empty ids don't match each other, but a record without any id belongs to whoever loads
    // it.
    if (!account.empty() && account == record.GetUnionID()) return true;
    if (!record.GetDeviceID().empty() && record.GetDeviceID() == Tools::GetDeviceID()) return true;
    if (!record.GetTkID().empty() && record.GetTkID() == Tools::GetTkID()) return true;
    if (record.GetUnionID().empty() && record.GetTkID().empty() && record.GetDeviceID().empty()) return true;
    Log::i(Engine::Format("存档验签失败: {0}  UnionID:{1} DevID:{2}  TKID:{3} ", fileName,
                          record.GetUnionID(), record.GetDeviceID(), record.GetTkID()));
    return false;
}

bool SLTools::LoadUserDataFromString(const std::string& text, const std::string& fileName, bool isSign,
                                     bool isMainData, const Reader& read) {
    // Returns before the report below, so a copy that doesn't exist is not counted as a broken
    // one.
    if (text.empty()) return false;
    ILoadable* record = nullptr;
    try {
        std::string json = Decipher(text);
        if (json.empty())
            Engine::WriteLog(Engine::LogKind::Info, "==" + fileName + " json is null");
        else
            record = read(json);
        if (record && isSign && !Platform::IsEditor && !IsOwner(*record, fileName) && !Tools::IsDev()) {
            record = nullptr;
            foreign = true;
            // Stop() waits for a pass of the writing thread, so filesLock must not be held here.
            // LoadCopies takes it only inside `remember`.
            GameDataSaveHelper::Stop();
            MEventCentre::Broadcast(MEventType::OnUserDataSignError);
        }
    } catch (const std::exception& error) {
        Log::w(Engine::Format("{0}尝试解密失败 {1}", fileName, error.what()));
        record = nullptr;
    }
    if (!record) {
        Report((isMainData ? "主存档反序列化错误" : "备份档反序列化错误") + fileName);
        return false;
    }
    try {
        // The record is already accepted: an exception here is logged, and no older copy is tried
        // for it.
        record->AfterLoaded();
    } catch (const std::exception& error) {
        Log::w(Engine::Format("{0}尝试解密失败 {1}", fileName, error.what()));
    }
    return true;
}

bool SLTools::LoadCopies(const std::string& fileName, bool isSign, const Reader& read) {
    auto remember = [&](bool isGood) {
        std::lock_guard lock(filesLock);
        // The main file has just proved whole, so it may become the copy of this start.
        if (isGood) CopyBackup(fileName, SecondBackup(fileName), true);
        dataFlagDic[fileName] = isGood;
    };
    std::string main = ReadCopy(MainFile(fileName));
    if (LoadUserDataFromString(main, fileName, isSign, true, read)) {
        remember(true);
        Engine::WriteLog(Engine::LogKind::Info, "读取 " + fileName + " 成功");
        return true;
    }
    // Set before anything else is tried: the next save then leaves Backup/ alone instead of
    // copying the damaged file over it.
    remember(false);
    std::string first = ReadCopy(FirstBackup(fileName)), second = ReadCopy(SecondBackup(fileName));
    for (auto& copy : {first, second, Neighbours::ReadMirror(fileName)})
        if (LoadUserDataFromString(copy, fileName, isSign, false, read)) return true;
    // If all three files are empty, this is taken for a first start and a new record is made
    // without a word. A record of another player is not damage either, so it is neither put aside
    // nor announced.
    if (!main.empty() || !first.empty() || !second.empty()) {
        Report("主存档_备份存档_异常" + fileName);
        if (foreign) return false;
        Log::e(fileName + ": 存档与备份均已损坏，已新建存档");
        if (!main.empty()) PutAside(fileName);
        Neighbours::ShowMessage("Save_Tip_1001");
    }
    return false;
}

// After false, LoadFromAB returns null; a text that is found but doesn't parse gives a new record
// instead.
bool SLTools::ReadPacked(const std::string& bundle, const std::string& fileName, std::string& json) {
    auto asset = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(bundle, fileName);
    if (!asset) return Log::e("$Load " + fileName + " Fail"), false;
    json = Decipher(std::string(asset->text));
    return true;
}

void SLTools::ReportBadPacked(const std::string& className, const std::string& fileName,
                              const std::string& json) {
    Engine::WriteLog(Engine::LogKind::Info, json.empty() ? fileName + "json is null"
                                                         : "Can not conver from json, fileName=" + fileName);
    Report("存档反序列化错误" + className);
    Engine::WriteLog(Engine::LogKind::Info, Engine::Format("创建新存档,T={0}", className));
}

void SLTools::Register(const std::string& fileName, std::shared_ptr<ISaveable> record) {
    std::lock_guard lock(filesLock);
    // Loading the same name again replaces the entry, and SaveAll then writes the newer record.
    _userData[fileName] = std::move(record);
}

// ---- writing

void SLTools::Save(ISaveable* record, bool isMainThread) {
    if (!record) return Log::i(" Nul Obj To Save");
    std::string fileName = record->DefaultFileName();
    try {
        // From another thread the record is written as it stands, without this preparation.
        if (isMainThread) record->BeforeSave();
        auto quiet = GameDataSaveHelper::TakeOver(fileName);
        SaveText(fileName, record->WriteText(), isMainThread);
    } catch (const std::exception& error) {
        Log::w(fileName + " Error:" + error.what());
    }
}

void SLTools::SaveAll() {
    // The list is copied because Save takes filesLock again further down, and a std::mutex can't
    // be locked twice by one thread. The shared pointers keep the records alive meanwhile.
    std::vector<std::shared_ptr<ISaveable>> records;
    {
        std::lock_guard lock(filesLock);
        for (auto& [name, record] : _userData) records.push_back(record);
    }
    for (auto& record : records) Save(record.get(), true);
}

bool SLTools::SaveText(const std::string& fileName, const std::string& json, bool isMainThread) {
    if (json.empty()) return true;
    std::string text = json;
    if (!Tools::IsDev()) {
        text = SecretHelper::AESEncrypt(json);
        // A text that doesn't decrypt to what went in never reaches the disk, and the old file
        // stays. The answer is still true, as the disk refused nothing.
        if (SecretHelper::AESDecrypt(text) != json) return Report("加密_" + fileName, isMainThread), true;
    }
    return WriteFileToSave(fileName, text, isMainThread);
}

bool SLTools::WriteFileToSave(const std::string& fileName, const std::string& text, bool isMainThread) {
    std::lock_guard lock(filesLock);
    auto flag = dataFlagDic.find(fileName);
    // Say A was loaded well. Saving B puts A in Backup/, and saving C puts B there. If writing C
    // fails, the flag drops, so saving D copies nothing and B stays until D is whole and E is
    // saved.
    bool wasGood = flag != dataFlagDic.end() && flag->second;
    // Without a backup the main file is not touched, for it may be the only whole copy of the
    // latest state.
    if (wasGood && !CopyBackup(fileName, FirstBackup(fileName), isMainThread))
        return TellWhetherSaved(false), false;
    // Queued before the disk is tried, so the mirror gets the text even when the write below
    // fails.
    Loom::QueueOnMainThread([=] { Neighbours::WriteMirror(fileName, text); });
    bool written = true;
    try {
        // ReadCopy skips the mark again, so the parser doesn't see it.
        Files::Write(MainFile(fileName), std::string(Files::ByteOrderMark) + text);
    } catch (const std::exception& error) {
        written = false;
        Log::w(error.what());
        if (isMainThread) Report("主存档文件写入不成功_" + fileName);
    }
    // A failed write may leave half a file behind, which must not become a backup.
    dataFlagDic[fileName] = written;
    TellWhetherSaved(written);
    return written;
}

}  // namespace Game
