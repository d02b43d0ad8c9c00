/*
 * Turns the save folders into one upload archive and hands the contents of a downloaded archive to
 * SaveExchange. An upload is gathered in a staging folder, zipped, measured and then unpacked once
 * as a test, and only then does the callback hear true. A download is unpacked into a staging
 * folder of its own, offered from there and removed. The paths are fixed, so a second upload or
 * download must wait for the callback of the one before.
 */
#include "Scripts/Services/Cloud/ZipUserData.h"

#include "Engine/System/Files.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"
#include "Scripts/Records/Saves/SaveExchange.h"
#include "Scripts/Services/Cloud/CosArgs.h"
#include "Scripts/Services/Cloud/ZipHelper.h"

namespace K_SDK {
namespace {

// Applies to the finished zip, not to the saves: 1,024,000 bytes still pass, one byte more fails.
constexpr uintmax_t MostBytes = 1'024'000;

std::string Root() {
    return Storage::PersistentFolder().string();
}

/// Copies the folders below another one, without what a killed program has left half written.
void Gather(const std::vector<std::string>& folders, const std::string& staging) {
    // Starts with an empty folder, or files of an earlier, interrupted run would be packed as
    // well.
    FileUtil::DeleteDirectory(staging, true);
    std::filesystem::create_directories(staging);
    for (auto& folder : folders)
        FileUtil::CopyFolder(Root() + "/" + folder, staging + Game::ExtendMethods::_SplitLast(folder, '/'),
                             true);
    // Cleans the copies and leaves the player's own folders as they are.
    for (auto& entry : std::filesystem::recursive_directory_iterator(staging))
        if (entry.is_directory()) Engine::Files::RemoveDrafts(entry.path());
}

// Whoever waits for an upload or download must hear of its end, whatever becomes of our own leftovers.
void Remove(const std::string& folder) {
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}
// A missing archive thus fails the same size comparison as one that is too large, and nothing is
// thrown inside the callback.
uintmax_t SizeOf(const std::string& file) {
    std::error_code ignored;
    return std::filesystem::file_size(file, ignored);  // the largest number when there is none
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
    auto gather = [&] { Game::GameDataSaveHelper::WhileStill([&] { Gather(args.putDir, staging); }); };
    // Captures copies because the zip may end after this method has returned. The log flag is
    // taken out of args now, as args is only a reference.
    auto onPacked = [=, isShowLog = args.isShowLog](bool isPacked) {
        Remove(staging);
        if (isPacked && isShowLog) Log::i("== 压缩成功");
        if (!isPacked) Log::i("== 压缩失败");
        if (!isPacked || SizeOf(putCloudDataPath()) > MostBytes) return callBack(false);
        TestZipFile(putCloudDataPath(), callBack);
    };
    // A failed gathering goes through the same handler as a failed zip, so the staging folder is
    // removed and the caller gets its answer.
    if (!Engine::Guard("gathering saves", gather)) return onPacked(false);
    Game::ZipHelper::AsyncZip(staging, putCloudDataPath(), onPacked);
}

void ZipUserData::TestZipFile(const std::string& zipFile, Callback callBack) {
    std::string folder = basePath() + "put_clouddata/testzip";
    Game::ZipHelper::AsyncUnZip(zipFile, folder, [=](bool isReadable) {
        Remove(folder);
        callBack(isReadable);
    });
}

void ZipUserData::UnZipCloudData(Callback callBack) {
    std::string staging = getCloudDataPath() + "temp";
    // Leftovers of an earlier download would otherwise be offered together with the new files.
    Remove(staging);
    Game::ZipHelper::AsyncUnZip(getCloudDataPath() + getCloudDataSaveFileName, staging, [=](bool isUnpacked) {
        auto offer = [&] { Game::SaveExchange::Offer(staging); };
        // Nothing is offered unless unpacking succeeded. Offer must be done with the folder when
        // it returns, since the next line deletes it.
        bool isOffered = isUnpacked && Engine::Guard("offering saves", offer);
        Remove(staging);
        callBack(isOffered);
    });
}

}  // namespace K_SDK
