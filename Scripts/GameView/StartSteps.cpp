/*
 * Offers StartRoad named steps that open the views and the main window, and one that clears the
 * rooms again.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/MainWindow/FBtn_Power.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/GameView/View_Studio.h"
#include "Scripts/GameView/View_Warehouse.h"
#include "Scripts/Rules/Neighbours.h"

namespace Game {
namespace {

void OpenMainWindow() {
    // Set before the window opens, so the hook is in place once it is up.
    Neighbours::ShowAddPowerPop = [] { FBtn_Power::ShowAddPowerPop(); };
    Window_Main::Open();
}

void ClearRooms() {
    // Withdrawn first, so that a pending opening can't fire after the rooms are cleared.
    DelayCallAction::Instance()->RemoveCoroutine(View_LiveRoom::Opening);
    ViewMgr::Instance()->Clear();
}

// Initializing this constant does the joining, and the managers are looked up only when a step
// runs.
const bool joined = StartRoad::Join({
    {"View_Studio.Open", [] { ViewMgr::Instance()->Open(EGameView::View_Studio, ABNames::studio); }},
    {"View_Warehouse.Open", [] { ViewMgr::Instance()->Open(EGameView::View_Warehouse, ABNames::warehouse); }},
    {"View_LiveRoom.Open", [] { ViewMgr::Instance()->Open(EGameView::View_LiveRoom, ABNames::liveroom); }},
    {"Window_Main.Open", OpenMainWindow},

    {"ViewMgr.Clear", ClearRooms},
});

}  // namespace
}  // namespace Game
