#pragma once
#include <filesystem>

namespace Engine {

/// Keeps a folder for this process alone, and makes it when it is missing. Ends with the process, however
/// that ends.
class Claim {
public:
    /// Throws std::system_error when another process has the folder, or when nothing can ever be written
    /// there. A disk that is full may have room later.
    explicit Claim(const std::filesystem::path& folder);
    ~Claim();
    Claim(const Claim&) = delete;
    Claim& operator=(const Claim&) = delete;

private:
    int file;
};

}  // namespace Engine
