#pragma once
#include <filesystem>
#include <memory>
#include <vector>

#include "Engine/Assets/Bundle.h"

/// Draws everything that the game can show, into a folder: the controls, people, the rooms, and all drawings
/// of each bundle with their names.
void DrawSheets(const std::filesystem::path& folder,
                const std::vector<std::unique_ptr<Engine::Bundle>>& bundles);
