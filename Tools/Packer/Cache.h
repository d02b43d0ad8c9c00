#pragma once
#include <filesystem>
#include <functional>
#include <set>
#include <string>

namespace Packer {

/// A name for contents: equal names, equal contents.
std::string Fingerprint(std::string_view contents);

/// Keeps what was slow to make, for all build folders, under the fingerprint of what it was made from.
class Cache {
public:
    explicit Cache(std::filesystem::path folder);

    /// What is kept under `key`; makes and keeps it when there is nothing yet. Any thread may ask.
    std::string Get(const std::string& key, const std::function<std::string()>& make) const;
    void DropAllBut(const std::set<std::string>& keys) const;

private:
    std::filesystem::path folder;
};

}  // namespace Packer
