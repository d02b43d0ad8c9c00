/*
 * Renders sound effects from nothing but numbers. RenderSound walks through each layer's notes,
 * has RenderNote build every note sample by sample from an oscillator, filters and fading, and
 * lays the results into one wave; echoes and then the room are added on top. Times are in seconds
 * and become frames by multiplying with Rate. Oscillators and filters carry state from sample to
 * sample, so each voice of a note has its own.
 */
#include "Tools/Packer/Sound/Synth.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>

namespace Packer {

using Engine::Frame;

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;

float Fraction(float phase) {
    return phase - std::floor(phase);
}

/// Rounds off the jump of a saw or square at the start of each period, which would else whistle.
float Rounded(float phase, float step) {
    // Just after the jump this runs from -1 to 0, just before it from 0 to 1. Taken from a saw,
    // which leaps from 1 to -1, both sides meet at 0.
    if (phase < step) return (phase / step) * (2 - phase / step) - 1;
    if (phase > 1 - step) return ((phase - 1) / step) * ((phase - 1) / step + 2) + 1;
    return 0;
}

struct Oscillator {
    Tone tone;
    float phase = 0, bender = 0;
    std::minstd_rand random{1};

    // Gives the sample after moving on by one frame. `phase` and `bender` count periods from 0 to
    // 1, so they keep their precision however long the note is.
    float Step(float frequency, float fm, float fmRatio) {
        float step = frequency / Rate;
        phase = Fraction(phase + step);
        bender = Fraction(bender + step * fmRatio);
        float bent = Fraction(phase + fm * std::sin(Turn * bender) / Turn);
        switch (tone) {
            case Tone::Sine:
                return std::sin(Turn * bent);
            case Tone::Triangle:
                // The quarter added makes it start at 0 and rise as the sine does: 0.25 gives 1,
                // 0.75 gives -1.
                return 1 - 4 * std::abs(Fraction(bent + 0.25f) - 0.5f);
            case Tone::Saw:
                return 2 * bent - 1 - Rounded(bent, step);
            case Tone::Square:
                return (bent < 0.5f ? 1.f : -1.f) + Rounded(bent, step) -
                       Rounded(Fraction(bent + 0.5f), step);
            case Tone::Noise:
                // Pitch has no effect here. The generator starts from the same seed in every
                // oscillator, so a recipe renders the same noise each time.
                return float(random()) / float(random.max()) * 2 - 1;
        }
        return 0;
    }
};

}  // namespace

float ValueAt(const Curve& curve, float seconds, float usual) {
    if (curve.empty()) return usual;
    // The points must stand in order of time. The first one later than `seconds` ends the stretch;
    // before the first point and after the last their own values hold. With {0, 100} and {2, 300},
    // second 1 gives 200.
    auto next = std::ranges::find_if(curve, [&](const auto& point) { return point.at(0) > seconds; });
    if (next == curve.begin()) return next->at(1);
    const auto& before = *(next - 1);
    if (next == curve.end()) return before.at(1);
    return std::lerp(before.at(1), next->at(1), (seconds - before[0]) / (next->at(0) - before[0]));
}

int KeyOf(const std::string& note) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // a to g
    char letter = note.empty() ? ' ' : char(std::tolower(note[0]));
    size_t at = 1;
    if (letter < 'a' || letter > 'g') throw std::invalid_argument("\"" + note + "\" is no note");
    int key = steps[letter - 'a'];
    // The first letter is already taken as the note, so in "bb3" only the second b lowers: 11 - 1
    // + 12 * 4 = 58.
    for (; at < note.size() && (note[at] == '#' || note[at] == 'b'); ++at) key += note[at] == '#' ? 1 : -1;
    // Exactly one digit, the octave, must end the note; "c" and "c10" are both refused.
    if (at + 1 != note.size() || !std::isdigit(note[at]))
        throw std::invalid_argument("\"" + note + "\" is no note");
    return key + 12 * (note[at] - '0' + 1);
}

