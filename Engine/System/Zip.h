#pragma once
#include <cstdint>
#include <ctime>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct zip;

namespace Engine {

/// One file or folder of an archive.
struct ZipEntry {
    uint64_t index = 0;
    std::string name;  ///< as written in the archive: check it before you make a path of it
    uint64_t size = 0;
    std::time_t time = 0;
    bool isLink = false;
};

/// Reads a zip archive entry by entry. A missing or damaged archive, one that unpacks to far more than any of
/// ours and a wrong password are thrown as std::runtime_error.
class ZipReader {
public:
    explicit ZipReader(const std::filesystem::path& archive, const std::string& password = "");

    /// In the archive's order.
    const std::vector<ZipEntry>& Entries() const { return entries; }
    std::string Read(const ZipEntry& entry) const;

private:
    std::unique_ptr<zip, void (*)(zip*)> archive;
    std::vector<ZipEntry> entries;
};

/// Makes a zip archive. An older one of that name stays as it is until Finish.
class ZipWriter {
public:
    /// Level 1 is quick, 9 packs best.
    explicit ZipWriter(std::filesystem::path archive, int level = 9);

    void Add(const std::string& name, std::string_view bytes, std::time_t time);
    /// Writes the archive. Whatever fails is thrown as std::runtime_error.
    void Finish();

private:
    std::filesystem::path path;
    int level;
    std::unique_ptr<zip, void (*)(zip*)> archive;
};

}  // namespace Engine
