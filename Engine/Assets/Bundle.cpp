/*
 * Turns the entries of a bundle file into shared assets and keeps a registry of the open bundles.
 * The constructor notes where each kind and name stands in the index; Take first looks among the
 * assets already made and then builds from that place, while FindAsset asks the registered bundles
 * in opening order until one answers. BundleOpening reads the file on a worker but builds the
 * Bundle in its own Take, so the registry, which has no lock, is touched on the caller's thread.
 */
#include "Engine/Assets/Bundle.h"

#include <SDL.h>
#include <zstd.h>

#include <algorithm>
#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Texture.h"

namespace Engine {

namespace {

// The kind keeps equal names apart: "text/Cow" and "sound/Cow" are two entries.
std::string Key(std::string_view kind, std::string_view name) {
    return std::string(kind).append("/").append(name);
}

// Made at the latest by the first Bundle's constructor, and therefore destroyed after bundles that
// are static themselves, whose destructors still need it.
std::vector<Bundle*>& Registry() {
    static std::vector<Bundle*> bundles;
    return bundles;
}

/// A drawing as it lies in a bundle.
class PackedDrawing : public PackedPicture {
public:
    // The parameter hides the member and has been moved from, hence this->file. `file` must stay
    // declared before `data`, which is read through it.
    PackedDrawing(const BundleIndex::Drawing& drawing, std::shared_ptr<const BundleFile> file)
        : PackedPicture(drawing.width, drawing.height),
          file(std::move(file)),
          data(this->file->Data(drawing.data)) {}

