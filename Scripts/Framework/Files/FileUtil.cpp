/*
 * Reads, writes, deletes and copies files by path. The variants that take a bare name put the
 * persistent folder or the current directory in front and hand over to the ...ByPath methods,
 * which catch errors and log them. The folder methods work recursively on a listing taken
 * beforehand, and their errors reach the caller except in CopyDir.
 */
#include "Scripts/Framework/Files/FileUtil.h"

#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Core/Unicode.h"
#include "Engine/System/Files.h"
#include "Scripts/Framework/Files/Storage.h"

namespace K_SDK {
namespace fs = std::filesystem;
using Engine::LogKind;
using Engine::WriteLog;

namespace {

/// What a folder holds now, so that it may change while we walk.
std::vector<fs::directory_entry> List(const fs::path& folder) {
    // The empty braces are the end iterator. A missing folder throws here.
    return {fs::directory_iterator(folder), {}};
}

bool IsFolder(const fs::directory_entry& entry) {
    // is_directory follows links, so a link to a folder must be ruled out: deleting then removes
    // the link and leaves the folder it points to alone.
    return entry.is_directory() && !entry.is_symlink();
}

std::string InOwnFolder(const std::string& name) {
    return Storage::PersistentFolder().string() + "/" + name;
}

std::string InProject(const std::string& name) {
    return fs::current_path().string() + "/" + name;
}

}  // namespace

bool FileUtil::WriteFileByPath(const std::string& path, std::string_view text) {
    try {
        // "notes.txt" is refused, "./notes.txt" is accepted.
        if (path.find('/') == path.npos) throw std::invalid_argument("the path names no folder: " + path);
        Engine::Files::Write(path, text);
        return true;
    } catch (const std::exception& error) {
        WriteLog(LogKind::Warning, error.what());
        return false;
    }
}

bool FileUtil::WriteFile(const std::string& name, std::string_view text) {
    return WriteFileByPath(InOwnFolder(name), text);
}

bool FileUtil::WriteFile(const std::string& folder, const std::string& name, std::string_view text) {
    return WriteFileByPath(folder + name, text);
}

void FileUtil::WriteFileInProject(const std::string& name, std::string_view text) {
    WriteFileByPath(InProject(name), text);
}

std::string FileUtil::ReadFileByPath(const std::string& path) {
    try {
        // A missing file gives an empty text without a warning; a warning comes only when
        // something throws.
        return std::string(Engine::SkipByteOrderMark(Engine::Files::Read(path).value_or("")));
    } catch (const std::exception& error) {
        WriteLog(LogKind::Warning, error.what());
        return "";
    }
}

std::string FileUtil::ReadFile(const std::string& name) {
    return ReadFileByPath(InOwnFolder(name));
}

std::string FileUtil::ReadFileInProject(const std::string& name) {
    return ReadFileByPath(InProject(name));
}

void FileUtil::DeleteFileByPath(const std::string& path) {
    try {
        // fs::remove would also delete an empty folder, so folders are left alone here.
        if (!fs::is_directory(path)) fs::remove(path);
    } catch (const std::exception& error) {
        WriteLog(LogKind::Warning, error.what());
    }
}

void FileUtil::DeleteFile(const std::string& name) {
    DeleteFileByPath(InOwnFolder(name));
}

// Without isDeleteRoot the folder itself stays and is emptied, except for what DeleteAllFile
// spares.
void FileUtil::DeleteDirectory(const Path& path, bool isDeleteRoot) {
    if (isDeleteRoot)
        fs::remove_all(path);
    else
        DeleteDirAllFiles(path, true);
}

void FileUtil::DeleteDirAllFiles(const Path& path, bool isDeleteChildDirectory) {
    if (fs::is_directory(path)) DeleteAllFile(path, isDeleteChildDirectory);
}

void FileUtil::DeleteAllFile(const Path& folder, bool deleteDir) {
    // The added empty part gives the path a closing slash and parent_path takes it off, so
    // "x/Android" and "x/Android/" both yield "Android".
    bool isAndroid = (folder / "").parent_path().filename() == "Android";
    for (auto& entry : List(folder)) {
        const Path& path = entry.path();
        if (!IsFolder(entry)) {
            fs::remove(path);
        } else if (deleteDir && !(isAndroid && path.filename() == "res")) {
            // The sub-folder may still hold a spared "res": for "x/Android/res", deleting in "x"
            // leaves "Android" in place. Removing a folder that isn't empty would throw.
            DeleteAllFile(path, true);
            if (fs::is_empty(path)) fs::remove(path);
        }
    }
}

void FileUtil::CopyFolder(const Path& sourcePath, const Path& destPath, bool CopyChildFolder) {
    if (!fs::is_directory(sourcePath)) return;
    // Listed first: the copy may lie inside its own source.
    auto entries = List(sourcePath);
    fs::create_directories(destPath);
    for (auto& entry : entries) {
        Path copy = destPath / entry.path().filename();
        // Unlike in deleting, a link to a folder counts as a folder here, and its contents are
        // copied.
        if (!entry.is_directory())
            CopyFile(entry.path(), copy, true);
        else if (CopyChildFolder)
            CopyFolder(entry.path(), copy, true);
    }
}

void FileUtil::CopyFile(const Path& source, const Path& dest, bool overwrite) {
    // Without overwrite, an existing target is an error and throws.
    fs::copy_file(source, dest, overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::none);
}

void FileUtil::CopyDir(const Path& srcPath, const Path& aimPath) {
    try {
        // CopyFolder returns quietly when the source is missing, so the listing is made for its
        // exception alone.
        List(srcPath);  // a missing source is an error here
        CopyFolder(srcPath, aimPath, true);
    } catch (const fs::filesystem_error&) {
        // Files copied before the error stay where they are.
        WriteLog(LogKind::Info, "无法复制!");
    }
}

}  // namespace K_SDK
