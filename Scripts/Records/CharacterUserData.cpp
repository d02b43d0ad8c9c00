/*
 * Keeps the streamer's name, sex and attribute levels, and answers questions about them with the
 * help of CharacterCfgs. LevelOf maps an attribute to its field, so reading and raising a level
 * share one mapping. Changes are written to the fields and saved before listeners hear of them; a
 * change of sex is saved without an event.
 */
#include "Scripts/Records/CharacterUserData.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CharacterCfgs.h"

namespace Game {

RECORD(CharacterUserData)
namespace {

/// Where an attribute's level is kept.
int64_t CharacterUserData::*LevelOf(ECharacterProperty property) {
    switch (property) {
        case ECharacterProperty::Mobile:
            return &CharacterUserData::MobileLevel;
        case ECharacterProperty::PC:
            return &CharacterUserData::PCLevel;
        case ECharacterProperty::Handheld:
            return &CharacterUserData::HandheldLevel;
        case ECharacterProperty::Console:
            return &CharacterUserData::ConsoleLevel;
    }
    // Reached only by a value that the switch doesn't name; a new attribute needs a case above.
    Log::e(Format("未处理角色属性类型为:{0}的数据", property));
    return nullptr;
}

}  // namespace

bool CharacterUserData::SetCharacterName(const std::string& name) {
    Name = name;
    SaveData();
    MEventCentre::Broadcast(MEventType::OnCharacterNameChange_NoArgs);
    return true;
}

bool CharacterUserData::SetCharacterSex(ESex sex) {
    Sex = sex;
    SaveData();
    return true;
}

int64_t CharacterUserData::GetTargetPropertyLv(ECharacterProperty property) const {
    auto level = LevelOf(property);
    // An unknown attribute gives 0, which is below the starting level of 1.
    return level ? this->*level : 0;
}

int64_t CharacterUserData::GetTargetPropertyScore(ECharacterProperty property) const {
    return GameDataMgr::CharacterCfgs->GetTargetLevelTotalScore(GetTargetPropertyLv(property), property);
}

ECharacterPropertyStatus CharacterUserData::GetCharacterPropertyStatus(ECharacterProperty property) const {
    auto& table = *GameDataMgr::CharacterCfgs;
    int64_t level = GetTargetPropertyLv(property);
    // The highest level is ruled out first, so CheckIsUpStage is asked only while there is still a
    // level to gain.
    if (level >= table.GetCharacterPropertyMaxLevel(property))
        return ECharacterPropertyStatus::AreadyMaxLevel;
    return table.CheckIsUpStage(level, property) ? ECharacterPropertyStatus::CanUpStage
                                                 : ECharacterPropertyStatus::CanUpLevel;
}

bool CharacterUserData::AddTargetPropertyLevel(ECharacterProperty property, int64_t count) {
    auto level = LevelOf(property);
    int64_t highest = GameDataMgr::CharacterCfgs->GetCharacterPropertyMaxLevel(property);
    if (!level || this->*level >= highest) return false;
    // Cut to the levels that remain: at level 8 of 10, a count of 5 adds 2.
    this->*level += std::min(count, highest - this->*level);
    SaveData();
    MEventCentre::Broadcast(MEventType::OnCharacterPropInfoChange_NoArgs);
    return true;
}

}  // namespace Game
