#pragma once
#include <vector>

#include "Engine/Sound/ClipReader.h"

namespace Packer {

/// Sound in the making, left and right, at 44,100 frames a second.
using Wave = std::vector<Engine::Frame>;
constexpr float Rate = 44100;

/// Adds `part` onto `whole` from `start` on. What reaches beyond the end lengthens it, or, in a loop, goes on
/// at the beginning.
void AddInto(Wave& whole, const Wave& part, size_t start, bool loop, float volume = 1);

/// Takes away what lies above (low) or below (high) a cutoff frequency; resonance above 0.7 stresses what
/// lies around it.
class Filter {
public:
    enum class Kind { Low, High };

    explicit Filter(Kind kind, float resonance = 0.7f) : kind(kind), damping(1 / resonance) {}
    float Step(float in, float cutoff);

private:
    Kind kind;
    float damping, band = 0, low = 0;
};

/// A room around the sound. `size` 0 is a cupboard, 1 a hall. Returns only what the room adds.
Wave Reverb(const Wave& dry, float size, size_t tail);

}  // namespace Packer
