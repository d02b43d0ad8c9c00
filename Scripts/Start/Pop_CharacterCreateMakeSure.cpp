/*
 * Passes the caller's action through PopMgr as open data and runs it when the player confirms;
 * cancelling closes the pop and runs nothing.
 */
#include "Scripts/Start/Pop_CharacterCreateMakeSure.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CharacterCreateMakeSure)

void Pop_CharacterCreateMakeSure::Open(Delegate<> action) {
    PopMgr::Instance()->Open(EPopName::Pop_CharacterCreateMakeSure, action);
}

void Pop_CharacterCreateMakeSure::Init(const OpenData& data) {
    if (auto* given = std::any_cast<Delegate<>>(&data)) action = *given;
    ExtendMethods::SetOnClick(UIBtn_Cancel, {this, &PopBase::Close});
    ExtendMethods::SetOnClick(UIBtn_MakeSure, {this, &Pop_CharacterCreateMakeSure::OnMakeSureClick});
}

void Pop_CharacterCreateMakeSure::OnMakeSureClick() {
    // Runs while the pop is still open; closing comes after it.
    action();
    Close();
}

}  // namespace Game
