#pragma once
#include <vector>

#include "Engine/Scene/Drawable.h"

namespace Engine {

/// The tail that a flying thing draws behind it: as wide and in the colour of the thing at its head, thin and
/// clear at its end.
class Trail : public Drawable {
public:
    /// Forgets the way so far, as before a jump to another place.
    void Clear();

    /// How long the way stays to be seen, and how wide it is at its head (interface units).
    float seconds = 0.3f, width = 16;

protected:
    void Enabled() override { Clear(); }
    void LateUpdate() override;
    void Draw(DrawList& list, const Color& shade) override;

private:
    struct Point {
        Vec2 place;
        float age;
    };
    /// The oldest first.
    std::vector<Point> way;

    DESCRIBE(Trail, Drawable, seconds, width)
};

}  // namespace Engine
