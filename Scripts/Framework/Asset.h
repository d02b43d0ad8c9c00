#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/Resources.h"
#include "Engine/Draw/Sprite.h"
#include "Scripts/Framework/Singleton.h"

/// Loads the asset bundles and takes assets out of them. The game asks AssetBundleMgr.
namespace Kestrum::Asset {

using Engine::AssetRef;
using Game::Delegate;

/// Where bundles lie: each is the file of its name.
struct AssetUtility {
    /// Beside the program; a test may take another folder.
    static std::filesystem::path& Folder();
    static std::filesystem::path GetAbPath(const std::string& fileName) { return Folder() / fileName; }
};

/// The loader: it knows the bundles that are open and those on their way. Until Init has ended, nothing is
/// there and nothing loads.
class Asset : public Core::MonoSingleton<Asset> {
public:
    static Game::Routine Init();

    static bool IsAnyLoading();
    static bool IsLoading(const std::string& name);
    static bool HasAb(const std::string& name);
    /// The bundles on their way.
    static std::vector<std::string> GetLoadedABNames();

    /// Opens a bundle. One that is open answers at once; for one that is on its way `onFiald` is called at
    /// once, and only the first caller hears of its end.
    static void LoadABAsync(const std::string& name, Delegate<> onComplete = {}, Delegate<> onFiald = {});
    /// Opens all that have a name. The first failure is told, and then nothing more.
    static void LoadABAsync(const std::vector<std::string>& names, Delegate<> onComplete = {},
                            Delegate<> onFiald = {});

    /// The asset of that name and type: from that bundle, else from the first open one that has it. None,
    /// with an error, when there is no such asset.
    template <class T>
    static AssetRef<T> LoadAsset(std::string_view abName, std::string_view assetName) {
        std::string bundle = LowerCase(abName);
        AssetRef<T> asset;
        for (Engine::Bundle* each : WhereToLook(bundle, assetName))
            if ((asset = each->Load<T>(assetName))) return asset;
        TellMissing(Engine::PrettyTypeName(typeid(T)), assetName, bundle);
        return asset;
    }
    /// Opens the bundle first, when it is closed. A sprite that is missing comes as a transparent one. When
    /// the bundle can't be opened the callback is not called.
    template <class T>
    static void LoadAssetAsync(const std::string& abName, const std::string& fileName,
                               Delegate<const AssetRef<T>&> callback) {
        LoadWhenFree(abName, [=] { callback(LoadOrReplace<T>(abName, fileName)); }, {});
    }

    /// Forgets a bundle; with `unloadAll` what was taken from it is gone too, once this frame is drawn.
    static void Unload(const std::string& name, bool unloadAll);
    /// Takes over a bundle that was opened elsewhere.
    static void RegisterAB(const std::string& name, std::unique_ptr<Engine::Bundle> bundle);

private:
    template <class T>
    friend struct AssetAsyncYieid;
    struct AssetRequest {
        std::unique_ptr<Engine::BundleOpening> abRequest;
        Delegate<> onComplete, onFiald;
    };

    /// The loader, once it is ready.
    static Asset* Loader();
    void Update() override;
    void Finish(const std::string& name);
    void DestroyLeaving();

    /// Opens a bundle, after waiting for the end of a load that someone else began.
    static void LoadWhenFree(const std::string& abName, Delegate<> onComplete, Delegate<> onFiald);
    static Game::Routine WaitAndLoad(std::string abName, Delegate<> onComplete, Delegate<> onFiald);

    static std::string LowerCase(std::string_view name);
    /// The bundle of that name first, then all.
    static std::vector<Engine::Bundle*> WhereToLook(const std::string& abName, std::string_view assetName);
    static void TellMissing(const std::string& type, std::string_view assetName, const std::string& abName);
    template <class T>
    static AssetRef<T> LoadOrReplace(const std::string& abName, const std::string& fileName) {
        AssetRef<T> asset = LoadAsset<T>(abName, fileName);
        if constexpr (std::is_same_v<T, Engine::Sprite>)
            if (!asset) asset = TransparentInstead(abName, fileName);
        return asset;
    }
    static AssetRef<Engine::Sprite> TransparentInstead(const std::string& abName,
                                                       const std::string& fileName);

    bool isReady = false;
    Game::OrderedMap<std::string, AssetRequest> _AssetRequests;
    Game::OrderedMap<std::string, std::unique_ptr<Engine::Bundle>> _ABLoaded;
    /// Assets of unloaded bundles that the picture may still show.
    std::vector<std::shared_ptr<Engine::AssetSlotBase>> leaving;
    uint64_t leftInFrame = 0;
};

/// An asset on its way that a routine can wait for:
///
///     auto icon = AssetAsyncYieid<Sprite>::LoadRes("ui", "Coin");
///     co_await Until([&] { return !icon->keepWaiting; });
template <class T>
struct AssetAsyncYieid {
    /// None when the bundle could not be opened.
    AssetRef<T> assetObj;
    bool keepWaiting = true;

    static std::shared_ptr<AssetAsyncYieid> LoadRes(const std::string& abName, const std::string& fileName) {
        auto load = std::make_shared<AssetAsyncYieid>();
        auto end = [=](bool isOpen) {
            if (isOpen) load->assetObj = Asset::LoadOrReplace<T>(abName, fileName);
            load->keepWaiting = false;
        };
        Asset::LoadWhenFree(
            abName, [=] { end(true); }, [=] { end(false); });
        return load;
    }
};

}  // namespace Kestrum::Asset
