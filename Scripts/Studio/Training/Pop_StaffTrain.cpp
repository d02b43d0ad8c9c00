/*
 * Offers a training for stamina and starts it. The studio's button opens the pop, whose texts come
 * from RefreshUI; Btn_StartTrain takes the stamina and, within a screen transition, closes the
 * pop, moves the camera outside and opens the memory game. Pop and button both listen to the same
 * play time event and redraw their texts when it arrives, each removing its listener when it goes
 * out of use.
 */
#include "Scripts/Studio/Training/Pop_StaffTrain.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(Pop_StaffTrain)
FOUND_BY_NAME(FBtn_TaskAlloc)

using ExtendMethods::_ToLanguage;

Ref<Pop_StaffTrain> Pop_StaffTrain::Open() {
    return PopMgr::Instance()->Open<Pop_StaffTrain>();
}

void Pop_StaffTrain::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffTrain::Close});
    ExtendMethods::SetOnClick(_Btn, {this, &Pop_StaffTrain::Btn_StartTrain});
    MEventCentre::AddListener(this, MEventType::OnStudioSmallGamePlayTimeChanged_NoArgs,
                              &Pop_StaffTrain::OnPlayTimeChanged);
}

void Pop_StaffTrain::OnRecycled() {
    PopBase::OnRecycled();
    // Undoes the listener added in Init, so that a recycled pop is no longer called to refresh.
    MEventCentre::RemoveListener(this);
}

void Pop_StaffTrain::RefreshUI(const OpenData&) {
    _BtnText->SetText(Format(_ToLanguage("StaffRoom_Button_1005"), 0, 0));
    // During a guide the text names no price, in keeping with Cost, which is then 0.
    _ContentText->SetText(Neighbours::IsGuiding() ? _ToLanguage("StaffTrain_UI_1003")
                                                  : Format(_ToLanguage("StaffTrain_UI_1002"), Cost()));
    OnCountDown(cd);
}

void Pop_StaffTrain::OnCountDown(int64_t seconds) {
    cd = seconds;
    _TimeText->GetNode().SetActive(false);
}

int64_t Pop_StaffTrain::Cost() {
    // Worked out anew at each call: the text uses the value at the last refresh, the payment the
    // one at the press.
    return Neighbours::IsGuiding() ? 0 : GameDataMgr::GameSettings->m_SmallGameSettings->StudioConsumePower;
}

void Pop_StaffTrain::Btn_StartTrain() {
    // Without enough stamina the player has been told, and offered some.
    if (!GameObserverMgr::Instance().livePower->ReleasePower(Cost())) return Close();
    // It is paid for: it begins whatever becomes of this pop.
    UITransitions::Instance()->Change([self = Ref(this)] {
        // The transition calls this later, when the pop may already be gone; the camera and the
        // game do not need it.
        if (self) self->Close();
        GameRootMgr::Instance->MoveCameraOutside();
        Pop_SmallGameStudio::Open();
    });
}

// ---- the button in the studio

void FBtn_TaskAlloc::Enabled() {
    FuncButton::Enabled();
    MEventCentre::AddListener(this, MEventType::OnStudioSmallGamePlayTimeChanged_NoArgs,
                              &FBtn_TaskAlloc::RefreshUI);
    // The listener only reports changes from now on, so the texts are set once here.
    RefreshUI();
}

void FBtn_TaskAlloc::Disabled() {
    FuncButton::Disabled();
    MEventCentre::RemoveListener(this);
}

void FBtn_TaskAlloc::RefreshUI() {
    KKTxt_TaskAllocTime->SetText(_ToLanguage("StaffRoom_Button_1005"));
    OnCountDown(0);
}

void FBtn_TaskAlloc::OnCountDown(int64_t) {
    KKTxt_TaskAllocRecoverCd->GetNode().SetActive(false);
}

}  // namespace Game
