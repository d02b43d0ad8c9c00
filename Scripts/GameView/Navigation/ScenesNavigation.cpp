/*
 * Turns drags and arrow taps into calls of BaseSceneNode::Move. A drag goes from Nil to Ready,
 * then to one axis, then to Releasing while a tween snaps it, and back to Nil. The offset in
 * _Delta, finger or tween alike, drives UpdateFocus. An arrow runs its own tween and holds
 * DragEnable down meanwhile, so that drags do not interfere.
 */
#include "Scripts/GameView/Navigation/ScenesNavigation.h"

#include <cmath>

#include "Engine/Scene/Scene.h"
#include "Engine/UI/EventSystem.h"
#include "Scripts/GameView/Navigation/InputManager.h"
#include "Scripts/Rules/Neighbours.h"

namespace Game {

using State = SceneDragStateEnum;
using Engine::Ease;
using Engine::Tween;

void ScenesNavigation::AddListener() {
    auto input = InputManager::Instance();
    input->onDragStart.Add({this, &ScenesNavigation::OnDragStart});
    input->onDragUpdate.Add({this, &ScenesNavigation::OnDragUpdate});
    input->onDragComplete.Add({this, &ScenesNavigation::OnDragComplete});
}

void ScenesNavigation::RemoveListener() {
    auto input = InputManager::Instance();
    // The input may be gone before this object; then there is nothing to take off.
    if (!input) return;
    input->onDragStart.Remove({this, &ScenesNavigation::OnDragStart});
    input->onDragUpdate.Remove({this, &ScenesNavigation::OnDragUpdate});
    input->onDragComplete.Remove({this, &ScenesNavigation::OnDragComplete});
}

/// Where the finger went down counts: a quick one may have left it already, and even the screen.
static bool BeganOnInterface() {
    const Vec2 start = InputManager::Instance()->MouseDownPosition;
    return Engine::Scene::Current().Get<Engine::EventSystem>().IsOverInterface({start.x, start.y});
}

void ScenesNavigation::OnDragStart() {
    // A restart may have ended the tween halfway: then nothing snaps any more.
    bool busy = _DragState == State::Ready || _DeltaLerpTween.IsActive();
    if (busy || !CurrentFocusNode || !DragEnable || Neighbours::IsGuiding() || BeganOnInterface()) return;
    _DragState = State::Ready;
    // The whole drag is measured from this node, because CurrentFocusNode changes as soon as the
    // neighbour is reached.
    _SceneWhenDratStart = CurrentFocusNode;
}

void ScenesNavigation::OnDragUpdate(const Vec2& delta) {
    bool follows = _DragState == State::Ready || _DragState == State::DragingHorizontal ||
                   _DragState == State::DragingVertical;
    if (!follows || !DragEnable) return;
    _Delta = delta;
    float x = std::abs(delta.x), y = std::abs(delta.y);
    // The axis is chosen once, past 10 pixels, and then kept. (12, 5) goes horizontal; equal ways
    // such as (12, 12) go vertical, which moves no camera.
    if (_DragState == State::Ready && (x > _DRAG_THRESHOLD || y > _DRAG_THRESHOLD))
        _DragState = x > y ? State::DragingHorizontal : State::DragingVertical;
    UpdateFocus();
}

void ScenesNavigation::OnDragComplete() {
    if (_DragState == State::Nil) return;
    // Never passed the threshold, so the camera has not moved and nothing needs to snap.
    if (_DragState == State::Ready) {
        _DragState = State::Nil;
        return;
    }
    if (!DragEnable) return;
    if (_DragState == State::DragingHorizontal) _DragState = State::ReleasingHorizontal;
    if (_DragState == State::DragingVertical) _DragState = State::ReleasingVertical;
    // A drag begun during the snap is refused at its start, but its end still arrives here. The
    // running tween is left to finish.
    if (_DeltaLerpTween.IsActive()) return;
    auto target = [](float offset) {
        // More than 0.3 of 300 pixels, so beyond 90, goes on to the neighbour, and less goes back:
        // 100 ends at 300, -80 at 0.
        return std::abs(offset) / _DragLen > 0.3f ? std::copysign(_DragLen, offset) : 0;
    };
    Vec2 start = _Delta, end{target(_Delta.x), target(_Delta.y)};
    // Start and end are copied, as _Delta itself is overwritten at each step. UpdateFocus turns an
    // end of 300 into a share of 1, and that gives the neighbour the focus.
    _DeltaLerpTween = Tween::Number(0.f, 1, 0.2f, {this, [=, this](float share) {
                                                       _Delta = Engine::Lerp(start, end, share);
                                                       UpdateFocus();
                                                   }});
    _DeltaLerpTween.OnComplete({this, [this] { _DragState = State::Nil; }});
}

void ScenesNavigation::UpdateFocus() {
    bool horizontal = _DragState == State::DragingHorizontal || _DragState == State::ReleasingHorizontal;
    if (!horizontal || !_SceneWhenDratStart) return;
    auto& start = _SceneWhenDratStart;
    // A finger moving right pulls in the room on the left.
    auto neighbour = _Delta.x > 0 ? start->GetLeft() : start->GetRight();
    // Where nothing lies that way, all stands as it did when the drag began.
    BaseSceneNode::Move(start, neighbour ? neighbour : start, neighbour ? std::abs(_Delta.x) / _DragLen : 0);
}

Ref<BaseSceneNode> ScenesNavHelper::Get(const Ref<BaseSceneNode>& from, Direction direction) {
    if (!from) return nullptr;
    return direction == Direction::Left ? from->GetLeft() : from->GetRight();
}

void ScenesNavHelper::TweenMove(Direction direction, float duration) {
    auto from = ScenesNavigation::CurrentFocusNode;
    if (!from || IsMoving()) return;
    // Both nodes are fixed before the tween starts, since the focus changes at its end. Without a
    // neighbour Move does nothing, though drags still wait until the tween is over.
    auto to = Get(from, direction);
    ScenesNavigation::DragEnable = false;
    m_ActiveTween =
        Tween::Number(0.f, 1, duration, [=](float value) { BaseSceneNode::Move(from, to, value); });
    m_ActiveTween.Eased(Ease::Linear).OnComplete([] { ScenesNavigation::DragEnable = true; });
}

}  // namespace Game
