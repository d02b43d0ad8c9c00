/*
 * Tries the copies of one save in turn, main file, first backup, second backup and mirror, until
 * one deciphers, parses and passes the owner check. The verdict on the main file goes to SaveFile,
 * which protects the backups by it. The parse callback puts the record into the caller's hands,
 * and the pointer it returns is used for the checks and AfterLoaded.
 */
#include "Scripts/Records/Saves/SaveReader.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Platform.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SaveFile.h"
#include "Scripts/Records/Saves/SaveText.h"

namespace Game {

using Engine::LogKind;
using Engine::WriteLog;

// One matching stamp is enough, and an empty one matches nothing. A record stamped with device A
// alone is refused on device B, since the last line asks for all three to be empty.
bool SaveReader::BelongsToPlayer(const ILoadable& record) {
    std::string account = Neighbours::AccountId(), device = record.GetDeviceID(),
                analytics = record.GetTkID();
    if (!account.empty() && account == record.GetUnionID()) return true;
    if (!device.empty() && device == Tools::GetDeviceID()) return true;
    if (!analytics.empty() && analytics == Tools::GetTkID()) return true;
    return record.GetUnionID().empty() && analytics.empty() && device.empty();
}

bool SaveReader::Load() const {
    SaveFile file(fileName);
    std::string main = file.Read(SaveFile::Copy::Main);
    if (LoadUserDataFromString(main, "主存档反序列化错误")) {
        // A failed backup is reported, but the record is loaded all the same.
        if (!file.SetGood()) ReportSaveTrouble("备份档文件写入不成功_" + fileName);
        WriteLog(LogKind::Info, "读取 " + fileName + " 成功");
        return true;
    }
    // Also reached when the main file is missing. The next write then leaves the first backup as
    // it is, which may be the copy loaded below.
    file.SetDamaged();
    std::string first = file.Read(SaveFile::Copy::FirstBackup);
    std::string second = file.Read(SaveFile::Copy::SecondBackup);
    for (auto& copy : {first, second, Neighbours::ReadMirror(fileName)})
        if (LoadUserDataFromString(copy, "备份档反序列化错误")) return true;
    // With all three files empty or missing, as for a new player, there is no loss to tell of.
    if (!main.empty() || !first.empty() || !second.empty()) TellOfLoss(!main.empty());
    return false;
}

bool SaveReader::LoadUserDataFromString(const std::string& text, const char* complaint) const {
    // An empty text means a copy that isn't there, so it brings no complaint.
    if (text.empty()) return false;
    ILoadable* record = Read(text);
    if (!record) return ReportSaveTrouble(complaint + fileName), false;
    try {
        record->AfterLoaded();
    } catch (const std::exception& error) {
        // The record still counts as loaded when AfterLoaded throws.
        Log::w(Engine::Format("{0}尝试解密失败 {1}", fileName, error.what()));
    }
    return true;
}

ILoadable* SaveReader::Read(const std::string& text) const {
    try {
        std::string json = SaveText::Decipher(text);
        if (json.empty()) return WriteLog(LogKind::Info, "==" + fileName + " json is null"), nullptr;
        ILoadable* record = parse(json);
        // By now parse has already set the caller's record, even if MayTake refuses it.
        // SLTools::Load replaces it when no copy will do.
        return record && MayTake(*record) ? record : nullptr;
    } catch (const std::exception& error) {
        Log::w(Engine::Format("{0}尝试解密失败 {1}", fileName, error.what()));
        return nullptr;
    }
}

bool SaveReader::MayTake(const ILoadable& record) const {
    if (owner == SaveOwner::Anyone || Platform::IsEditor || BelongsToPlayer(record)) return true;
    Log::i(Engine::Format("存档验签失败: {0}  UnionID:{1} DevID:{2}  TKID:{3} ", fileName,
                          record.GetUnionID(), record.GetDeviceID(), record.GetTkID()));
    if (Tools::IsDev()) return true;
    signError = true;
    // Writing ends before the listeners hear of it, so the other player's files aren't overwritten
    // by the writing thread meanwhile.
    GameDataSaveHelper::Stop();
    MEventCentre::Broadcast(MEventType::OnUserDataSignError);
    return false;
}

void SaveReader::TellOfLoss(bool isMainThere) const {
    ReportSaveTrouble("主存档_备份存档_异常" + fileName);
    // The files of another player aren't damaged, so they are neither put aside nor announced as
    // lost.
    if (signError) return;
    Log::e(fileName + ": 存档与备份均已损坏，已新建存档");
    if (isMainThere) SaveFile(fileName).PutAside();
    Neighbours::ShowMessage("Save_Tip_1001");
}

}  // namespace Game
