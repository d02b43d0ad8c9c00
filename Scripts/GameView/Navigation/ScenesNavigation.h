#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/GameView/Navigation/BaseSceneNode.h"

namespace Game {

enum class SceneDragStateEnum {
    Nil,
    Ready,
    DragingHorizontal,
    DragingVertical,
    ReleasingHorizontal,
    ReleasingVertical
};

/// Slides the camera between neighbouring views with the finger, and lets it snap to one of them.
class ScenesNavigation : public Object {
public:
    /// What the camera looks at.
    static inline Ref<BaseSceneNode> CurrentFocusNode;
    static inline bool DragEnable = true;

    void AddListener();
    void RemoveListener();
    bool IsAllowDrag() const { return DragEnable; }
    bool IsDraging() const { return _DragState != SceneDragStateEnum::Nil; }

private:
    void OnDragStart();
    void OnDragUpdate(const Vec2& delta);
    void OnDragComplete();
    void UpdateFocus();

    static constexpr float _DRAG_THRESHOLD = 10, _DragLen = 300;
    Vec2 _Delta;
    SceneDragStateEnum _DragState = SceneDragStateEnum::Nil;
    Engine::Tween _DeltaLerpTween;
    Ref<BaseSceneNode> _SceneWhenDratStart;
};

/// The arrows' way of going to the next view.
class ScenesNavHelper {
public:
    enum class Direction { Left, Right };

    static Ref<BaseSceneNode> Get(const Ref<BaseSceneNode>& from, Direction direction);
    /// Nothing while such a move is on its way.
    static void TweenMove(Direction direction, float duration = 0.5f);
    static bool IsMoving() { return m_ActiveTween.IsActive() && m_ActiveTween.IsPlaying(); }

private:
    static inline Engine::Tween m_ActiveTween;
};

}  // namespace Game
