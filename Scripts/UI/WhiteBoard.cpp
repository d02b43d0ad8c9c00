/*
 * Fills the board's text with a language template and the character's name, once when enabled and
 * again at each name-change event until disabled.
 */
#include "Scripts/UI/WhiteBoard.h"

#include "Scripts/Data/CharacterUserData.h"
#include "Scripts/Data/GameDataMgr.h"
#include "Scripts/Framework/Conversions.h"
#include "Scripts/Framework/MEventCentre.h"

namespace Game {

void WhiteBoard::Enabled() {
    MEventCentre::AddListener(MEventType::OnCharacterNameChange_NoArgs,
                              CallBack<>(this, &WhiteBoard::SetTextMesh));
    // The event tells only of later changes, so the current name is set here.
    SetTextMesh();
}

void WhiteBoard::Disabled() {
    MEventCentre::RemoveListener(MEventType::OnCharacterNameChange_NoArgs,
                                 CallBack<>(this, &WhiteBoard::SetTextMesh));
}

void WhiteBoard::SetTextMesh() {
    textMesh->SetText(
        Format(ExtendMethods::_ToLanguage("StaffRoom_UI_1009"), GameDataMgr::_CharacterUserData->Name));
}

}  // namespace Game
