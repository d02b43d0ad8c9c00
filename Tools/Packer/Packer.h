#pragma once
#include <filesystem>

#include "Tools/Packer/Problems.h"

namespace Packer {

struct Settings {
    std::filesystem::path assets, icons, soundFont, bundles, cache;
    /// Pixels per interface unit.
    float density = 2;
};

/// Turns the assets into one file per bundle. Writes nothing when there are problems; a bundle that did not
/// change is left as it is. Returns the number of bundles written.
int Pack(const Settings& settings, Problems& problems);

}  // namespace Packer
