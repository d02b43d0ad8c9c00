#pragma once
#include <filesystem>

/// Joins the best pictures of a tour into one, as a JPEG: the one in the README.
void SaveAlbum(const std::filesystem::path& tour, const std::filesystem::path& file);
