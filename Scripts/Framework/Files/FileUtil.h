#pragma once
#include <filesystem>
#include <string>
#include <string_view>

namespace K_SDK {

/// Whole files of text, and folders. Reading, writing and deleting a file never throws: it logs a warning.
/// Of the folder operations only CopyDir keeps its errors to itself.
class FileUtil {
    using Path = std::filesystem::path;

public:
    /// Makes missing folders. False when it can't be written, or when the path names no folder.
    static bool WriteFileByPath(const std::string& path, std::string_view text);
    /// A file of that name in the game's own folder.
    static bool WriteFile(const std::string& name, std::string_view text);
    /// The folder must end in its slash.
    static bool WriteFile(const std::string& folder, const std::string& name, std::string_view text);
    static void WriteFileInProject(const std::string& name, std::string_view text);

    /// The text, without a byte-order mark; empty when there is no such file.
    static std::string ReadFileByPath(const std::string& path);
    static std::string ReadFile(const std::string& name);
    static std::string ReadFileInProject(const std::string& name);

    static void DeleteFileByPath(const std::string& path);
    static void DeleteFile(const std::string& name);

    /// With all that is in it, or only that.
    static void DeleteDirectory(const Path& path, bool isDeleteRoot);
    static void DeleteDirAllFiles(const Path& path, bool isDeleteChildDirectory);
    /// Deletes the files in a folder, and its sub-folders when asked. A folder "res" in one named "Android"
    /// stays as it is, wherever it lies.
    static void DeleteAllFile(const Path& folder, bool deleteDir);

    /// Copies the files over older ones, and the sub-folders when asked. A missing source does nothing.
    static void CopyFolder(const Path& sourcePath, const Path& destPath, bool CopyChildFolder);
    static void CopyFile(const Path& source, const Path& dest, bool overwrite);
    /// Copies the whole tree; an error stops it where it is and is logged.
    static void CopyDir(const Path& srcPath, const Path& aimPath);
};

}  // namespace K_SDK

namespace Kestrum::Core {
using K_SDK::FileUtil;
}
