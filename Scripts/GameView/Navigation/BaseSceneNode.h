#pragma once
#include "Scripts/GameView/ViewBase.h"

namespace Game {

/// Where the camera stands to look at a view, and which views lie beside it.
class BaseSceneNode : public Component {
public:
    Ref<ViewBase> viewBase;

    virtual Ref<BaseSceneNode> GetLeft() { return Left; }
    virtual Ref<BaseSceneNode> GetRight() { return Right; }
    virtual Ref<BaseSceneNode> GetTop() { return Top; }
    virtual Ref<BaseSceneNode> GetBottom() { return Bottom; }
    virtual EGameView GetViewType() const { return ViewType; }

    /// Puts the camera here and tells the game. Nothing when it looks here already.
    void Focus();
    static void SetCameraFocus(Vec2 position);
    /// Back to where the camera should stand.
    static void SetCameraFocus();
    /// Whether it stands there. Otherwise the player is on his way to another view.
    static bool IsCameraInPlace();
    /// Puts the camera between two nodes, from 0 to 1; the one it arrives at takes the focus.
    static void Move(const Ref<BaseSceneNode>& from, const Ref<BaseSceneNode>& to, float lerp);

protected:
    virtual void OnFocus();
    virtual void LoseFocust() {}
    virtual bool CanFocusThis() const { return true; }

    Ref<BaseSceneNode> Left, Right, Top, Bottom;
    EGameView ViewType = EGameView::View_LiveRoom;

    DESCRIBE(BaseSceneNode, Component, viewBase, Left, Right, Top, Bottom, ViewType)
};

}  // namespace Game
