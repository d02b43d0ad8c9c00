#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Describe.h"
#include "Tools/Packer/Sound/Wave.h"

namespace Packer {

using Engine::Plain;

enum class Tone { Sine, Triangle, Square, Saw, Noise };
DESCRIBE_ENUM(Tone, Sine, Triangle, Square, Saw, Noise)

/// A value over time: pairs of seconds and value, joined by straight lines. Empty means the usual value.
using Curve = std::vector<std::vector<float>>;
float ValueAt(const Curve& curve, float seconds, float usual);

/// One voice of a sound: a tone, how it begins and fades, and what happens to it on the way.
struct Layer {
    Tone tone = Tone::Sine;
    /// Notes such as "c5 e5 g5", `step` seconds apart; "." is a rest.
    std::string notes = "c5";
    float step = 0.1f, at = 0;
    float volume = 1, pan = 0;
    /// Seconds to swell, to be held, and to fade to a thousandth after that.
    float attack = 0.003f, hold = 0, decay = 0.3f;
    /// Seconds in which it fades to a thousandth while it is held, as struck strings do. 0: it stays.
    float ring = 0;
    /// Halftones added over the time of a note, and a trembling of so many halftones.
    Curve bend;
    float vibrato = 0, vibratoRate = 5.5f;
    /// A second oscillator that bends the first: its frequency as a multiple, its strength, how fast it
    /// fades.
    float fm = 0, fmRatio = 1, fmDecay = 0.2f;
    /// Two voices, this many hundredths of a halftone apart, left and right.
    float detune = 0;
    /// Cutoff frequencies.
    Curve lowpass, highpass;
    float resonance = 0.7f;

    DESCRIBE(Layer, Plain, tone, notes, step, at, volume, pan, attack, hold, decay, ring, bend, vibrato,
             vibratoRate, fm, fmRatio, fmDecay, detune, lowpass, highpass, resonance)
};

/// The recipe of a sound effect.
struct SoundRecipe {
    std::vector<Layer> layers;
    /// Echoes: seconds apart, each so much softer; the first so loud.
    float echoTime = 0.15f, echoFade = 0.4f, echo = 0;
    /// The room around it and how much of it is heard.
    float roomSize = 0.3f, room = 0;
    /// A loop lasts exactly this many seconds and joins its ends. 0: played once, as long as it sounds.
    float loop = 0;
    /// How loud it seems, in LUFS.
    float loudness = -18;

    DESCRIBE(SoundRecipe, Plain, layers, echoTime, echoFade, echo, roomSize, room, loop, loudness)
};

/// "a4" is 69. Throws std::invalid_argument when it is no note.
int KeyOf(const std::string& note);
/// One note of a layer. `hold` counts instead of the layer's own unless it is negative.
Wave RenderNote(const Layer& layer, float key, float hold = -1);
Wave RenderSound(const SoundRecipe& recipe);

}  // namespace Packer
