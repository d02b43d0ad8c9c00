/*
 * Adds up the signed turns between the steps of a finger until they make the wanted number of full
 * circles.
 */
#include "Scripts/Develope/CircleGesture.h"

#include <cmath>
#include <numbers>

#include "Engine/Run/Input.h"

namespace Develope {

using Engine::Vec2;

bool CircleGesture::Draws(const Engine::Input& input, int circles) {
    constexpr float ShortestStep = 0.02f, SharpestTurn = 2;
    const Vec2 finger =
        Vec2{input.Position().x, input.Position().y} * (1 / float(Engine::ScreenSize().width));
    if (!input.Held() || input.Pressed()) {
        *this = {};
        last = finger;
        return false;
    }
    const Vec2 step = finger - last;
    // A short step leaves last where it was, so slow movement adds up until it is long enough.
    if (isDone || Length(step) < ShortestStep) return false;
    // The signed angle from the previous step to this one. From (1, 0) to (0, 1) it is a quarter
    // turn, and four of those make one circle.
    const float turn = std::atan2(way.x * step.y - way.y * step.x, way.x * step.x + way.y * step.y);
    // Whoever turns back scribbles.
    turned = std::abs(turn) > SharpestTurn ? 0 : turned + turn;
    last = finger;
    way = step;
    return isDone = std::abs(turned) >= float(circles) * 2 * std::numbers::pi_v<float>;
}

}  // namespace Develope