Wave RenderNote(const Layer& layer, float key, float hold) {
    if (hold < 0) hold = layer.hold;
    constexpr float release = 0.004f;
    float length = layer.attack + hold + layer.decay;
    // The few milliseconds of `release` come after the decay and lead what is left down to 0, so
    // that the end does not click.
    Wave wave(size_t((length + release) * Rate));
    int voices = layer.detune > 0 ? 2 : 1;
    for (int voice = 0; voice < voices; ++voice) {
        float side = voices == 1 ? 0 : voice * 2.f - 1;
        float pan = std::clamp(layer.pan + side * 0.7f, -1.f, 1.f);
        // The squares of both sides add up to 1, so a note keeps its power wherever it is placed;
        // in the middle each side gets about 0.71.
        float left = std::sqrt((1 - pan) / 2), right = std::sqrt((1 + pan) / 2);
        // The second voice starts elsewhere in its period, so the two do not begin in step.
        Oscillator oscillator{layer.tone, voice * 0.37f};
        Filter low{Filter::Kind::Low, layer.resonance}, high{Filter::Kind::High, layer.resonance};
        for (size_t i = 0; i < wave.size(); ++i) {
            float t = float(i) / Rate;
            // The trembling grows to its full width over the first quarter of a second.
            float tremble = layer.vibrato * std::sin(Turn * layer.vibratoRate * t) * std::min(1.f, t * 4);
            // Each voice moves by half the detuning: at 10 they lie 0.05 halftones below and above
            // the key. Key 69 is 440 Hz.
            float halftones = key - 69 + ValueAt(layer.bend, t, 0) + tremble + side * layer.detune / 200;
            float fm = layer.fm * std::exp(-6.9f * t / std::max(layer.fmDecay, 0.001f));
            float sample = oscillator.Step(440 * std::exp2(halftones / 12), fm, layer.fmRatio);
            if (!layer.lowpass.empty()) sample = low.Step(sample, ValueAt(layer.lowpass, t, 0));
            if (!layer.highpass.empty()) sample = high.Step(sample, ValueAt(layer.highpass, t, 0));

            float level = std::min(1.f, t / std::max(layer.attack, 0.0005f));
            float fading = t - layer.attack - hold;
            // exp(-6.9) is about 0.001, the thousandth at which a fade counts as done.
            if (fading > 0) level *= std::exp(-6.9f * fading / layer.decay);
            if (layer.ring > 0) level *= std::exp(-6.9f * t / layer.ring);
            level *= std::clamp((length + release - t) / release, 0.f, 1.f) * layer.volume / float(voices);
            wave[i].left += sample * level * left;
            wave[i].right += sample * level * right;
        }
    }
    return wave;
}

Wave RenderSound(const SoundRecipe& recipe) {
    bool loop = recipe.loop > 0;
    // Without a loop this is empty and AddInto lengthens it as needed. In a loop the size is fixed
    // here, and whatever sounds past the end wraps round to the beginning.
    Wave wave(size_t(recipe.loop * Rate));
    for (const Layer& layer : recipe.layers) {
        std::istringstream notes(layer.notes);
        // A rest adds nothing, yet `at` still moves on by a step.
        float at = layer.at;
        for (std::string note; notes >> note; at += layer.step)
            if (note != ".") AddInto(wave, RenderNote(layer, float(KeyOf(note))), size_t(at * Rate), loop);
    }
    if (recipe.echo > 0) {
        // Echoes are taken from a copy; read from `wave` itself, they would echo one another.
        const Wave dry = wave;
        float level = recipe.echo;
        // Ends once an echo is too soft to matter, which needs an echoFade below 1. From 0.5 with
        // a fade of 0.4 there are seven echoes.
        for (float at = recipe.echoTime; level > 0.002f; at += recipe.echoTime, level *= recipe.echoFade)
            AddInto(wave, dry, size_t(at * Rate), loop, level);
    }
    if (recipe.room > 0) {
        Wave room = Reverb(wave, recipe.roomSize, size_t(Rate * (0.3f + 2 * recipe.roomSize)));
        AddInto(wave, room, 0, loop, recipe.room);
    }
    return wave;
}

}  // namespace Packer
