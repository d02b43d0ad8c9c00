#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Drawable.h"
#include "Scripts/Game.h"

namespace Game {

class BaseGuidePoint;
class KKImage;

/// Darkens the screen while a guide runs, and lets nothing be touched but what is raised above it.
class BaseGuideMask : public Component {
public:
    virtual void ToggleMaskVisible(bool visible) = 0;
    virtual void ToggleMaskColor(bool isClear) = 0;
    virtual void SetTarget(BaseGuidePoint& point) = 0;
    virtual void SetHighlight(const Ref<Node>& target, bool isHighligh) = 0;
    virtual void CancelHighlights() = 0;
    void SetHighlights(const std::vector<Ref<Node>>& targets, bool isHighligh) {
        for (auto& target : targets) SetHighlight(target, isHighligh);
    }

    bool isFading = false;

protected:
    /// Fills the screen and takes all touches.
    Ref<KKImage> _BlockImage;

    DESCRIBE_LATER(BaseGuideMask, Component)
};

/// The mask of the game. What it raises gets an order right above its own.
class GuideMask : public BaseGuideMask {
public:
    /// Fades, and goes on from how dark it is now.
    void ToggleMaskVisible(bool visible) override;
    void ToggleMaskColor(bool isClear) override;
    void SetTarget(BaseGuidePoint& point) override;
    /// What hangs on something raised is bright already.
    void SetHighlight(const Ref<Node>& target, bool isHighligh) override;
    void CancelHighlights() override;

    int32_t _LayerOrderBase() const;
    const Ref<Node>& HighlightParent() const { return _HighlightParent; }

private:
    static constexpr const char* LAYER = "UI";

    void Enabled() override;
    static void Release(const Ref<Node>& target);

    Ref<Node> _HighlightParent;
    /// Also those that are bright because they hang on another. One raised twice stands here twice.
    std::vector<Ref<Node>> _HightLightings;
    Ref<Engine::CanvasGroup> _Canvas;
    Engine::Tween _FadeTween;

    DESCRIBE(GuideMask, BaseGuideMask, _HighlightParent, _Canvas)
};

}  // namespace Game
