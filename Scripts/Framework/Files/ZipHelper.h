#pragma once
#include <string>

#include "Scripts/Game.h"

namespace K_SDK {

/// Which files go into an archive and come out of it.
enum class ZipContent {
    /// Those of one folder, without its sub-folders. Of files with equal names only the first is unpacked.
    Files,
    /// A whole tree, each file in its folder.
    Tree,
};

/// Packs folders and unpacks archives. What desktops leave in them, links and archives in the archive stay
/// packed. An entry whose name leads out of the folder means that the archive is damaged.
class ZipHelper {
public:
    using Callback = Delegate<bool>;

    /// Unpacks now; the callback runs before it returns.
    static void UnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack);
    /// Unpacks on a worker; the callback comes on the main thread.
    static void AsyncUnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack,
                           ZipContent content = ZipContent::Files);
    /// Packs on a worker. Without a path the archive lies beside the folder.
    static void AsyncZip(const std::string& dirPath, const std::string& zipFilePath, Callback callBack,
                         ZipContent content = ZipContent::Files);

    /// Whether it went well. What was unpacked before an error stays.
    static bool _UnZip(const std::string& ZipFile, const std::string& TargetDirectory,
                       const std::string& Password = "", bool OverWrite = true,
                       ZipContent content = ZipContent::Files);
    static bool _ZipFile(const std::string& dirPath, std::string zipFilePath,
                         ZipContent content = ZipContent::Files);
};

}  // namespace K_SDK
