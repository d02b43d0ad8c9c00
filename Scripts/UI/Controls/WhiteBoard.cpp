/*
 * Writes a translated line with the character's name on a text. While enabled it listens for
 * changes of name and of language, and both lead to the same method, which builds the whole line
 * anew.
 */
#include "Scripts/UI/Controls/WhiteBoard.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"

namespace Game {
FOUND_BY_NAME(WhiteBoard)

void WhiteBoard::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnCharacterNameChange_NoArgs, &WhiteBoard::SetTextMesh);
    MEventCentre::AddListener(this, MEventType::OnLanguageChanged_NoArgs, &WhiteBoard::SetTextMesh);
    // Changes made while it was disabled went unheard, so the text is refreshed here.
    SetTextMesh();
}

void WhiteBoard::Disabled() {
    MEventCentre::RemoveListener(this);
}

void WhiteBoard::SetTextMesh() {
    textMesh->SetText(
        Format(ExtendMethods::_ToLanguage("StaffRoom_UI_1009"), GameDataMgr::_CharacterUserData->Name));
}

}  // namespace Game
