/*
 * Brings the player from the garage popup through the list of outings to the first move on the
 * board. Two guides with different beginnings share IGoOut, and each starts only while the other
 * is not complete. A mark left after the first move lets a guide that starts again end at once.
 */
#include "Scripts/Guide/Lessons/OutingGuides.h"

#include "Scripts/Outings/FBtn_Interact.h"
#include "Scripts/Outings/Pop_GoOutActivity.h"
#include "Scripts/Outings/Pop_GoOutSelectActivity.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(TenthGuide)
FOUND_BY_NAME(FifteenthGuide)

namespace {

constexpr const char* FirstMove = "cguide_1906";

Ref<Sol_GoOutActivityCell> FirstOuting() {
    auto choice = PopMgr::Instance()->FindActive<Pop_GoOutSelectActivity>();
    if (!choice) return nullptr;
    // Rows that are locked or not running are passed over. The hand and the gift both ask here, so
    // they agree on the outing.
    for (auto* each : choice->TV_ActivityContent->Cells()) {
        auto* cell = dynamic_cast<Sol_GoOutActivityCell*>(each);
        if (cell && cell->IsRunning() && cell->isUnlock) return cell;
    }
    return nullptr;
}

bool HasAgent() {
    auto* agent = GameDataMgr::StudioStaffCfgs->GetDataByType(EStudioEquipType::Broker);
    return agent && GameDataMgr::_StudioUserData->GetStaffLevel(agent->ID) > 0;
}

}  // namespace

// ---- the way out

Routine OutingGuide::IGoOut() {
    co_await IClick(InPop<&Pop_GoOutActivity::_BtnGoOut>, "cguide_1903");
    co_await Seconds(0.3f);
    // Not awaited, because it must go on while the hand waits for the click. It ends by itself
    // when the list closes. Started before the list is open, it would find no popup and end at
    // once, hence the pause above.
    StartRoutine(IGiveAwayFirst());
    auto select = []() -> Ref<UIButton> {
        auto outing = FirstOuting();
        return outing ? outing->UIBtn_Select : nullptr;
    };
    co_await IClick(select, "cguide_1904");

    auto isOut = [] {
        auto board = Window_ActivityGame::Get();
        return board && board->canMove && !UITransitions::Instance()->IsPlay();
    };
    co_await IWaitFor(isOut);
    // The wait can end without a board that is ready, and then there is no move to teach and no
    // mark to set.
    if (!isOut()) co_return;
    co_await IShowCharacterIfNeed("cguide_1905");
    auto move = []() -> Ref<UIButton> {
        auto board = Window_ActivityGame::Get();
        return board ? board->MoveBtn : nullptr;
    };
    co_await IClick(move, FirstMove);
    Remember(FirstMove);
    co_await IShowCharacterIfNeed("cguide_1907");
}

Routine OutingGuide::IGiveAwayFirst() {
    while (PopMgr::Instance()->FindActive<Pop_GoOutSelectActivity>()) {
        if (auto outing = FirstOuting()) outing->GiveAway();
        // Gives way once per round; without it the loop would hold the game up for as long as the
        // list is open.
        co_await NextFrame();
    }
}

// ---- the two ways to it

bool TenthGuide::CheckNeedStartGuide() {
    return FBtn_Interact::Instance && SystemUnlockHelper::CheckIsUnlock(SysID::ID_GoOut) && HasAgent() &&
           !IsComplete(GuideGroupType::FifteenthGuide);
}

Routine TenthGuide::OnStartGuide_Loop() {
    if (Mark() == FirstMove) co_return SetNext();
    co_await IGoTo(EGameView::View_LiveRoom);
    co_await IShowCharacterIfNeed("cguide_1901");
    PopMgr::Instance()->CloseAll();
    co_await IClick(OnMain<FBtn_Interact>, "cguide_1902");
    co_await Seconds(0.3f);
    co_await IGoOut();
    SetNext();
}

bool FifteenthGuide::CheckNeedStartGuide() {
    return PopMgr::Instance()->FindActive<Pop_GoOutActivity>() && !IsComplete(GuideGroupType::TenthGuide);
}

bool FifteenthGuide::IsScreenFree() const {
    // The one popup is the garage itself, which CheckNeedStartGuide asks for. Any other on top of
    // it holds the guide back.
    return PopMgr::Instance()->GetNowActivePopAmount() == 1;
}

Routine FifteenthGuide::OnStartGuide_Loop() {
    if (Mark() == FirstMove) co_return SetNext();
    co_await IShowCharacterIfNeed("cguide_1950");
    co_await IGoOut();
    SetNext();
}

}  // namespace Game
