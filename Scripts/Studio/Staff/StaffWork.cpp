/*
 * Pays out finished shifts, words what a shift takes and brings, and steps the clock that counts
 * one down. The shift's state lives in the studio's record; only ShiftClock keeps something
 * between calls.
 */
#include "Scripts/Studio/Staff/StaffWork.h"

#include <algorithm>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"
#include "Scripts/Studio/Staff/StudioDeskUIGroup.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {

using ExtendMethods::_ToLanguage;

bool IsStudioInSight() {
    auto room = ScenesNavigation::CurrentFocusNode;
    return room && room->GetViewType() == EGameView::View_Studio;
}

// Anything but a finished shift is left alone. The award is asked for before the status changes,
// and the desk shows it only if it was paid and the desk can be found.
void CollectShift(const std::string& staffId) {
    auto& studio = *GameDataMgr::_StudioUserData;
    if (studio.GetStudioStaffStatus(staffId) != EStudioTrainStatus::TrainEnd) return;
    const bool isPaid = studio.GetStaffWorkAward(staffId, !IsStudioInSight());
    studio.ChangeStudioToNotTrain(staffId);
    auto desk = isPaid ? Slot_StudioWorkDesk::Of(staffId) : nullptr;
    if (desk) desk->studioDeskUIGroup()->ShowGetAward();
}

std::string ShiftTimeText(const StudioStaffLvs& level) {
    return Format(_ToLanguage("StaffWork_UI_1003"), TimerMgr::FormatTime(int32_t(level.TrainTime)));
}

std::string ShiftAwardText(const StudioStaffLvs& level) {
    return Format(_ToLanguage("StaffWork_UI_1004"),
                  GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_ExpBook), level.TrainAward);
}

// The first call reads the record, the second subtracts one, the third reads again. From 90 it
// gives 90, then 89 without asking, then whatever the record says; a guessed step never falls
// below 0.
int64_t ShiftClock::Next() {
    isRead = !isRead;
    left =
        isRead ? GameDataMgr::_StudioUserData->GetTrainRemainTime(staffId) : std::max<int64_t>(0, left - 1);
    return left;
}

}  // namespace Game
