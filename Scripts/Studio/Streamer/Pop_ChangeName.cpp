/*
 * Lets the player rename the streamer after watching an ad. The whole pop hangs on canChangeName:
 * it starts false, so the ad button and the tip show, and the reward turns it true and redraws
 * with the input field and the confirm button. Confirming checks the text, stores it, tells the
 * opener through onChangeName and closes.
 */
#include "Scripts/Studio/Streamer/Pop_ChangeName.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/Controls/InputFieldHelp.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_ChangeName)

Ref<Pop_ChangeName> Pop_ChangeName::Open() {
    return PopMgr::Instance()->Open<Pop_ChangeName>();
}

void Pop_ChangeName::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_ChangeName::Close});
    ExtendMethods::SetOnClick(UIBtn_Cancel, {this, &Pop_ChangeName::Close});
    ExtendMethods::SetOnClick(UIBtn_AD, {this, &Pop_ChangeName::OnUIBtn_ADClick});
    ExtendMethods::SetOnClick(UIBtn_Sure, {this, &Pop_ChangeName::OnUIBtn_SureClick});
}

void Pop_ChangeName::Open(const OpenData& data) {
    PopBase::Open(data);
    canChangeName = false;
    // The pointer form of any_cast gives null instead of throwing when the data holds something
    // else, so opening without a delegate is allowed.
    if (auto* action = std::any_cast<Delegate<>>(&data)) onChangeName = *action;
}

void Pop_ChangeName::RefreshUI(const OpenData&) {
    UIBtn_AD->GetNode().SetActive(!canChangeName);
    KKTxt_Tip->SetActive(!canChangeName);
    Inpt_Name->GetNode().SetActive(canChangeName);
    UIBtn_Sure->GetNode().SetActive(canChangeName);
}

void Pop_ChangeName::OnUIBtn_ADClick() {
    // All that it pays is the field in this pop.
    AdsPlayMgr::Reward().Play([] {}, "修改角色名", "", {this, &Pop_ChangeName::OnADWatched});
}

void Pop_ChangeName::OnADWatched() {
    canChangeName = true;
    RefreshUI({});
}

void Pop_ChangeName::OnUIBtn_SureClick() {
    if (!InputFieldHelp::CheckName(*Inpt_Name)) return;
    // The name is cut to NameWidth and stored before onChangeName runs, because the card redraws
    // from the record inside that call and would otherwise print the old name.
    GameDataMgr::_CharacterUserData->SetCharacterName(
        InputFieldHelp::CutStr(InputFieldHelp::NameWidth, Inpt_Name->GetText()));
    onChangeName();
    Close();
}

}  // namespace Game
