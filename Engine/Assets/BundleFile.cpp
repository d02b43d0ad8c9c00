#include "Engine/Assets/BundleFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace Engine {

using nlohmann::json;

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Vec2, x, y)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Rect, x, y, width, height)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Sprite::Border, left, bottom, right, top)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Span, at, length)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Asset, kind, name, data)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Drawing, name, data, width, height, size, cut, border)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex, stamp, assets, drawings)

namespace {

// A bundle file: this word, the length of the index, the index as text, then the contents.
constexpr char Magic[8] = {'B', 'U', 'N', 'D', 'L', 'E', '0', '3'};
constexpr size_t HeaderSize = sizeof(Magic) + sizeof(uint64_t);

}  // namespace

BundleFile::BundleFile(const std::filesystem::path& path) : name(path.filename()) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) throw std::runtime_error("Bundle " + name + ": " + std::strerror(errno));
    struct stat info {};
    fstat(file, &info);
    void* start = info.st_size ? mmap(nullptr, info.st_size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    close(file);
    if (start == MAP_FAILED) throw std::runtime_error("Bundle " + name + " is empty or cannot be read");
    bytes = {static_cast<const char*>(start), static_cast<size_t>(info.st_size)};
    try {
        Read();
    } catch (const std::exception& error) {
        munmap(start, bytes.size());
        throw std::runtime_error("Bundle " + name + " is damaged: " + error.what());
    }
}

BundleFile::~BundleFile() {
    munmap(const_cast<char*>(bytes.data()), bytes.size());
}

void BundleFile::Read() {
    uint64_t length = 0;
    if (bytes.size() < HeaderSize || std::memcmp(bytes.data(), Magic, sizeof(Magic)) != 0)
        throw std::runtime_error("not a bundle of this game");
    std::memcpy(&length, bytes.data() + sizeof(Magic), sizeof(length));
    if (length > bytes.size() - HeaderSize) throw std::runtime_error("its end is missing");
    index = json::parse(bytes.substr(HeaderSize, length)).get<BundleIndex>();
    contents = bytes.substr(HeaderSize + length);

    auto check = [&](const BundleIndex::Span& span) {
        if (span.at > contents.size() || span.length > contents.size() - span.at)
            throw std::runtime_error("its end is missing");
    };
    for (const auto& asset : index.assets) check(asset.data);
    for (const auto& drawing : index.drawings) {
        check(drawing.data);
        if (std::min(drawing.width, drawing.height) <= 0 || std::max(drawing.width, drawing.height) > 16384)
            throw std::runtime_error("drawing " + drawing.name + " has no possible size");
    }
}

std::string BundleFile::Pack(std::span<const Picture> copies) {
    std::string all;
    for (const Picture& copy : copies) {
        size_t size = copy.pixels.size() * sizeof(Picture::Pixel);
        std::string packed(ZSTD_compressBound(size), '\0');
        size_t length = ZSTD_compress(packed.data(), packed.size(), copy.pixels.data(), size, 6);
        if (ZSTD_isError(length)) throw std::runtime_error(ZSTD_getErrorName(length));
        all.append(packed, 0, length);
    }
    return all;
}

void BundleFile::Write(const std::filesystem::path& path, BundleIndex index,
                       const std::vector<std::string_view>& contents) {
    uint64_t end = 0;
    size_t next = 0;
    auto place = [&](BundleIndex::Span& span) {
        span = {end, contents.at(next++).size()};
        end += span.length;
    };
    for (auto& asset : index.assets) place(asset.data);
    for (auto& drawing : index.drawings) place(drawing.data);
    std::string text = json(index).dump();

    std::filesystem::path draft = path.string() + ".new";
    {
        std::ofstream file(draft, std::ios::binary);
        uint64_t length = text.size();
        file.write(Magic, sizeof(Magic)).write(reinterpret_cast<const char*>(&length), sizeof(length));
        file << text;
        for (std::string_view content : contents) file << content;
        if (!file.flush()) throw std::runtime_error("Cannot write " + draft.string());
    }
    std::filesystem::rename(draft, path);
}

}  // namespace Engine
