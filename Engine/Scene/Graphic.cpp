/*
 * Draws graphics through their node's world matrix and takes touched points back through its
 * inverse, so that subclasses need only supply shapes and an area in the node's units, while
 * outline, greying and burning are added here.
 */
#include "Engine/Scene/Graphic.h"

#include "Engine/Scene/GreyShare.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Graphic)
FOUND_BY_NAME(TouchArea)

bool Graphic::IsHit(Vec2 world) const {
    const Affine& toWorld = GetNode().ToWorld();
    // Shrunk to nothing, it has no inside.
    return toWorld.Determinant() != 0 && Area().Contains(toWorld.Inverse() * world);
}

void Graphic::SetOutline(Vec2 distance, Color color) {
    Change(outline, distance);
    Change(outlineColor, color);
}

void Graphic::Draw(DrawList& list, const Color& shade) {
    const Affine& toWorld = GetNode().ToWorld();
    const Color tinted = shade * tint;
    // The outline goes first so that the shapes cover it, and fades with them by their final
    // alpha.
    if (outline != Vec2()) DrawOutline(list, toWorld, tinted.a);
    const bool hasEffect = grey || dissolved > 0;
    if (hasEffect)
        list.SetEffect({.grey = grey ? GreyShare : 0.f, .dissolved = dissolved, .edge = burnColor});
    DrawShapes(list, toWorld, tinted);
    // Cleared again so that the effect does not reach what is drawn next.
    if (hasEffect) list.SetEffect({});
}

void Graphic::DrawOutline(DrawList& list, const Affine& toWorld, float alpha) {
    const Color around = outlineColor.WithAlpha(outlineColor.a * alpha);
    list.SetEffect({.silhouette = 1, .dissolved = dissolved, .edge = burnColor});
    // With an outline of 2 3, the side -1 1 shifts its copy by -2 3.
    for (Vec2 side : {Vec2{-1, -1}, {-1, 0}, {-1, 1}, {0, -1}, {0, 1}, {1, -1}, {1, 0}, {1, 1}})
        DrawShapes(list, toWorld.At(Scale(side, outline)), around);
    list.SetEffect({});
}

Rect Graphic::Area() const {
    return GetNode().LocalRect();
}

// The box around a turned area is larger than the area, so this may say yes although the area
// itself lies outside the window.
bool Graphic::Covers(const Rect& window) const {
    const Affine& toWorld = GetNode().ToWorld();
    const Rect area = Area();
    // The middle alone answers for most.
    return window.Contains(toWorld * area.Center()) || toWorld.Around(area).Overlaps(window);
}

void MakeTouchable(Node& node) {
    auto* graphic = node.Get<Graphic>();
    (graphic ? *graphic : node.Add<TouchArea>()).raycastTarget = true;
}

}  // namespace Engine
