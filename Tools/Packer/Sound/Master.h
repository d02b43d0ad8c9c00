#pragma once
#include <string>

#include "Tools/Packer/Sound/Wave.h"

namespace Packer {

/// How loud a sound seems, in LUFS: by its loudest moment, or by the whole of it, rests not counted.
enum class Measure { LoudestMoment, Whole };
float LoudnessOf(const Wave& wave, Measure measure);
/// What to multiply a sound with to change its loudness from one level to another. Silence stays as it is.
float GainFor(float from, float to);
/// Brings a sound to a loudness without letting its peaks clip.
void SetLoudness(Wave& wave, float loudness, Measure measure);

/// A sound as bundles keep it: effects as samples, ready to be heard; music as Ogg Vorbis. A loop is told its
/// neighbourhood on both ends, so that the coding joins them smoothly.
std::string EncodeEffect(const Wave& wave);
std::string EncodeMusic(const Wave& loop);

}  // namespace Packer
