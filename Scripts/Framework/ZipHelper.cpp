/*
 * Unpacks an archive into a folder, or packs the regular files that lie directly in a folder.
 * UnZip does the work and runs the callback on the calling thread; the two asynchronous calls hand
 * the work to Loom and send only the result back through its main-thread queue. What is thrown
 * while unpacking or packing is logged and becomes false, so the callback hears of failure as a
 * plain bool.
 */
#include "Scripts/Framework/ZipHelper.h"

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

/// What desktops leave in their archives, and archives themselves.
bool IsUnwanted(const Engine::ZipEntry& entry) {
    // The markers match anywhere in the path, so all that lies beneath a __MACOSX folder is
    // skipped, and so is a name such as maps.zip.bak.
    return entry.isLink || entry.name.find("__MACOSX") != std::string::npos ||
           entry.name.find(".DS_Store") != std::string::npos || entry.name.find(".zip") != std::string::npos;
}

void Report(const ZipHelper::Callback& callBack, bool ok) {
    // The capture copies the callback, as the worker's own may be gone by the time the main thread
    // gets to it.
    Loom::QueueOnMainThread([=] { callBack(ok); });
}

}  // namespace

void ZipHelper::UnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack) {
    Engine::WriteLog(Engine::LogKind::Info, "==开始主线程解压!");
    callBack(_UnZip(zipPath, targetDir));
}

void ZipHelper::AsyncUnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack) {
    // Captured by value: the paths come in as references that may end before the worker runs.
    Loom::RunAsync([=] {
        Engine::WriteLog(Engine::LogKind::Info, "==开始异步解压!");
        Report(callBack, _UnZip(zipPath, targetDir));
    });
}

void ZipHelper::AsyncZip(const std::string& dirPath, const std::string& zipFilePath, Callback callBack) {
    Loom::RunAsync([=] {
        Log::i("==开始异步压缩!");
        Report(callBack, _ZipFile(dirPath, zipFilePath));
    });
}

bool ZipHelper::_UnZip(const std::string& ZipFile, const std::string& TargetDirectory,
                       const std::string& Password, bool OverWrite) {
    try {
        fs::create_directories(TargetDirectory);
        Engine::ZipReader archive(ZipFile, Password);
        // Holds bare file names, not paths: after a/icon.png, b/icon.png is not written, though
        // its folder b is still created.
        std::set<std::string> written;
        for (auto& entry : archive.Entries()) {
            if (IsUnwanted(entry)) continue;
            auto place = Engine::Files::Below(TargetDirectory, entry.name);
            if (!place)
                throw std::runtime_error("the archive wants to write outside its folder: " + entry.name);
            // A closing slash or backslash marks a folder. An empty name that gets this far counts
            // as one too, since npos equals 0 - 1 in size_t.
            if (entry.name.find_last_of("/\\") == entry.name.size() - 1) {
                fs::create_directories(*place);
                continue;
            }
            // Comes before the name is noted in the set, so equal names are judged by the new
            // name. Folders called Android keep theirs, having left the loop above.
            if (place->filename() == "Android") place->replace_filename("ZipAndroid");
            bool isFirst = written.insert(place->filename()).second;
            fs::create_directories(place->parent_path());
            if (isFirst && (OverWrite || !fs::exists(*place)))
                Engine::Files::Write(*place, archive.Read(entry));
        }
        return true;
    } catch (const std::exception& error) {
        Log::w(std::string("==解压错误:") + error.what());
        return false;
    }
}

bool ZipHelper::_ZipFile(const std::string& dirPath, std::string zipFilePath) {
    if (dirPath.empty()) {
        Log::i("==要压缩的文件夹不能为空！");
        return false;
    }
    if (!fs::is_directory(dirPath)) {
        Log::i("==要压缩的文件夹不存在！");
        return false;
    }
    // Appending "" and taking the parent drops a closing slash: data/maps and data/maps/ both give
    // data/maps.zip.
    if (zipFilePath.empty()) zipFilePath = (fs::path(dirPath) / "").parent_path().string() + ".zip";
    try {
        // The list is complete before the archive is opened, so a new archive in the same folder
        // does not pack itself.
        std::vector<fs::path> files;
        for (auto& entry : fs::directory_iterator(dirPath))
            if (entry.is_regular_file()) files.push_back(entry.path());
        // A directory iterator promises no order; sorting gives the entries a repeatable one.
        std::sort(files.begin(), files.end());
        Engine::ZipWriter archive(zipFilePath, 9);
        for (auto& file : files)
            archive.Add(file.filename(), Engine::Files::Read(file).value_or(""), std::time(nullptr));
        archive.Finish();
        return true;
    } catch (const std::exception& error) {
        Log::w(error.what());
        return false;
    }
}

}  // namespace K_SDK
