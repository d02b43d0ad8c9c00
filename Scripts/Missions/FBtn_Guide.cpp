/*
 * Keeps the tutorial button in step with the missions and points a hand at it when the player is
 * free. The progress listener lasts from Created to Destroyed, while the hand's routine is started
 * on enabling. The hand is shared with others and goes by name: this button moves or hides it only
 * under its own name, and takes it only when none is shown.
 */
#include "Scripts/Missions/FBtn_Guide.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Missions/Pop_TutorialMission.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_Guide)

DESCRIBED(FBtn_Guide, BaseFuncButton, _Animator)

namespace {
constexpr const char* HandName = "FBtn_Guide";
}

void FBtn_Guide::Created() {
    FuncButton::Created();
    MEventCentre::AddListener(this, MEventType::OnTutorialMissionUpdateProgress,
                              &FBtn_Guide::OnTutorialMissionUpdateProgress);
}

void FBtn_Guide::Destroyed() {
    MEventCentre::RemoveListener(this);
}

void FBtn_Guide::Enabled() {
    FuncButton::Enabled();
    StartRoutine(ShowHandleTip2());
    Refresh();
}

void FBtn_Guide::Disabled() {
    FuncButton::Disabled();
    // The hand is shown apart from the button, so it has to be taken down separately.
    HideHand();
}

void FBtn_Guide::UpdateActive() {
    GetNode().SetActive(GameDataMgr::_TutorialMissionUserData->HasMission());
}

void FBtn_Guide::Refresh() {
    UpdateActive();
    _Animator->Set("isFinished", GameDataMgr::_TutorialMissionUserData->HasDone());
}

void FBtn_Guide::OnClickButton() {
    Pop_TutorialMission::Open();
}

// ---- the hand

void FBtn_Guide::HideHand() {
    // A hand that someone else has put up since is left alone.
    if (Neighbours::IsHandTipShown() && Neighbours::HandTipName() == HandName) Neighbours::HideHandTipClick();
}

Routine FBtn_Guide::ShowHandleTip2() {
    while (true) {
        if (!CheckNeedShowHandleTip()) {
            HideHand();
            // While the hand is not wanted, looking ten times a second is enough; once shown, it
            // is looked after each frame.
            co_await Seconds(0.1f);
            continue;
        }
        // Repeated while the hand is already ours, because that is what makes it follow the
        // button.
        if (!Neighbours::IsHandTipShown() || Neighbours::HandTipName() == HandName)
            Neighbours::ShowHandTipClick(&GetNode(), HandName);
        // The button slides along with its room, and the hand with it.
        co_await EndOfFrame();
    }
}

bool FBtn_Guide::CheckNeedShowHandleTip() const {
    auto window = Window_Main::Get();
    // The window is tested before its settings group is read, as there may be none yet. One failed
    // condition is enough to take the hand down on the routine's next turn.
    return Pop_TutorialMission::IsForBeginners() && window && !window->Group_Setting->isShow &&
           !UIMgr::Instance->HaveAnyPop() && LiveHelper::GetCurLiveStatus() == ELiveStatus::None &&
           Neighbours::HasLearntTheGame() && !Neighbours::IsRoomAskingForTap() && !Neighbours::IsGuiding();
}

}  // namespace Game
