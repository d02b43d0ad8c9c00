#pragma once
#include <string>

#include "Scripts/Framework/Asset.h"
#include "Scripts/Framework/KeyText.h"

namespace Game {

using Engine::AssetRef;

/// The bundles that the game's assets lie in.
enum class ABNames {
    character,
    charactericon,
    font,
    gamedatas,
    guide,
    lancher,
    livegameicon,
    liveroom,
    material_shader,
    moregameicon,
    platformicon,
    roomequip,
    roomequipicon,
    sounds,
    studio,
    ui,
    view_activitygame,
    warehouse,
};
DESCRIBE_ENUM(ABNames, character, charactericon, font, gamedatas, guide, lancher, livegameicon, liveroom,
              material_shader, moregameicon, platformicon, roomequip, roomequipicon, sounds, studio, ui,
              view_activitygame, warehouse)

using ABName = KeyText<ABNames>;

/// Opens bundles and hands out their assets: sprites, templates, texts, clips.
class AssetBundleMgr : public Singleton<AssetBundleMgr> {
    using Asset = Kestrum::Asset::Asset;

public:
    /// Must have ended before any bundle is asked for.
    Routine Init() { return Asset::Init(); }

    /// `callback` runs when the bundle is open, at once when it already is; `onFiald` when it can't be opened
    /// or is on its way for someone else.
    void LoadABAsync(const ABName& name, Delegate<> callback = {}, Delegate<> onFiald = {}) {
        Asset::LoadABAsync(name, std::move(callback), std::move(onFiald));
    }
    /// From an open bundle, whichever has it; none, with an error, when there is no such asset.
    template <class T>
    AssetRef<T> LoadAsset(const ABName& abName, std::string_view assetName) {
        return Asset::LoadAsset<T>(abName, assetName);
    }
    /// Opens the bundle when needed. A missing sprite comes as a transparent one.
    template <class T>
    void LoadAssetAsync(const ABName& abName, const std::string& assetName,
                        std::type_identity_t<Delegate<const AssetRef<T>&>> callback) {
        Asset::LoadAssetAsync<T>(abName, assetName, std::move(callback));
    }

    bool IsAnyLoading() { return Asset::IsAnyLoading(); }
    bool IsLoading(const ABName& name) { return Asset::IsLoading(name); }
    bool HasAb(const ABName& name) { return Asset::HasAb(name); }

    /// Closes the bundle, with `unloadAll` together with what was taken from it, and frees every asset that
    /// nobody uses any more.
    void Unload(const ABName& abName, bool unloadAll);
};

/// Loads one asset without further ado.
template <class T>
struct AsyncLoad {
    static void LoadRes(const ABName& abName, const std::string& fileName,
                        Delegate<const AssetRef<T>&> callback) {
        Kestrum::Asset::Asset::LoadAssetAsync<T>(abName, fileName, std::move(callback));
    }
    /// A sprite, for whoever is to show it.
    static void LoadSpriteRes(const ABName& abName, const std::string& fileName, const Ref<Component>&,
                              Delegate<const AssetRef<Engine::Sprite>&> callback) {
        AsyncLoad<Engine::Sprite>::LoadRes(abName, fileName, std::move(callback));
    }
};

}  // namespace Game
