#pragma once
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// Packs whole folder trees and unpacks them again, as cloud saves need it: unlike that of the service layer
/// it keeps each file in its folder. The work is done on another thread; the answer comes on the main one.
class ZipHelper {
public:
    using Callback = Delegate<bool>;

    static void AsyncZip(const std::string& folder, const std::string& zipFile, Callback callBack);
    static void AsyncUnZip(const std::string& zipFile, const std::string& targetFolder, Callback callBack);
    /// Unpacks on this thread, by the rules of the service layer.
    static void UnZip(const std::string& zipFile, const std::string& targetFolder, Callback callBack);

private:
    static bool Pack(const std::string& folder, std::string zipFile);
    static bool Unpack(const std::string& zipFile, const std::string& targetFolder);
};

}  // namespace Game
