#include "Scripts/Guide/GuideMask.h"

#include <algorithm>

#include "Engine/Motion/Afterimage.h"
#include "Engine/UI/ScrollRect.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Guide/SortingOrderLayerTool.h"
#include "Scripts/UI/Controls/KKImage.h"

namespace Game {
FOUND_BY_NAME(GuideMask)

using Engine::Tween;

DESCRIBED(BaseGuideMask, Component, _BlockImage)

namespace {

/// Lies on what is raised in a list: a finger that slides on it pulls no list along. Otherwise what the
/// player is to tap would slide out of sight, or its cell would come to show something else.
class HoldsLists : public Component, public Engine::DragHandler {
    void OnDrag(Engine::PointerEvent&) override {}

    DESCRIBE(HoldsLists, Component)
};

}  // namespace

int32_t GuideMask::_LayerOrderBase() const {
    auto* canvas = _HighlightParent ? _HighlightParent->Get<Engine::Canvas>() : nullptr;
    return canvas ? canvas->GetSorting().order : 0;
}

void GuideMask::Enabled() {
    _Canvas->SetAlpha(0);
    ToggleMaskColor(false);
}

void GuideMask::ToggleMaskVisible(bool visible) {
    constexpr float FadeTime = 0.5f;
    const float shown = GetNode().IsActive() ? _Canvas->GetAlpha() : 0;
    _FadeTween.Complete();
    if (visible) {
        GetNode().SetActive(true);
        _FadeTween.Kill();
        _Canvas->SetAlpha(shown);
        _FadeTween = Tween::Alpha(*_Canvas, 1, FadeTime);
        return Log::i("高亮");
    }
    _Canvas->SetAlpha(1);
    _FadeTween =
        Tween::Alpha(*_Canvas, 0, FadeTime).OnComplete({this, [this] { GetNode().SetActive(false); }});
    CancelHighlights();
    Log::i("取消高亮");
}

void GuideMask::ToggleMaskColor(bool isClear) {
    // As fast as a pop goes with its own mask: together they stay equally dark.
    const float shown = _Canvas->GetAlpha();
    _FadeTween.Complete();
    _Canvas->SetAlpha(shown);
    _FadeTween =
        Tween::Alpha(*_Canvas, isClear ? 0 : 1, Engine::Afterimage::Seconds).Eased(Engine::Ease::Linear);
}

void GuideMask::SetTarget(BaseGuidePoint& point) {
    SetHighlight(&point.GetNode(), true);
}

void GuideMask::SetHighlight(const Ref<Node>& target, bool isHighligh) {
    std::erase_if(_HightLightings, [](auto& each) { return !each; });
    if (!target) return;
    if (isHighligh) {
        auto carriesIt = [&](auto& other) { return other != target && target->IsBelow(*other); };
        if (std::ranges::none_of(_HightLightings, carriesIt))
            SortingOrderLayerTool::ForceSetOrder(target, _LayerOrderBase() + 1, LAYER);
        _HightLightings.push_back(target);
        if (target->GetAbove<Engine::ScrollRect>()) target->GetOrAdd<HoldsLists>();
    } else if (auto raised = std::ranges::find(_HightLightings, target); raised != _HightLightings.end()) {
        Release(target);
        _HightLightings.erase(raised);
    }
}

void GuideMask::CancelHighlights() {
    for (auto& target : std::exchange(_HightLightings, {})) Release(target);
}

void GuideMask::Release(const Ref<Node>& target) {
    SortingOrderLayerTool::ResetOrder(target);
    if (auto* holds = target ? target->Get<HoldsLists>() : nullptr) holds->Destroy();
}

}  // namespace Game
