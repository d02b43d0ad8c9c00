/*
 * Gives a role's name, description and costume. The player's name and costume come from the saved
 * records, the description from the table as for any other role.
 */
#include "Scripts/Tables/RoleCfgs.h"

#include "Scripts/Framework/Conversions.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(RoleCfgs)
namespace {

constexpr std::string_view Player = "Role_Player";

std::string TextOf(const std::string& key) {
    return key.empty() ? "" : ExtendMethods::_ToLanguage(key);
}

}  // namespace

const RoleCfgsItem& RoleCfgs::Find(const std::string& id) const {
    // Unknown IDs share this empty row, so callers need no null check: they get an empty name and
    // no costumes. Being static, it outlives the returned reference.
    static const RoleCfgsItem nobody;
    if (auto* row = GetConfig(id)) return *row;
    Log::e("未发现[角色配置表]配置ID:[" + id + "]");
    return nobody;
}

std::string RoleCfgs::GetName(const std::string& id) const {
    return id == Player ? GameDataMgr::_CharacterUserData->Name : TextOf(Find(id).NameID);
}

std::string RoleCfgs::GetDes(const std::string& id) const {
    return TextOf(Find(id).Describe);
}

std::vector<std::string> RoleCfgs::GetCostumeID(const std::string& id) const {
    return id == Player ? GameDataMgr::_CharacterDressUserData->GetNowDressSkinId() : Find(id).CostumeID;
}

}  // namespace Game
