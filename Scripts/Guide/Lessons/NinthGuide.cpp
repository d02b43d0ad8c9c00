/*
 * Leads the player through one shift of the moderator as a chain of steps, in which a step runs
 * only if the mark is the one that the step before has left. A guide that was broken off goes on
 * from the step it had reached. The steps also look at his level and status, so what the player
 * has done by himself is passed over instead of asked for again.
 */
#include "Scripts/Guide/Lessons/NinthGuide.h"

#include "Scripts/GameView/Navigation/ZoneShiftButton.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/Pop_StaffShowcase.h"
#include "Scripts/Studio/Staff/Pop_StaffWork.h"
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"
#include "Scripts/Studio/Staff/StudioDeskUIGroup.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/Studio/Training/Pop_StaffTrain.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(NinthGuide)

namespace {

// The loop compares Mark() with these very strings. Hired, AtWork, Paid and Raised also serve as
// the text row of the click that completes their step.
constexpr const char *Hired = "cguide_1804", *AtWork = "cguide_1808", *Trained = "cguide_1815",
                     *Paid = "cguide_1817", *Raised = "cguide_1821";

const StudioStaffCfgsItem& Moderator() {
    return *GameDataMgr::StudioStaffCfgs->GetDataByType(EStudioEquipType::RoomManager);
}
int64_t Level() {
    return GameDataMgr::_StudioUserData->GetStaffLevel(Moderator().ID);
}
EStudioTrainStatus Status() {
    return GameDataMgr::_StudioUserData->GetStudioStaffStatus(Moderator().ID);
}
bool IsOnShift() {
    return Status() == EStudioTrainStatus::Training || Status() == EStudioTrainStatus::TrainEnd;
}

/// One of the buttons over his desk; none while it does not show.
Ref<Engine::TouchSelectable> AtDesk(Ref<Engine::TouchSelectable> StudioDeskUIGroup::*button) {
    // Looks the desk up anew at each call. A button that exists but does not run counts as none,
    // so a result other than null means that the action is on offer now.
    auto desk = Slot_StudioWorkDesk::Of(Moderator().ID);
    auto found = desk ? (*desk->studioDeskUIGroup()).*button : nullptr;
    return found && found->IsRunning() ? found : nullptr;
}

}  // namespace

// Whoever pays the studio with his last coins must earn some more before it makes sense.
bool NinthGuide::CheckNeedStartGuide() {
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio)) return false;
    auto* first = Moderator().GetLevelData(1);
    // Adds up only what is still to be paid. Say Price is 300 and TrainConsum 200: a newcomer
    // needs 500 coins, someone hired but idle 200, and someone on shift none. Once the mark is
    // past Hired the shift is no longer counted. Without data for level 1 the sum stays 0.
    const bool isHired = Level() > 0, needsShift = Mark().empty() || Mark() == Hired;
    int64_t coins = 0;
    if (first && !isHired) coins += first->Price;
    if (first && needsShift && !IsOnShift()) coins += first->TrainConsum;
    return GameDataMgr::_InBagItemUserData->CheckConsum(GoodsID::ID_Coin, coins);
}

Routine NinthGuide::OnStartGuide_Loop() {
    // Separate tests and no else, because a step moves the mark on and the next one should follow
    // in the same run.
    if (Mark() != Raised) co_await IGoToStudio();
    if (Mark().empty()) co_await IHire();
    if (Mark() == Hired) co_await ISendToWork();
    if (Mark() == AtWork) co_await ITrain();
    if (Mark() == Trained) co_await ICollect();
    if (Mark() == Paid) co_await IPromote();
    Neighbours::OnLevel(27);
    Neighbours::OnMission_Fresh_Complete(RunStudio);
    SetNext();
}

Routine NinthGuide::IGoToStudio() {
    // The button to the studio is looked for from the live room, so the warehouse is left first.
    // In any other view there is nothing to click and the routine returns.
    if (IsIn(EGameView::View_Warehouse)) co_await IGoTo(EGameView::View_LiveRoom);
    if (!IsIn(EGameView::View_LiveRoom)) co_return;
    co_await IClick(OnMain<FBtn_Left>, "cguide_1801");
    co_await Seconds(0.6f);
}

// ---- someone new

Routine NinthGuide::IHire() {
    co_await IShowCharacterIfNeed("cguide_1802");
    if (Level() > 0) {
        Remember(Hired);
        co_return;
    }
    co_await IWaitUntilClickButton(AtDesk(&StudioDeskUIGroup::UIBtn_Recruit), "cguide_1803");
    co_await Seconds(0.3f);
    co_await IClick(InPop<&Pop_StaffDetail::UIBtn_Uplevel>, Hired);
    // The level proves the hire, not the click. Without this test the mark would be set although
    // nobody was hired.
    if (Level() <= 0) co_return;
    Remember(Hired);

    const Spectacle welcome;
    auto canGoOn = [] { return Opened<Pop_StaffShowcase>() && Opened<Pop_StaffShowcase>()->canClose; };
    // The wait can end without a showcase, hence the fresh lookup below.
    co_await IWaitFor(canGoOn, 4);
    auto stage = Opened<Pop_StaffShowcase>();
    if (!stage) co_return;
    SetHighlight(&stage->GetNode(), true, true);
    ShowHandTipClickLoop(stage->KKTxt_Exit->WorldPosition().XY());
    // The reference turns null when the showcase is gone, so the hand stays until the player has
    // closed it.
    co_await Until([&] { return !stage; });
    HideHandTipClick();
}

