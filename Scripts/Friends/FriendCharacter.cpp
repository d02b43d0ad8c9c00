/*
 * Dresses a small character in the given costumes and then in the no-wings costume, if there is
 * one.
 */
#include "Scripts/Friends/FriendCharacter.h"

#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

namespace Game {
FOUND_BY_NAME(FriendCharacter)

DESCRIBED(FriendCharacter, Component, SK_Character)

void FriendCharacter::SetCostumeID(const std::vector<std::string>& costumeIds) {
    // The exchange stores the new list and returns the old one for comparison, so equal outfits
    // are not equipped again.
    if (std::exchange(worn, costumeIds) == costumeIds) return;
    SK_Character->Equip(costumeIds);
    if (auto* noWings = GameDataMgr::CostumeCfgs->GetNoWingData()) SK_Character->Equip(noWings->ID);
}

void FriendCharacter::SelfSkin() {
    SetCostumeID(GameDataMgr::_CharacterDressUserData->GetNowDressSkinId());
}

}  // namespace Game
