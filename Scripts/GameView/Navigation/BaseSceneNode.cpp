/*
 * Moves the camera between view nodes and hands the focus from one to the other. Drags and arrows
 * both come through Move, which places the camera, shifts the main window's buttons along and
 * calls Focus at either end. Focus records the node in ScenesNavigation and then broadcasts, which
 * makes the window and the arrows redraw.
 */
#include "Scripts/GameView/Navigation/BaseSceneNode.h"

#include <algorithm>

#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(BaseSceneNode)

static const bool mayStayEmpty =
    Engine::Template::MayStayEmpty<BaseSceneNode>({"Left", "Right", "Top", "Bottom"});

void BaseSceneNode::SetCameraFocus(Vec2 position) {
    Node& camera = UIMgr::Instance->sceneCamera->GetNode();
    // The depth is kept; only x and y follow the node.
    camera.SetWorldPosition({position, camera.WorldPosition().z});
}

void BaseSceneNode::SetCameraFocus() {
    if (auto node = ScenesNavigation::CurrentFocusNode) SetCameraFocus(node->GetNode().WorldPosition().XY());
}

bool BaseSceneNode::IsCameraInPlace() {
    constexpr float Near = 0.01f;
    auto node = ScenesNavigation::CurrentFocusNode;
    const Vec2 camera = UIMgr::Instance->sceneCamera->GetNode().WorldPosition().XY();
    // Without a focused node the answer is false. The small tolerance allows for rounding in the
    // positions.
    return node && Length(node->GetNode().WorldPosition().XY() - camera) < Near;
}

void BaseSceneNode::Focus() {
    if (ScenesNavigation::CurrentFocusNode == this || !CanFocusThis()) return;
    SetCameraFocus(GetNode().WorldPosition().XY());
    // Must precede OnFocus, since listeners of its broadcast read CurrentFocusNode.
    ScenesNavigation::CurrentFocusNode = this;
    OnFocus();
}

void BaseSceneNode::OnFocus() {
    Log::i(Engine::Format("进入场景:{0}", GetViewType()));
    MEventCentre::Broadcast(MEventType::OnFocusViewArgs, OnFocusViewArgs{GetViewType()});
}

void BaseSceneNode::Move(const Ref<BaseSceneNode>& from, const Ref<BaseSceneNode>& to, float lerp) {
    if (!from || !to) return;
    Vec2 start = from->GetNode().WorldPosition().XY(), end = to->GetNode().WorldPosition().XY();
    SetCameraFocus(Engine::Lerp(start, end, std::clamp(lerp, 0.f, 1.f)));
    if (auto window = Window_Main::Get()) {
        const bool isBetween = lerp > 0 && lerp < 1;
        const float unit = Length(window->GetNode().ToWorld().Right());
        // World distance becomes the window's own units. Halfway to a room 10 to the right, with a
        // unit of 0.01, that is -10 * 0.5 / 0.01 = -500: the buttons leave to the left with their
        // room. At both ends the shift is 0.
        window->ShiftButtons(to->GetViewType(), isBetween ? (start.x - end.x) * lerp / unit : 0);
    }
    if (lerp > 0 && ScenesNavigation::CurrentFocusNode == from) from->LoseFocust();
    if (lerp >= 1) to->Focus();
    // Needed when one drag reaches the neighbour and comes all the way back: the focus has changed
    // by then and must return. Otherwise Focus finds it here already and does nothing.
    if (lerp <= 0) from->Focus();
}

}  // namespace Game
