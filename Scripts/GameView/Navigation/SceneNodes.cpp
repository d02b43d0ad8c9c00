/*
 * Says which rooms lie beside each other and what happens on arrival. The neighbours are looked up
 * through ViewMgr on each call, so a view that is not there simply means no way in that direction.
 * Arrows and drags both rely on that answer.
 */
#include "Scripts/GameView/Navigation/SceneNodes.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(LiveRoomNode)
FOUND_BY_NAME(StudioNode)
FOUND_BY_NAME(WarehouseNode)

namespace {

Ref<BaseSceneNode> NodeOf(EGameView view) {
    auto found = ViewMgr::Instance()->Find<ViewBase>(view);
    return found ? found->sceneNode : nullptr;
}

/// Both ways out of the live room open together.
Ref<BaseSceneNode> WayOut(EGameView view) {
    // The studio's lock plays no part here: a locked studio can be visited.
    return Neighbours::HasLearntTheGame() ? NodeOf(view) : nullptr;
}

}  // namespace

Ref<BaseSceneNode> LiveRoomNode::GetLeft() {
    return WayOut(EGameView::View_Studio);
}

Ref<BaseSceneNode> LiveRoomNode::GetRight() {
    return WayOut(EGameView::View_Warehouse);
}

Ref<BaseSceneNode> StudioNode::GetRight() {
    // The way back does not depend on the guide.
    return NodeOf(EGameView::View_LiveRoom);
}

void StudioNode::OnFocus() {
    BaseSceneNode::OnFocus();
    // Runs on each arrival, after the base has broadcast the new focus.
    viewBase->Init();
    auto& studio = *GameDataMgr::_StudioUserData;
    if (studio.totalNotShowAward < 1) return;
    std::string icon = GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_ExpBook);
    // The exchange hands the total to the message and leaves 0 behind: with 5 waiting, the player
    // reads 5 once. The save after it keeps the 0, so the same award is not told again.
    UIMgr::ShowMessageCenter(Format(ExtendMethods::_ToLanguage("Common_Resource_1003"), icon,
                                    std::exchange(studio.totalNotShowAward, 0)));
    studio.SaveData();
}

Ref<BaseSceneNode> WarehouseNode::GetLeft() {
    return NodeOf(EGameView::View_LiveRoom);
}

void WarehouseNode::OnFocus() {
    BaseSceneNode::OnFocus();
    viewBase->Init();
}

}  // namespace Game
