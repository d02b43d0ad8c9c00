/*
 * Looks up people by id and turns their language keys into text. The player's name and costumes
 * come from Neighbours instead of the table; the other answers go through Find.
 */
#include "Scripts/Tables/People/RoleCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/DefineTable.h"
#include "Scripts/Tables/Neighbours.h"

namespace Game {

TABLE(RoleCfgs)
namespace {

constexpr std::string_view Player = "Role_Player";

std::string TextOf(const std::string& key) {
    // An empty key, as in the row for nobody, is not looked up.
    return key.empty() ? "" : ExtendMethods::_ToLanguage(key);
}

}  // namespace

const RoleCfgsItem& RoleCfgs::Find(const std::string& id) const {
    // One shared empty row, so the returned reference outlives the call and callers need no null
    // check.
    static const RoleCfgsItem nobody;
    if (auto* row = GetConfig(id)) return *row;
    Log::e("未发现[角色配置表]配置ID:[" + id + "]");
    return nobody;
}

std::string RoleCfgs::GetName(const std::string& id) const {
    return id == Player ? Neighbours::PlayerName() : TextOf(Find(id).NameID);
}

std::string RoleCfgs::GetDes(const std::string& id) const {
    return TextOf(Find(id).Describe);
}

std::vector<std::string> RoleCfgs::GetCostumeID(const std::string& id) const {
    return id == Player ? Neighbours::PlayerCostumes() : Find(id).CostumeID;
}

}  // namespace Game
