#pragma once
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Engine {
class Animator;
class PolygonCollider;
}  // namespace Engine

namespace Game {

/// An image that is touched only inside the polygon beside it.
class PolygonClickImage : public KKImage {
public:
    bool IsHit(Vec2 world) const override;

private:
    mutable Ref<Engine::PolygonCollider> _polygon;

    DESCRIBE(PolygonClickImage, KKImage)
};

/// A six-sided tile. It breaks after two taps on it or beside it, a hard one after three.
class TileItem : public Component {
public:
    int32_t TouchNum() const { return touchNum; }
    void SetTouchNum(int32_t taps);
    void SetGray(bool isGray);
    /// One tap less: it cracks, and with the last one it breaks.
    void CutDounTouchNum();
    /// It is broken. What it covered can be touched at once, though its pieces still fly.
    void Destroy();

    Delegate<TileItem&> OnClick;
    /// Its cell.
    int32_t x = 0, y = 0;

private:
    void Created() override;

    /// How it looks with one tap left, with two and with three.
    std::vector<Engine::AssetRef<Engine::Sprite>> _hexSpr;
    Ref<KKImage> _Image;
    Ref<UIButton> _UIBtn;
    Ref<Engine::Animator> anim;
    int32_t touchNum = 0;

    DESCRIBE_LATER(TileItem, Component)
};

}  // namespace Game
