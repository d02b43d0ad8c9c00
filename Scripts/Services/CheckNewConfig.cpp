#include "Scripts/Services/CheckNewConfig.h"

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/FileUtil.h"
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {

void CheckNewConfig::Init() {
    std::string downloaded = FileUtil::ReadFileByPath(ConfigTable::roPath() + "configfiles.json");
    auto packed = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(ABNames::gamedatas, "configfiles");
    IsLocalNew = TimeOf(packed ? std::string(packed->text) : "") > TimeOf(downloaded);
}

int64_t CheckNewConfig::TimeOf(const std::string& index) {
    ConfigFiles files;
    return !index.empty() && Engine::ReadJson(index, files) ? files._time : 0;
}

}  // namespace Game
