#pragma once
#include "Engine/Scene/Drawable.h"

namespace Engine {

/// Something seen that touches can hit: the base of images and texts. It fills its node's rectangle.
class Graphic : public Drawable {
public:
    /// Whether touches hit it. It then also hides from them what lies beneath, even when it is transparent.
    bool raycastTarget = false;

    /// Whether a touch at that point of the world is on it.
    virtual bool IsHit(Vec2 world) const;
    bool TakesTouch(Vec2 world) const final { return raycastTarget && IsHit(world); }

    bool IsGrey() const { return grey; }
    /// Takes the colours out of it, for what can't be used.
    void SetGrey(bool on) { Change(grey, on); }

    /// The colour in which its edge glows while it burns away.
    void SetBurnColor(Color wanted) { Change(burnColor, wanted); }

    /// A second colour over its own, by which controls show their state.
    Color Tint() const { return tint; }
    void SetTint(Color wanted) { Change(tint, wanted); }

    /// Copies in this colour stand out on all eight sides; none without a distance.
    void SetOutline(Vec2 distance, Color color = {0, 0, 0, 1});

protected:
    void Draw(DrawList& list, const Color& shade) final;
    /// Adds its shapes once, in that colour.
    virtual void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) = 0;
    /// What it covers, in its node's units.
    virtual Rect Area() const;
    bool Covers(const Rect& window) const override;

private:
    void DrawOutline(DrawList& list, const Affine& toWorld, float alpha);

    Color tint;
    bool grey = false;
    /// How much of it has burnt away, 0 to 1. Clips move it.
    float dissolved = 0;
    Color burnColor;
    Vec2 outline;
    Color outlineColor{0, 0, 0, 1};

    DESCRIBE(Graphic, Drawable, raycastTarget, grey, dissolved, burnColor, outline, outlineColor)
};

/// Invisible, but touches hit it: blocks what lies beneath, or gives a control its area.
class TouchArea : public Graphic {
public:
    TouchArea() { raycastTarget = true; }

private:
    void DrawShapes(DrawList&, const Affine&, const Color&) override {}
    bool Covers(const Rect&) const override { return false; }

    DESCRIBE(TouchArea, Graphic)
};

/// Lets touches hit the node: through its own graphic, or through an area of the node's size.
void MakeTouchable(Node& node);

}  // namespace Engine
