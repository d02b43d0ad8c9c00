#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// The streamer's wardrobe: the costumes that the player owns, and what the streamer wears of them.
class CharacterDressUserData : public BaseUserData<CharacterDressUserData> {
public:
    /// In the order in which they came.
    std::vector<std::string> UserDresses;
    /// Empty: nothing there.
    std::string DressHair, DressEyes, DressClothes, DressWing, DressMouse;

    bool CheckCostumeIsHave(const std::string& costumeId) const;
    /// False, with an error, for one that is owned already or unknown.
    bool AddCostume(const std::string& costumeId, bool isCharacterCreate);
    /// Takes the place of what was worn there. False, with an error, for one that is not owned or that has no
    /// place, as head costumes.
    bool DressCostume(const std::string& costumeId);
    bool AddAndDress(const std::string& costumeId, bool isCharacterCreate) {
        return AddCostume(costumeId, isCharacterCreate) && DressCostume(costumeId);
    }
    EStoreCostumeStatus GetCostumeStatus(const std::string& costumeId) const;
    /// All that is worn: hair, eyes, clothes, wings, mouth.
    std::vector<std::string> GetNowDressSkinId() const;

    DESCRIBE(CharacterDressUserData, UserDataRecord, UserDresses, DressHair, DressEyes, DressClothes,
             DressWing, DressMouse)
};

}  // namespace Game
