#pragma once
#include "Engine/Scene/Drawable.h"

namespace Engine {

/// The last look of something that has gone: it fades and sinks away where the thing stood, while the thing
/// itself is hidden or destroyed already. It takes no touches.
class Afterimage : public Drawable {
public:
    static constexpr float Seconds = 0.12f;

    /// Call it right before the node goes. None when there was nothing to see. It fades evenly, so that
    /// together with something like it that comes in its place nothing flickers.
    static Ref<Afterimage> Leave(const Node& going, float endScale = 0.94f);
    /// Shows or hides the node; what it looked like fades.
    static void SetActive(Node& node, bool on);

private:
    void Draw(DrawList& list, const Color& shade) override;

    DrawList look;
    /// From the world in which it was seen to its own node.
    Affine toOwn;

    DESCRIBE(Afterimage, Drawable)
};

}  // namespace Engine
