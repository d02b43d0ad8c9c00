#pragma once
#include "Scripts/Game.h"

namespace Game {

/// The shape of the screen, and how the interface is laid out on it. Screens taller than 640 × 1138 keep that
/// width, wider ones that height.
struct ScreenShape {
    /// Width by height.
    float aspect = 640.f / 1138;
    /// A tablet's.
    bool isPad = false;
    /// The screen in interface units.
    Vec2 layout{640, 1138};

    static ScreenShape Measure();
    /// Lets the canvas fill the camera's view.
    void Fit(Node& canvas) const;
};

/// Fits the canvas beside it to the screen.
class ScreenAdaptCtrl : public Component {
    void Started() override;

    DESCRIBE(ScreenAdaptCtrl, Component)
};

/// Makes a thing in a room larger or smaller with the screen's shape. Its scale in the template is meant for
/// the reference.
class SceneObjectAdaptScaler : public Component {
    void Ready() override { _ScaleBase = GetNode().LocalScale(); }
    void Enabled() override { Adapt(); }
    void Update() override;
    void Adapt();

    Vec2 _ScaleBase, _ReferenceResolution{640, 1138};
    /// 0 follows the width, 1 the height.
    float _Match = 0;
    bool _KeepAspect = true;
    float _MatchSynced = -1;

    DESCRIBE(SceneObjectAdaptScaler, Component, _ReferenceResolution, _Match, _KeepAspect)
};

/// Shows what fills the sides of a screen that is wider than the room.
class StdScreen : public Component {
    void Started() override;

    Ref<Node> m_LeftFill, m_RightFill;

    DESCRIBE(StdScreen, Component, m_LeftFill, m_RightFill)
};

/// Moves and stretches a control on very tall screens, which have a notch.
class RtAnchorOffseter : public Component {
    void Enabled() override;

    Vec2 _NotchAnchorPosOffset, _NotchAnchorSizeOffset;
    bool _IsOffseted = false;

    DESCRIBE(RtAnchorOffseter, Component, _NotchAnchorPosOffset, _NotchAnchorSizeOffset)
};

}  // namespace Game
