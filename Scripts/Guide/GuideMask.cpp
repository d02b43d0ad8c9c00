#include "Scripts/Guide/GuideMask.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Guide/SortingOrderLayerTool.h"
#include "Scripts/UI/Controls/KKImage.h"

namespace Game {
FOUND_BY_NAME(GuideMask)

using Engine::Tween;

DESCRIBED(BaseGuideMask, Component, _BlockImage)

int32_t GuideMask::_LayerOrderBase() const {
    auto* canvas = _HighlightParent ? _HighlightParent->Get<Engine::Canvas>() : nullptr;
    return canvas ? canvas->GetSorting().order : 0;
}

void GuideMask::ToggleMaskVisible(bool visible) {
    constexpr float FadeTime = 0.5f;
    const float shown = GetNode().IsActive() ? _Canvas->GetAlpha() : 0;
    _FadeTween.Complete();
    if (visible) {
        GetNode().SetActive(true);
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

void GuideMask::SetTarget(BaseGuidePoint& point) {
    SetHighlight(&point.GetNode(), true);
}

void GuideMask::SetHighlight(const Ref<Node>& target, bool isHighligh) {
    std::erase_if(_HightLightings, [](auto& each) { return !each; });
    if (!target) return;
    auto raised = std::ranges::find(_HightLightings, target);
    if (isHighligh) {
        auto carriesIt = [&](auto& other) { return other && other != target && target->IsBelow(*other); };
        if (std::ranges::any_of(_HightLightings, carriesIt)) return;
        SortingOrderLayerTool::ForceSetOrder(target, _LayerOrderBase() + 1, LAYER);
        _HightLightings.push_back(target);
    } else if (raised != _HightLightings.end()) {
        SortingOrderLayerTool::ResetOrder(target);
        _HightLightings.erase(raised);
    }
}

void GuideMask::CancelHighlights() {
    for (auto& target : std::exchange(_HightLightings, {})) SortingOrderLayerTool::ResetOrder(target);
}

}  // namespace Game
