/*
 * Shows one of three contents for the current live status and sends a tap to what that status
 * calls for. RefreshDialogUI redraws from the live status and the gathered progress, and runs on
 * enabling, on events and when the unlock condition changes. The animator's DialogStatus is
 * separate from this: it decides whether the button is hidden, shown alone or shown with text.
 * While LiveHelper::isStartEndImmediately is set, redrawing and showing are held back and only
 * hiding still works.
 */
#include "Scripts/Live/AudienceInteract_ButtonDialog.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Engine/UI/Slider.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(AudienceInteract_ButtonDialog)

using ExtendMethods::_ToLanguage;

DESCRIBED(AudienceInteract_ButtonDialog, Component, uiBtn, live, endLive, tran_Content, notReady, ready,
          interactTxt, dialogTxt, progress, anim, sysUnlockSwitch)

namespace {

// The animator receives these as numbers, 0, 1 and 2, so their order has to agree with its
// DialogStatus conditions.
enum DialogStatus { Hidden, Button, ButtonAndText };

int64_t Needed() {
    return GameDataMgr::GameSettings->m_CommonSettings->MaxInteractSchedule;
}
// A running game counts as ready whatever the progress is, so a tap can lead back into it.
bool IsReady() {
    return Neighbours::IsPlayingInteractGame() || GameDataMgr::_LiveUserData->interactProgress >= Needed();
}

}  // namespace

void AudienceInteract_ButtonDialog::Created() {
    ExtendMethods::SetOnClick(uiBtn, {this, &AudienceInteract_ButtonDialog::OnBtnClick});
}

void AudienceInteract_ButtonDialog::Enabled() {
    Instance = this;
    MEventCentre::AddListener(this, MEventType::OnEndImmediatelyStatusChange_NoArgs,
                              &AudienceInteract_ButtonDialog::OnEndImmediatelyStatusChange_NoArgs);
    for (auto event :
         {MEventType::OnStreamingInfoChanged_NoArgs, MEventType::OnInteractProgressChanged_NoArgs})
        MEventCentre::AddListener(this, event, &AudienceInteract_ButtonDialog::RefreshDialogUI);
    sysUnlockSwitch->SetOnUnlockCondChange({this, &AudienceInteract_ButtonDialog::RefreshDialogUI});
    RefreshDialogUI();
    ShowOnlyDialogButton();
}

void AudienceInteract_ButtonDialog::Disabled() {
    // Another dialog may have registered itself since; its entry must stay.
    if (Instance == this) Instance = nullptr;
    MEventCentre::RemoveListener(this);
}

// ---- what it shows

void AudienceInteract_ButtonDialog::RefreshDialogUI() {
    // It shrinks away as it was, and comes back with what follows the rush.
    if (LiveHelper::isStartEndImmediately) return;
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    uiBtn->SetMeaning(ToText(status));
    live->SetActive(status == ELiveStatus::None);
    endLive->SetActive(status == ELiveStatus::WaiteRate);
    tran_Content->SetActive(status == ELiveStatus::InLiving);
    if (status != ELiveStatus::InLiving) {
        notReady->SetActive(false);
        return ready->SetActive(false);
    }
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Interact)) return;
    const bool isReady = IsReady();
    // Caps what is shown. With 100 needed, a progress of 130 reads 100/100, and so does a running
    // game whose progress is 0.
    const int64_t gathered = isReady ? Needed() : GameDataMgr::_LiveUserData->interactProgress;
    notReady->SetActive(!isReady);
    ready->SetActive(isReady);
    progress->SetRange(0, float(Needed()));
    progress->SetValue(float(gathered));
    interactTxt->SetText(Format(_ToLanguage("观众互动({0}/{1})"), gathered, Needed()));
}

void AudienceInteract_ButtonDialog::ShowBothDialogButton(const std::string& msg) {
    // An empty message leaves the bubble as it stands, with any older text.
    if (msg.empty() || LiveHelper::isStartEndImmediately) return;
    anim->Set("DialogStatus", ButtonAndText);
    dialogTxt->SetText(_ToLanguage(msg));
}

void AudienceInteract_ButtonDialog::ShowOnlyDialogButton() {
    if (!LiveHelper::isStartEndImmediately) anim->Set("DialogStatus", Button);
}

void AudienceInteract_ButtonDialog::HideDialogBubble() {
    anim->Set("DialogStatus", Hidden);
}

// Serves both directions of the flag. When it has just been set, the refresh and the last call do
// nothing, so the bubble ends up hidden. When it has been cleared, the content is redrawn first
// and the bubble then goes from hidden back to the button.
void AudienceInteract_ButtonDialog::OnEndImmediatelyStatusChange_NoArgs() {
    RefreshDialogUI();
    HideDialogBubble();
    ShowOnlyDialogButton();
}

// ---- taps

bool AudienceInteract_ButtonDialog::IsReadyToPlay() const {
    return LiveHelper::CheckIsInLive() && sysUnlockSwitch->IsUnlock(false) && IsReady();
}

void AudienceInteract_ButtonDialog::OnBtnClick() {
    if (LiveHelper::GetCurLiveStatus() == ELiveStatus::InLiving) return OnInteractionBtnClick();
    // Outside a live the tap is handed to the streaming button, and is dropped when there is none.
    if (auto button = FBtn_Streaming::Instance) button->ClickButton();
}

void AudienceInteract_ButtonDialog::OnInteractionBtnClick() {
    if (!sysUnlockSwitch->IsUnlock(true)) return;
    IsReady() ? Neighbours::OpenInteractGame() : UIMgr::ShowMessageCenter("Interact_Tip_1001");
}

}  // namespace Game
