/*
 * Packs folders into zip files and unpacks them, reporting success as a bool. AsyncZip and
 * AsyncUnZip run Pack and Unpack through RunAndTell, which works on another thread and queues the
 * callback on the main one. Both workers turn standard exceptions into a logged warning and false,
 * so the callback hears of those failures too. UnZip goes another way, through K_SDK::ZipHelper.
 */
#include "Scripts/Services/ZipHelper.h"

#include <ctime>

#include "Engine/System/Files.h"
#include "Engine/System/Zip.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Framework/ZipHelper.h"

namespace Game {

namespace fs = std::filesystem;

namespace {

/// Runs the work on another thread and tells its result on this one.
template <class Work>
void RunAndTell(Work work, const ZipHelper::Callback& callBack) {
    // Captures by copy, since the caller's arguments may be gone when the thread starts.
    Loom::RunAsync([=] {
        bool ok = work();
        Loom::QueueOnMainThread([=] { callBack(ok); });
    });
}

// Calls itself for subfolders and carries their path along in above: "a.txt" in "maps" is stored
// as "maps/a.txt". Folders get no entry of their own, so empty ones are left out.
void AddFolder(Engine::ZipWriter& archive, const fs::path& folder, const std::string& above) {
    for (auto& entry : fs::directory_iterator(folder)) {
        std::string name = above + entry.path().filename().string();
        if (entry.is_directory())
            AddFolder(archive, entry.path(), name + "/");
        else
            archive.Add(name, Engine::Files::Read(entry.path()).value_or(""), std::time(nullptr));
    }
}

/// What desktops leave behind, and archives in the archive.
bool IsUnwanted(const Engine::ZipEntry& entry, const std::string& fileName) {
    // The parts are looked for anywhere in the name, so "old.zip.bak" is skipped as well.
    for (const char* part : {"__MACOSX", ".DS_Store", ".zip"})
        if (fileName.find(part) != fileName.npos) return true;
    return entry.isLink;
}

}  // namespace

void ZipHelper::AsyncZip(const std::string& folder, const std::string& zipFile, Callback callBack) {
    RunAndTell([=] { return Pack(folder, zipFile); }, callBack);
}

void ZipHelper::AsyncUnZip(const std::string& zipFile, const std::string& targetFolder, Callback callBack) {
    RunAndTell([=] { return Unpack(zipFile, targetFolder); }, callBack);
}

void ZipHelper::UnZip(const std::string& zipFile, const std::string& targetFolder, Callback callBack) {
    // Works on the calling thread, and the callback has run before this returns.
    callBack(K_SDK::ZipHelper::_UnZip(zipFile, targetFolder));
}

bool ZipHelper::Pack(const std::string& folder, std::string zipFile) try {
    if (folder.empty()) return Log::w("==要压缩的文件夹不能为空！"), false;
    if (!fs::is_directory(folder)) return Log::w("==要压缩的文件夹不存在！"), false;
    // Adding "" ends the path with a separator, which parent_path then removes. So both
    // "save/data" and "save/data/" give "save/data.zip".
    if (zipFile.empty()) zipFile = (fs::path(folder) / "").parent_path().string() + ".zip";
    Engine::ZipWriter archive(zipFile, 9);
    AddFolder(archive, folder, "");
    archive.Finish();
    return true;
} catch (const std::exception& fault) {
    Log::w(fault.what());
    return false;
}

bool ZipHelper::Unpack(const std::string& zipFile, const std::string& targetFolder) try {
    fs::create_directories(targetFolder);
    Engine::ZipReader archive(zipFile);
    for (auto& entry : archive.Entries()) {
        // For "maps/a.txt" this is "a.txt", and for the folder entry "maps/" it is empty. Without
        // a separator, npos + 1 wraps to 0 and the whole name is kept.
        std::string fileName = entry.name.substr(entry.name.find_last_of("/\\") + 1);
        if (IsUnwanted(entry, fileName)) continue;
        auto place = Engine::Files::Below(targetFolder, entry.name);
        // Ends the unpacking with false; files written before this entry stay in the target
        // folder.
        if (!place) throw std::runtime_error("the archive wants to write outside its folder: " + entry.name);
        if (fileName.empty())
            fs::create_directories(*place);
        else
            Engine::Files::Write(*place, archive.Read(entry));
    }
    return true;
} catch (const std::exception& fault) {
    Log::w(std::string("==解压错误:") + fault.what());
    return false;
}

}  // namespace Game
