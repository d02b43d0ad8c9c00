#pragma once
#include <cstdint>
#include <filesystem>
#include <span>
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
    /// A drawing, its empty margins cut off. Its data are the copies of a PackedPicture, one after another.
    struct Drawing {
        std::string name;
        Span data;
        int width = 0, height = 0;  ///< of the first copy, in pixels
        Vec2 size;
        Rect cut;
        Sprite::Border border;
    };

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
    /// Takes no memory until something is read from it again.
    void Rest() const;

    /// Writes a bundle file. `contents` has the bytes of the assets, then of the drawings, in the order of
    /// the index; their places are filled in here. The old file stays whole until the new one is complete.
    static void Write(const std::filesystem::path& path, BundleIndex index,
                      const std::vector<std::string_view>& contents);
    /// A drawing as bundles keep it: its copies, each with its gutter and multiplied by alpha.
    static std::string Pack(std::span<const Picture> copies);

private:
    void Read();

    std::string name;
    std::string_view bytes, contents;
    BundleIndex index;
};

}  // namespace Engine
