/*
 * Packs folders into zip archives and unpacks them, either at once or on a worker thread with the
 * result told on the main thread. Unpacking filters the entries, checks that each target lies
 * below the chosen folder and then writes it; packing walks the folder recursively. Failures end
 * as a log line and false, so callbacks hear of them only as a bool.
 */
#include "Scripts/Framework/Files/ZipHelper.h"

#include <algorithm>
#include <ctime>
#include <set>

#include "Engine/System/Files.h"
#include "Engine/System/Zip.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"

namespace K_SDK {
namespace fs = std::filesystem;

namespace {

/// Runs the work on a worker and tells its result on the main thread.
template <class Work>
void RunAndTell(const ZipHelper::Callback& callBack, Work work) {
    // Captured by value, because the caller's strings may be gone when the worker runs.
    Loom::RunAsync([=] {
        bool ok = work();
        Loom::QueueOnMainThread([=] { callBack(ok); });
    });
}

// ---- unpacking

std::string FileNameOf(const Engine::ZipEntry& entry) {
    // "a/b.txt" gives "b.txt", and a name without a slash is kept whole, since npos + 1 is 0. A
    // folder entry such as "a/b/" gives an empty text, by which _UnZip recognises it.
    return entry.name.substr(entry.name.find_last_of("/\\") + 1);
}

/// What desktops leave behind, and archives. Only a tree has folders that may be called like those.
bool IsUnwanted(const Engine::ZipEntry& entry, ZipContent content) {
    // With Tree, "pack.zip/a.txt" is unpacked because only "a.txt" is looked at; otherwise the
    // whole path counts and the entry is skipped.
    std::string name = content == ZipContent::Tree ? FileNameOf(entry) : entry.name;
    for (const char* part : {"__MACOSX", ".DS_Store", ".zip"})
        if (name.find(part) != name.npos) return true;
    // Links are left out for either kind of content.
    return entry.isLink;
}

/// Some archives begin with the folder that they were made of.
bool IsTheFolderItself(const std::string& name) {
    return std::set<std::string_view>{"", ".", "/", "./", ".\\"}.contains(name);
}

// ---- packing

void Add(Engine::ZipWriter& archive, const fs::path& folder, const std::string& above, ZipContent content) {
    std::vector<fs::directory_entry> entries{fs::directory_iterator(folder), {}};
    // The order in which a directory is listed is unspecified; sorting makes the order of entries
    // repeatable.
    std::sort(entries.begin(), entries.end());
    for (auto& entry : entries) {
        // Names are relative to the packed folder, with "/" between the parts: a.txt in its
        // sub-folder "sub" becomes "sub/a.txt".
        std::string name = above + entry.path().filename().string();
        if (entry.is_regular_file())
            archive.Add(name, Engine::Files::Read(entry.path()).value_or(""), std::time(nullptr));
        else if (entry.is_directory() && content == ZipContent::Tree)
            Add(archive, entry.path(), name + "/", content);
    }
}

}  // namespace

void ZipHelper::UnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack) {
    Engine::WriteLog(Engine::LogKind::Info, "==开始主线程解压!");
    // Runs on the calling thread, and the callback has finished before UnZip returns.
    callBack(_UnZip(zipPath, targetDir));
}

void ZipHelper::AsyncUnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack,
                           ZipContent content) {
    RunAndTell(callBack, [=] {
        Engine::WriteLog(Engine::LogKind::Info, "==开始异步解压!");
        return _UnZip(zipPath, targetDir, "", true, content);
    });
}

void ZipHelper::AsyncZip(const std::string& dirPath, const std::string& zipFilePath, Callback callBack,
                         ZipContent content) {
    RunAndTell(callBack, [=] {
        Log::i("==开始异步压缩!");
        return _ZipFile(dirPath, zipFilePath, content);
    });
}

// The try spans the whole body. After an error, files already unpacked remain in the target
// folder.
bool ZipHelper::_UnZip(const std::string& ZipFile, const std::string& TargetDirectory,
                       const std::string& Password, bool OverWrite, ZipContent content) try {
    fs::create_directories(TargetDirectory);
    Engine::ZipReader archive(ZipFile, Password);
    std::set<std::string> written;
    for (auto& entry : archive.Entries()) {
        if (IsUnwanted(entry, content) || IsTheFolderItself(entry.name)) continue;
        auto place = Engine::Files::Below(TargetDirectory, entry.name);
        // One such entry ends the whole unpacking, not just its own.
        if (!place) throw std::runtime_error("the archive wants to write outside its folder: " + entry.name);
        std::string fileName = FileNameOf(entry);
        // An archive need not list its folders, so a file's parent is made here too. A folder
        // entry makes itself and is then done.
        fs::create_directories(fileName.empty() ? *place : place->parent_path());
        if (fileName.empty()) continue;
        if (content == ZipContent::Files) {
            // "sub/Android" is written as "sub/ZipAndroid". This comes before the check for
            // doubles, which therefore sees the new name.
            if (fileName == "Android") place->replace_filename("ZipAndroid");
            // Compares names without their folders: after "a/x.txt", an entry "b/x.txt" is
            // skipped, so the first one wins.
            if (!written.insert(place->filename()).second) continue;
        }
        // Saves from the cloud take the place of the player's own right after this.
        if (OverWrite || !fs::exists(*place))
            Engine::Files::Write(*place, archive.Read(entry), {.durable = true});
    }
    return true;
} catch (const std::exception& error) {
    Log::w(std::string("==解压错误:") + error.what());
    return false;
}

bool ZipHelper::_ZipFile(const std::string& dirPath, std::string zipFilePath, ZipContent content) try {
    // The comma drops what the log call gives and returns false.
    if (dirPath.empty()) return Log::i("==要压缩的文件夹不能为空！"), false;
    if (!fs::is_directory(dirPath)) return Log::i("==要压缩的文件夹不存在！"), false;
    // By default the archive lies beside the folder: both "data" and "data/" give "data.zip".
    if (zipFilePath.empty()) zipFilePath = (fs::path(dirPath) / "").parent_path().string() + ".zip";
    Engine::ZipWriter archive(zipFilePath, 9);
    Add(archive, dirPath, "", content);
    // Called inside the try, so an error on finishing also gives false.
    archive.Finish();
    return true;
} catch (const std::exception& error) {
    Log::w(error.what());
    return false;
}

}  // namespace K_SDK
