#pragma once
#include <cstdint>

#include "Engine/Core/Describe.h"

namespace Kestrum::Core {

/// How this build was made, from the resource "BuildSet". The settings are read on first use, on the main
/// thread, and then stay.
class BuildSetting {
public:
    /// Whether this is a developer build: its code is the one that was set when it was compiled. A build
    /// without such a code has no developer mode.
    static bool IsDB();
    /// Whether the assets come in a package of the app store.
    static bool IsAppBundle();

    /// Reads the settings. A file "sbc" with the code, in the game's folder, makes a release a developer
    /// build at its next start.
    static void InitSetting();

    /// The code set when it was compiled; 0 is none.
    static int32_t developerCode;

private:
    int32_t db = 0;
    bool isAppBundle = false;

    static BuildSetting& Setting();

    DESCRIBE(BuildSetting, Engine::Plain, db, isAppBundle)
};

}  // namespace Kestrum::Core
