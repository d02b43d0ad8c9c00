#pragma once
#include <filesystem>
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/AssetRef.h"

namespace Engine {

/// A text asset: a table, a template's source, a list of settings.
struct TextAsset {
    static constexpr std::string_view AssetKind = "text";
    static TextAsset FromAsset(const AssetData& asset) { return {std::string(asset.name), asset.data}; }

    std::string name;
    std::string_view text;
};

/// An open bundle: hands out its assets by exact name and type, each made once and shared.
///
/// A type can be loaded when it names its kind and how it is made, as TextAsset does. Closing a bundle
/// leaves alone what was taken from it.
class Bundle {
public:
    /// Opens at once. Throws std::runtime_error when the file is missing or damaged.
    explicit Bundle(const std::filesystem::path& path);
    explicit Bundle(std::shared_ptr<const BundleFile> file);
    ~Bundle();
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

    /// The asset of that name and type, or none; also, with an error, when it can't be read.
    template <class T>
    AssetRef<T> Load(std::string_view name) {
        return AssetRef<T>(
            std::static_pointer_cast<AssetSlot<T>>(Take(T::AssetKind, name, AssetMakerOf<T>())));
    }
    /// The same for a type known only at run time.
    std::shared_ptr<AssetSlotBase> Take(std::string_view kind, std::string_view name, AssetMaker maker);
    bool Contains(std::string_view kind, std::string_view name) const;
    /// The names of all assets of a kind, in the order they were packed.
    std::vector<std::string_view> Names(std::string_view kind) const;
    const std::string& Name() const { return file->Name(); }
    /// All open bundles, in the order they were opened.
    static const std::vector<Bundle*>& Opened();
    /// Where the packed bundles lie, beside the program.
    static std::filesystem::path Folder();

    /// Ends every asset that was taken: whoever still holds one holds nothing.
    void DestroyTaken();
    /// Forgets every asset that was taken, for someone else to destroy.
    std::vector<std::shared_ptr<AssetSlotBase>> ReleaseTaken();
    /// Frees what nobody holds any more. It can be loaded again.
    void Sweep();
    /// The same in all that are open.
    static void SweepAll();

private:
    std::shared_ptr<AssetSlotBase> MakeSprite(const BundleIndex::Drawing& drawing) const;

    std::shared_ptr<const BundleFile> file;
    /// Where in the index each asset stands, by kind and name.
    std::unordered_map<std::string, size_t> places;
    std::unordered_map<std::string, std::shared_ptr<AssetSlotBase>> taken;
};

/// A bundle on its way: read by a worker, asked once a frame whether it is done.
class BundleOpening {
public:
    explicit BundleOpening(std::filesystem::path path);

    bool IsDone() const;
    /// The open bundle, once; waits when it is not done. None when the file is missing or damaged: `Error`
    /// then says why.
    std::unique_ptr<Bundle> Take();
    const std::string& Error() const { return error; }

private:
    std::future<std::shared_ptr<const BundleFile>> result;
    std::string error;
};

}  // namespace Engine
