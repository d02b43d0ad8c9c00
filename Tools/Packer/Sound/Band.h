#pragma once
#include <filesystem>

#include "Tools/Packer/Sound/Score.h"

namespace Packer {

/// Plays a piece of music and mixes it into a loop whose end runs into its beginning. Throws when the sound
/// font is missing or the score cannot be read.
Wave Perform(const ScoreRecipe& score, const std::filesystem::path& soundFont);

}  // namespace Packer
