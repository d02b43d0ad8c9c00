#pragma once
#include "Scripts/Framework/Files/ZipHelper.h"

namespace Game {

/// Packs and unpacks whole folder trees, as cloud saves need it: each file stays in its folder.
class ZipHelper : public K_SDK::ZipHelper {
public:
    static void AsyncZip(const std::string& folder, const std::string& zipFile, Callback callBack) {
        K_SDK::ZipHelper::AsyncZip(folder, zipFile, std::move(callBack), K_SDK::ZipContent::Tree);
    }
    static void AsyncUnZip(const std::string& zipFile, const std::string& targetFolder, Callback callBack) {
        K_SDK::ZipHelper::AsyncUnZip(zipFile, targetFolder, std::move(callBack), K_SDK::ZipContent::Tree);
    }
};

}  // namespace Game
