/*
 * Records where the node has been and draws it as a ribbon that narrows and fades with age.
 * LateUpdate ages and drops points before it adds or renews the head, so the head is at age 0
 * afterwards. Below two points nothing is drawn.
 */
#include "Engine/Motion/Trail.h"

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
FOUND_BY_NAME(Trail)

void Trail::Clear() {
    if (!way.empty()) MarkChanged();
    way.clear();
}

void Trail::LateUpdate() {
    float passed = GetScene().Time().delta;
    for (Point& point : way) point.age += passed;
    std::erase_if(way, [this](const Point& point) { return point.age > seconds; });
    Vec2 here = GetNode().WorldPosition().XY();
    // An empty way counts as moved, so back() has a point below. At rest the last point is renewed
    // and the tail runs into it.
    bool moved = way.empty() || way.back().place != here;
    if (way.size() > 1 || moved) MarkChanged();
    if (moved)
        way.push_back({here, 0});
    else
        way.back().age = 0;
}

void Trail::Draw(DrawList& list, const Color& shade) {
    if (way.size() < 2) return;
    int count = int(way.size());
    float half = width / 2 * Length(GetNode().ToWorld().Up());
    DrawList::Space space = list.Reserve(nullptr, count * 2, (count - 1) * 6);
    for (int i = 0; i < count; i++) {
        const Point& point = way[size_t(i)];
        Vec2 along = way[size_t(std::min(i + 1, count - 1))].place - way[size_t(std::max(i - 1, 0))].place;
        float length = Length(along), left = 1 - point.age / seconds;
        Vec2 aside = length > 0 ? Vec2{-along.y, along.x} * (half * left / length) : Vec2();
        Vertex::Rgba color = ToRgba(shade.WithAlpha(shade.a * left));
        space.vertices[i * 2] = {point.place + aside, color, {}};
        space.vertices[i * 2 + 1] = {point.place - aside, color, {}};
    }
    // Two triangles for each piece between neighbours: 3 points make 6 vertices and 12 indices.
    for (int i = 0; i + 1 < count; i++)
        for (int offset : {0, 1, 3, 0, 3, 2}) *space.indices++ = space.first + i * 2 + offset;
}

}  // namespace Engine
