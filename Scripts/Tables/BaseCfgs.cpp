/*
 * Reads config tables from JSON and finds their rows by ID. LoadFromAB picks the downloaded or the
 * packed text and parses it into the caller's value; ForgetIndex and then AddToIndex for the rows
 * prepare what Find looks up.
 */
#include "Scripts/Tables/BaseCfgs.h"

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

std::string ConfigTable::roPath() {
    return Storage::PersistentFolder().string() + "/config/";
}

bool ConfigTable::LoadFromAB(const std::string& fileName, const Engine::ValueType& type, void* value) {
    std::string downloaded;
    if (!Neighbours::IsLocalNew()) downloaded = FileUtil::ReadFileByPath(roPath() + fileName + ".json");
    // Declared out here because text only views its content, which has to last until ReadJson is
    // done.
    AssetRef<Engine::TextAsset> packed;
    std::string_view text = downloaded;
    if (text.empty()) {
        packed = AssetBundleMgr::Instance().LoadAsset<Engine::TextAsset>(ABNames::gamedatas, fileName);
        if (!packed) return Log::e("==配置表[" + fileName + "]读取失败"), false;
        text = packed->text;
    }
    std::string error;
    if (!Engine::ReadJson(text, type, value, &error)) {
        Engine::WriteLog(Engine::LogKind::Info, fileName + "-----json字符串序列化为对象 异常-----" + error);
        Log::e("==配置表[" + fileName + "]解析失败");
        return false;
    }
    return true;
}

const void* ConfigTable::Find(std::string_view id) const {
    // Tells a table without an index, which is logged, from an ID that is merely unknown, which
    // quietly gives null.
    if (!isIndexed) {
        Engine::WriteLog(Engine::LogKind::Error, ClassName() + " 配置的字典尚未初始化，无法查找");
        return nullptr;
    }
    auto found = index.find(id);
    return found == index.end() ? nullptr : found->second;
}

void ConfigTable::ForgetIndex(bool hasRows) {
    index.clear();
    isIndexed = hasRows;
}

void ConfigTable::AddToIndex(const std::string& id, const void* row) {
    // emplace leaves an existing entry alone, so the first of several rows with one ID wins. The
    // key is a view of id, so that string must outlive the index.
    if (!id.empty()) index.emplace(id, row);
}

}  // namespace Game
