/*
 * Finds out which config tables on the server differ from the local ones, and downloads them.
 * Check fetches the remote index and CompareRemote fills newConfiggName; StartDown then works
 * through that list, one file at a time, with DownNext calling itself after each answer. The index
 * is saved with the last table, so a broken download still looks old at the next comparison. Check
 * has to come before StartDown, which lives on its results.
 */
#include "Scripts/Services/CheckNewConfig.h"

#include <nlohmann/json.hpp>

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Framework/Web/HttpRequest.h"
#include "Scripts/Tables/BaseCfgs.h"

namespace Game {
namespace {

constexpr const char* _comparFile = "/configfiles.json";

std::optional<ConfigFiles> Read(const std::string& index) {
    ConfigFiles files;
    // Empty or unreadable text gives no index at all, which callers treat as having no tables.
    if (index.empty() || !Engine::ReadJson(index, files)) return {};
    return files;
}

int64_t TimeOf(const std::string& index) {
    auto files = Read(index);
    // A missing index counts as time 0, older than any with a positive time.
    return files ? files->_time : 0;
}

std::string PackedIndex() {
    auto packed = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(ABNames::gamedatas, "configfiles");
    return packed ? std::string(packed->text) : "";
}

/// A name from outside must not lead anywhere else.
bool IsBareFileName(const std::string& name) {
    // Refuses "../a.json", ".a" and "dir/a.json", and lets "a.json" through. The test for empty
    // comes first because front() needs a character.
    return !name.empty() && name.front() != '.' && name.find_first_of("/\\") == name.npos;
}

}  // namespace

void CheckNewConfig::Init() {
    _savePath = ConfigTable::roPath();
    _Url = Addresses::Current().tables + "/WebTest/vellacst/";
    // Needs _savePath, so it follows the paths.
    CompareLocal();
    isInit = true;
}

void CheckNewConfig::CompareLocal() {
    // Strictly newer: at equal times the downloaded tables stay in use.
    IsLocalNew = TimeOf(PackedIndex()) > TimeOf(FileUtil::ReadFileByPath(_savePath + _comparFile));
}

// ---- what has changed

void CheckNewConfig::Check(Delegate<bool> checkResult) {
    // In a release build the check ends here, and checkResult is not called.
    if (!Tools::IsDev()) return Log::i("== Realse模式 不检查配置表更新");
    if (!isInit) Init();
    _checkResult = std::move(checkResult);
    HttpRequest::Get(_Url + _comparFile, [this](bool, const HttpRequest::Response* response) {
        if (response) CompareRemote(response->body);
    });
}

void CheckNewConfig::CompareRemote(const std::string& text) {
    auto remote = Read(text);
    if (!remote) return;
    // The baseline is whichever index is in force: the packed one if it is newer, else the saved
    // one.
    auto local = Read(IsLocalNew ? PackedIndex() : FileUtil::ReadFileByPath(_savePath + _comparFile));
    if (local)
        for (auto& file : local->data) localDic.emplace(file.name, file.md5);
    remoteConfigfiles = text;
    // A newer time alone is not enough; a file must be unknown or have another md5. With a=1, b=2
    // here and a=1, b=3, c=4 there, b and c are fetched.
    if (remote->_time > (local ? local->_time : 0))
        for (auto& file : remote->data)
            if (auto known = localDic.find(file.name); known == localDic.end() || known->second != file.md5)
                newConfiggName.push_back(file.name);
    _downState = {.total = int32_t(newConfiggName.size())};
    _checkResult(_downState.total > 0);
}

// ---- the download

void CheckNewConfig::StartDown(Delegate<const ConfigDownState&> state) {
    _state = std::move(state);
    if (newConfiggName.empty()) return;
    // Tables of an earlier download that the game has overtaken must not count again beside the new ones.
    if (IsLocalNew && _downState.current == 0)
        Engine::Guard("old tables", [this] { FileUtil::DeleteDirectory(_savePath, false); });
    // Clears the failure of an earlier try. Files already kept have left the list, so a new start
    // goes on with the one that failed.
    _downState.isDownFail = false;
    DownNext();
}

void CheckNewConfig::DownNext() {
    std::string name = newConfiggName.back();
    _downState.nowDownFile = name;
    // With 5 in total and 3 still listed, this is file 3.
    _downState.current = _downState.total - int32_t(newConfiggName.size()) + 1;
    _state(_downState);
    HttpRequest::Get(_Url + name, [this, name](bool, const HttpRequest::Response* response) {
        if (!response || !Keep(name, response->body)) {
            Log::e("配置文件下载失败:" + name);
            return EndDown(&ConfigDownState::isDownFail);
        }
        // Removed only after Keep, which takes the length of the list to tell whether this is the
        // last file.
        newConfiggName.pop_back();
        if (!newConfiggName.empty()) return DownNext();
        // The next loading reads what has just come.
        CompareLocal();
        EndDown(&ConfigDownState::isDownSuc);
    });
}

/// With the last table the list is kept as well: only then do all of them count.
bool CheckNewConfig::Keep(const std::string& name, const std::string& text) {
    // The order matters: the name is tested before it becomes part of a path, and the text must be
    // valid JSON before it replaces a table. While more than one name is listed, the index is left
    // alone.
    return IsBareFileName(name) && nlohmann::json::accept(text) &&
           FileUtil::WriteFileByPath(_savePath + name, text) &&
           (newConfiggName.size() > 1 ||
            FileUtil::WriteFileByPath(_savePath + _comparFile, remoteConfigfiles));
}

void CheckNewConfig::EndDown(bool ConfigDownState::*how) {
    // The pointer to member picks the flag, isDownFail or isDownSuc, so both endings report
    // through the same call.
    _downState.*how = true;
    _state(_downState);
}

}  // namespace Game
