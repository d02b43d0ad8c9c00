#pragma once
#include <deque>
#include <vector>

#include "Engine/Draw/Screen.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// The one camera. It looks at its node's position and sees `halfHeight` world units up and down.
class Camera : public Component {
public:
    static Camera* Main();
    float HalfHeight() const { return halfHeight; }
    void SetHalfHeight(float units);
    /// What it sees on the current screen.
    View GetView() const;
    /// The point of the world under a point of the screen; its z is the camera's own.
    Vec3 ToWorld(ScreenPoint point) const;
    ScreenPoint ToScreen(Vec3 point) const;

    /// What happens to the whole picture (see CameraEffects.h).
    const Lens& GetLens() const { return lens; }
    void SetLens(const Lens& wanted);

    /// How large an interface unit is in the world: 0.01 on phones.
    float interfaceUnit = 0.01f;

private:
    void Enabled() override;
    void Disabled() override;
    float halfHeight = 5.69f;
    Lens lens;

    DESCRIBE(Camera, Component, halfHeight)
};

/// Puts all that can be seen in order and hands it to the draw list.
class Stage : public System {
public:
    static constexpr Phase FramePhase = Phase::Draw;

    struct Entry {
        Drawable* drawable;
        /// The canvas, mask and group right above it, or null.
        Canvas* canvas;
        RectMask* mask;
        CanvasGroup* group;
        Sorting sorting;
    };
    /// All active drawables from below to the top, as the tree is now.
    const std::vector<Entry>& Order();

    /// What the last frame shows. The version changes whenever it was drawn anew.
    const DrawList& List() const { return list; }
    uint64_t Version() const { return version; }

    /// Draws the node with all below it as it is seen now, without what is around it.
    void DrawAlone(const Node& node, DrawList& into);

    void Step(Scene& scene) override;

private:
    /// What is sorted as one: the whole picture, a canvas or a sorting group.
    struct Unit {
        struct Item {
            Sorting sorting;
            float z;
            uint32_t place;  // of a drawable among all that were found,
            Unit* unit;      // or what is sorted inside
        };
        std::vector<Item> items;
    };
    struct Around;
    Unit& AddUnit(Unit& outer, Sorting sorting, float z);
    void Walk(Node& node, Around around);
    void AddDrawables(const Node& node, const Around& around);
    void Flatten(Unit& unit);
    /// Has the pictures unpacked of what may soon come into view or appear.
    void Foresee(const Rect& view);

    std::vector<Entry> entries;
    // While the order is being made: all drawables as they stand in the tree, and what sorts them.
    std::vector<Entry> found;
    std::deque<Unit> units;
    DrawList list;
    /// What may soon be in it.
    DrawList soon;
    uint64_t version = 0;
};

}  // namespace Engine
