#pragma once
#include <vector>

#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"
#include "Scripts/Game.h"

namespace Game {

/// Every plain image of the game.
class KKImage : public Engine::Image {
public:
    /// Its place among all that is drawn, counted from below; -1 when it is not.
    int depth() const { return DrawIndex(); }

    DESCRIBE(KKImage, Image)
};

/// Lets touches reach a canvas: the one graphic on top under the finger.
class KKGraphicRaycaster : public Engine::Raycaster {
    DESCRIBE(KKGraphicRaycaster, Raycaster)
};

/// A round picture that shows a share of itself in colour, counter-clockwise from the right; the rest is
/// grey.
class KKCircleImage : public Engine::Image {
public:
    bool IsHit(Vec2 world) const override;

protected:
    void DrawShapes(Engine::DrawList& list, const Engine::Affine& toWorld, const Color& shade) override;

private:
    int32_t segements = 50;
    /// The share in colour, from 0 to 1.
    float showPercent = 1;
    /// Only the circle itself is hit, not the corners around it.
    bool accurateRaycast = false;

    DESCRIBE(KKCircleImage, Image, segements, showPercent, accurateRaycast)
};

}  // namespace Game
