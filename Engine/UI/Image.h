#pragma once
#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Delegate.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Scene/Graphic.h"

namespace Engine {

/// The side from which a partly full image is filled.
enum class FillFrom : int32_t { Left, Right, Bottom, Top };
DESCRIBE_ENUM(FillFrom, Left, Right, Bottom, Top)

/// A drawing in a screen or a room. It is stretched over its node's rectangle, borders keeping their width;
/// on a node without one it has its own size. Without a drawing it is a plain rectangle, and nothing while
/// its first one is on its way.
class Image : public Graphic {
public:
    const AssetRef<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(AssetRef<Sprite> wanted);
    /// A callback for a drawing that is still on its way. Only the latest one counts, and none after another
    /// drawing was set; `shown` runs when it has arrived.
    Delegate<const AssetRef<Sprite>&> AwaitSprite(Delegate<> shown = {});

    bool IsFilled() const { return filled; }
    float Fill() const { return fill; }
    /// How much of it shows, 0 to 1. From the first call on it is an image of the filled kind.
    void SetFill(float share);

protected:
    void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) override;
    Rect Area() const override;
    bool CanBeForeseen() const override { return true; }

private:
    void DrawFilled(DrawList& list, const Affine& toWorld, const Color& shade);

    AssetRef<Sprite> sprite;
    bool keepAspect = false, filled = false, awaits = false;
    float fill = 1;
    FillFrom fillFrom = FillFrom::Left;
    uint32_t request = 0;

    DESCRIBE(Image, Graphic, sprite, keepAspect, filled, fill, fillFrom)
};

}  // namespace Engine
