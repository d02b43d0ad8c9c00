#pragma once
#include <filesystem>

#include "Engine/System/Preferences.h"

/// What outlives the game: a folder of its own, and small values by key.
namespace K_SDK::Storage {

/// The folder that the game may write to. Ends without a slash.
const std::filesystem::path& PersistentFolder();
Engine::Preferences& Preferences();

/// Takes another folder from now on, preferences included. Before any other thread runs.
void Use(const std::filesystem::path& folder);

}  // namespace K_SDK::Storage
