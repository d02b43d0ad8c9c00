/*
 * Packs the folders of a cloud save into one archive, and unpacks an archive that came back into
 * the saves. Both ways go through a staging folder under tempData that is emptied before and
 * removed after, so nothing of an earlier run gets in. ZipHelper works on another thread, so the
 * result comes later through callBack, and it is true only when the whole chain has succeeded.
 */
#include "Scripts/Services/ZipUserData.h"

#include "Scripts/Framework/Conversions.h"
#include "Scripts/Framework/FileUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/CosArgs.h"
#include "Scripts/Services/ZipHelper.h"

namespace K_SDK {
namespace {

// An archive of exactly this size still passes; one byte more and the packing counts as failed.
constexpr uintmax_t MostBytes = 1'024'000;

std::string Root() {
    return Storage::PersistentFolder().string();
}

}  // namespace

std::string ZipUserData::basePath() {
    return Root() + "/tempData/";
}
std::string ZipUserData::putCloudDataPath() {
    return basePath() + "put_clouddata/put_clouddata.zip";
}
std::string ZipUserData::getCloudDataPath() {
    return basePath() + "get_clouddata/";
}

void ZipUserData::ZipCloudData(const CosArgs& args, Callback callBack) {
    std::string staging = basePath() + "put_clouddata/temp/";
    FileUtil::DeleteDirectory(staging, true);
    std::filesystem::create_directories(staging);
    for (auto& folder : args.putDir)
        FileUtil::CopyFolder(Root() + "/" + folder, staging + Game::ExtendMethods::_SplitLast(folder, '/'),
                             true);
    // args is only borrowed and may be gone when this runs, so the flag is copied now.
    auto onPacked = [=, isShowLog = args.isShowLog](bool isPacked) {
        FileUtil::DeleteDirectory(staging, true);
        if (!isPacked) {
            Log::i("== 压缩失败");
            return callBack(false);
        }
        if (isShowLog) Log::i("== 压缩成功");
        if (std::filesystem::file_size(putCloudDataPath()) > MostBytes) return callBack(false);
        TestZipFile(putCloudDataPath(), callBack);
    };
    Game::ZipHelper::AsyncZip(staging, putCloudDataPath(), onPacked);
}

// An archive counts as good only if it can be unpacked again; the trial copy is removed either
// way.
void ZipUserData::TestZipFile(const std::string& zipFile, Callback callBack) {
    std::string folder = basePath() + "put_clouddata/testzip";
    Game::ZipHelper::AsyncUnZip(zipFile, folder, [=](bool isReadable) {
        FileUtil::DeleteDirectory(folder, true);
        callBack(isReadable);
    });
}

void ZipUserData::UnZipCloudData(Callback callBack) {
    std::string staging = getCloudDataPath() + "temp";
    FileUtil::DeleteDirectory(staging, true);
    Game::ZipHelper::AsyncUnZip(getCloudDataPath() + getCloudDataSaveFileName, staging, [=](bool isUnpacked) {
        auto install = [&] { Game::SaveExchange::Begin(staging); };
        // A failed unpacking never reaches the saves. Begin must be done with staging when it
        // returns, for the folder goes right after.
        bool isInstalled = isUnpacked && Engine::Guard("installing saves", install);
        FileUtil::DeleteDirectory(staging, true);
        callBack(isInstalled);
    });
}

}  // namespace K_SDK
