/*
 * Makes a folder with a unique name under the system's temporary path and removes it, contents
 * included, in the destructor; copying is deleted because two owners would both remove it.
 */
#pragma once
#include <unistd.h>

#include <filesystem>
#include <string>

/// An empty folder that is gone after the test.
struct TemporaryFolder {
    std::filesystem::path path;

    TemporaryFolder() {
        // mkdtemp writes over the six X in place, so it needs a string that can be changed.
        std::string name = std::filesystem::temp_directory_path() / "test-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::filesystem::path operator/(const std::string& name) const { return path / name; }
};
