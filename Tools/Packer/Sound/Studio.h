#pragma once
#include <filesystem>

#include "Tools/Packer/Content.h"

namespace Packer {

/// Reads a sound's or score's source to the end without playing it. Throws std::invalid_argument with what is
/// wrong.
void RehearseSound(const Source& source);
/// Plays it and returns the sound as bundles keep it.
std::string RecordSound(const Source& source, const std::filesystem::path& soundFont);

}  // namespace Packer