    Picture Unpack(int copy) const override {
        Picture picture(Width(copy) + 2 * Gutter, Height(copy) + 2 * Gutter);
        picture.multiplied = true;
        std::string_view rest = data;
        auto next = [&] {
            // An error code is a huge number. Cut to what is left, it makes the decompression
            // below fail, so damage ends in the exception and not in a read past the end.
            return std::min(ZSTD_findFrameCompressedSize(rest.data(), rest.size()), rest.size());
        };
        // Each copy is a zstd frame of its own, so the ones before it are skipped without being
        // decompressed.
        for (int i = 0; i < copy; ++i) rest.remove_prefix(next());
        size_t size = picture.pixels.size() * sizeof(Picture::Pixel);
        if (ZSTD_decompress(picture.pixels.data(), size, rest.data(), next()) != size)
            throw std::runtime_error("A drawing in the bundle " + file->Name() + " is damaged");
        return picture;
    }

private:
    // Keeps alive the mapping that `data` points into, even when the bundle is closed.
    std::shared_ptr<const BundleFile> file;
    std::string_view data;
};

}  // namespace

Bundle::Bundle(const std::filesystem::path& path) : Bundle(std::make_shared<const BundleFile>(path)) {}

Bundle::Bundle(std::shared_ptr<const BundleFile> opened) : file(std::move(opened)) {
    const BundleIndex& index = file->Index();
    // Assets and drawings are counted separately, so a position means something only together with
    // the kind. Of two equal keys the first stays.
    for (size_t i = 0; i < index.assets.size(); ++i)
        places.emplace(Key(index.assets[i].kind, index.assets[i].name), i);
    for (size_t i = 0; i < index.drawings.size(); ++i)
        places.emplace(Key(Sprite::AssetKind, index.drawings[i].name), i);
    Registry().push_back(this);
}

Bundle::~Bundle() {
    std::erase(Registry(), this);
}

const std::vector<Bundle*>& Bundle::Opened() {
    return Registry();
}

std::filesystem::path Bundle::Folder() {
    // SDL may return null, and then the current folder serves; otherwise the string is ours to
    // free with SDL_free.
    std::unique_ptr<char, decltype(&SDL_free)> program(SDL_GetBasePath(), SDL_free);
    return std::filesystem::path(program ? program.get() : ".") / "bundles";
}

bool Bundle::Contains(std::string_view kind, std::string_view name) const {
    return places.contains(Key(kind, name));
}

// The views point into the index and last only as long as the file object.
std::vector<std::string_view> Bundle::Names(std::string_view kind) const {
    std::vector<std::string_view> names;
    if (kind == Sprite::AssetKind)
        for (const auto& drawing : file->Index().drawings) names.push_back(drawing.name);
    else
        for (const auto& asset : file->Index().assets)
            if (asset.kind == kind) names.push_back(asset.name);
    return names;
}

std::shared_ptr<AssetSlotBase> Bundle::Take(std::string_view kind, std::string_view name, AssetMaker maker) {
    std::string key = Key(kind, name);
    if (auto known = taken.find(key); known != taken.end()) return known->second;
    auto place = places.find(key);
    if (place == places.end()) return nullptr;
    std::shared_ptr<AssetSlotBase> slot;
    if (kind == Sprite::AssetKind) {
        slot = MakeSprite(file->Index().drawings[place->second]);
    } else {
        const BundleIndex::Asset& asset = file->Index().assets[place->second];
        try {
            slot = maker({asset.name, file->Data(asset.data)}, file);
        } catch (const std::exception& fault) {
            // Nothing goes into `taken`, so a later request tries again, and FindAsset goes on to
            // the next bundle.
            WriteLog(LogKind::Error, "unreadable in the bundle " + Name() + ": " + fault.what());
            return nullptr;
        }
    }
    taken.emplace(std::move(key), slot);
    return slot;
}

std::shared_ptr<AssetSlotBase> FindAsset(std::string_view kind, std::string_view name, AssetMaker maker) {
    for (Bundle* bundle : Bundle::Opened())
        if (auto slot = bundle->Take(kind, name, maker)) return slot;
    return nullptr;
}

std::shared_ptr<AssetSlotBase> Bundle::MakeSprite(const BundleIndex::Drawing& drawing) const {
    auto texture = Texture::From(std::make_shared<PackedDrawing>(drawing, file));
    // The sprite is given a bare pointer to the texture, so the slot receives the owning one along
    // with it.
    Sprite sprite{drawing.name, texture.get(), {0, 0, 1, 1}, drawing.size, drawing.cut, drawing.border};
    return std::make_shared<AssetSlot<Sprite>>(std::move(sprite), std::move(texture));
}

void Bundle::DestroyTaken() {
    // `taken` is already empty when the first Destroy runs, so an asset that is ending can't be
    // handed out again.
    for (auto& slot : ReleaseTaken()) slot->Destroy();
}

std::vector<std::shared_ptr<AssetSlotBase>> Bundle::ReleaseTaken() {
    std::vector<std::shared_ptr<AssetSlotBase>> released;
    for (auto& [key, slot] : std::exchange(taken, {})) released.push_back(slot);
    return released;
}

void Bundle::Sweep() {
    // A count of 1 is the map's own reference.
    std::erase_if(taken, [](const auto& entry) { return entry.second.use_count() == 1; });
    file->Rest();
}

void Bundle::SweepAll() {
    for (Bundle* bundle : Opened()) bundle->Sweep();
}

// Dropping this object early waits for the worker, as futures from std::async do.
BundleOpening::BundleOpening(std::filesystem::path path)
    : result(std::async(std::launch::async,
                        [path = std::move(path)] { return std::make_shared<const BundleFile>(path); })) {}

bool BundleOpening::IsDone() const {
    // After Take the future is no longer valid and must not be waited on; that counts as done.
    return !result.valid() || result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::unique_ptr<Bundle> BundleOpening::Take() {
    if (!result.valid()) return nullptr;
    try {
        // get() throws here what went wrong in the worker. Either way it leaves the future
        // invalid, which is why a second call returns null.
        return std::make_unique<Bundle>(result.get());
    } catch (const std::exception& failure) {
        error = failure.what();
        return nullptr;
    }
}

}  // namespace Engine
