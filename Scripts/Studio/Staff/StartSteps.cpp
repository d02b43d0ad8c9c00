/*
 * Joins the start of the game under "Staff.Init" and fills in the hooks through which other code
 * reaches the staff: starting and stopping the room manager's auto deal, and opening the staff
 * details.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Studio/Staff/Pop_StaffDetail.h"
#include "Scripts/Studio/Staff/Slot_StudioWorkDesk.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

Ref<Slot_StudioWorkDesk> RoomManager() {
    auto studio = ViewMgr::Instance()->Find<View_Studio>(EGameView::View_Studio);
    return studio ? studio->FindSlot<Slot_StudioWorkDesk>(EStudioEquipType::RoomManager) : nullptr;
}

// The constant is there for its initialiser, which registers the function.
const bool joined = StartRoad::Join("Staff.Init", [] {
    Neighbours::StartAutoDeal = [] {
        // The desk is looked up at each call, not kept, as there may be no studio then; the call
        // does nothing without one.
        if (auto desk = RoomManager()) desk->StartAutoDeal();
    };
    Neighbours::StopAutoDeal = [] {
        if (auto desk = RoomManager()) desk->StopAutoDeal();
    };
    Ways::OpenStaffDetail = [](const std::string& staffId, Delegate<> onClose) {
        auto pop = PopMgr::Instance()->Open<Pop_StaffDetail>(Common_StringArgs{staffId});
        // The callback goes to the pop that was opened; if none opened, it is dropped.
        if (pop) pop->SetOnCloseCallBack(std::move(onClose));
    };
});

}  // namespace
}  // namespace Game
