/*
 * Leads the player through a first duel: from the button on the main view over the confirming pop
 * to the tap that starts it, with a hand over the power button until it ends. IFight walks the
 * steps and hands over to IAccompany, while OnStartGuide_Loop books level and missions afterwards,
 * even when IFight gave up early. Once the duel has been accepted, the remembered mark makes a
 * restarted guide skip IFight.
 */
#include "Scripts/Guide/Lessons/SeventhGuide.h"

#include "Scripts/Competition/Duel/FBtn_Solo.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/Pop_SoloMakeSure.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/SystemUnlockHelper.h"

namespace Game {
FOUND_BY_NAME(SeventhGuide)

constexpr const char* Accepted = "cguide_1603";

bool SeventhGuide::CheckNeedStartGuide() {
    return IsUsable(OnMain<FBtn_Solo>()) && SystemUnlockHelper::CheckIsUnlock(SysID::ID_Solo);
}

Routine SeventhGuide::OnStartGuide_Loop() {
    if (Mark() != Accepted) co_await IFight();
    Neighbours::OnLevel(25);
    Neighbours::OnMission_Fresh_Complete(FightDuel);
    Neighbours::OnMission_Fresh_Start(RunStudio);
    SetNext();
}

Routine SeventhGuide::IFight() {
    PopMgr::Instance()->CloseAll();
    co_await IShowCharacterIfNeed("cguide_1601");
    co_await IClick(OnMain<FBtn_Solo>, "cguide_1602");
    co_await Seconds(0.3f);
    // Leaves just IFight: the caller still completes the mission and goes on to the next guide.
    if (!PopMgr::Instance()->FindActive<Pop_SoloMakeSure>()) co_return;
    co_await IClick(InPop<&Pop_SoloMakeSure::UIBtn_MakeSure>, Accepted);
    Remember(Accepted);
    auto isThere = [] { return bool(PopMgr::Instance()->FindActive<Pop_Solo>()); };
    co_await IWaitFor(isThere);
    if (!isThere()) co_return;
    co_await Seconds(1.5f);
    co_await IShowCharacterIfNeed("cguide_1604");
    co_await IClick(InPop<&Pop_Solo::UIBtn_StartSolo>, "cguide_1605");
    co_await IAccompany();
}

Routine SeventhGuide::IAccompany() {
    GuideManager::SetMask(false);
    auto duel = PopMgr::Instance()->FindActive<Pop_Solo>();
    if (!duel) co_return;
    const Hidden wayOut(&duel->UIBtn_Close->GetNode());
    bool isPointing = false;
    while (duel && !SoloHelper::Instance().isEnd) {
        // Equality means that the hand is in the wrong state. Not pointing while no shot is due
        // shows it, pointing while one is due hides it, so each change is acted on once and not in
        // every frame.
        if (isPointing == duel->Is_Solo_QTEgame()) {
            isPointing = !isPointing;
            if (isPointing)
                ShowHandTipClickLoop(duel->UIBtn_TapAddPower->GetNode().WorldPosition().XY());
            else
                HideHandTipClick();
        }
        co_await NextFrame();
    }
    // The loop may end while the hand is still out.
    HideHandTipClick();
}

}  // namespace Game
