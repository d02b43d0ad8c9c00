/*
 * Keeps a list of level rows for each attribute of the streamer and works out levels, scores and
 * stages from it. DispatchItem adds the rows to these lists, and the lookups read them through
 * LevelsOf. The icon, name and colours of an attribute do not come from the table but from the
 * constant Looks, which the static functions search with LookOf, so they need no loaded rows.
 */
#include "Scripts/Tables/People/CharacterCfgs.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(CharacterCfgs)
namespace {

struct Look {
    ECharacterProperty property;
    const char *icon, *nameKey, *color, *bgColor;
};
// An attribute that is missing here gets no icon, an empty name and white for both colours.
constexpr Look Looks[] = {
    {ECharacterProperty::Mobile, "Character_Blue_icon", "CharInfo_UI_1015", "#31A5FF", "#213041"},
    {ECharacterProperty::PC, "Character_Red_icon", "CharInfo_UI_1018", "#FF495F", "#4B262A"},
    {ECharacterProperty::Handheld, "Character_Purple_icon", "CharInfo_UI_1017", "#F742FF", "#412343"},
    {ECharacterProperty::Console, "Character_Green_icon", "CharInfo_UI_1016", "#8BDB4D", "#304122"},
};

const Look* LookOf(ECharacterProperty property) {
    for (auto& look : Looks)
        if (look.property == property) return &look;
    return nullptr;
}

}  // namespace

void CharacterCfgs::DispatchItem(CharacterCfgsItem& row) {
    // A row whose Type names no attribute is left out, so no lookup by attribute finds it.
    if (auto property = FromText<ECharacterProperty>(row.Type))
        characterCfgsItemsTypeD[*property].push_back(&row);
}

const CharacterCfgs::Levels& CharacterCfgs::LevelsOf(ECharacterProperty property) const {
    // Static, because the function returns a reference that must outlive the call. An attribute
    // without rows then acts like an empty list, and callers need no check of their own.
    static const Levels none;
    auto found = characterCfgsItemsTypeD.find(property);
    return found == characterCfgsItemsTypeD.end() ? none : found->second;
}

const CharacterCfgsItem* CharacterCfgs::GetDataByLevel(int64_t level, ECharacterProperty property) const {
    for (auto* row : LevelsOf(property))
        if (row->Level == level) return row;
    Log::e(Format("未查询到角色属性类型为:{0} 等级为:{1} 的配置数据", property, level));
    return nullptr;
}

int64_t CharacterCfgs::GetTargetLevelTotalScore(int64_t level, ECharacterProperty property) const {
    int64_t score = 0;
    // Adds up every row up to the level, itself included: if levels 1, 2 and 3 add 5, 3 and 4,
    // level 2 scores 8. The order of the rows does not matter, and a level above the highest gives
    // the full sum.
    for (auto* row : LevelsOf(property))
        if (row->Level <= level) score += row->AddSkillValue;
    return score;
}

int64_t CharacterCfgs::GetCharacterPropertyMaxLevel(ECharacterProperty property) const {
    int64_t highest = 0;
    for (auto* row : LevelsOf(property)) highest = std::max(highest, row->Level);
    return highest;
}

bool CharacterCfgs::CheckIsUpStage(int64_t level, ECharacterProperty property) const {
    auto* row = GetDataByLevel(level, property);
    // A second entry in the costs is what marks a stage. An unknown level counts as none, after
    // GetDataByLevel has logged the error.
    return row && row->UpLevelConsum.size() > 1;
}

std::string CharacterCfgs::ConvertCharacterPropertyToString(ECharacterProperty property, std::string* name) {
    auto* look = LookOf(property);
    // Written even when nothing is found, so that no earlier text stays in the caller's variable.
    if (name) *name = look ? ExtendMethods::_ToLanguage(look->nameKey) : "";
    return look ? look->icon : "";
}

std::string CharacterCfgs::ConvertCharacterPropertyToString(std::string_view property, std::string* name) {
    if (auto member = FromText<ECharacterProperty>(property))
        return ConvertCharacterPropertyToString(*member, name);
    if (name) name->clear();
    return "";
}

Color CharacterCfgs::GetTargetPropColor(ECharacterProperty property) {
    auto* look = LookOf(property);
    return Tools::GetColorHex(look ? look->color : "#FFFFFF");
}

Color CharacterCfgs::GetTargetPropBgColor(ECharacterProperty property) {
    auto* look = LookOf(property);
    return Tools::GetColorHex(look ? look->bgColor : "#FFFFFF");
}

}  // namespace Game
