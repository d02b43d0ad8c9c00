#pragma once
#include <vector>

#include "Engine/Scene/Graphic.h"
#include "Scripts/Game.h"

namespace Game {

/// A thick line with round ends through some points.
class MyLineDrawer : public Engine::Graphic {
public:
    /// In its node's units.
    void SetPointer(std::vector<Vec2> points);
    /// 0 0 when there is none.
    Vec3 LastPoint() const { return pointer.empty() ? Vec3{} : Vec3{pointer.back(), 0}; }

private:
    void DrawShapes(Engine::DrawList& list, const Engine::Affine& toWorld, const Color& shade) override;
    bool Covers(const Rect&) const override { return pointer.size() > 1; }

    std::vector<Vec2> pointer;
    /// Half the width.
    float radio = 30;
    /// How finely the ends are rounded; 0 leaves them flat.
    int32_t headPointCount = 7;

    DESCRIBE(MyLineDrawer, Graphic, radio, headPointCount)
};

/// A bar that fills along a path with corners.
class CustomerProgress : public Component {
public:
    float value() const { return m_value; }
    void SetValue(float share);
    /// How far it is filled, as a place in the world.
    Vec3 End() const;

private:
    void Created() override { SetValue(m_value); }
    std::vector<Vec2> Corners() const;

    float m_value = 0;
    Ref<MyLineDrawer> line;
    std::vector<Ref<Node>> points;

    DESCRIBE(CustomerProgress, Component, m_value, line, points)
};

}  // namespace Game
