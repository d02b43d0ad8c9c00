#pragma once
#include "Scripts/Framework/Files/Storage.h"
#include "Tests/Engine/System/TemporaryFolder.h"

/// An empty folder and empty preferences for the game, until the test ends.
struct TemporaryStorage : TemporaryFolder {
    TemporaryStorage() { K_SDK::Storage::Use(path); }
    ~TemporaryStorage() { K_SDK::Storage::Use(before); }

private:
    std::filesystem::path before = K_SDK::Storage::PersistentFolder();
};
