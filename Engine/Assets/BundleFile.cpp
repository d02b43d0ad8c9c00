/*
 * Maps, checks and writes bundle files: a header, a JSON index and the contents behind it. The
 * constructor maps the file and Read tests it step by step, each test making the next one
 * possible, with the checksum last. After that Data hands out views into the mapping, which last
 * as long as the object. Write computes its checksum with the same ChecksumOf, so a change to the
 * layout must be made on both sides.
 */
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

// The field names are the keys in the file, and reading throws when one is missing. Renaming a
// field therefore makes existing bundles count as damaged.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Vec2, x, y)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Rect, x, y, width, height)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Sprite::Border, left, bottom, right, top)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Span, at, length)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Asset, kind, name, data)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex::Drawing, name, data, width, height, size, cut, border)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(BundleIndex, stamp, assets, drawings)

namespace {

/// A bundle file: this, the index as text, then the contents.
struct Header {
    // The struct is written and read as raw bytes, 24 in all, so the order of its fields and the
    // machine's byte order are part of the format. This default is also what Read compares with.
    char magic[8] = {'B', 'U', 'N', 'D', 'L', 'E', '0', '4'};
    uint64_t indexLength = 0;
    /// Of the index and of the assets that the game cannot do without.
    uint64_t checksum = 0;
};

uint64_t Checksum(uint64_t before, std::string_view bytes) {
    constexpr uint64_t Prime = 0x9E3779B97F4A7C15;
    // The length goes in first, so that the zeros filling up the last word don't hide a
    // difference: "a" and "a" with a zero byte behind it give different sums.
    uint64_t sum = before ^ bytes.size(), word = 0;
    for (size_t at = 0; at < bytes.size(); at += sizeof(word)) {
        word = 0;
        // Ten bytes make one full word and one of two bytes and six zeros.
        std::memcpy(&word, bytes.data() + at, std::min(sizeof(word), bytes.size() - at));
        sum = (sum ^ word) * Prime;
        // Multiplying carries only upwards, so the high half is folded back into the low one.
        sum ^= sum >> 32;
    }
    return sum;
}

/// Sounds and drawings are large, and nothing but themselves is missing where one is damaged.
uint64_t ChecksumOf(std::string_view index, const std::vector<BundleIndex::Asset>& assets,
                    const auto& contentOf) {
    // What is left out here isn't read from disk at opening either. A damaged drawing shows when
    // it is unpacked.
    uint64_t sum = Checksum(0, index);
    for (size_t i = 0; i < assets.size(); ++i)
        if (assets[i].kind != "sound") sum = Checksum(sum, contentOf(i));
    return sum;
}

}  // namespace

BundleFile::BundleFile(const std::filesystem::path& path) : name(path.filename()) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) throw std::runtime_error("Bundle " + name + ": " + std::strerror(errno));
    struct stat info {};
    fstat(file, &info);
    // mmap refuses a length of zero, so an empty file is sent the way of a failure. A failed fstat
    // leaves the size at zero and goes the same way.
    void* start = info.st_size ? mmap(nullptr, info.st_size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    // The mapping outlasts the descriptor.
    close(file);
    if (start == MAP_FAILED) throw std::runtime_error("Bundle " + name + " is empty or cannot be read");
    bytes = {static_cast<const char*>(start), static_cast<size_t>(info.st_size)};
    try {
        Read();
    } catch (const std::exception& error) {
        // The destructor doesn't run when the constructor throws, so the mapping must be undone
        // here.
        munmap(start, bytes.size());
        throw std::runtime_error("Bundle " + name + " is damaged: " + error.what());
    }
}

BundleFile::~BundleFile() {
    munmap(const_cast<char*>(bytes.data()), bytes.size());
}

void BundleFile::Rest() const {
    // The addresses stay valid, and so do the views into them: the next read fetches the page from
    // the file again.
    madvise(const_cast<char*>(bytes.data()), bytes.size(), MADV_DONTNEED);
}

void BundleFile::Read() {
    Header header;
    if (bytes.size() < sizeof(header) || std::memcmp(bytes.data(), header.magic, sizeof(header.magic)) != 0)
        throw std::runtime_error("not a bundle of this game");
    std::memcpy(&header, bytes.data(), sizeof(header));
    // The subtraction can't wrap, since the size was checked above. A file of 100 bytes has room
    // for an index of 76.
    if (header.indexLength > bytes.size() - sizeof(header)) throw std::runtime_error("its end is missing");
    const std::string_view text = bytes.substr(sizeof(header), header.indexLength);
    index = json::parse(text).get<BundleIndex>();
    contents = bytes.substr(sizeof(header) + header.indexLength);

    auto check = [&](const BundleIndex::Span& span) {
        // Compared in two steps because at + length could wrap: 2^64 - 1 plus 2 is 1 and would
        // pass.
        if (span.at > contents.size() || span.length > contents.size() - span.at)
            throw std::runtime_error("its end is missing");
    };
    for (const auto& asset : index.assets) check(asset.data);
    for (const auto& drawing : index.drawings) {
        check(drawing.data);
        // The size of the picture that a drawing is unpacked into follows from these numbers.
        if (std::min(drawing.width, drawing.height) <= 0 || std::max(drawing.width, drawing.height) > 16384)
            throw std::runtime_error("drawing " + drawing.name + " has no possible size");
    }
    auto contentOf = [this](size_t i) { return Data(index.assets[i].data); };
    // Comes after the span checks, because Data throws or cuts short where a span leaves the
    // contents.
    if (ChecksumOf(text, index.assets, contentOf) != header.checksum)
        throw std::runtime_error("it is not as it was packed");
}

std::string BundleFile::Pack(std::span<const Picture> copies) {
    std::string all;
    for (const Picture& copy : copies) {
        size_t size = copy.pixels.size() * sizeof(Picture::Pixel);
        // Room for the worst case; only the bytes really used are appended. One frame for each
        // copy lets a reader skip to the one it wants.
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
        // Spans follow each other without gaps: lengths 10 and 5 start at 0 and 10. With too few
        // contents at() throws before a file is touched.
        span = {end, contents.at(next++).size()};
        end += span.length;
    };
    for (auto& asset : index.assets) place(asset.data);
    for (auto& drawing : index.drawings) place(drawing.data);
    // Only now, as the text includes the spans just filled in.
    std::string text = json(index).dump();

    std::filesystem::path draft = path.string() + ".new";
    {
        std::ofstream file(draft, std::ios::binary);
        // The assets come first in `contents`, so an asset has the same position in both lists.
        Header header{.indexLength = text.size(),
                      .checksum = ChecksumOf(text, index.assets, [&](size_t i) { return contents[i]; })};
        file.write(reinterpret_cast<const char*>(&header), sizeof(header)) << text;
        for (std::string_view content : contents) file << content;
        // Brings write errors to light while the old file is still in place.
        if (!file.flush()) throw std::runtime_error("Cannot write " + draft.string());
    }
    // The block above has closed the draft. It lies in the same folder, so the rename swaps the
    // files in one step, and whoever has the old one mapped goes on reading the old contents.
    std::filesystem::rename(draft, path);
}

}  // namespace Engine
