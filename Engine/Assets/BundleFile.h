#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Math.h"
#include "Engine/Draw/Picture.h"
#include "Engine/Draw/Sprite.h"

namespace Engine {

/// What a bundle file holds and where.
struct BundleIndex {
    /// A stretch of the file's contents, in bytes.
    struct Span {
        uint64_t at = 0, length = 0;
    };
    /// A text, template, figure, animator or sound, kept as its kind reads it.
    struct Asset {
        std::string kind, name;
        Span data;
    };
    /// A drawing, its empty margins cut off. Its pixels are compressed and have a gutter around them that
    /// repeats their edge, so that neighbours on a texture never shine through.
    struct Drawing {
        std::string name;
        Span data;
        int width = 0, height = 0;  ///< in pixels, gutters included
        Vec2 size;
        Rect cut;
        Sprite::Border border;
    };
    static constexpr int Gutter = 2;

    /// Tells one packing from another: equal stamps, equal contents.
    std::string stamp;
    std::vector<Asset> assets;
    std::vector<Drawing> drawings;
};

/// A bundle file in memory: mapped, so that only what is used is ever read from disk.
class BundleFile {
public:
    /// Throws std::runtime_error saying what is wrong when the file is missing or damaged.
    explicit BundleFile(const std::filesystem::path& path);
    ~BundleFile();
    BundleFile(const BundleFile&) = delete;
    BundleFile& operator=(const BundleFile&) = delete;

    const std::string& Name() const { return name; }
    const BundleIndex& Index() const { return index; }
    std::string_view Data(BundleIndex::Span span) const { return contents.substr(span.at, span.length); }

    /// Writes a bundle file. `contents` has the bytes of the assets, then of the drawings, in the order of
    /// the index; their places are filled in here. The old file stays whole until the new one is complete.
    static void Write(const std::filesystem::path& path, BundleIndex index,
                      const std::vector<std::string_view>& contents);
    /// Pixels as bundles keep them, and back. Any thread may ask. Throws std::runtime_error when the bytes
    /// are damaged.
    static std::string Pack(const Picture& picture);
    static Picture Unpack(int width, int height, std::string_view packed);

private:
    void Read();

    std::string name;
    std::string_view bytes, contents;
    BundleIndex index;
};

}  // namespace Engine
