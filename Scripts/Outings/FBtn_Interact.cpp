#include "Scripts/Outings/FBtn_Interact.h"

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Outings/Pop_GoOutActivity.h"
#include "Scripts/Rules/Vehicle.h"

namespace Game {
FOUND_BY_NAME(FBtn_Interact)

void FBtn_Interact::Enabled() {
    FuncButton::Enabled();
    if (auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom))
        if (auto door = room->FindSlot(ELiveRoomEquipType::Door))
            _targetTrans = door->GetNode().FindBelow("goOutBtnPos");
    RefreshUI();
    systemUnlockSwitch->SetOnUnlockCondChange({this, &FBtn_Interact::RefreshUI});
}

void FBtn_Interact::RefreshUI() {
    constexpr float Line = 2.5f;
    const bool isOpen = systemUnlockSwitch->IsUnlock(false);
    KKImg_Vehicle->SetOutline(isOpen ? Vec2{Line, Line} : Vec2(), {1, 1, 1, 1});
    if (auto* row = VehicleRow())
        KKImg_Vehicle->SetSprite(
            AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, row->IconRes));
}

// Hidden itself it would never come back: only its looks go.
void FBtn_Interact::LateUpdate() {
    Tran_OutsideButton->SetActive(bool(_targetTrans));
    if (!_targetTrans) return;
    Vec3 place = _targetTrans->WorldPosition();
    // On the longest phones the rooms have grown, and the door's side with them lies half outside.
    place.x = GameRootMgr::Instance->GetNode().FromWorld(place).x;
    place.z = GetNode().WorldPosition().z;
    GetNode().SetWorldPosition(place);
}

void FBtn_Interact::OnClickButton() {
    Pop_GoOutActivity::Open();
}

}  // namespace Game
