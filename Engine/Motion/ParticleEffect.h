#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Core/Math.h"
#include "Engine/Motion/Curve.h"

namespace Engine {

/// Sparks, confetti, hearts: what flies out, how much of it, and what becomes of it. Written as
/// NAME.particles.json; lengths are interface units, and most numbers may be a range: [least, most].
struct ParticleEffect {
    static constexpr std::string_view AssetKind = "particles";
    /// Throws std::runtime_error saying what does not fit.
    static ParticleEffect FromJson(std::string_view text);

    struct Range {
        float least = 0, most = 0;
        float Pick() const;
    };
    enum class Shape { Circle, Ring, Box };
    struct Burst {
        float time;
        Range count;
    };
    struct Emitter {
        /// Each particle is one of these.
        std::vector<std::string> sprites;
        std::vector<Burst> bursts;
        /// So many in a second, between its begin and its end.
        float rate = 0, begin = 0, end = 0;

        /// Where they are born around the node.
        Shape shape = Shape::Circle;
        Vec2 size;
        Range life{1, 1}, speed, scale{1, 1}, turn, spin;
        /// Degrees, counter-clockwise from the right; `outwards` counts them from the way out of the shape.
        Range direction{0, 360};
        bool outwards = false;
        Vec2 gravity;
        /// The share of its speed that it loses in a second, roughly.
        float drag = 0;
        std::vector<Color> tints;

        /// From birth (0) to death (1); empty where nothing changes.
        Curve scaleOver, alphaOver;
        std::array<Curve, 3> colorOver;
        /// Adds its light to what lies behind.
        bool glows = false;
        /// They go along with the node; else they stay where they were born.
        bool follows = false;
    };

    float length = 1;
    bool loop = false;
    std::vector<Emitter> emitters;
};

}  // namespace Engine
