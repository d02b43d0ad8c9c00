/*
 * Decides when the coin bubble over the PC is visible. CheckPlaceAward is the entry for enabling,
 * returning to the game and new equipment: within the first minute after a payout it hides the
 * bubble and waits, later it refreshes and keeps a repeating timer going. Disabling the slot
 * removes its listeners and that timer.
 */
#include "Scripts/Live/Room/Slot_LiveRoomPC.h"

#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Live/FBtn_LRPlaceAward.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/AffectHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"

namespace Game {
FOUND_BY_NAME(Slot_LiveRoomPC)

DESCRIBED(Slot_LiveRoomPC, Slot_LiveRoom, FBtnLrPlaceAward, _havePlaceAward)

namespace {

constexpr const char* Waiting = "FirstWait";

/// Seconds without a bubble after the player has taken the coins.
int64_t FirstWaitLeft() {
    constexpr int64_t FirstMinute = 60;
    // 45 seconds after the payout this gives 15; after 200 it gives -140, and zero or less means
    // the wait is over.
    return FirstMinute - GameDataMgr::_LiveRoomUserData->GetPlaceAwardPassTime();
}

}  // namespace

void Slot_LiveRoomPC::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs, &Slot_LiveRoomPC::CheckPlaceAward);
    MEventCentre::AddListener(this, MEventType::OnAddDecoratSuc, &Slot_LiveRoomPC::OnAddDecoratSuc);
    if (_havePlaceAward) CheckPlaceAward();
}

void Slot_LiveRoomPC::Disabled() {
    MEventCentre::RemoveListener(this);
    TimerMgr::Instance().Destroy(TimerKeyEnum::Slot_LiveRoomDesk);
}

void Slot_LiveRoomPC::OnAddDecoratSuc(const OnAddDecoratSucArgs& args) {
    auto* bought = GameDataMgr::LiveRoomEquipCfgs->GetDataById(args.ID);
    auto holdsMore = [](auto& affect) { return affect.Type == ToText(EAffectType::PlaceAwardLimit); };
    // Equipment that leaves the limit alone changes nothing here, and an ID without a table row is
    // ignored.
    if (bought && std::ranges::any_of(bought->Affects, holdsMore)) CheckPlaceAward();
}

void Slot_LiveRoomPC::CheckPlaceAward() {
    // A wait may still be running from an earlier call; the new one starts with the time that is
    // left now.
    StopRoutine(Waiting);
    if (const int64_t wait = FirstWaitLeft(); wait > 0) {
        FBtnLrPlaceAward->GetNode().SetActive(false);
        StartRoutine(FirstWait(float(wait)), Waiting);
        return;
    }
    UpdatePlaceAward();
    auto& timers = TimerMgr::Instance();
    // This is reached many times while the slot is enabled, and one timer is enough.
    if (!timers.IsRunning(TimerKeyEnum::Slot_LiveRoomDesk))
        timers.AddTimerRepeat(TimerKeyEnum::Slot_LiveRoomDesk, 15,
                              {this, &Slot_LiveRoomPC::UpdatePlaceAward});
}

Routine Slot_LiveRoomPC::FirstWait(float seconds) {
    co_await Seconds(seconds);
    CheckPlaceAward();
}

void Slot_LiveRoomPC::UpdatePlaceAward() {
    // The timer goes on after a payout, so its ticks can fall into the new waiting minute and must
    // not bring the bubble back.
    if (FirstWaitLeft() > 0) return;
    FBtnLrPlaceAward->RefreshUI();
    const bool hasCoins = GameDataMgr::_LiveRoomUserData->CalculateNowPlaceAwardAmount() > 0;
    FBtnLrPlaceAward->GetNode().SetActive(hasCoins && Neighbours::HasLearntTheGame());
}

}  // namespace Game