Routine NinthGuide::ISendToWork() {
    if (AtDesk(&StudioDeskUIGroup::UIBtn_Train)) {
        co_await IShowCharacterIfNeed("cguide_1806");
        co_await IWaitUntilClickButton(AtDesk(&StudioDeskUIGroup::UIBtn_Train), "cguide_1807");
        co_await IClick(InPop<&Pop_StaffWork::UIBtn_Work>, AtWork);
    }
    // Set also when the desk offers no such button, so that the training follows in either case.
    Remember(AtWork);
}

// ---- the training

Routine NinthGuide::ITrain() {
    co_await IShowCharacterIfNeed("cguide_1809");
    co_await IClick(OnMain<FBtn_TaskAlloc>, "cguide_1810");
    co_await Seconds(0.3f);
    co_await IClick(InPop<&Pop_StaffTrain::_Btn>, "cguide_1810");
    // An open popup is not enough: while the transition still plays, the cards are not ready to be
    // pointed at.
    auto isDealt = [] { return Opened<Pop_SmallGameStudio>() && !UITransitions::Instance()->IsPlay(); };
    co_await IWaitFor(isDealt);
    if (auto game = Opened<Pop_SmallGameStudio>()) {
        // Lives to the end of this block, so the player cannot leave by the close button in the
        // middle of the lesson.
        const Hidden wayOut(&game->_UIBtn_Close->GetNode());
        co_await IShowCharacterIfNeed("cguide_1811");
        co_await ITurnUpPair();
        co_await IShowCharacterIfNeed("cguide_1814");
        GuideManager::SetMask(false);
        co_await Until([&] { return !game || game->isRunSettlement; });
        // Set when the settlement begins, not when the popup has closed. A guide broken off in
        // between then goes on with ICollect and does not repeat the training.
        Remember(Trained);
        co_await Until([&] { return !game && !UITransitions::Instance()->IsPlay(); });
        GuideManager::SetMask(true);
    }
    // Reached without a card game too, if none has opened, and the guide still moves on.
    Remember(Trained);
}

// The second half of the table has pairs of its own.
Routine NinthGuide::ITurnUpPair() {
    constexpr size_t SecondHalf = 9;
    auto cards = Opened<Pop_SmallGameStudio>()->_StudioCards;
    Ref<StudioCard> one, other;
    // Takes the first two cards at different places with the same ID_cfg. With 5, 7, 5 at places
    // 9, 10 and 11 these are 9 and 11. With nine cards or fewer, or no pair, nothing is lit and
    // the routine returns.
    for (size_t i = SecondHalf; i < cards.size() && !one; i++)
        for (size_t j = SecondHalf; j < cards.size() && !one; j++)
            if (i != j && cards[i]->ID_cfg == cards[j]->ID_cfg) {
                one = cards[i];
                other = cards[j];
            }
    if (!one) co_return;
    SetHighlight(&one->GetNode(), true, false);
    co_await IWaitUntilClickButton(one->clickBtn, "cguide_1812");
    // The card may be gone after the wait, so it is tested before its node is taken.
    SetHighlight(one ? &one->GetNode() : nullptr, false, false);
    if (!other) co_return;
    SetHighlight(&other->GetNode(), true, false);
    co_await IWaitUntilClickButton(other->clickBtn, "cguide_1813");
    SetHighlight(other ? &other->GetNode() : nullptr, false, false);
}

// ---- the end of the shift

Routine NinthGuide::ICollect() {
    if (IsOnShift()) {
        co_await IShowCharacterIfNeed("cguide_1816");
        {
            const Spectacle work;
            SetGuideText("等待员工工作结束");
            // Ends on the award button or on the end of the shift, whichever comes first. In the
            // second case there may be no button, which is why it is asked for again below.
            auto isOver = [] { return !IsOnShift() || AtDesk(&StudioDeskUIGroup::UIBtn_Award); };
            co_await Until(isOver);
            HideGuideText();
        }
        if (auto award = AtDesk(&StudioDeskUIGroup::UIBtn_Award)) co_await IWaitUntilClickButton(award, Paid);
    }
    Remember(Paid);
}

Routine NinthGuide::IPromote() {
    // Read before the clicks, since the promotion changes the level and the closing words should
    // still follow it. Whoever has level 2 already gets the mark without a word.
    const bool isNew = Level() < 2;
    if (isNew) {
        co_await IShowCharacterIfNeed("cguide_1818");
        co_await IWaitUntilClickButton(AtDesk(&StudioDeskUIGroup::UIBtn_Train), "cguide_1819");
        co_await IClick(InPop<&Pop_StaffWork::UIBtn_UpLevel>, "cguide_1820");
        co_await IClick(InPop<&Pop_StaffDetail::UIBtn_Uplevel>, Raised);
    }
    Remember(Raised);
    if (isNew) co_await IShowCharacterIfNeed("cguide_1822");
}

}  // namespace Game
