#pragma once
#include <string>

#include "Scripts/Game.h"

namespace K_SDK {

/// Unpacks archives into a folder and packs the files of a folder. Of files with equal names in one archive
/// only the first is unpacked, and packing leaves sub-folders out: whole trees are for Game::ZipHelper.
class ZipHelper {
public:
    using Callback = Delegate<bool>;

    /// Unpacks now; the callback runs before it returns.
    static void UnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack);
    /// Unpacks on a worker; the callback comes on the main thread.
    static void AsyncUnZip(const std::string& zipPath, const std::string& targetDir, Callback callBack);
    /// Packs on a worker. Without a path the archive lies beside the folder.
    static void AsyncZip(const std::string& dirPath, const std::string& zipFilePath, Callback callBack);

    /// Whether it went well. What was unpacked before an error stays. An entry whose name leads out of the
    /// folder means that the archive is damaged.
    static bool _UnZip(const std::string& ZipFile, const std::string& TargetDirectory,
                       const std::string& Password = "", bool OverWrite = true);
    static bool _ZipFile(const std::string& dirPath, std::string zipFilePath);
};

}  // namespace K_SDK
