/*
 * Draws a bar that fills along a bent path. SetValue measures the path through the points, cuts it
 * off at the wanted share and hands the covered corners to the line, which draws a rounded piece
 * between each two neighbours. End turns the last covered point back into a place in the world, so
 * it follows the latest SetValue.
 */
#include "Scripts/Competition/Duel/CustomerProgress.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Game {
FOUND_BY_NAME(MyLineDrawer)
FOUND_BY_NAME(CustomerProgress)

// ---- the line

void MyLineDrawer::SetPointer(std::vector<Vec2> points) {
    pointer = std::move(points);
    MarkChanged();
}

void MyLineDrawer::DrawShapes(Engine::DrawList& list, const Engine::Affine& toWorld, const Color& shade) {
    const auto color = Engine::ToRgba(shade);
    // With headPointCount 7 each end has 8 steps and 9 corners, 18 for the piece; with 0 it has 2
    // corners, and the piece is a plain rectangle.
    const int steps = headPointCount + 1;
    for (size_t i = 0; i + 1 < pointer.size(); i++) {
        const Vec2 from = pointer[i], to = pointer[i + 1], way = to - from;
        const float length = std::hypot(way.x, way.y);
        // Two equal points have no direction, and the next step would divide by zero.
        if (length == 0) continue;
        // Once around the piece: half a circle at each end, or only its two corners.
        const Vec2 along = way * (radio / length), aside{-along.y, along.x};
        const int count = 2 * (steps + 1);
        auto space = list.Reserve(nullptr, count, (count - 2) * 3);
        for (int corner = 0; corner < count; corner++) {
            const bool isFar = corner > steps;
            const float turn = std::numbers::pi_v<float> * float(corner % (steps + 1)) / float(steps);
            const float side = isFar ? -1.f : 1.f;
            const Vec2 place =
                (isFar ? to : from) + aside * (side * std::cos(turn)) - along * (side * std::sin(turn));
            space.vertices[corner] = {toWorld * place, color, {}};
        }
        // The outline is convex, so a fan from corner 0 fills it: 18 corners give 16 triangles.
        for (int corner = 2; corner < count; corner++)
            for (int each : {0, corner - 1, corner}) *space.indices++ = space.first + each;
    }
}

// ---- the bar

// All in units of its own node: the pop around it grows and shrinks.
std::vector<Vec2> CustomerProgress::Corners() const {
    std::vector<Vec2> corners;
    for (auto& point : points) corners.push_back(GetNode().FromWorld(point->WorldPosition()).XY());
    return corners;
}

void CustomerProgress::SetValue(float share) {
    m_value = std::clamp(share, 0.f, 1.f);
    const auto corners = Corners();
    float left = 0;
    auto length = [&](size_t i) {
        const Vec2 way = corners[i + 1] - corners[i];
        return std::hypot(way.x, way.y);
    };
    // From here left is the length still to cover. Pieces of 100 and 300 at 0.5 give 200: the
    // first is covered whole, the second to a third.
    for (size_t i = 0; i + 1 < corners.size(); i++) left += length(i) * m_value;
    std::vector<Vec2> covered;
    // At 0 the loop never runs, and the line gets no points at all.
    for (size_t i = 0; i + 1 < corners.size() && left > 0; i++) {
        if (covered.empty()) covered.push_back(corners[i]);
        const float piece = length(i);
        covered.push_back(corners[i] + (corners[i + 1] - corners[i]) * std::min(1.f, left / piece));
        left -= piece;
    }
    line->SetPointer(std::move(covered));
}

Vec3 CustomerProgress::End() const {
    const Vec2 end = line->GetNode().ToWorld() * line->LastPoint().XY();
    return {end, GetNode().WorldPosition().z};
}

}  // namespace Game
