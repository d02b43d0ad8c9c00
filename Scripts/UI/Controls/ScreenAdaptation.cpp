/*
 * Fits the interface and things in rooms to the screen's shape. Measure works out the layout, and
 * ScreenAdaptCtrl lays it on its canvas once, at the start. The other components don't use that
 * result: each adjusts its own nodes.
 */
#include "Scripts/UI/Controls/ScreenAdaptation.h"

#include <algorithm>
#include <cmath>

#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(ScreenAdaptCtrl)
FOUND_BY_NAME(SceneObjectAdaptScaler)
FOUND_BY_NAME(StdScreen)
FOUND_BY_NAME(RtAnchorOffseter)

ScreenShape ScreenShape::Measure() {
    auto [width, height] = Engine::ScreenSize();
    ScreenShape shape{float(width) / float(height)};
    // Longer side by shorter, so turning the device changes nothing: 2048 × 1536 gives 1.33, a
    // tablet; 1920 × 1080 gives 1.78, none.
    shape.isPad = float(std::max(width, height)) / float(std::min(width, height)) <= 1.7f;
    Vec2& layout = shape.layout;
    // One side only ever grows: 1080 × 2400 has aspect 0.45, so the height becomes 640 / 0.45 =
    // 1422.
    if (shape.aspect < layout.x / layout.y)
        layout.y = layout.x / shape.aspect;
    else
        layout.x = layout.y * shape.aspect;
    return shape;
}

void ScreenShape::Fit(Node& canvas) const {
    auto* camera = Engine::Camera::Main();
    if (!camera) return;
    canvas.SetSize(layout);
    canvas.SetLocalScale(2 * camera->HalfHeight() / layout.y);
}

void ScreenAdaptCtrl::Started() {
    ScreenShape shape = ScreenShape::Measure();
    shape.Fit(GetNode());
    Log::i(Format("适配 is ipad {0}", shape.isPad));
}

void SceneObjectAdaptScaler::Update() {
    if (_Match != _MatchSynced) Adapt();
}

void SceneObjectAdaptScaler::Adapt() {
    auto [width, height] = Engine::ScreenSize();
    float x = float(width) / _ReferenceResolution.x, y = float(height) / _ReferenceResolution.y;
    // Starts from _ScaleBase each time, so repeated calls don't add up.
    Vec2 scale{_ScaleBase.x * std::lerp(1.f, x / y, _Match), _ScaleBase.y * std::lerp(y / x, 1.f, _Match)};
    if (_KeepAspect) scale.x = scale.y = std::lerp(scale.x, scale.y, _Match);
    GetNode().SetLocalScale(scale);
    _MatchSynced = _Match;
}

void StdScreen::Started() {
    m_LeftFill->SetActive(true);
    m_RightFill->SetActive(true);
}

void RtAnchorOffseter::Enabled() {
    // The flag keeps a later enabling from adding the offsets again.
    if (!UIMgr::IsNotch() || std::exchange(_IsOffseted, true) || !GetNode().HasRect()) return;
    GetNode().SetAnchored(GetNode().Anchored() + _NotchAnchorPosOffset);
    GetNode().SetSize(GetNode().Size() + _NotchAnchorSizeOffset);
}

}  // namespace Game
