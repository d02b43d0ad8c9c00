#pragma once
#include <filesystem>
#include <optional>
#include <string>

namespace Backend {

/// A folder of tables that a developer build of the game fetches instead of its own.
class ConfigFolder {
public:
    explicit ConfigFolder(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// The list of all tables with their digests, as JSON. Its stamp is that of the newest file.
    std::string Index() const;
    /// The text of one table, or nothing.
    std::optional<std::string> Read(const std::string& name) const;

private:
    std::filesystem::path folder;
};

}  // namespace Backend
