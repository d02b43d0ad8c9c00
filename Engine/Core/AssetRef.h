#pragma once
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

namespace Engine {

/// Where one asset taken out of a bundle lives while someone holds it.
struct AssetSlotBase {
    virtual ~AssetSlotBase() = default;
    /// Ends the asset for all who hold it: their references become empty.
    virtual void Destroy() = 0;
};

template <class T>
struct AssetSlot : AssetSlotBase {
    AssetSlot(T asset, std::shared_ptr<const void> home) : home(std::move(home)), asset(std::move(asset)) {}
    void Destroy() override {
        asset.reset();
        home.reset();
    }

    /// The file or texture that the asset points into.
    std::shared_ptr<const void> home;
    std::optional<T> asset;
};

/// A counted reference to an asset: a sprite, a text, a clip. The asset stays good as long as someone holds
/// it, also when its bundle is unloaded; only an unloading that destroys what was taken empties it.
template <class T>
class AssetRef {
public:
    AssetRef() = default;
    AssetRef(std::nullptr_t) {}
    explicit AssetRef(std::shared_ptr<AssetSlot<T>> slot) : slot(std::move(slot)) {}
    /// An asset made at run time. `home` is kept as long as the asset.
    static AssetRef Make(T asset, std::shared_ptr<const void> home = nullptr) {
        return AssetRef(std::make_shared<AssetSlot<T>>(std::move(asset), std::move(home)));
    }

    const T* Get() const { return slot && slot->asset ? &*slot->asset : nullptr; }
    explicit operator bool() const { return Get(); }
    const T* operator->() const { return &**this; }
    const T& operator*() const {
        if (const T* asset = Get()) return *asset;
        throw std::logic_error("An empty asset reference was used");
    }
    /// What must be kept for a copy of the asset to stay good, as another thread may need.
    std::shared_ptr<const void> Home() const { return slot ? slot->home : nullptr; }
    bool operator==(const AssetRef& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    std::shared_ptr<AssetSlot<T>> slot;
};

/// What a type of asset is made from. `data` stays good as long as the asset.
struct AssetData {
    std::string_view name, data;
};
using AssetMaker = std::shared_ptr<AssetSlotBase> (*)(const AssetData&, std::shared_ptr<const void> home);

template <class T>
concept AssetFromBytes = requires(AssetData data) {
    T::FromAsset(data);
};
template <class T>
concept AssetFromJson = requires(std::string_view json) {
    T::FromJson(json);
};

/// Makes an asset. One that has only a FromJson comes from a file named after its kind, "Door.animator.json",
/// and errors name that file.
template <class T>
T MakeAsset(const AssetData& data) {
    if constexpr (AssetFromBytes<T>) {
        return T::FromAsset(data);
    } else {
        try {
            return T::FromJson(data.data);
        } catch (const std::exception& error) {
            throw std::runtime_error(std::string(data.name) + "." + std::string(T::AssetKind) +
                                     ".json: " + error.what());
        }
    }
}

/// How assets of a type are made. Drawings are made by their bundle.
template <class T>
constexpr AssetMaker AssetMakerOf() {
    if constexpr (AssetFromBytes<T> || AssetFromJson<T>)
        return [](const AssetData& data, std::shared_ptr<const void> home) -> std::shared_ptr<AssetSlotBase> {
            return std::make_shared<AssetSlot<T>>(MakeAsset<T>(data), std::move(home));
        };
    else
        return nullptr;
}

/// The asset of that kind and name from the first open bundle that has one, built-in resources included.
std::shared_ptr<AssetSlotBase> FindAsset(std::string_view kind, std::string_view name, AssetMaker maker);

template <class T>
AssetRef<T> FindAsset(std::string_view name) {
    return AssetRef<T>(
        std::static_pointer_cast<AssetSlot<T>>(FindAsset(T::AssetKind, name, AssetMakerOf<T>())));
}

/// Fills a described field by the asset's name.
template <class T>
bool FindByName(AssetRef<T>& asset, std::string_view name) {
    AssetRef<T> found = FindAsset<T>(name);
    if (found) asset = found;
    return bool(found);
}

}  // namespace Engine
