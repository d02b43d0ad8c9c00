#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

struct CosArgs;

/// Packs the save folder for the cloud, and unpacks a downloaded one.
class ZipUserData {
public:
    using Callback = Delegate<bool>;

    /// Where uploads are packed and downloads arrive.
    static std::string putCloudDataPath();
    static std::string getCloudDataPath();
    static constexpr const char* getCloudDataSaveFileName = "get_clouddata.zip";

    /// Packs the folders of the request into the upload. False also when it came out too large or can't be
    /// read back.
    static void ZipCloudData(const CosArgs& args, Callback callBack);
    /// Whether the archive can be unpacked.
    static void TestZipFile(const std::string& zipFile, Callback callBack);
    /// Unpacks the downloaded saves and offers them to SaveExchange.
    static void UnZipCloudData(Callback callBack);

private:
    static std::string basePath();
};

}  // namespace K_SDK
