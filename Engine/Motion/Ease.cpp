#include "Engine/Motion/Ease.h"

#include <cmath>
#include <numbers>

namespace Engine {
namespace {
constexpr float Pi = std::numbers::pi_v<float>;

// Four hops that grow towards the end, each four times as high as the one before.
float Bounce(float t) {
    constexpr struct {
        float until, middle, floor;
    } hops[] = {{4, 0, 0}, {8, 6, 0.75f}, {10, 9, 0.9375f}, {11, 10.5f, 0.984375f}};
    float left = (1 - t) * 11;
    int hop = 0;
    while (hop < 3 && left >= hops[hop].until) hop++;
    left -= hops[hop].middle;
    return 1 - hops[hop].floor - left * left / 16;
}

// The In of each family, in the order of the enum. Out is the same backwards.
constexpr float (*families[])(float) = {
    [](float t) { return 1 - std::cos(t * Pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return std::exp2(10 * (t - 1)) * t; },
    [](float t) { return 1 - std::sqrt(1 - t * t); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f); },
    Bounce,
};
}  // namespace

float EaseAt(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    int place = int(ease) - 1;
    auto in = families[place / 3];
    switch (place % 3) {
        case 0:
            return in(t);
        case 1:
            return 1 - in(1 - t);
        default:
            return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

}  // namespace Engine
