#pragma once
#include "Engine/Draw/DrawList.h"
#include "Engine/Scene/Component.h"

namespace Engine {

/// Rooms lie on Default, the interface on UI above them.
enum class SortingLayer : int32_t { Default, UI };
DESCRIBE_ENUM(SortingLayer, Default, UI)

/// Where something is drawn among all else: layer, then order.
struct Sorting {
    SortingLayer layer = SortingLayer::Default;
    int32_t order = 0;
    bool operator==(const Sorting&) const = default;
};

/// Anything that can be seen. In a room the smaller z lies on top, then the later in the tree. Inside a
/// canvas z does not count: the larger `order` lies on top, sparks at 1 above all controls at 0, then the
/// later in the tree. With `ownSorting` it leaves its canvas and sorts among all canvases.
class Drawable : public Component {
public:
    Drawable() : Component(StagePart::Drawable) {}

    Color GetColor() const { return color; }
    void SetColor(Color tint) { Change(color, tint); }
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

    bool HasOwnSorting() const { return ownSorting; }
    void SetSorting(Sorting wanted);
    /// With what it is drawn now: its own sorting, or that of the canvas or group around it.
    Sorting GetSorting() const;

    /// Whether the masks around it cut it off: a parcel that came through the door stands in front of it.
    void SetMasked(bool on);

    /// Its place in the last picture, counted from below; -1 when it was not drawn.
    int DrawIndex() const;

    /// Whether it would take a touch at that point of the world. Only graphics do (see Graphic.h).
    virtual bool TakesTouch(Vec2) const { return false; }

protected:
    /// Adds its shapes. `shade` is its colour with the alpha of all groups around it.
    virtual void Draw(DrawList& list, const Color& shade) = 0;
    /// What it may cover in the world; it is left out where that can't be seen. By default it is always
    /// drawn.
    virtual bool Covers(const Rect&) const { return true; }
    /// Whether its pictures can be fetched before it comes into view, by drawing it where nobody looks.
    virtual bool CanBeForeseen() const { return false; }
    /// Its looks changed: the next frame must be drawn.
    void MarkChanged();
    /// Gives a part of its looks another value.
    template <class T>
    void Change(T& part, const std::type_identity_t<T>& wanted) {
        if (part == wanted) return;
        part = wanted;
        MarkChanged();
    }
    void FieldsChanged() override { MarkChanged(); }

private:
    friend class Stage;
    Color color;
    bool ownSorting = false, masked = true;
    SortingLayer layer = SortingLayer::Default;
    int32_t order = 0;
    int drawIndex = -1;
    uint32_t drawnIn = 0;

    DESCRIBE(Drawable, Component, color, ownSorting, layer, order, masked)
};

/// Sorts all that hangs below it by its place in the tree. One inside another goes along with it unless it
/// overrides; then it has a layer and an order of its own.
class Canvas : public Component {
public:
    Canvas() : Component(StagePart::Canvas) {}

    bool Overrides() const { return overrides; }
    void SetOverrides(bool on);
    void SetSorting(Sorting wanted);
    void SetOrder(int32_t wanted) { SetSorting({layer, wanted}); }
    /// What it is drawn with, also when that comes from a canvas above.
    Sorting GetSorting() const;

private:
    bool overrides = true;
    SortingLayer layer = SortingLayer::UI;
    int32_t order = 0;

    DESCRIBE(Canvas, Component, overrides, layer, order)
};

/// All that hangs below it is drawn as one piece: nothing else comes in between.
class SortingGroup : public Component {
public:
    SortingGroup() : Component(StagePart::SortingGroup) {}

    void SetSorting(Sorting wanted);
    Sorting GetSorting() const { return {layer, order}; }

private:
    SortingLayer layer = SortingLayer::Default;
    int32_t order = 0;

    DESCRIBE(SortingGroup, Component, layer, order)
};

/// Fades all that hangs below it, and decides whether it can be touched.
class CanvasGroup : public Component {
public:
    CanvasGroup() : Component(StagePart::CanvasGroup) {}

    float GetAlpha() const { return alpha; }
    void SetAlpha(float wanted);
    /// Without it touches pass through all below.
    bool blocksRaycasts = true;
    /// Without it buttons below look and act switched off.
    bool IsInteractable() const { return interactable; }
    /// The next one above it, or null.
    CanvasGroup* Outer() const;

private:
    float alpha = 1;
    bool interactable = true;

    DESCRIBE(CanvasGroup, Component, alpha, blocksRaycasts, interactable)
};

/// Shows what hangs below it only inside its rectangle.
class RectMask : public Component {
public:
    RectMask() : Component(StagePart::RectMask) {}

    /// The visible part: its rectangle and that of the masks around it.
    Rect Window() const { return Clipping().area; }
    ClipArea Clipping() const;
    /// How wide its edges fade out, in its own units.
    void SetSoftness(const ClipArea::Softness& wanted);

private:
    ClipArea Own() const;
    ClipArea::Softness soft;

    DESCRIBE(RectMask, Component)
};

/// The alpha of a group together with those around it.
float AlphaOf(const CanvasGroup* group);

}  // namespace Engine
