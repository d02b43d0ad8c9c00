/*
 * Holds the operations on finished or growing waves: mixing one into another, filtering sample by
 * sample, and reverberation. Filter keeps its state between calls, so one filter serves one stream
 * of samples, in order; Reverb keeps all of its state within the call.
 */
#include "Tools/Packer/Sound/Wave.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Packer {

using Engine::Frame;

void AddInto(Wave& whole, const Wave& part, size_t start, bool loop, float volume) {
    if (!loop && whole.size() < start + part.size()) whole.resize(start + part.size());
    // An empty loop has no place to put anything, and the remainder below would divide by 0.
    if (whole.empty()) return;
    for (size_t i = 0; i < part.size(); ++i) {
        // Wraps only in a loop: four frames from 8 on in a loop of ten land on 8, 9, 0 and 1.
        Frame& frame = whole[(start + i) % whole.size()];
        frame.left += part[i].left * volume;
        frame.right += part[i].right * volume;
    }
}

float Filter::Step(float in, float cutoff) {
    // A state variable filter that stays sound up to half the sample rate.
    float g = std::tan(std::numbers::pi_v<float> * std::clamp(cutoff, 10.f, Rate * 0.45f) / Rate);
    float high = (in - (damping + g) * band - low) / (1 + g * (g + damping));
    float middle = g * high + band;
    // `band` and `low` are left ready for the next sample, so this order matters: `bottom` still
    // needs the old `low`.
    band = g * high + middle;
    float bottom = g * middle + low;
    low = g * middle + bottom;
    return kind == Kind::Low ? bottom : high;
}

Wave Reverb(const Wave& dry, float size, size_t tail) {
    // Eight delays whose ends are mixed and fed back; each turn loses some treble.
    constexpr std::array<float, 8> seconds = {0.0297f, 0.0341f, 0.0371f, 0.0411f,
                                              0.0437f, 0.0533f, 0.0613f, 0.0677f};
    float scale = 0.4f + size, life = 0.25f + 2.2f * size * size;
    std::array<std::vector<float>, 8> lines;
    std::array<size_t, 8> at{};
    std::array<float, 8> damped{}, decay{};
    for (size_t i = 0; i < 8; ++i) {
        lines[i].assign(size_t(seconds[i] * scale * Rate), 0);
        // What goes round this delay falls to a thousandth within `life` seconds, so longer delays
        // lose more each turn and all die away together.
        decay[i] = std::pow(0.001f, seconds[i] * scale / life);
    }
    Wave wet(dry.size() + tail);
    for (size_t n = 0; n < wet.size(); ++n) {
        Frame in = n < dry.size() ? dry[n] : Frame{};
        std::array<float, 8> ends;
        float sum = 0;
        for (size_t i = 0; i < 8; ++i) {
            damped[i] += 0.55f * (lines[i][at[i]] - damped[i]);
            ends[i] = damped[i] * decay[i];
            sum += ends[i];
        }
        wet[n] = {ends[0] - ends[2] + ends[4] - ends[6], ends[1] - ends[3] + ends[5] - ends[7]};
        for (size_t i = 0; i < 8; ++i) {
            // Taking a quarter of the sum from each of eight ends mixes them without adding or
            // losing energy; only `decay` and the damping let the room fade.
            lines[i][at[i]] = (i % 2 ? in.right : in.left) * 0.5f + ends[i] - sum / 4;
            at[i] = (at[i] + 1) % lines[i].size();
        }
    }
    return wet;
}

}  // namespace Packer
