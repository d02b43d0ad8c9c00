#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// The streamer: name, sex and the levels of the four attributes. Every change is saved.
class CharacterUserData : public BaseUserData<CharacterUserData> {
public:
    /// Empty until the character is created.
    std::string Name;
    ESex Sex = ESex::Male;
    int64_t MobileLevel = 1, PCLevel = 1, HandheldLevel = 1, ConsoleLevel = 1;

    bool SetCharacterName(const std::string& name);
    bool SetCharacterSex(ESex sex);

    int64_t GetTargetPropertyLv(ECharacterProperty property) const;
    int64_t GetTargetPropertyScore(ECharacterProperty property) const;
    ECharacterPropertyStatus GetCharacterPropertyStatus(ECharacterProperty property) const;
    /// Goes up by so many levels, as far as there are any. False at the highest.
    bool AddTargetPropertyLevel(ECharacterProperty property, int64_t count);
    /// The levels of all attributes together.
    int64_t GetTotalLevelValue() const { return MobileLevel + PCLevel + HandheldLevel + ConsoleLevel; }

    DESCRIBE(CharacterUserData, UserDataRecord, Name, Sex, MobileLevel, PCLevel, HandheldLevel, ConsoleLevel)
};

}  // namespace Game
