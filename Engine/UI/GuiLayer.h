#pragma once
#include <memory>
#include <string>

#include "Engine/Core/Delegate.h"
#include "Engine/Scene/Graphic.h"

namespace Engine {

/// The layer of the developer's tools, above all that the game shows. Its listeners draw it anew in every
/// frame, with Dear ImGui:
///
///     layer.onDraw.Add([&] {
///         if (ImGui::Button("金币 +1000")) bag.Add("Coin", 1000);
///     });
///
/// Places are those of a screen of 640 × 1138, whatever the real one is. Touches and keys on its windows stay
/// away from the game. What a listener throws ends its drawing, and the next frame begins afresh.
class GuiLayer : public Graphic {
public:
    GuiLayer();
    ~GuiLayer() override;

    Event<> onDraw;
    /// Texts whose characters it must be able to write beside the common Chinese ones. They count from its
    /// first frame, in which the letters are drawn.
    std::string letters;

    bool IsHit(Vec2 world) const override;

private:
    struct Context;
    /// Lets the phone show its keyboard, or no longer.
    void Type(bool wanted);

    void Ready() override;
    void Disabled() override;
    void LateUpdate() override;
    void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) override;
    bool Covers(const Rect&) const override { return true; }

    std::unique_ptr<Context> context;
    bool types = false;

    DESCRIBE(GuiLayer, Graphic)
};

}  // namespace Engine
