/*
 * Has the player open the viewers' bubble and confirm the first game in it, with the live paused
 * from the moment the room is in view until the confirm button was clicked. The start of a live
 * only raises a flag. CheckNeedStartGuide keeps that flag while the live runs, and the loop looks
 * at the live once more before it plays.
 */
#include "Scripts/Guide/Lessons/FourthGuide.h"

#include "Scripts/Live/AudienceInteract_ButtonDialog.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/MiniGames/Pop_Interact.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"

namespace Game {
FOUND_BY_NAME(FourthGuide)

void FourthGuide::StopScript() {
    FeatureGuide::StopScript();
    // IPlay resumes the live only at its end, so a guide stopped halfway would leave it paused
    // without this.
    LiveHelper::RecoverLive();
}

bool FourthGuide::CheckNeedStartGuide() {
    // The request ends with its live: once a check finds none running, it takes another OnLive to
    // raise it.
    isAsked = isAsked && LiveHelper::CheckIsInLive();
    return isAsked;
}

Routine FourthGuide::OnStartGuide_Loop() {
    if (SystemUnlockHelper::CheckIsUnlock(SysID::ID_Interact) && LiveHelper::CheckIsInLive())
        co_await IPlay();
    Neighbours::OnLevel(14);
    Neighbours::OnMission_Fresh_Complete(PlayWithViewers);
    Neighbours::OnMission_Fresh_Start(BuyFourthGame);
    SetNext();
}

Routine FourthGuide::IPlay() {
    co_await Seconds(0.3f);
    co_await IGoTo(EGameView::View_LiveRoom);
    LiveHelper::PauseLive();
    co_await IShowCharacterIfNeed("cguide_1300");
    co_await Seconds(0.3f);
    auto bubble = AudienceInteract_ButtonDialog::Instance;
    const Ref<UIButton> button = bubble ? bubble->uiBtn : nullptr;
    co_await IWaitUntilClickButton(button, "cguide_1301");
    co_await Seconds(0.3f);
    // In a live whose game was played already, the bubble only says so.
    if (auto reel = PopMgr::Instance()->FindActive<Pop_Interact>()) {
        InteractGameHelper::Instance().isGuideStart = true;
        co_await IWaitUntilClickButton(reel->UIBtn_Confirm, "cguide_1302");
    }
    LiveHelper::RecoverLive();
}

}  // namespace Game
